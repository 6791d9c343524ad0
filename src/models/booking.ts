import { bcmul, bcsum } from '@/common/decimal'
import { sortDoortime } from '@/common/slots'
import {
  ServiceRemarks,
  type AddedOffer,
  type AdditionalDraft,
  type Appointment,
  type BookingDraft,
  type BookingPrice,
  type CourierOrderRequest,
  type Discounts,
  type OrderLines,
  type PriceDetail,
  type PriceQuote,
  type QuoteRequest,
  type ServiceOrderRequest,
  type SitterChoiceLists,
  type VisitForm,
} from '@/types/booking'
import { CardKind, type AnnualCard } from '@/types/cards'
import type { CartItem } from '@/types/cart'
import type { ServiceGoods, ServiceSku } from '@/types/catalogue-goods'

/** The variant of a service that the user has chosen, and how often. */
interface Chosen {
  sku: ServiceSku | undefined
  /** The price of one day; none until the server has told it. */
  price: string | undefined
  days: number
  visits: number
}

/** The booked service as a line of goods. */
export const goodsOf = ({ thumb, title, sku }: NonNullable<Appointment['orderData']['products']>) => ({
  image: thumb,
  title,
  difference: sku?.difference?.join('，'),
})

/** Hands a chosen service to the booking pages. */
export function bookingDraft(goods: ServiceGoods, { sku, price = '0', days, visits }: Chosen): BookingDraft {
  const isSpecified = goods.spec_type === 1
  return {
    spec_type: goods.spec_type,
    goods_id: goods.id,
    price: isSpecified ? sku && price : goods.goods_price_min,
    sku_id: isSpecified ? sku?.id : 0,
    handover: goods.handover,
    doorprice: goods.doorprice,
    morepet: goods.morepet,
    number: days,
    yearcard: goods.yearcard,
    discount: goods.discount,
    category: goods.category,
    sku: sku ? { ...sku, price } : {},
    title: goods.title,
    image: goods.thumb,
    sum: isSpecified ? bcmul(sku && price, days) : goods.goods_price_min,
    doorfrequency: goods.doorfrequency,
    doorfrequencyNum: visits,
    petpopulation: goods.petpopulation,
    petpopulationlimit: goods.petpopulationlimit,
    cleaningcare: goods.cleaningcare,
    orderdata: {},
  }
}

/** A sitter's own service is booked for any number of pets and days, without the extras of the platform's services. */
export const asItStands = {
  category: 0,
  morepet: 1,
  petpopulation: 1,
  doorfrequency: 0,
  handover: 0,
  yearcard: CardKind.None,
}

/** Hands a chosen service to the page that adds it to one of the user's orders. */
export function additionalDraft(goods: ServiceGoods, chosen: Chosen): AdditionalDraft {
  const {
    doorfrequency: _d,
    doorfrequencyNum: _n,
    petpopulation: _p,
    petpopulationlimit: _l,
    ...draft
  } = bookingDraft(goods, chosen)
  return { ...draft, additionalservicesid: goods.additionalservicesid }
}

/** Annual and count cards are bought with the same form; only services have visits. */
export const isCard = ({ yearcard }: Pick<BookingDraft, 'yearcard'>) => yearcard !== CardKind.None

/** Sitters come from 6 to 22 o'clock, in windows of two hours. */
const MOST_VISITS = 8

/** How many visits a day the user picks a time for. */
export const visitsADay = ({ doorfrequency, doorfrequencyNum }: BookingDraft) =>
  doorfrequency === 1 && doorfrequencyNum > 0 ? Math.min(Math.ceil(doorfrequencyNum), MOST_VISITS) : 1

export const emptyVisits = (draft: BookingDraft, petnum: number): VisitForm => ({
  days: draft.number || 1,
  petnum,
  pets: [],
  dates: '',
  times: Array<string>(visitsADay(draft)).fill(''),
  hasHandover: false,
  handoverDate: '',
  handoverTime: '',
  added: [],
  notes: '',
})

export const noDiscounts = (): Discounts => ({
  card: 'open',
  countCards: [],
  credits: [],
  coupons: [],
  isUrgentFree: false,
})

/** The user's discounts as the server takes them. */
export const discountFields = (
  { card, countCards, credits, coupons, isUrgentFree }: Discounts,
  annualCard: Partial<AnnualCard>,
) => ({
  yearcard: (card === 'annual' && annualCard.id) || ('' as const),
  numcard: card === 'count' ? countCards.join(',') : '',
  isyearcard: card === 'annual' && isUrgentFree ? (1 as const) : (0 as const),
  orderrefundtempid: credits.join(','),
  couponid: coupons.join(','),
})

/** Until dates are chosen the server counts the days: one date that has passed, or empty ones. */
const datesOrDays = ({ dates, days }: VisitForm) => dates || (days === 1 ? '1998-12-05' : ','.repeat(days - 1))

export const orderLines = (
  { goods_id, sku_id }: Pick<BookingDraft, 'goods_id' | 'sku_id'>,
  { days, petnum }: Pick<VisitForm, 'days' | 'petnum'>,
): OrderLines['lists'] => [{ products: [{ goods_id, number: days, sku_id: sku_id || '', petnum: petnum || '' }] }]

