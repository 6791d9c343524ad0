import { OrderCashbackState, OrderState } from '../../src/types/order'
import { bcmul, bcsub } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { accountById } from './account'
import { countCards } from './cards'
import type { Order } from './order'
import { activities, isDone } from './promote'
import { billsOf, changeBalance } from './wallet'

/** Some of what an order has cost comes back, once friends have helped and the order is done. */

const SHARE = 0.05
const MOST = 20

export const cashbackActivity = ({ id }: Pick<Order, 'id'>) => activities().find(({ order_id }) => order_id === id)

const billKey = ({ id }: Order) => `cashback:${id}`

const ownerOf = ({ user_id }: Order) => accountById(user_id)

/** The bill by which the cashback was paid to the balance. */
export function cashbackBill(order: Order) {
  const owner = ownerOf(order)
  return owner && billsOf(owner).find(({ service_ids }) => service_ids === billKey(order))
}

/** A share of what the order has cost after refunds. */
export const cashbackOf = (order: Order): string =>
  money(Math.min(Number(bcmul(bcsub(order.price, order.repaid), SHARE)), MOST))

/** The state of the cashback, as lists of orders tell it. */
export function cashbackState(order: Order): OrderCashbackState {
  const activity = cashbackActivity(order)
  if (!activity) return OrderCashbackState.None
  if (!activity.isTaken) return isDone(activity) ? OrderCashbackState.Reached : OrderCashbackState.Open
  return cashbackBill(order) ? OrderCashbackState.Paid : OrderCashbackState.Claimed
}

/** A refunded card counts as served, since only the uses that were left on it went back. */
const wasServed = ({ id, state }: Order) =>
  state === OrderState.Completed ||
  (state === OrderState.Refunded && countCards().some(({ order_id }) => order_id === id))

/** Pays the cashback that the user has claimed, once and only when the order can't be refunded any more. */
export function payCashback(order: Order) {
  const [owner, price] = [ownerOf(order), cashbackOf(order)]
  if (!owner || !cashbackActivity(order)?.isTaken || !wasServed(order) || cashbackBill(order) || !Number(price)) return
  changeBalance(owner, price, { type: 'sys', memo: '订单返现', service_ids: billKey(order) })
}
