import { LONGEST_TEXT, mostLetters } from '../../src/common/limits'
import { ServiceRemarks, type AddedOffer, type AddedService, type OrderLines } from '../../src/types/booking'
import { money } from '../../src/common/number'
import { timeFormat } from '../../src/common/time'
import { isCard } from '../../src/models/booking'
import { visitsPerDay } from '../../src/models/specification'
import { firstDay, visitTimes } from '../../src/models/visit-times'
import { Input, refuse } from '../base/call'
import { isDay } from '../base/time'
import { ownPictures } from '../base/uploads'
import { addedOffers, remarkOptions, serviceModes } from '../seeds/booking'
import type { Account } from './account'
import { ownAddress, type SavedAddress } from './address'
import { countVisits, type PaymentMeans, type WantedService } from './booking'
import { annualCards, countCards, creditsOf, isValidCard } from './cards'
import { bookableGoods } from './catalogue'
import { usableCoupons } from './coupon'
import { cityNamed } from './location'
import { sitters } from './people'
import { petsOf } from './pet'
import { checkVisits } from './unpaid'

/** Reads a booking from a request, and checks it against the platform's own records. */

/** The part of a booking that its order stores, besides the dates and the pets. */
export interface Booking extends Required<ServiceRemarks> {
  address: SavedAddress
  /** The day and the time of the visit that hands over the keys; "" for none. */
  doordeliverytime: string
  deliverydoortime: string
  remarks: string
  added: AddedService[]
  /** Ids of the chosen service mode and tools; 0 for none. */
  servicemode: number
  usetools: number
  /** Ids of the sitters to ask first, and of those never to ask. */
  priorityuserid: number[]
  dispatchuserid: number[]
}

export const MOST_DAYS = 999

/** Returns the extra services for a category. Their prices are the same in all cities. */
export const addedOffersFor = (category: number) =>
  addedOffers
    .filter(({ categories }) => categories.includes(category))
    .map(({ id, title, price }) => ({ id, title, price: money(price) }))

/** Reads the product of a booking, which has to be the only one. */
export function readProduct(input: Input): Input {
  const lists = input.record('order')?.records('lists' satisfies keyof OrderLines) ?? []
  const [product, secondProduct] = lists.flatMap((list) => list.records('products'))
  return product && !secondProduct ? product : refuse('请选择一项服务')
}

/** Returns the id of the city whose prices apply: the city of the address, or `cityid` without an address. */
export function readCity(user: Account, address_id: number, cityid: number): number {
  const address = ownAddress(user, address_id)
  if (!address) return cityid
  return cityNamed(address.city)?.cityid ?? refuse(`${address.city}暂未开通服务，请更换服务地址`)
}

/**
 * Returns the city whose prices apply to a service while the user hasn't chosen an address: that of `place` if the
 * service is offered there, otherwise `cityid`.
 */
export function likelyCity(goods_id: number, place: Pick<SavedAddress, 'city'> | undefined, cityid: number): number {
  const placeCityId = cityNamed(place?.city ?? '')?.cityid
  return placeCityId && bookableGoods(goods_id, placeCityId) ? placeCityId : cityid
}

const isToCome = (day: string) => isDay(day) && day >= timeFormat()

/** Reads everything that the price depends on. Dates may still be missing, or have passed while the form was open. */
export function readWantedService(product: Input, form: Input, cityid: number): WantedService {
  const id = product.number('goods_id')
  const goods = bookableGoods(id, cityid) ?? refuse('该服务已下架，或服务地址所在城市暂未开通')
  const days = product.count('number', 0)
  if (!days || days > MOST_DAYS) refuse(`${isCard(goods) ? '购买数量' : '服务天数'}应为1至${MOST_DAYS}`)
  const sku_id = goods.sku.find((sku) => sku.id === product.number('sku_id'))?.id ?? 0
  const choice = { goods, sku_id, cityid, days, pets: product.count('petnum', 1) }
  if (isCard(goods)) return { ...choice, dates: [], handoverDate: '', added: [] }

  const handoverDate = goods.handover ? form.text('doordeliverytime') : ''
  return {
    ...choice,
    dates: form.list('servicedate').filter(isToCome),
    handoverDate: isToCome(handoverDate) ? handoverDate : '',
    added: readAdded(form, addedOffersFor(goods.category), countVisits(choice)),
  }
}

