import type { ServiceGoods, ServiceGoodsRow, ServiceSku } from '../../src/types/catalogue'
import type { KeptGoods } from '../../src/types/favourites'
import { categories, services, type OfferedService } from '../seeds/catalogue'

/** The services with the prices of a city. */

/** Price level of a service city, by its id. */
const levels: Record<number, number> = { 1: 1, 2: 1.05, 3: 0.9 }

const yuan = (amount: number, cityid: number) => `${Math.round(amount * (levels[cityid] ?? 1))}.00`

/** Every combination of one choice from each group, with its surcharge. */
function combinations({ choices = {} }: OfferedService): { difference: string[]; surcharge: number }[] {
  let all = [{ difference: [] as string[], surcharge: 0 }]
  for (const items of Object.values(choices)) {
    all = all.flatMap(({ difference, surcharge }) =>
      Object.entries(items).map(([name, extra]) => ({
        difference: [...difference, name],
        surcharge: surcharge + extra,
      })),
    )
  }
  return all
}

const skus = (service: OfferedService, cityid: number): ServiceSku[] =>
  service.choices
    ? combinations(service).map(({ difference, surcharge }, at) => ({
        id: service.id * 100 + at + 1,
        difference,
        price: yuan(service.from + surcharge, cityid),
        thumbnail: service.icon,
        stock: 99,
      }))
    : []

const inCity = (cityid: number) => services.filter(({ notIn, isOffShelf }) => !isOffShelf && !notIn?.includes(cityid))

function row(service: OfferedService, cityid: number): ServiceGoodsRow {
  const { id, title, desc, icon, category } = service
  const comment = 60 + ((id * 137) % 900)
  return {
    id,
    title,
    desc,
    icon,
    thumb: icon,
    category,
    goods_price_min: yuan(service.from, cityid),
    line_price_min: yuan(service.from * 1.2, cityid),
    needlimitprice: yuan(service.from, cityid),
    comment,
    praise: Math.round(comment * 0.98),
  }
}

const introduction = ({ desc, icon, steps }: OfferedService) => `
  <p>${desc}。</p>
  <h3>服务内容</h3>
  <ol>${steps.map((step) => `<li>${step}</li>`).join('')}</ol>
  <p><img src="/cdn${icon}" alt=""></p>
  <h3>服务保障</h3>
  <p>伴宠师均通过实名认证、背景核查与上岗考试；服务全程录像，平台为每单投保宠物责任险。</p>`

const firstOrder = `
  <p>首次下单请提前备好宠物粮、常用药品和就近医院信息，并在备注里写明宠物的性格与禁忌。</p>
  <p>钥匙可以面交，也可以使用密码锁；密码只在服务当天对接单的伴宠师可见。</p>`

export function serviceGoods(id: number, cityid = 0): ServiceGoods | undefined {
  const service = inCity(cityid).find((offered) => offered.id === id)
  if (!service) return undefined
  const { from, choices, booking } = service
  const sku = skus(service, cityid)
  const highest = from + Math.max(...combinations(service).map(({ surcharge }) => surcharge))
  return {
    yearcard: 0,
    additionalservices: 0,
    additionalservicesid: booking?.additionalservices ? id : 0,
    istow: 0,
    handover: 0,
    doorprice: yuan(20, cityid),
    morepet: 0,
    petpopulation: 0,
    petpopulationlimit: 0,
    doorfrequency: 0,
    cleaningcare: 0,
    discount: 1,
    follow: 0,
    ...booking,
    ...row(service, cityid),
    description: `${service.title}：${service.desc}`,
    album: [service.icon, `/uploads/scene/${(id % 30) + 1}.png`, `/uploads/scene/${((id + 11) % 30) + 1}.png`],
    sharethumb: [],
    servicecontent: introduction(service),
    firstorderinfo: booking?.handover ? firstOrder : '',
    spec_type: choices ? 1 : 0,
    price: yuan(from, cityid),
    spu: Object.entries(choices ?? {}).map(([name, items], at) => ({
      id: id * 10 + at + 1,
      name,
      item: Object.keys(items).map((item) => ({ name: item })),
    })),
    sku,
    goods_price_max: yuan(highest, cityid),
    line_price_max: yuan(highest * 1.2, cityid),
    similargoods: inCity(cityid)
      .filter((other) => other.id !== id && sameCategory(other.category, service.category))
      .slice(0, 6)
      .map((other) => ({ ...row(other, cityid), icon: `/cdn${other.icon}` })),
  }
}

const isIn = (categoryId: number, subcategory: number) =>
  subcategory === categoryId ||
  categories.some(({ id, childlist }) => id === categoryId && childlist.some((child) => child.id === subcategory))

const sameCategory = (one: number, other: number) => categories.some(({ id }) => isIn(id, one) && isIn(id, other))

/** The categories that have something to offer in the city. */
export function cityCategories(cityid: number) {
  const offered = new Set(inCity(cityid).map(({ category }) => category))
  return categories
    .map((category) => ({ ...category, childlist: category.childlist.filter(({ id }) => offered.has(id)) }))
    .filter(({ childlist }) => childlist.length)
}

export interface ServiceFilter {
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
    .map((service) => row(service, cityid))
}

/** A service in the lists that a user keeps; it stays there when it is no longer offered. */
export function keptGoods(id: number): KeptGoods | null {
  const service = services.find((known) => known.id === id)
  if (!service) return null
  const { title, icon, from, isOffShelf } = service
  return { id, title, thumb: icon, goods_price_min: yuan(from, 0), status: isOffShelf ? 0 : 1 }
}
