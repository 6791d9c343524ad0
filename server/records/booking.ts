import type { AddedService, PriceDetail, PriceQuote } from '../../src/types/booking'
import type { CountCard, ServiceCredit } from '../../src/types/cards'
import type { ServiceGoods, SitterGoods } from '../../src/types/catalogue-goods'
import { bcadd, bcdiv, bcmin, bcmul, bcsub, bcsum } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { timeFormat } from '../../src/common/time'
import { isCard, URGENT_FEE } from '../../src/models/booking'
import { visitsPerDay } from '../../src/models/specification'
import { refuse } from '../base/call'
import { isHoliday } from '../seeds/holidays'
import type { HeldAnnualCard } from './cards'
import { dayPrice, isForHolidays } from './catalogue'
import type { HeldCoupon } from './coupon'
import type { UsedMeans } from './payment-means'
import { levelOf } from './location'
import type { Order } from './order'
import type { Visit } from './visit'

/** Calculates the prices of bookings, for quotes as well as for orders, so that users pay what they were shown. */

/** A service that a user wants to book, with the choices made so far. */
export interface WantedService {
  goods: ServiceGoods | SitterGoods
  /** 0 for a service with one price. */
  sku_id: number
  cityid: number
  /** Days of service, or pieces of a card. */
  days: number
  pets: number
  dates: string[]
  /** The day of the visit that hands over the keys; '' for none. */
  handoverDate: string
  added: AddedService[]
}

/** The user's cards, credits and coupons that lower the price of a booking. */
export interface PaymentMeans {
  annualCard?: HeldAnnualCard
  /** Whether the annual card waives one urgent fee. */
  isUrgentFree: boolean
  countCards: CountCard[]
  credits: ServiceCredit[]
  coupons: HeldCoupon[]
}

export interface PricedService extends WantedService {
  detail: PriceDetail
  /** The coupons' part of `discount_price`. */
  couponprice: string
  usedMeans: UsedMeans
}

/** Charged for each holiday, unless a count card pays for the visits. */
export const HOLIDAY_FEE = '30.00'

type Parts = Omit<PricedService['detail'], 'price' | 'order_price'>

/** Adds the totals to the parts of a price. Cards and coupons are subtracted, all other parts are added. */
function withTotals({ discount_price, orderrefundtempprice, ...added }: Parts): PricedService['detail'] {
  const order_price = bcsum(Object.values(added))
  const price = bcsub(order_price, bcadd(discount_price, orderrefundtempprice))
  return { price, order_price, ...added, discount_price, orderrefundtempprice }
}

/** Returns the number of visits on all days together. */
export const countVisits = ({ goods, sku_id, days }: Pick<WantedService, 'goods' | 'sku_id' | 'days'>) =>
  visitsPerDay(goods, sku_id) * days

/** Returns whether the card or credit is valid for the booked variant, in cities of that level. */
const isValidFor = ({ goods_sku_id, level }: CountCard | ServiceCredit, { sku_id, cityid }: WantedService) =>
  sku_id > 0 && goods_sku_id.includes(sku_id) && level === levelOf(cityid)

/** What is left of the user's means after the services that have been priced before. */
interface MeansLeft extends PaymentMeans {
  /** Count cards that haven't paid for anything yet. */
  idleCards: CountCard[]
}

const visitPrice = (wantedService: WantedService) =>
  bcdiv(dayPrice(wantedService.goods.id, wantedService), visitsPerDay(wantedService.goods, wantedService.sku_id))

/**
 * Finds the means that pay for the visits, and removes them from `means`: credits for some visits and a count card for
 * all others, or the annual card for a part of the price. A credit covers as many pets as it was bought for. A use of a
 * count card covers the simplest visit, which is the first of its variants. The difference is paid with money.
 */
