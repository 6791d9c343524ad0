import type { ServiceGoodsRow } from '../../src/types/catalogue'
import {
  CourierServiceStatus,
  type ServiceGoods,
  type ServiceSku,
  type SitterGoods,
} from '../../src/types/catalogue-goods'
import { ServiceStatus, type FavouriteKind, type FootprintEntry } from '../../src/types/favourites'
import { refuse } from '../base/call'
import { categories, scenes, services, type OfferedService } from '../seeds/catalogue'
import { levelOf } from './location'
import { personOf } from './people'
import { countReviews } from './review'
import { sitterServices, type SitterService } from './sitter-services'

/** The services of the platform and of its sitters, with their prices. */

/** Price factors by city level, relative to the largest cities. */
const priceLevels: Record<number, number> = { 1: 1, 2: 0.9, 3: 0.85 }

/** Returns an amount, adjusted to the price level of the city. */
const cityPrice = (amount: number, cityid: number) => `${Math.round(amount * (priceLevels[levelOf(cityid)] ?? 1))}.00`

/** Returns the minimum bounty for a service: its price in the cheapest cities, whichever city the user looks at. */
const leastBounty = (from: number) => `${Math.round(from * Math.min(...Object.values(priceLevels)))}.00`

interface Specification {
  id: number
  difference: string[]
  surcharge: number
}

const isOneOf = (difference: string[], groups: string[][] = []) =>
  groups.some((names) => names.every((name) => difference.includes(name)))

/** Returns every combination that is offered, with one choice from each group. */
export function specifications({
  id,
  choices,
  without,
}: Pick<OfferedService, 'id' | 'choices' | 'without'>): Specification[] {
  if (!choices) return []
  let combinations = [{ difference: [] as string[], surcharge: 0 }]
  for (const items of Object.values(choices)) {
    combinations = combinations.flatMap(({ difference, surcharge }) =>
      Object.entries(items).map(([name, extra]) => ({
        difference: [...difference, name],
        surcharge: surcharge + extra,
      })),
    )
  }
  return combinations
    .map((specification, at) => ({ id: id * 100 + at + 1, ...specification }))
    .filter(({ difference }) => !isOneOf(difference, without))
}

/** Returns the id of the service that a variant belongs to. */
export const goodsOfSku = (sku_id: number) => Math.floor(sku_id / 100)

const skusOf = (service: OfferedService, cityid: number): ServiceSku[] =>
  specifications(service).map(({ id, difference, surcharge }) => ({
    id,
    difference,
    price: cityPrice(service.from + surcharge, cityid),
    thumbnail: difference.map((name) => service.pictures?.[name]).find(Boolean) ?? service.icon,
    stock: isOneOf(difference, service.bookedOut) ? 0 : 99,
  }))

/** The choices of a booking that decide its price. */
interface PriceChoices {
  /** 0 for a service without variants. */
  sku_id: number
  cityid: number
  days: number
  pets: number
}

/** The share of the price that each further pet adds. */
const PET_SURCHARGE = 0.2
/** The price factor from seven days on. */
const WEEK_FACTOR = 0.95

/** Returns the price of one day of a service, or of one card. No price is calculated anywhere else. */
export function dayPrice(goodsId: number, { sku_id, cityid, days, pets }: PriceChoices): string {
  const platforms = inCity(cityid).find(({ id }) => id === goodsId)
  const service = platforms ?? sitterServices().find(isBookable(goodsId)) ?? refuse('该服务暂时无法预约')
  const { choices, from, furtherPet = PET_SURCHARGE, booking = {} } = service
  const specification = specifications(service).find(({ id }) => id === sku_id)
  if (choices && !specification) refuse('请选择服务规格')
  const mostPets = !booking.petpopulation ? Infinity : booking.petpopulationlimit || 99
  if (pets > mostPets) refuse(`该服务最多可预约${mostPets}只宠物`)

  const petsFactor = booking.petpopulation ? 1 + furtherPet * (pets - 1) : 1
  const daysFactor = days >= 7 && !booking.yearcard ? WEEK_FACTOR : 1
  // Sitters have one price for all cities.
  return cityPrice((from + (specification?.surcharge ?? 0)) * petsFactor * daysFactor, platforms ? cityid : 0)
}

