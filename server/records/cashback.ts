import { OrderState } from '../../src/types/order'
import { bcmul, bcsub, bcsum, money } from '../../src/common/number'
import { accounts } from './account'
import type { Order } from './order'
import { activities, isDone, type Activity } from './promote'
import { billsOf, changeBalance } from './wallet'

/** Some of what an order has cost comes back, once friends have helped and the order is done. */

const SHARE = 0.05
const MOST = 20

export const cashbackActivity = ({ id }: Pick<Order, 'id'>) => activities().find(({ order_id }) => order_id === id)

const billKey = ({ id }: Order) => `cashback:${id}`

const ownerOf = ({ user_id }: Order) => accounts().find(({ id }) => id === user_id)!

const cashbackBills = (order: Order) =>
  billsOf(ownerOf(order)).filter(({ service_ids }) => service_ids === billKey(order))

/** The bill by which it has reached the balance. */
export const cashbackBill = (order: Order) => cashbackBills(order).at(-1)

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

/** Pays what was taken, once the order is done. After a refund it takes back what is too much. */
export function payCashback(order: Order, activity: Activity | undefined = cashbackActivity(order)) {
  const bills = cashbackBills(order)
  if (!activity?.isTaken || (order.state !== OrderState.Completed && !bills.length)) return
  const paid = bcsum(bills.map(({ money }) => money))
  const change = bcsub(cashbackOf(order), paid)
  if (!Number(change)) return
  const memo = Number(change) > 0 ? '订单返现' : '订单退款，收回返现'
  changeBalance(ownerOf(order), change, { type: 'sys', memo, service_ids: billKey(order) }, { mayOwe: true })
}
