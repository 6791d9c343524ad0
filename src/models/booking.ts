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

/** The variant of a service that the user has chosen, with the number of days and visits. */
interface ChosenVariant {
  sku: ServiceSku | undefined
  /** The price of one day; `undefined` until the server has sent it. */
  price: string | undefined
  days: number
  visits: number
}

/** Returns the booked service in the form of an order line. */
export const bookedGoods = ({ thumb, title, sku }: NonNullable<Appointment['orderData']['products']>) => ({
  image: thumb,
  title,
  difference: sku?.difference?.join('，'),
})

/** Returns the draft of a booking for the chosen service. */
export function bookingDraft(goods: ServiceGoods, { sku, price = '0', days, visits }: ChosenVariant): BookingDraft {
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

/** The settings for bookings of a sitter's own service: any number of pets and days, and no extras. */
export const sitterServiceSettings = {
  category: 0,
  morepet: 1,
  petpopulation: 1,
  doorfrequency: 0,
  handover: 0,
  yearcard: CardKind.None,
}

/** Returns the draft for adding the chosen service to an existing order. */
export function additionalDraft(goods: ServiceGoods, chosen: ChosenVariant): AdditionalDraft {
  const {
    doorfrequency: _d,
    doorfrequencyNum: _n,
    petpopulation: _p,
    petpopulationlimit: _l,
    ...draft
  } = bookingDraft(goods, chosen)
  return { ...draft, additionalservicesid: goods.additionalservicesid }
}

/** Returns whether the draft is for a card. Cards use the booking form as well, but have no visits. */
export const isCard = ({ yearcard }: Pick<BookingDraft, 'yearcard'>) => yearcard !== CardKind.None

/** Sitters work from 6 to 22 o'clock, in time slots of two hours. */
const MOST_VISITS = 8

/** Returns the number of visits per day, for which the user chooses times. */
export const draftVisitsPerDay = ({ doorfrequency, doorfrequencyNum }: BookingDraft) =>
  doorfrequency === 1 && doorfrequencyNum > 0 ? Math.min(Math.ceil(doorfrequencyNum), MOST_VISITS) : 1

export const emptyVisitForm = (draft: BookingDraft, petnum: number): VisitForm => ({
  days: draft.number || 1,
  petnum,
  pets: [],
  dates: '',
  times: Array<string>(draftVisitsPerDay(draft)).fill(''),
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

/** Returns the request fields for the user's discounts. */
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

/** Returns the chosen dates. Without dates, the server needs one past date or several empty ones to count the days. */
const datesOrDays = ({ dates, days }: VisitForm) => dates || (days === 1 ? '1998-12-05' : ','.repeat(days - 1))

export const orderLines = (
  { goods_id, sku_id }: Pick<BookingDraft, 'goods_id' | 'sku_id'>,
  { days, petnum }: Pick<VisitForm, 'days' | 'petnum'>,
): OrderLines['lists'] => [{ products: [{ goods_id, number: days, sku_id: sku_id || '', petnum: petnum || '' }] }]

/** The place of the visits. `address_id` takes precedence; it is 0 until an address is chosen. */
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

/** Returns the request that creates the order. Fields that aren't in the form stay empty. */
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

/** Returns the price of a quote. The total of a single booking is in `list`, the total of the cart in `priceList`. */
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
/** Amounts that reduce the price. */
const reductions: Amount[] = ['discount_price', 'orderrefundtempprice']

/** Returns the parts of the price, summed up over all lines. `withUrgent` includes an urgent fee of zero. */
export const priceLines = (details: Partial<PriceDetail>[], { withUrgent = false } = {}) =>
  (Object.keys(priceLabels) as Amount[]).flatMap((name) => {
    const amount = bcsum(details.map((detail) => detail[name]))
    const isShown = Number(amount) !== 0 || (withUrgent && name === 'serviceurgentprice')
    const sign = reductions.includes(name) ? '-' : ''
    return isShown ? { label: priceLabels[name], amount: `${sign}¥${amount}` } : []
  })

/** The surcharge for a visit on the same day, in yuan. */
export const URGENT_FEE = 20

/** Returns whether the user can switch the annual card's free urgent booking: it waives the fee, or would do so. */
export function offersFreeUrgent(details: Partial<PriceDetail>[], { card, isUrgentFree }: Discounts): boolean {
  const fee = bcsum(details.map(({ serviceurgentprice }) => serviceurgentprice))
  return card === 'annual' && (Number(fee) === URGENT_FEE || (Number(fee) === 0 && isUrgentFree))
}

/** Returns the form for editing a cart item. `offeredServices` are the currently available additional services. */
export function visitFormOf({ number, petnum, orderdata }: CartItem, offeredServices: AddedOffer[]): VisitForm {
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