export const isForHolidays = (goodsId: number) =>
  services.some(({ id, isForHolidays }) => id === goodsId && isForHolidays)

const inCity = (cityid: number) => services.filter(({ notIn, isOffShelf }) => !isOffShelf && !notIn?.includes(cityid))

const isBookable =
  (goodsId: number) =>
  ({ id, status }: SitterService) =>
    id === goodsId && status === CourierServiceStatus.Bookable

function goodsRow(service: OfferedService, cityid: number): ServiceGoodsRow {
  const { id, title, desc, icon, category, from, booking } = service
  return {
    id,
    title,
    desc,
    icon,
    thumb: icon,
    category,
    goods_price_min: cityPrice(from, cityid),
    line_price_min: cityPrice(from * 1.2, cityid),
    // Users can't offer a bounty for cards or for additions to an order.
    needlimitprice: booking?.yearcard || booking?.additionalservices ? '0.00' : leastBounty(from),
    ...countReviews(id),
  }
}

const introduction = ({ desc, icon, steps }: OfferedService) => `
  <p>${desc}。</p>
  <h3>服务内容</h3>
  <ol>${steps.map((step) => `<li>${step}</li>`).join('')}</ol>
  <p><img src="${icon}" alt=""></p>
  <h3>服务保障</h3>
  <p>伴宠师均通过实名认证与岗位审核；照片和视频写进服务报告，在平台支付的订单都附带意外保障。</p>`

const firstOrder = `
  <p>首次下单请提前备好宠物粮、常用药品和就近医院信息，并在备注里写明宠物的性格与禁忌。</p>
  <p>钥匙可以面交，也可以使用密码锁；密码只有接单的伴宠师到了门口才能看到。</p>`

function goodsRecord(service: OfferedService, cityid: number): ServiceGoods {
  const { id, from, category, icon, choices, booking } = service
  const highestPrice = from + Math.max(0, ...specifications(service).map(({ surcharge }) => surcharge))
  return {
    yearcard: 0,
    additionalservices: 0,
    additionalservicesid: 0,
    istow: 0,
    handover: 0,
    // The same in all cities.
    doorprice: '20.00',
    morepet: 0,
    petpopulation: 0,
    petpopulationlimit: 0,
    doorfrequency: 0,
    cleaningcare: 0,
    discount: 1,
    ...booking,
    ...goodsRow(service, cityid),
    description: `${service.title}：${service.desc}`,
    album: [
      ...new Set([icon, ...(scenes[category] ?? []).slice(0, 5).map((number) => `/uploads/scene/${number}.png`)]),
    ],
    sharethumb: service.hot ? [icon] : [],
    servicecontent: introduction(service),
    firstorderinfo: booking?.handover ? firstOrder : '',
    spec_type: choices ? 1 : 0,
    price: cityPrice(from, cityid),
    spu: Object.entries(choices ?? {}).map(([name, items], at) => ({
      id: id * 10 + at + 1,
      name,
      item: Object.keys(items).map((item) => ({ name: item })),
    })),
    sku: skusOf(service, cityid),
    goods_price_max: cityPrice(highestPrice, cityid),
    line_price_max: cityPrice(highestPrice * 1.2, cityid),
    similargoods: [],
  }
}

export function serviceGoods(id: number, cityid = 0): ServiceGoods | undefined {
  const service = inCity(cityid).find((offered) => offered.id === id)
  if (!service) return undefined
  const similargoods = inCity(cityid)
    .filter((other) => other.id !== id && sameCategory(other.category, service.category))
    .slice(0, 6)
    .map(({ id, icon, title, from }) => ({ id, icon, title, goods_price_min: cityPrice(from, cityid) }))
  return { ...goodsRecord(service, cityid), similargoods }
}