function payVisits(serviceprice: string, wantedService: WantedService, means: MeansLeft) {
  const visits = countVisits(wantedService)
  const credits = means.credits.filter((credit) => isValidFor(credit, wantedService)).slice(0, visits)
  means.credits = means.credits.filter((credit) => !credits.includes(credit))
  const creditPrices = credits.map(({ order }) =>
    visitPrice({ ...wantedService, pets: Math.min(wantedService.pets, order.pet_num) }),
  )
  const orderrefundtempprice = money(bcsum(creditPrices))

  const visitsLeft = visits - credits.length
  const card = means.countCards.find(
    (card) => card.num >= visitsLeft && card.petnum >= wantedService.pets && isValidFor(card, wantedService),
  )
  if (card) card.num -= visitsLeft
  means.idleCards = means.idleCards.filter((idleCard) => idleCard !== card)
  const countCard = visitsLeft && card ? card.id : 0
  const usePrice = card
    ? bcmin(visitPrice(wantedService), visitPrice({ ...wantedService, sku_id: card.goods_sku_id[0]! }))
    : '0.00'

  const priceLeft = bcsub(serviceprice, orderrefundtempprice)
  const saved = money(bcmul(priceLeft, bcsub(1, means.annualCard?.discount ?? 1)))
  return {
    discount_price: countCard ? money(bcmul(usePrice, visitsLeft)) : saved,
    orderrefundtempprice,
    saved,
    countCard,
    visits: countCard ? visitsLeft : 0,
    credits: credits.map(({ id }) => id),
  }
}

/** Returns the dates with a holiday fee. */
const holidaysIn = (goods_id: number, dates: string[]) => (isForHolidays(goods_id) ? [] : dates.filter(isHoliday))

/** Returns whether the holiday fee is covered. A count card covers it, credits alone don't. */
const isHolidayFeeCovered = ({ credits, visits }: Pick<UsedMeans, 'credits' | 'visits'>, allVisits: number) =>
  visits > 0 && credits.length + visits >= allVisits

/** Prices one service without its coupons. */
function priceService(wantedService: WantedService, means: MeansLeft): PricedService {
  const { goods, days, dates, handoverDate, added } = wantedService
  const serviceprice = bcmul(dayPrice(goods.id, wantedService), days)
  const { discount_price, orderrefundtempprice, saved, ...usedMeans } = payVisits(serviceprice, wantedService, means)

  const today = timeFormat()
  const isUrgent = dates.includes(today)
  const isUrgentFree = isUrgent && means.isUrgentFree
  if (isUrgentFree) means.isUrgentFree = false
  const holidays = isHolidayFeeCovered(usedMeans, countVisits(wantedService)) ? [] : holidaysIn(goods.id, dates)

  return {
    ...wantedService,
    detail: withTotals({
      serviceprice,
      serviceurgentprice: isUrgent && !isUrgentFree ? URGENT_FEE.toFixed(2) : '0.00',
      doorserviceprice: handoverDate ? goods.doorprice : '0.00',
      doorserviceurgentprice: handoverDate === today ? URGENT_FEE.toFixed(2) : '0.00',
      goodsaddedprice: bcsum(added.map(({ price, number }) => bcmul(price, number))),
      holidayprice: bcmul(HOLIDAY_FEE, holidays.length),
      discount_price,
      orderrefundtempprice,
    }),
    couponprice: '0.00',
    usedMeans: {
      ...usedMeans,
      annualCard: means.annualCard?.id ?? 0,
      isUrgentFree,
      saved: bcadd(saved, isUrgentFree ? URGENT_FEE : 0),
      coupons: [],
    },
  }
}

/** Spreads coupons over the orders in proportion to their prices. Coupons that need a higher total stay unused. */
function applyCoupons(orders: PricedService[], chosenCoupons: HeldCoupon[]): PricedService[] {
  const total = bcsum(orders.map(({ detail }) => detail.price))
  const coupons = chosenCoupons.filter(({ limitprice }) => Number(total) >= Number(limitprice))
  const couponValue = bcmin(bcsum(coupons.map(({ price }) => price)), total)
  if (!Number(couponValue)) return orders

  let [priceSoFar, valueSpent] = ['0.00', '0.00']
  return orders.map((order) => {
    priceSoFar = bcadd(priceSoFar, order.detail.price)
    const couponprice = bcsub(money(bcdiv(bcmul(couponValue, priceSoFar), total)), valueSpent)
    valueSpent = bcadd(valueSpent, couponprice)
    const ids = Number(couponprice) ? coupons.map(({ id }) => id) : []
    const { price: _p, order_price: _o, ...parts } = order.detail
    const detail = withTotals({ ...parts, discount_price: bcadd(parts.discount_price, couponprice) })
    return { ...order, detail, couponprice, usedMeans: { ...order.usedMeans, coupons: ids } }
  })
}

