import { RefundStep } from '../../src/types/dispute'
import { RefundKind, RefundState, type RefundPayout } from '../../src/types/refund'
import { VisitStatus } from '../../src/types/visit'
import { bcadd } from '../../src/common/decimal'
import { orderTypeTexts } from '../../src/models/order'
import { refundKind, refundKinds, refundReasons } from '../../src/models/refund'
import { nextId } from '../base/call'
import { DAY, HOUR, now } from '../base/time'
import { state } from '../base/world'
import { seededRefunds, type SeededRefund } from '../seeds/refund'
import { disputeStep, newDispute, type Dispute } from './dispute'
import { orders, type Order } from './order'
import { assistant, personOf, sitterOf, type Person } from './people'
import { unusedCards, type RefundQuote } from './refund-price'

/** A refund of a service order. */
export interface Refund extends Omit<RefundQuote, 'price'>, Dispute {
  user_id: number
  order_id: number
  state: RefundState
  type: RefundKind
  /** One of `refundReasons`; -1 when the platform refunds by itself. */
  reasonId: number
  refund_content: string
  /** Paths. */
  images: string[]
  /** Whether the sitter may read the reason. */
  isVisible: boolean
  /** The total refund, and the highest amount that the user can request. */
  price: string
  most: string
  /** The status that each refunded visit had before. */
  statusesBefore: VisitStatus[]
  /** Refunds of the same order that were paid before this one. */
  earlier: Refund[]
  /** Refunded count cards, with the uses that were left on them. */
  unused: { id: number; num: number }[]
  /** Whether the visits were refunded as service credits. */
  inCredits?: boolean
  /** The value of the coupons that were returned with the refund. */
  couponrice: string
  payouts: RefundPayout[]
  /** Newest last. */
  log: RefundEvent[]
  createtime: number
  agreetime: number
  completetime: number
}

interface RefundEvent {
  id: number
  person: Person
  createtime: number
  content: string
}

/** Adds a step to the history, which the user can read. */
export const addLogEntry = ({ log }: Refund, person: Person, content: string, createtime = now()) =>
  void log.push({ id: nextId(), person, createtime, content })

export const reasonFields = (reasonId: number) => ({ reasonId, reason: refundReasons[reasonId]?.name ?? '' })

type RefundApplication = Pick<Refund, 'reasonId'> & Partial<Refund>

/** Returns the visits, cards and amounts of a refund, for the current state of the order. */
export function refundTerms(order: Order, { price, ...quote }: RefundQuote) {
  const most = bcadd(price, quote.toBalance)
  return {
    ...quote,
    price: most,
    most,
    statusesBefore: order.visits.filter(({ id }) => quote.visits.includes(id)).map(({ status }) => status),
    unused: unusedCards(order).map(({ id, num }) => ({ id, num })),
  }
}

/** Returns a new refund that waits for a decision. */
export function newRefund(order: Order, quote: RefundQuote, wish: RefundApplication): Refund {
  const id = wish.id ?? nextId()
  return {
    ...newDispute({ id, refundid: id, ...reasonFields(wish.reasonId) }),
    user_id: order.user_id,
    order_id: order.id,
    state: RefundState.Asked,
    type: refundKind(orderTypeTexts[order.ordertype], order.state) ?? RefundKind.Accepted,
    refund_content: '',
    images: [],
    isVisible: true,
    couponrice: '0.00',
    payouts: [],
    earlier: [],
    log: [],
    createtime: now(),
    agreetime: 0,
    completetime: 0,
    ...refundTerms(order, quote),
    ...wish,
  }
}

/** Returns the quote of a refund whose amount is already known. */
export const plainQuote = (price: string, visits: number[] = []): RefundQuote => ({
  visits,
  worth: price,
  price,
  kept: '0.00',
  toBalance: '0.00',
  cardVisits: 0,
  credits: [],
  spent: [],
  annualCard: 0,
})

const paidBackStates: RefundState[] = [RefundState.Done, RefundState.Paying, RefundState.Failed]

function seededRefund({ daysAgo, hours = 0, payway = 0, price, ...seed }: SeededRefund): Refund {
  const order = orders().find(({ id }) => id === seed.order_id)!
  const visits = order.visits.filter(({ status }) => status > VisitStatus.Served).map(({ id }) => id)
  const createtime = Math.floor(now() - daysAgo * DAY)
  const decidedAt = hours && createtime + hours * HOUR
  const { state } = seed
  const refund = newRefund(order, plainQuote(price ?? order.price, visits), {
    ...seed,
    type: RefundKind.Accepted,
    statusesBefore: visits.map(() => VisitStatus.Planned),
    createtime,
    overduetime: (decidedAt || createtime) + DAY,
    agreetime: paidBackStates.includes(state) ? decidedAt : 0,
    completetime: state === RefundState.Paying ? 0 : decidedAt,
  })
  if (paidBackStates.includes(state) && !seed.inCredits)
    refund.payouts = [{ friend_user_id: 0, refund_pay_type: payway, state, price: refund.price }]
  addLogEntry(refund, personOf(order.user_id)!, `申请退款：${refund.refund_content}`, createtime)
  if (state === RefundState.Closed) addLogEntry(refund, personOf(order.user_id)!, '关闭了退款申请', decidedAt)
  else if (decidedAt)
    addLogEntry(
      refund,
      order.orderrefund ? sitterOf(order.peisongid)! : assistant,
      seed.refusereason ?? '同意退款，款项将退回原支付方式',
      decidedAt,
    )
  if (!order.orderrefund) return refund
  // For a sitter's own service, the steps of the user and the sitter are recorded as well.
  const answer =
    seed.refusereason &&
    disputeStep('refund', sitterOf(order.peisongid)!.id, RefundStep.Refused, seed.refusereason, {
      createtime: decidedAt,
    })
  order.disputeSteps.push(
    disputeStep('refund', order.user_id, RefundStep.Asked, refund.reason, { createtime }),
    ...(answer ? [answer] : []),
  )
  return Object.assign(order.orderrefund, refund)
}

/** Newest last. */
export const refunds = state((): Refund[] => seededRefunds.map(seededRefund))

export const orderOf = ({ order_id }: Refund): Order => orders().find(({ id }) => id === order_id)!

/** Returns whether the refund is settled between the user and the sitter. */
export const isDisputed = (refund: Refund) => orderOf(refund).orderrefund === refund

/**
 * Returns whether the refund still reserves its visits: it is undecided, or the user can still object to the sitter's
 * refusal.
 */
export const isRunning = (refund: Refund) =>
  refund.state === RefundState.Asked ||
  (isDisputed(refund) && (refund.state === RefundState.Refused || refund.state === RefundState.Judged))

export const refundsOf = ({ id }: Pick<Order, 'id'>) => refunds().filter(({ order_id }) => order_id === id)

/**
 * Returns the last refund of the whole order or of some visits, but no refund of the difference to a cheaper carrier.
 * Returns undefined if the order can be refunded again: a refunded count card has visits again, or a transport waits
 * for another carrier after its refund was closed.
 */
export function refundOf(order: Order) {
  const lastRefund = refundsOf(order).findLast(({ visits, unused }) => visits.length || unused.length)
  if (lastRefund?.state === RefundState.Closed && order.transport && !order.peisongid) return undefined
  return lastRefund?.agreetime && unusedCards(order).length ? undefined : lastRefund
}

export const refundTexts = ({ type, reason, refund_content }: Refund) => ({
  type_text: refundKinds[type]!.name,
  reason_text: reason || refund_content,
})