/** The place of the visits. The address counts, 0 while there is none. */
export interface VisitPlace {
  cityid: number | ''
  address_id: number
}

export const quoteRequest = (
  draft: BookingDraft,
  form: VisitForm,
  { cityid, address_id }: VisitPlace,
  discounts: ReturnType<typeof discountFields>,
): QuoteRequest => ({
  cityid,
  order: { lists: orderLines(draft, form), address_id },
  servicedate: datesOrDays(form),
  doortime: sortDoortime(form.times).filter(Boolean).join(','),
  doordeliverytime: form.handoverDate,
  deliverydoortime: form.handoverTime,
  goodsaddedidjson: form.added.length ? JSON.stringify(form.added.map(({ id, number }) => ({ id, num: number }))) : '',
  ...discounts,
})

/** The whole booking. Fields that the form doesn't have stay empty. */
export const orderRequest = (
  quote: QuoteRequest,
  form: VisitForm,
  { token, sitters }: { token: string; sitters: SitterChoiceLists },
): ServiceOrderRequest => ({
  ...quote,
  servicedate: form.dates,
  token,
  pet_id: form.pets.join(','),
  remarks: form.notes,
  priorityuserid: sitters.dispatch,
  dispatchuserid: sitters.notdispatch,
  servicemode: form.mode?.servicemode || '',
  usetools: form.mode?.usetools || '',
  keydetails: '',
  ...form.remarks,
})

export const courierOrderRequest = (
  goods_id: number,
  form: VisitForm,
  { cityid, address_id }: VisitPlace,
): CourierOrderRequest => ({
  cityid,
  goods_id,
  address_id,
  number: form.days,
  petnum: form.petnum,
  pet_id: form.pets.join(','),
  servicedate: form.dates,
  doortime: form.times.join(','),
  goodsaddedidjson: '',
  yearcard: '',
  isyearcard: '',
  couponid: '',
  keydetails: '',
  servicemode: '',
  usetools: '',
  remarks: form.notes,
  ...form.remarks,
})

/** The sum of a quote. For one booking the server writes it into the line, for the cart into `priceList`. */
export function bookingPrice({ list: details, priceList }: PriceQuote, { isCart = false } = {}): BookingPrice {
  const total = (!isCart && details[0]?.price) || priceList.price_total
  if (!total) throw new Error('The answer has no price')
  return { total, beforeCoupons: priceList.order_price_total || total, details }
}

type Amount = Exclude<keyof PriceDetail, 'price' | 'order_price'>

const priceLabels: Record<Amount, string> = {
  serviceprice: '商品价格',
  serviceurgentprice: '预约服务加急调度费',
  doorserviceprice: '上门交接价格',
  doorserviceurgentprice: '上门交接加急调度费',
  goodsaddedprice: '增值价格',
  discount_price: '优惠金额',
  orderrefundtempprice: '待使用服务抵扣金额',
  holidayprice: '节假日价格',
}
/** Amounts that are taken off the price. */
const reductions: Amount[] = ['discount_price', 'orderrefundtempprice']

/** The parts of the price, over all lines of the order. `withUrgent` names the urgent fee also when there is none. */
export const priceLines = (details: Partial<PriceDetail>[], { withUrgent = false } = {}) =>
  (Object.keys(priceLabels) as Amount[]).flatMap((name) => {
    const amount = bcsum(details.map((detail) => detail[name]))
    const isShown = Number(amount) !== 0 || (withUrgent && name === 'serviceurgentprice')
    const sign = reductions.includes(name) ? '-' : ''
    return isShown ? { label: priceLabels[name], amount: `${sign}¥${amount}` } : []
  })

/** The surcharge for a visit on the same day, in yuan. */
export const URGENT_FEE = 20

/** Whether the annual card's free urgent booking has something to spare, or spares it already. */
export function offersFreeUrgent(details: Partial<PriceDetail>[], { card, isUrgentFree }: Discounts): boolean {
  const fee = bcsum(details.map(({ serviceurgentprice }) => serviceurgentprice))
  return card === 'annual' && (Number(fee) === URGENT_FEE || (Number(fee) === 0 && isUrgentFree))
}

/** The form as it was filled in for an item of the cart. `offeredServices` are the services that can be added to it now. */
export function visitsOf({ number, petnum, orderdata }: CartItem, offeredServices: AddedOffer[]): VisitForm {
  const { doordeliverytime, deliverydoortime, servicemode, goodsaddedidArr = [] } = orderdata
  const pets = orderdata.pet_id.split(',').filter(Boolean).map(Number)
  return {
    days: number,
    petnum: Number(petnum) || pets.length || 1,
    pets,
    dates: orderdata.servicedate,
    times: orderdata.doortime.split(','),
    hasHandover: Boolean(doordeliverytime || deliverydoortime),
    handoverDate: doordeliverytime,
    handoverTime: deliverydoortime,
    remarks: orderdata.keydetails ? ServiceRemarks.read(orderdata) : undefined,
    mode: servicemode ? { servicemode, usetools: orderdata.usetools || 0 } : undefined,
    added: goodsaddedidArr.flatMap(({ id, num }) => {
      const service = offeredServices.find((service) => service.id === id)
      return service ? { ...service, number: num } : []
    }),
    notes: orderdata.remarks,
  }
}
