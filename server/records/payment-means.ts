import { bcadd } from '../../src/common/decimal'
import { timeFormat } from '../../src/common/time'
import { nextId } from '../base/call'
import { annualCards, cardUses, countCards, serviceCredits } from './cards'
import { reserveCoupons, returnCoupons, spendCoupons } from './coupon'

/** Reserves cards, credits and coupons for the order whose price they lower, so that they can't be used twice. */

export interface UsedMeans {
  /** Ids, 0 for none. */
  annualCard: number
  countCard: number
  /** How many uses of the count card the order takes. */
  visits: number
  credits: number[]
  coupons: number[]
  /** Whether the annual card waives the urgent fee. */
  isUrgentFree: boolean
  /** The amount that the annual card saves in total. */
  saved: string
}

interface PaidWithMeans {
  id: number
  title: string
  usedMeans?: UsedMeans
}

const withIds = <Row extends { id: number }>(rows: Row[], ids: number[]) => rows.filter(({ id }) => ids.includes(id))

export function changeVisits(cardId: number, visits: number) {
  for (const card of withIds(countCards(), [cardId])) {
    card.num += visits
    card.left_num_name = `剩余${card.num}次`
  }
}

const changeUrgent = (cardId: number, bookings: number) => {
  for (const card of withIds(annualCards(), [cardId])) card.urgentnum += bookings
}

/** Reserves the cards, credits and coupons of a new order. */
export function reserveMeans({ id, usedMeans }: PaidWithMeans) {
  if (!usedMeans) return
  changeVisits(usedMeans.countCard, -usedMeans.visits)
  if (usedMeans.isUrgentFree) changeUrgent(usedMeans.annualCard, -1)
  for (const credit of withIds(serviceCredits(), usedMeans.credits)) credit.order_id = id
  reserveCoupons(usedMeans.coupons, id)
}

/** Releases what has paid for visits that won't be served: uses of the count card, and credits. */
export function releaseVisits({ id, usedMeans }: PaidWithMeans, visits: number, credits: number[]) {
  if (!usedMeans) return
  changeVisits(usedMeans.countCard, visits)
  for (const use of cardUses().filter(({ order_id }) => visits && order_id === id))
    Object.assign(use, { status: 1, refunddoorfrequency: use.refunddoorfrequency + visits })
  for (const credit of withIds(serviceCredits(), credits)) credit.order_id = 0
}

/** Releases what has lowered the price of the whole order. Returns the value of its coupons. */
export function releaseDiscounts({ id, usedMeans }: PaidWithMeans): string {
  if (!usedMeans) return '0.00'
  if (usedMeans.isUrgentFree) changeUrgent(usedMeans.annualCard, 1)
  return returnCoupons(id)
}

/** Releases everything when an order is cancelled or wasn't paid in time. */
export function releaseMeans(order: PaidWithMeans) {
  releaseVisits(order, order.usedMeans?.visits ?? 0, order.usedMeans?.credits ?? [])
  releaseDiscounts(order)
  order.usedMeans = undefined
}

/** Uses up everything that a paid order has reserved, and records this on its cards. */
export function spendMeans({ id, title, usedMeans }: PaidWithMeans) {
  if (!usedMeans) return
  spendCoupons(id)
  for (const card of withIds(annualCards(), [usedMeans.annualCard])) card.saved = bcadd(card.saved, usedMeans.saved)
  if (!usedMeans.countCard) return
  cardUses().unshift({
    id: nextId(),
    user_card_id: usedMeans.countCard,
    order_id: id,
    title,
    doorfrequency: usedMeans.visits,
    status: 0,
    refunddoorfrequency: 0,
    createtime_text: timeFormat(),
  })
}