const readAdded = (form: Input, offers: AddedOffer[], mostVisits: number): AddedService[] =>
  form
    .records('goodsaddedidjson')
    .filter((use) => use.number('num') !== 0)
    .map((use) => {
      const offer = offers.find(({ id }) => id === use.number('id')) ?? refuse('所选增值服务已下架，请重新选择')
      const number = use.count('num', 0)
      return number && number <= mostVisits
        ? { ...offer, number }
        : refuse(`${offer.title}可选1至${mostVisits}次，请重新选择`)
    })

/** Reads ids that are separated by commas, without duplicates. */
const readIds = (input: Input, name: string) => [...new Set(input.list(name).map(Number))]

const chosenRows = <Row extends { id: number }>(rows: Row[], ids: number[], refusal: string): Row[] =>
  ids.map((id) => rows.find((row) => row.id === id) ?? refuse(refusal))

/** Reads the cards, credits and coupons that the user has chosen for this booking. */
export function readMeans(user: Account, input: Input): PaymentMeans {
  const ownRows = <Row extends { user_id: number }>(rows: Row[]) => rows.filter(({ user_id }) => user_id === user.id)
  const annualCardIds = readIds(input, 'yearcard').slice(0, 1)
  const [annualCard] = chosenRows(
    ownRows(annualCards()).filter(isValidCard),
    annualCardIds,
    '年卡已过期，请重新选择优惠',
  )
  const chosenCountCards = chosenRows(
    ownRows(countCards()).filter(isValidCard),
    readIds(input, 'numcard'),
    '次卡已过期，请重新选择优惠',
  )
  if (annualCard && chosenCountCards.length) refuse('年卡和次卡不能同时使用，请选择其一')
  const credits = creditsOf(user).filter(
    ({ goods_id, successfailure, expirationtime_text }) =>
      goods_id && !successfailure && expirationtime_text >= timeFormat(),
  )
  const payingCoupons = usableCoupons(user).filter(({ type }) => type)
  const chosenCoupons = chosenRows(payingCoupons, readIds(input, 'couponid'), '优惠券已使用或已过期，请重新选择')
  if (new Set(chosenCoupons.map(({ type }) => type)).size < chosenCoupons.length)
    refuse('同类优惠券只能使用一张，请重新选择')
  return {
    annualCard,
    isUrgentFree: input.number('isyearcard') === 1 && Number(annualCard?.urgentnum) > 0,
    countCards: chosenCountCards,
    credits: chosenRows(credits, readIds(input, 'orderrefundtempid'), '待使用服务已使用或已退款，请重新选择'),
    coupons: chosenCoupons,
  }
}

const ANY_TIME = /^(0[6-9]|1\d|2[01]):00 ?- ?22:00$/

/** Refuses times at which no sitter can come any more on these days. */
export function checkTimes(times: string[], dates: string[]) {
  if (dates.some((day) => day < firstDay())) refuse('今天已无法安排上门，请选择其他日期')
  const offeredTimes = visitTimes(dates.join(','), 2).map(({ value }) => value)
  const windows = times.filter((time) => !ANY_TIME.test(time))
  if (!windows.every((time) => offeredTimes.includes(time))) refuse('所选上门时段已过或不可预约，请重新选择')
  if (new Set(windows).size < windows.length) refuse('不能选择同一时间段')
}

function checkDates(form: Input, { days, dates }: WantedService) {
  const allDates = form.list('servicedate')
  if (!allDates.length) refuse('请填写服务时间')
  if (!allDates.every(isDay)) refuse('上门日期不正确，请重新选择')
  if (dates.length < allDates.length) refuse('上门日期已过，请重新选择')
  if (new Set(allDates).size !== days || allDates.length !== days) refuse(`请选择${days}个上门日期`)
}

export function readPets(user: Account, form: Input, { goods, pets }: Pick<WantedService, 'goods' | 'pets'>): number[] {
  const ids = readIds(form, 'pet_id')
  if (!ids.length) refuse('请选择宠物')
  chosenRows(petsOf(user.id), ids, '所选宠物不存在，请重新选择')
  if (!goods.morepet && ids.length > 1) refuse('只能选择一个宠物哦')
  if (goods.petpopulation && ids.length !== pets) refuse(`需要选择${pets}只宠物`)
  return ids
}

