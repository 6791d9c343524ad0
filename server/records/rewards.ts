import { isOver } from '../../src/models/order'
import { countCards } from './cards'
import { payCashback } from './cashback'
import { orders, type Order } from './order'
import { personOf } from './people'
import { payReferral } from './referral'
import { isRunning, refundsOf } from './refund'

/** Pays cashback and referral earnings, but not before the order can no longer be refunded. */

/** Whether the order, the one that it was added to, or visits paid with its card may still be refunded. */
function mayComeBack(order: Order): boolean {
  // Users who have closed their account get no refunds.
  if (!personOf(order.user_id)) return false
  const cards = countCards().filter(({ order_id }) => order_id === order.id)
  const isTied = ({ id, taken }: Order) =>
    id === order.extra?.order_id || cards.some((card) => card.id === taken?.countCard)
  return (
    !isOver(order) ||
    order.cancellations.some(({ status }) => !status) ||
    refundsOf(order).some(isRunning) ||
    cards.some(({ num }) => num > 0) ||
    orders().some((other) => isTied(other) && mayComeBack(other))
  )
}

/** The user has paid for somebody else, and would get back what comes back. */
export const awaitsOthers = ({ id }: { id: number }) =>
  orders().some((order) => order.payer_id === id && order.user_id !== id && order.paymenttime > 0 && mayComeBack(order))

/** The order has come a step on: what was waiting for it is paid, also for a card that it has used up. */
export function payRewards({ id }: Order) {
  const parts = orders().filter((order) => order.id === id || order.extra?.order_id === id)
  const cards = countCards().filter((card) => parts.some(({ taken }) => taken?.countCard === card.id))
  const ordersByCard = orders().filter((order) => cards.some(({ order_id }) => order_id === order.id))
  for (const order of [...parts, ...ordersByCard]) {
    const isFinal = !mayComeBack(order)
    payReferral(order, isFinal)
    if (isFinal) payCashback(order)
  }
}