/** Returns the introduction of a sitter's own service, which is plain text. */
const sitterIntroduction = ({ desc, steps }: OfferedService) =>
  [`${desc}。`, '', '服务内容', ...steps.map((step, at) => `${at + 1}. ${step}`)].join('\n')

/** Returns a sitter's own service, in any state. */
export function sitterGoods(id: number): SitterGoods | undefined {
  const service = sitterServices().find((offered) => offered.id === id)
  const sitter = service && personOf(service.user_id)
  if (!sitter) return undefined
  const { user_id, address, status } = service
  const user = { avatar: sitter.avatar }
  return { ...goodsRecord(service, 0), servicecontent: sitterIntroduction(service), user_id, user, address, status }
}

/** Returns the names of the choices of a variant. A name that is only a number is preceded by the name of its group. */
export function specificationTexts(goods: ServiceGoods | undefined, sku_id: number): string[] {
  const names = goods?.sku.find(({ id }) => id === sku_id)?.difference ?? []
  return names.map((name, at) => (/^\d+$/.test(name) ? `${goods?.spu[at]?.name}${name}` : name))
}

export const specificationText = (...chosen: Parameters<typeof specificationTexts>) =>
  specificationTexts(...chosen).join(' ')

/** Returns the bookable service with this id, whether the platform or a sitter offers it. */
export function bookableGoods(id: number, cityid: number): ServiceGoods | undefined {
  const sitterService = sitterGoods(id)
  const isOffered = sitterService?.status === CourierServiceStatus.Bookable
  return serviceGoods(id, cityid) ?? (isOffered ? sitterService : undefined)
}

const isIn = (categoryId: number, subcategory: number) =>
  subcategory === categoryId ||
  categories.some(({ id, childlist }) => id === categoryId && childlist.some((child) => child.id === subcategory))

const sameCategory = (one: number, other: number) => categories.some(({ id }) => isIn(id, one) && isIn(id, other))

/** Returns the categories with services in the city. */
export function cityCategories(cityid: number) {
  const offeredCategories = new Set(inCity(cityid).map(({ category }) => category))
  return categories
    .map((category) => ({ ...category, childlist: category.childlist.filter(({ id }) => offeredCategories.has(id)) }))
    .filter(({ childlist }) => childlist.length)
}

interface ServiceFilter {
  cityid: number
  /** A category or subcategory. */
  category?: number
  hot?: boolean
  recommended?: boolean
  search?: string
}

export function findServices({ cityid, category, hot, recommended, search }: ServiceFilter): ServiceGoodsRow[] {
  return inCity(cityid)
    .filter((service) => !category || isIn(category, service.category))
    .filter((service) => (!hot || service.hot) && (!recommended || service.recommended))
    .filter(({ title, desc }) => !search || `${title}${desc}`.includes(search))
    .map((service) => goodsRow(service, cityid))
}

/** Returns a service for the user's favourites and footprints, even if it is no longer offered. */
export function listedGoods(id: number, kind: FavouriteKind = 'goods'): FootprintEntry['followArr'] {
  const offeredServices: readonly (OfferedService & { status?: number })[] =
    kind === 'goods' ? services : sitterServices()
  const service = offeredServices.find((row) => row.id === id)
  if (!service) return undefined
  const {
    title,
    icon,
    from,
    isOffShelf,
    status = isOffShelf ? ServiceStatus.OffShelf : ServiceStatus.Bookable,
  } = service
  return { id, title, thumb: icon, goods_price_min: cityPrice(from, 0), status }
}

/** Returns a service of the platform or of a sitter. Their ids never overlap. */
export const findListedGoods = (id: number) => listedGoods(id) ?? listedGoods(id, 'courierorder')