function readServiceMode(form: Input, category: number): Pick<Booking, 'servicemode' | 'usetools'> {
  const [servicemode, usetools] = [form.number('servicemode'), form.number('usetools')]
  const modes = serviceModes[category]
  if (!modes) return { servicemode: 0, usetools: 0 }
  const isOffered =
    modes.servicemodeArr.some(({ id }) => id === servicemode) && modes.usetoolsArr.some(({ id }) => id === usetools)
  return isOffered ? { servicemode, usetools } : refuse('请选择服务方式')
}

export const readNote = (form: Input) => form.text('remarks', mostLetters.note, '其他注意事项')

/** `keptPictures` are the addresses of pictures that the order already contains. */
export function readRemarks(user: Account, form: Input, keptPictures: string[] = []): Required<ServiceRemarks> {
  const option = (name: string, list: keyof typeof remarkOptions) =>
    remarkOptions[list].find(({ id }) => id === form.number(name))?.id ?? -1
  const pictures = (name: string) => ownPictures(user, form.list(name), { kept: keptPictures }).join(',')
  const checkedRemarks: Partial<ServiceRemarks> = {
    keyhandovertype: option('keyhandovertype', 'keyhandover'),
    keyreturntype: option('keyreturntype', 'keyreturn'),
    pettype: option('pettype', 'pettype'),
    petthumb: pictures('petthumb'),
    watertype: option('watertype', 'watertype'),
    waterthumb: pictures('waterthumb'),
  }
  const names = Object.keys(ServiceRemarks.fields) as (keyof ServiceRemarks)[]
  // All other fields are free text.
  return Object.fromEntries(
    names.map((name) => [name, checkedRemarks[name] ?? form.text(name, LONGEST_TEXT)]),
  ) as Required<ServiceRemarks>
}

/** Reads which sitters to ask first, and which never to ask. */
export function readSitterWishes(form: Input): Pick<Booking, 'priorityuserid' | 'dispatchuserid'> {
  const read = (name: string) =>
    chosenRows(sitters, readIds(form, name), '所选伴宠师已停止接单，请重新选择').map(({ id }) => id)
  const [priorityuserid, dispatchuserid] = [read('priorityuserid'), read('dispatchuserid')]
  if (priorityuserid.some((id) => dispatchuserid.includes(id))) refuse('同一伴宠师不能既优先又不派送，请重新选择')
  return { priorityuserid, dispatchuserid }
}

/** Returns a copy of the address, so that the order keeps it as it was booked. */
export function readAddress(user: Account, id: number): SavedAddress {
  if (!id) refuse('请填写地址')
  return { ...(ownAddress(user, id) ?? refuse('服务地址不存在，请重新选择')) }
}

/** Reads the whole booking, and refuses it unless it is complete enough for an order. */
export function readBooking(user: Account, form: Input, wantedService: WantedService, address: SavedAddress) {
  const { goods, dates, handoverDate, added } = wantedService
  const times = isCard(goods) ? [] : form.list('doortime')
  const deliverydoortime = handoverDate && form.text('deliverydoortime')
  let pet_ids: number[] = []
  if (!isCard(goods)) {
    checkDates(form, wantedService)
    if (times.length !== visitsPerDay(goods, wantedService.sku_id)) refuse('请填写服务时间')
    checkTimes(times, dates)
    checkVisits(user, dates.length * times.length)
    if (goods.handover && form.text('doordeliverytime') && !handoverDate) refuse('上门交接日期已过，请重新选择')
    if (handoverDate) checkTimes([deliverydoortime || refuse('请选择上门交接时段')], [handoverDate])
    pet_ids = readPets(user, form, wantedService)
  }
  const booking: Booking = {
    address,
    doordeliverytime: handoverDate,
    deliverydoortime,
    remarks: readNote(form),
    added,
    ...readServiceMode(form, isCard(goods) ? 0 : goods.category),
    ...readRemarks(user, form),
    ...readSitterWishes(form),
  }
  return { pet_ids, servicedate: [...dates].sort().join(','), doortime: times.join(','), booking }
}
