import { OrderCashbackState, OrderState } from '../../src/types/order'
import { bcmul, bcsub } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { accountById } from './account'
import { countCards } from './cards'
import type { Order } from './order'
import { activities, hasEnoughFriends } from './promote'
import { billsOf, changeBalance } from './wallet'

/** Pays back a part of an order's price, once friends have helped and the order is completed. */

const CASHBACK_SHARE = 0.05
const MOST_CASHBACK = 20

export const cashbackActivity = ({ id }: Pick<Order, 'id'>) => activities().find(({ order_id }) => order_id === id)

const billKey = ({ id }: Order) => `cashback:${id}`

const ownerOf = ({ user_id }: Order) => accountById(user_id)

/** Returns the bill that paid the cashback to the owner's balance. */
export function cashbackBill(order: Order) {
  const owner = ownerOf(order)
  return owner && billsOf(owner).find(({ service_ids }) => service_ids === billKey(order))
}

/** Returns the cashback: a share of the order's price after refunds, up to a limit. */
export const cashbackOf = (order: Order): string =>
  money(Math.min(Number(bcmul(bcsub(order.price, order.repaid), CASHBACK_SHARE)), MOST_CASHBACK))

/** Returns the state of the cashback for lists of orders. */
export function cashbackState(order: Order): OrderCashbackState {
  const activity = cashbackActivity(order)
  if (!activity) return OrderCashbackState.None
  if (!activity.isTaken) return hasEnoughFriends(activity) ? OrderCashbackState.Reached : OrderCashbackState.Open
  return cashbackBill(order) ? OrderCashbackState.Paid : OrderCashbackState.Claimed
}

/** Returns whether the order was served. Refunded cards count too, because only their unused visits were refunded. */
const wasServed = ({ id, state }: Order) =>
  state === OrderState.Completed ||
  (state === OrderState.Refunded && countCards().some(({ order_id }) => order_id === id))

/** Pays the cashback that the user has claimed, once and only when the order can't be refunded any more. */
export function payCashback(order: Order) {
  const [owner, price] = [ownerOf(order), cashbackOf(order)]
  if (!owner || !cashbackActivity(order)?.isTaken || !wasServed(order) || cashbackBill(order) || !Number(price)) return
  changeBalance(owner, price, { type: 'sys', memo: '订单返现', service_ids: billKey(order) })
}
