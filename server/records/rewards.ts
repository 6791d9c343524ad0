import { isOver } from '../../src/models/order'
import { countCards } from './cards'
import { payCashback } from './cashback'
import { orders, type Order } from './order'
import { personOf } from './people'
import { payReferral } from './referral'
import { isRunning, refundsOf } from './refund'

/** Pays cashback and referral earnings, but not before the order can no longer be refunded. */

/**
 * Returns whether a refund is still possible for the order, for the order that it was added to, or for visits that were
 * paid with its card.
 */
function canBeRefunded(order: Order): boolean {
  // Users who have closed their account get no refunds.
  if (!personOf(order.user_id)) return false
  const cards = countCards().filter(({ order_id }) => order_id === order.id)
  const isTied = ({ id, usedMeans }: Order) =>
    id === order.extra?.order_id || cards.some((card) => card.id === usedMeans?.countCard)
  return (
    !isOver(order) ||
    order.cancellations.some(({ status }) => !status) ||
    refundsOf(order).some(isRunning) ||
    cards.some(({ num }) => num > 0) ||
    orders().some((other) => isTied(other) && canBeRefunded(other))
  )
}

/** Returns whether the user has paid for somebody else's order, and might still get a refund for it. */
export const hasPaidForOpenOrder = ({ id }: { id: number }) =>
  orders().some(
    (order) => order.payer_id === id && order.user_id !== id && order.paymenttime > 0 && canBeRefunded(order),
  )

/**
 * Pays the rewards that depend on an order, once no refund is possible any more. An order that has used up a card may
 * also complete the rewards for that card. Must be called after each step that may end an order.
 */
export function payRewards({ id }: Order) {
  const parts = orders().filter((order) => order.id === id || order.extra?.order_id === id)
  const cards = countCards().filter((card) => parts.some(({ usedMeans }) => usedMeans?.countCard === card.id))
  const ordersByCard = orders().filter((order) => cards.some(({ order_id }) => order_id === order.id))
  for (const order of [...parts, ...ordersByCard]) {
    const isFinal = !canBeRefunded(order)
    payReferral(order, isFinal)
    if (isFinal) payCashback(order)
  }
}