/** Prices services that are ordered together. Refuses cards and credits that pay for none of them. */
export function priceOrders(wantedServices: WantedService[], means: PaymentMeans): PricedService[] {
  const isCheaper = means.annualCard || means.coupons.length
  if (isCheaper && wantedServices.some(({ goods }) => isCard(goods))) refuse('购买会员卡不能使用优惠，请取消后重试')
  const countCards = means.countCards.map((card) => ({ ...card }))
  const meansLeft = { ...means, countCards, idleCards: countCards }
  const orders = wantedServices.map((one) => priceService(one, meansLeft))
  if (meansLeft.idleCards.length) refuse('所选次卡不适用：请核对服务规格、城市、宠物数量和剩余次数')
  if (meansLeft.credits.length) refuse('所选待使用服务不适用：请核对服务规格、城市和上门次数')
  return applyCoupons(orders, means.coupons)
}

/**
 * Returns which part of an order's price belongs to the remaining visits. `credits` is how many of these visits were
 * paid with credits.
 */
export function costOf(order: Order, remainingVisits: readonly Visit[], credits: number): string {
  const { price, detail, usedMeans, visits, servicedate, goods_id, booking } = order
  if (!remainingVisits.length || !Number(price)) return '0.00'
  // The prices of bounties, sitters and carriers are the same for each visit.
  if (!detail) return money(bcdiv(bcmul(price, remainingVisits.length), visits.length))

  const { serviceprice, orderrefundtempprice, discount_price, couponprice } = detail
  const byCredits = bcdiv(bcmul(orderrefundtempprice, credits), usedMeans?.credits.length || 1)
  const service = bcsub(bcdiv(bcmul(serviceprice, remainingVisits.length), visits.length), byCredits)
  // A count card has paid for the visits without credits, the annual card for a share of the remaining price.
  const byCards = bcsub(discount_price, couponprice)
  const byCard = usedMeans?.countCard
    ? bcdiv(bcmul(byCards, remainingVisits.length - credits), usedMeans.visits)
    : bcdiv(bcmul(byCards, service), Number(bcsub(serviceprice, orderrefundtempprice)) || 1)
  // The fees depend on the day that was booked, even if the visit has been moved since.
  const paidDays = [...new Set(remainingVisits.map(({ servicedate, booked = servicedate }) => booked))]
  const cost = bcsum([
    bcsub(service, byCard),
    // Only the day of the booking itself is urgent, so it is the first date.
    paidDays.includes(servicedate.split(',')[0]!) ? detail.serviceurgentprice : 0,
    Number(detail.holidayprice) ? bcmul(HOLIDAY_FEE, holidaysIn(goods_id, paidDays).length) : 0,
    ...(booking.added ?? []).map(({ price, number }) => bcmul(price, Math.min(number, remainingVisits.length))),
    detail.doorserviceprice,
    detail.doorserviceurgentprice,
  ])
  // Coupons have lowered all parts of the price by the same share.
  return money(bcdiv(bcmul(cost, price), bcadd(price, couponprice)))
}

export function quoteOf(orders: PricedService[]): PriceQuote {
  const price_total = bcsum(orders.map(({ detail }) => detail.price))
  const coupons = bcsum(orders.map(({ couponprice }) => couponprice))
  return {
    list: orders.map(({ detail }) => detail),
    priceList: { price_total, order_price_total: bcadd(price_total, coupons) },
  }
}
