import { OrderState, OrderType } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { bcadd, bcdiv, bcmin, bcmul, bcsub, bcsum } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { costOf } from './booking'
import { annualCards, countCards, creditsWorth, isValidCard } from './cards'
import { vuruRadaConfig } from './config'
import { orders, servingStates, type Order } from './order'
import type { Visit } from './visit'

/**
 * Calculates refunds. A refund is the money that earlier refunds have left, minus the cost of the remaining visits. So
 * all refunds together return the whole price, whatever their sequence.
 */

export interface RefundQuote {
  /** Ids of the refunded visits. */
  visits: number[]
  /** The amount that was paid for these visits. No later refund returns any of it. */
  worth: string
  /** The highest amount that is refunded by the original payment method. */
  price: string
  /** The part that the sitter or carrier keeps for visits that had already started. */
  kept: string
  /** The refund to the balance for visits that were paid with a card or a credit. */
  toBalance: string
  /** The number of visits that go back to the count card. */
  cardVisits: number
  /** Ids of the service credits that can be used again, and of those that are used up. */
  credits: number[]
  spent: number[]
  /** The annual card whose free cancellation is used, so that nothing is kept; 0 for none. */
  annualCard: number
}

type RefundedVisits = Pick<RefundQuote, 'visits' | 'credits' | 'spent'>
type PaidRefund = RefundedVisits & Pick<RefundQuote, 'worth'>

/** Other refunds of the same order: the paid ones, and undecided ones that may still be refused. */
interface OtherRefunds {
  paid: readonly PaidRefund[]
  asked: readonly PaidRefund[]
}

const partOf = (amount: string, count: number, of: number) => money(bcdiv(bcmul(amount, count), of))

/** Returns an order with all extra payments for it. */
export const paidParts = ({ id }: Order) =>
  orders().filter((order) => order.paymenttime && (order.id === id || order.extra?.order_id === id))

/** Returns the count cards from this order that still have visits. */
export const unusedCards = ({ id }: Order) => countCards().filter(({ order_id, num }) => order_id === id && num > 0)

const startedStates: OrderState[] = [...servingStates, OrderState.Served]

/** Returns the annual card with a free cancellation for this order, once its sitter has set out. */
export const freeCancellationCard = ({ user_id, ordertype, state }: Order) =>
  ordertype !== OrderType.Transport && ordertype !== OrderType.Sitter && startedStates.includes(state)
    ? annualCards().find((card) => card.user_id === user_id && card.refundnum > 0 && isValidCard(card))
    : undefined

const idsOf = (visits: readonly Visit[]) => visits.map(({ id }) => id)
const creditsOf = (parts: readonly RefundedVisits[]) => parts.flatMap(({ credits, spent }) => [...credits, ...spent])

/**
 * Returns the worth of these visits after other refunds. Extra payments for the order are refunded with its last visit.
 */
function worthAfter(order: Order, givenUp: RefundedVisits, otherRefunds: readonly PaidRefund[]): string {
  const allGivenUp = [...otherRefunds, givenUp]
  const visits = new Set(allGivenUp.flatMap(({ visits }) => visits))
  const remainingVisits = order.visits.filter(({ id }) => !visits.has(id))
  const credits = (order.usedMeans?.credits.length ?? 0) - creditsOf(allGivenUp).length
  const paidPrice = bcsum(paidParts(order).map(({ price }) => price))
  const onTop = remainingVisits.length ? bcsub(paidPrice, order.price) : '0.00'
  const moneyLeft = bcsub(paidPrice, bcsum(otherRefunds.map(({ worth }) => worth)))
  return bcsub(moneyLeft, bcadd(costOf(order, remainingVisits, credits), onTop))
}

/** Returns the lowest possible worth of these visits, whether the undecided refunds will be paid or not. */
export const worthOf = (order: Order, givenUp: RefundedVisits, { paid, asked }: OtherRefunds) =>
  bcmin(worthAfter(order, givenUp, paid), worthAfter(order, givenUp, [...paid, ...asked]))

/** Returns what was paid for the remaining visits on the count cards of an order. */
export const worthOfCards = (order: Order) =>
  bcsum(unusedCards(order).map(({ price, num, total }) => partOf(price, num, total)))

/** Returns the refund for these visits. `sparing` is the annual card whose free cancellation the user wants to use. */
export function quoteVisits(
  order: Order,
  visits: readonly Visit[],
  otherRefunds: OtherRefunds,
  sparing = 0,
): RefundQuote {
  // Credits have paid for the last visits, money or a count card for all others.
  const allOtherRefunds = [...otherRefunds.paid, ...otherRefunds.asked]
  const openVisitCount = order.visits.length - allOtherRefunds.flatMap(({ visits }) => visits).length
  const countCard = order.usedMeans?.countCard ?? 0
  const usedCredits = creditsOf(allOtherRefunds)
  const credits = order.usedMeans?.credits.filter((id) => !usedCredits.includes(id)) ?? []
  const withoutCredits = Math.min(visits.length, openVisitCount - credits.length)
  const givenUp = { visits: idsOf(visits), credits: credits.slice(0, visits.length - withoutCredits), spent: [] }
  const worth = visits.length ? worthOf(order, givenUp, otherRefunds) : '0.00'

  // The sitter is paid for visits that have started. With a count card they start when the sitter sets out, otherwise
  // when the sitter arrives.
  const start = countCard ? VisitStatus.OnTheWay : VisitStatus.AtHome
  const startedVisits = visits.filter(({ status }) => status >= start)
  const annualCard = startedVisits.length ? sparing : 0
  const lostVisits = annualCard ? [] : startedVisits
  const lostWithoutCredits = Math.min(lostVisits.length, withoutCredits)
  const spentCredits = credits.slice(0, lostVisits.length - lostWithoutCredits)

  const card = countCards().find(({ id }) => id === countCard)
  // The sitter gets a share of what the started visits alone have cost.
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
