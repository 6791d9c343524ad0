import { RefundStep } from '../../src/types/dispute'
import { OrderState } from '../../src/types/order'
import { RefundKind, RefundState, type RefundPayout } from '../../src/types/refund'
import { VisitStatus } from '../../src/types/visit'
import { bcadd, bcmin, bcsub } from '../../src/common/decimal'
import { disputePages } from '../../src/models/dispute-pages'
import { isOver, isServed } from '../../src/models/order'
import { now } from '../base/time'
import { later } from '../base/world'
import { accountById } from './account'
import { annualCards, creditsWorth } from './cards'
import { disputeStep } from './dispute'
import { changeVisits, releaseDiscounts, releaseVisits } from './payment-means'
import { cancel, isSitterOrder, orders, reopenCards, type Order } from './order'
import { awaitConfirmation } from './order-end'
import { notifyOwner, notifyServiceEnd } from './order-news'
import { resume } from './order-plan'
import { assistant, personOf, type Person } from './people'
import {
  isDisputed,
  isRunning,
  newRefund,
  addLogEntry,
  orderOf,
  plainQuote,
  refunds,
  refundsOf,
  type Refund,
} from './refund'
import { worthOfCards, paidParts, quoteVisits, freeCancellationCard, worthOf, type RefundQuote } from './refund-price'
import { payRewards } from './rewards'
import { bringBack } from './transport-life'
import type { Visit } from './visit'
import { changeBalance } from './wallet'

/**
 * Opens, closes, refuses and pays the refunds of service orders. All changes of their state have to go through here.
 */

const PAYBACK_SECONDS = 15

export const visitsOf = (refund: Refund) => orderOf(refund).visits.filter(({ id }) => refund.visits.includes(id))

/** Notifies the user. Open pages of the order reload on this notification. */
export function notifyRefund(refund: Refund, title: string, content: string) {
  const { id, order_id } = refund
  const url = isDisputed(refund)
    ? `${disputePages.refund}?id=${order_id}`
    : `/pages/petservices/refund/details?id=${id}`
  notifyOwner(orderOf(refund), { title, content, url, modules: 'orderrefund' })
}

function useFreeCancellations({ annualCard }: Refund, times: 1 | -1) {
  for (const card of annualCards()) if (card.id === annualCard) card.refundnum -= times
}

/** Puts an order on hold if it only has undecided refunds left, and resumes it once they are decided. */
export function awaitRefunds(order: Order) {
  const isLeft = order.visits.some(({ status }) => status < VisitStatus.Served)
  const waits = !isLeft && refundsOf(order).some(isRunning)
  if (waits && order.state !== OrderState.Refunding) {
    order.stateBeforeRefund = order.state
    order.state = OrderState.Refunding
  } else if (!waits && order.stateBeforeRefund) {
    order.state = order.stateBeforeRefund
    order.stateBeforeRefund = undefined
    resume(order)
  }
}

/** Reserves the visits, and the uses of count cards, that are to be refunded. */
export function reserveVisits(refund: Refund) {
  for (const visit of visitsOf(refund)) visit.status = VisitStatus.RefundAsked
  for (const { id, num } of refund.unused) changeVisits(id, -num)
  useFreeCancellations(refund, 1)
  awaitRefunds(orderOf(refund))
}

/** Undoes `reserveVisits` when a refund is refused or closed. */
function restoreVisits(refund: Refund) {
  visitsOf(refund).forEach((visit, at) => (visit.status = refund.statusesBefore[at]!))
  for (const { id, num } of refund.unused) changeVisits(id, num)
  useFreeCancellations(refund, -1)
  awaitRefunds(orderOf(refund))
}

export function openRefund(refund: Refund) {
  const order = orderOf(refund)
  refunds().push(refund)
  // Once a sitter has accepted an order of the sitter's own service, the user and the sitter settle refunds between
  // them.
  if (isSitterOrder(order) && refund.type === RefundKind.Accepted && refund.reasonId >= 0) {
    order.orderrefund = refund
    order.disputeSteps.push(disputeStep('refund', order.user_id, RefundStep.Asked, refund.reason))
  }
  reserveVisits(refund)
  if (refund.reasonId < 0) addLogEntry(refund, assistant, refund.refund_content)
  else addLogEntry(refund, personOf(refund.user_id)!, `申请退款：${refund.refund_content}`)
}

