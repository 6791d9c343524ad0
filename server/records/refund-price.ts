import { OrderState, OrderType } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { bcadd, bcdiv, bcmin, bcmul, bcsub, bcsum } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { costOf } from './booking'
import { annualCards, countCards, creditsWorth, isValid } from './cards'
import { vuruRadaConfig } from './config'
import { orders, servingStates, type Order } from './order'
import type { Visit } from './visit'

/**
 * The price of a refund is the money that is left, less what the visits that stay have cost. So all refunds together
 * give back the whole price, in whatever order they come.
 */

export interface RefundQuote {
  /** Ids of the visits that are given back. */
  visits: number[]
  /** The sum that was paid for these visits. No later refund gives back any of it. */
  worth: string
  /** The most that comes back the way it was paid. */
  price: string
  /** The part that a sitter or carrier keeps who had already started. */
  kept: string
  /** Money to the balance for visits that a card or a credit had paid. */
  toBalance: string
  /** Visits for the count card. */
  cardVisits: number
  /** Service credits that can be used again, and those that are used up. */
  credits: number[]
  spent: number[]
  /** The annual card that spares the user what would be kept; 0 for none. */
  annualCard: number
}

type Given = Pick<RefundQuote, 'visits' | 'credits' | 'spent'>
type Refunded = Given & Pick<RefundQuote, 'worth'>

/** Refunds of the same order: some are paid, others are asked for and may still come to nothing. */
interface Others {
  paid: readonly Refunded[]
  asked: readonly Refunded[]
}

const partOf = (amount: string, count: number, of: number) => money(bcdiv(bcmul(amount, count), of))

/** An order with all that was paid on top of it. */
export const paidParts = ({ id }: Order) =>
  orders().filter((order) => order.paymenttime && (order.id === id || order.extra?.order_id === id))

/** The count cards that the order has brought, as long as there are visits left on them. */
export const unusedCards = ({ id }: Order) => countCards().filter(({ order_id, num }) => order_id === id && num > 0)

const startedStates: OrderState[] = [...servingStates, OrderState.Served]

/** The annual card with a free cancellation for this order, once its sitter has set out. */
export const sparingCard = ({ user_id, ordertype, state }: Order) =>
  ordertype !== OrderType.Transport && ordertype !== OrderType.Sitter && startedStates.includes(state)
    ? annualCards().find((card) => card.user_id === user_id && card.refundnum > 0 && isValid(card))
    : undefined

const idsOf = (visits: readonly Visit[]) => visits.map(({ id }) => id)
const creditsOf = (parts: readonly Given[]) => parts.flatMap(({ credits, spent }) => [...credits, ...spent])

/** The worth of these visits after other refunds. Payments on top of the order come back with its last visit. */
function worthAfter(order: Order, givenUp: Given, otherRefunds: readonly Refunded[]): string {
  const allGivenUp = [...otherRefunds, givenUp]
  const visits = new Set(allGivenUp.flatMap(({ visits }) => visits))
  const remainingVisits = order.visits.filter(({ id }) => !visits.has(id))
  const credits = (order.taken?.credits.length ?? 0) - creditsOf(allGivenUp).length
  const paidPrice = bcsum(paidParts(order).map(({ price }) => price))
  const onTop = remainingVisits.length ? bcsub(paidPrice, order.price) : '0.00'
  const moneyLeft = bcsub(paidPrice, bcsum(otherRefunds.map(({ worth }) => worth)))
  return bcsub(moneyLeft, bcadd(costOf(order, remainingVisits, credits), onTop))
}

/** The least worth of these visits, whether the open refunds are paid or not. */
export const worthOf = (order: Order, givenUp: Given, { paid, asked }: Others) =>
  bcmin(worthAfter(order, givenUp, paid), worthAfter(order, givenUp, [...paid, ...asked]))

/** What was paid for the visits that are left on the count cards of an order. */
export const leftOnCards = (order: Order) =>
  bcsum(unusedCards(order).map(({ price, num, total }) => partOf(price, num, total)))

/** `sparing` is the annual card that the user wants to use for it. */
export function quoteVisits(order: Order, visits: readonly Visit[], otherRefunds: Others, sparing = 0): RefundQuote {
  // Credits have paid for the last visits, money or a count card for all others.
  const allOtherRefunds = [...otherRefunds.paid, ...otherRefunds.asked]
  const openVisitCount = order.visits.length - allOtherRefunds.flatMap(({ visits }) => visits).length
  const countCard = order.taken?.countCard ?? 0
  const usedCredits = creditsOf(allOtherRefunds)
  const credits = order.taken?.credits.filter((id) => !usedCredits.includes(id)) ?? []
  const withoutCredits = Math.min(visits.length, openVisitCount - credits.length)
  const givenUp = { visits: idsOf(visits), credits: credits.slice(0, visits.length - withoutCredits), spent: [] }
  const worth = visits.length ? worthOf(order, givenUp, otherRefunds) : '0.00'

  // The sitter is paid for visits that have started: with a count card from setting out on, otherwise from arriving on.
  const start = countCard ? VisitStatus.OnTheWay : VisitStatus.AtHome
  const startedVisits = visits.filter(({ status }) => status >= start)
  const annualCard = startedVisits.length ? sparing : 0
  const lostVisits = annualCard ? [] : startedVisits
  const lostWithoutCredits = Math.min(lostVisits.length, withoutCredits)
  const spentCredits = credits.slice(0, lostVisits.length - lostWithoutCredits)

  const card = countCards().find(({ id }) => id === countCard)
  // The sitter's part is counted from what the visits that had started have cost by themselves.
  const inMoney = lostVisits.length
    ? bcmin(worth, worthAfter(order, { visits: idsOf(lostVisits), credits: [], spent: spentCredits }, []))
    : '0.00'
  const byCards = bcsum([
    ...(card ? [partOf(card.price, lostWithoutCredits, card.total)] : []),
    creditsWorth(spentCredits),
  ])
  const sittersPart = (amount: string) =>
    money(bcmul(amount, vuruRadaConfig().order.order_apply_refund_courier_proportion))
  return {
    visits: givenUp.visits,
    worth,
    price: bcsub(worth, sittersPart(inMoney)),
    kept: bcadd(sittersPart(inMoney), sittersPart(byCards)),
    toBalance: bcsub(byCards, sittersPart(byCards)),
    cardVisits: countCard ? withoutCredits - lostWithoutCredits : 0,
    credits: givenUp.credits.slice(spentCredits.length),
    spent: spentCredits,
    annualCard,
  }
}
