import { OrderState } from '../../src/types/order'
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

/** The bill by which it has reached the balance. */
export function cashbackBill(order: Order) {
  const owner = ownerOf(order)
  return owner && billsOf(owner).find(({ service_ids }) => service_ids === billKey(order))
}

/** Nothing comes back of what was refunded. */
export const cashbackOf = (order: Order): string =>
  money(Math.min(Number(bcmul(bcsub(order.price, order.repaid), SHARE)), MOST))

/** How it stands, as lists of orders tell it. */
export function cashbackState(order: Order): number {
  const activity = cashbackActivity(order)
  if (!activity) return 0
  if (!activity.isTaken) return isDone(activity) ? 2 : 1
  return cashbackBill(order) ? 4 : 3
}

/** Of a card, only what was left on it has gone back. */
const wasServed = ({ id, state }: Order) =>
  state === OrderState.Completed ||
  (state === OrderState.Refunded && countCards().some(({ order_id }) => order_id === id))

/** Pays what was taken, once: nothing of the order can be given back any more. */
export function payCashback(order: Order) {
  const [owner, price] = [ownerOf(order), cashbackOf(order)]
  if (!owner || !cashbackActivity(order)?.isTaken || !wasServed(order) || cashbackBill(order) || !Number(price)) return
  changeBalance(owner, price, { type: 'sys', memo: '订单返现', service_ids: billKey(order) })
}