/** Closes a refund, for the user or for another `person`. */
export function closeRefund(refund: Refund, person = personOf(refund.user_id)!, reason = '关闭了退款申请') {
  const wasRunning = isRunning(refund)
  refund.state = RefundState.Closed
  refund.completetime = now()
  if (wasRunning) restoreVisits(refund)
  const order = orderOf(refund)
  addLogEntry(refund, person, reason)
  if (isDisputed(refund) && person.id === order.user_id)
    order.disputeSteps.push(disputeStep('refund', order.user_id, RefundStep.Closed, reason))
}

export function refuseRefund(
  refund: Refund,
  reason: string,
  person: Person = assistant,
  advice = '订单会按原计划继续，您可以修改申请后重新提交',
) {
  refund.state = RefundState.Refused
  refund.refusereason = reason
  if (!isRunning(refund)) restoreVisits(refund)
  addLogEntry(refund, person, `拒绝退款：${reason}`)
  notifyRefund(refund, '退款申请未通过', `${reason}。${advice}。`)
}

/** Returns why staff and sitters refuse a refund that includes a served visit; undefined for any other refund. */
export const refusalOfServed = ({ statusesBefore }: Refund) =>
  statusesBefore.includes(VisitStatus.Served) ? '服务已按约定完成，可查看服务报告' : undefined

/* ---- the money ---- */

/** Returns the payouts of a refund. The money goes back to whoever has paid, by the original payment method. */
function payoutsOf({ price, toBalance }: Refund, order: Order): RefundPayout[] {
  const payouts: RefundPayout[] = []
  function add(friend_user_id: number, refund_pay_type: 0 | 1 | 2, price: string) {
    if (!Number(price)) return
    const knownPayout = payouts.find(
      (one) => one.friend_user_id === friend_user_id && one.refund_pay_type === refund_pay_type,
    )
    if (knownPayout) knownPayout.price = bcadd(knownPayout.price, price)
    else payouts.push({ friend_user_id, refund_pay_type, state: RefundState.Paying, price })
  }
  let moneyLeft = bcsub(price, toBalance)
  // Extra payments were for all visits, and are refunded with the last one.
  const isLast = order.visits.every(({ status }) => status === VisitStatus.Refunded)
  for (const part of isLast ? paidParts(order).toReversed() : paidParts(order)) {
    const paidBack = bcmin(moneyLeft, bcsub(part.price, part.repaid))
    moneyLeft = bcsub(moneyLeft, paidBack)
    part.repaid = bcadd(part.repaid, paidBack)
    add(part.payer_id === order.user_id ? 0 : part.payer_id, part.payway, paidBack)
  }
  add(0, 0, toBalance)
  return isLast ? payouts.toReversed() : payouts
}

function payOut(refund: Refund, payout: RefundPayout) {
  const { friend_user_id, refund_pay_type, price } = payout
  payout.state = RefundState.Done
  const payee = accountById(friend_user_id || refund.user_id)
  if (refund_pay_type || !payee) return
  if (friend_user_id) changeBalance(payee, price, { type: 'friendrefund', memo: '好友订单退款', service_ids: '' })
  else changeBalance(payee, price, { type: 'refund', memo: '订单退款', service_ids: String(refund.id) })
}

function completeRefund(refund: Refund) {
  refund.state = RefundState.Done
  refund.completetime = now()
  const { reasonId, price, cardVisits, credits, payouts } = refund
  const returnedText = [
    Number(price) && `${price} 元`,
    cardVisits && `次卡使用次数 ${cardVisits} 次`,
    credits.length && `待使用服务 ${creditsWorth(credits)} 元`,
  ]
    .filter(Boolean)
    .join('、')
  // The user already knows about refunds by the platform itself, but not that money from a payment service has arrived.
  if (reasonId >= 0 || payouts.some(({ refund_pay_type }) => refund_pay_type))
    notifyRefund(refund, '退款已完成', `已退回${returnedText}，可在退款详情中查看去向。`)
}

/* ---- the order ---- */

