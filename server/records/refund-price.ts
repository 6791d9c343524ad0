import { OrderState, OrderType } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { bcadd, bcdiv, bcmul, bcsub, bcsum } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { annualCards, countCards, creditsWorth, isValid } from './cards'
import { vuruRadaConfig } from './config'
import { orders, type Order } from './order'
import type { Visit } from './visit'

/** What comes back of an order, reckoned from the order alone. */

export interface RefundQuote {
  /** What was paid for it, of which no later refund gives anything back. */
  worth: string
  /** The most that comes back the way it was paid. */
  price: string
  /** What the sitter keeps, or the carrier, who had started already. */
  kept: string
  /** What goes to the balance for visits that a card or a credit had paid. */
  toBalance: string
  /** Visits for the count card. */
  cardVisits: number
  /** Service credits that are free again, and those that are used up with it. */
  credits: number[]
  spent: number[]
  /** The annual card that spares the user what would be kept; 0 for none. */
  annualCard: number
}

const part = (amount: string, count: number, of: number) => (of ? money(bcdiv(bcmul(amount, count), of)) : '0.00')

/** An order with all that was paid on top of it. */
export const paidParts = ({ id }: Order) =>
  orders().filter((order) => order.paymenttime && (order.id === id || order.extra?.order_id === id))

/** The count cards that the order has brought, as long as there are visits left on them. */
export const unusedCards = ({ id }: Order) => countCards().filter(({ order_id, num }) => order_id === id && num > 0)

const underWay: OrderState[] = [OrderState.OnTheWay, OrderState.Serving, OrderState.Served]

/** The annual card whose free cancellations the order's user can use for it. */
export const sparingCard = ({ user_id, ordertype, state }: Order) =>
  ordertype !== OrderType.Transport && ordertype !== OrderType.Sitter && underWay.includes(state)
    ? annualCards().find((card) => card.user_id === user_id && card.refundnum > 0 && isValid(card))
    : undefined

/** `others` are refunds of the same order that are paid, or asked for. */
export function quoteRefund(
  order: Order,
  visits: readonly Visit[],
  others: readonly RefundQuote[],
  wantsSparing = false,
): RefundQuote {
  const none = { kept: '0.00', toBalance: '0.00', cardVisits: 0, credits: [], spent: [], annualCard: 0 }
  const left = bcsub(bcsum(paidParts(order).map(({ price }) => price)), bcsum(others.map(({ worth }) => worth)))
  const bought = unusedCards(order)
  if (bought.length) {
    const price = bcsum(bought.map((card) => part(card.price, card.num, card.total)))
    return { ...none, worth: price, price }
  }

  // Credits have paid for the last visits, money or a count card for all others.
  const open = order.visits.filter(({ status }) => status < VisitStatus.RefundAsked).length
  const countCard = order.taken?.countCard ?? 0
  const gone = others.flatMap(({ credits, spent }) => [...credits, ...spent])
  const credits = order.taken?.credits.filter((id) => !gone.includes(id)) ?? []
  const first = Math.min(visits.length, open - credits.length)
  const worth = first ? part(left, first, open - credits.length) : part(left, visits.length, open)

  // Who has set out to a visit of a count card is paid for it, to any other one who has arrived.
  const start = countCard ? VisitStatus.OnTheWay : VisitStatus.AtHome
  const started = visits.filter(({ status }) => status >= start).length
  const annualCard = wantsSparing && started ? (sparingCard(order)?.id ?? 0) : 0
  const lost = annualCard ? 0 : started
  const lostFirst = Math.min(lost, first)
  const spent = credits.slice(0, lost - lostFirst)

  const card = countCards().find(({ id }) => id === countCard)
  const inMoney = first ? part(worth, lostFirst, first) : part(worth, lost, visits.length)
  const byCards = bcsum([...(card ? [part(card.price, lostFirst, card.total)] : []), creditsWorth(spent)])
  const keep = (amount: string) => money(bcmul(amount, vuruRadaConfig().order.order_apply_refund_courier_proportion))
  return {
    worth,
    price: bcsub(worth, keep(inMoney)),
    kept: bcadd(keep(inMoney), keep(byCards)),
    toBalance: bcsub(byCards, keep(byCards)),
    cardVisits: countCard ? first - lostFirst : 0,
    credits: credits.slice(spent.length, visits.length - first),
    spent,
    annualCard,
  }
}