/** Returns the other refunds of an order, both the paid and the undecided ones. */
function otherRefundsOf(order: Order, refund?: Refund) {
  const otherRefunds = refundsOf(order).filter((other) => other !== refund)
  return { paid: otherRefunds.filter(({ agreetime }) => agreetime), asked: otherRefunds.filter(isRunning) }
}

/** Adds money that was reserved for other visits, if these have been refunded since. */
function addReleasedMoney(refund: Refund, order: Order) {
  const otherRefunds = otherRefundsOf(order, refund)
  refund.earlier = otherRefunds.paid
  const restWorth = refund.visits.length ? bcsub(worthOf(order, refund, otherRefunds), refund.worth) : '0.00'
  if (Number(restWorth) > 0)
    for (const name of ['worth', 'price', 'most'] as const) refund[name] = bcadd(refund[name], restWorth)
}

function settleOrder(refund: Refund, order: Order) {
  for (const visit of visitsOf(refund)) visit.status = VisitStatus.Refunded
  releaseVisits(order, refund.cardVisits, refund.credits)

  awaitRefunds(order)
  if (order.state === OrderState.Refunding || order.visits.some(({ status }) => status < VisitStatus.Served)) return
  if (order.visits.some(({ status }) => status === VisitStatus.Served)) {
    if (isServed(order)) return
    order.state = OrderState.Served
    notifyServiceEnd(order)
    awaitConfirmation(order)
  } else {
    for (const part of orders().filter(({ id, extra }) => id === order.id || extra?.order_id === order.id)) {
      // A tip may not be paid yet.
      if (!part.paymenttime) cancel(part)
      else part.state = OrderState.Refunded
      refund.couponrice = bcadd(refund.couponrice, releaseDiscounts(part))
    }
  }
}

/** Pays an approved refund. The order goes on with the remaining visits. */
export function payRefund(refund: Refund, person: Person = assistant) {
  const order = orderOf(refund)
  addReleasedMoney(refund, order)
  refund.state = RefundState.Paying
  refund.agreetime = now()
  settleOrder(refund, order)
  reopenCards()
  if (order.hasPet && (isOver(order) || isServed(order))) bringBack(order)
  addLogEntry(refund, person, '同意退款，款项将退回原支付方式')
  refund.payouts = payoutsOf(refund, order)
  payRewards(order)
  const slow = refund.payouts.filter(({ refund_pay_type }) => refund_pay_type)
  for (const payout of refund.payouts) if (!slow.includes(payout)) payOut(refund, payout)
  if (!slow.length) return completeRefund(refund)
  if (refund.reasonId >= 0) notifyRefund(refund, '退款申请已通过', '款项正在退回原支付方式，将在24小时内到账。')
  later(PAYBACK_SECONDS, () => {
    slow.forEach((payout) => payOut(refund, payout))
    completeRefund(refund)
  })
}

/**
 * Returns the refund for these visits, after all other refunds of the order. For an order of count cards, it returns
 * the refund for their remaining visits.
 */
export function quoteFor(order: Order, visits: readonly Visit[], wantsSparing = false): RefundQuote {
  const cards = worthOfCards(order)
  if (Number(cards)) return plainQuote(cards)
  return quoteVisits(order, visits, otherRefundsOf(order), wantsSparing ? freeCancellationCard(order)?.id : 0)
}

const openVisits = ({ visits }: Order) => visits.filter(({ status }) => status < VisitStatus.Served)

/**
 * Returns the refund for an order that someone other than the user ends. The sitter keeps nothing, even after setting
 * out.
 */
export const quoteOpenVisits = (order: Order) =>
  quoteFor(
    order,
    openVisits(order).map((visit) => ({ ...visit, status: VisitStatus.Planned })),
  )

function refundAtOnce(order: Order, quote: RefundQuote, refund_content: string): Refund {
  const refund = newRefund(order, quote, { reasonId: -1, refund_content })
  openRefund(refund)
  payRefund(refund)
  return refund
}

/** Refunds all visits that weren't served, without a request by the user. */
export const refundOpenVisits = (order: Order, reason: string) => refundAtOnce(order, quoteOpenVisits(order), reason)

/** Refunds a part of the price of an order that goes on. */
export const refundDifference = (order: Order, price: string, reason: string) =>
  refundAtOnce(order, plainQuote(price), reason)
