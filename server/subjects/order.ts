import type { Routes } from '../base/call'
import { orders, OrderState, type Order } from '../records/order'
import type { Account } from '../records/session'
import type { Count } from '../records/statistics'

const over: OrderState[] = [OrderState.Cancelled, OrderState.Completed, OrderState.Refunded]
const searching: OrderState[] = [
  OrderState.Paid,
  OrderState.Dispatching,
  OrderState.Assigned,
  OrderState.WaitingForSitter,
]
const underWay: OrderState[] = [OrderState.Accepted, OrderState.OnTheWay, OrderState.Serving, OrderState.Served]

const ordersOf = (user: Account) => orders().filter(({ user_id }) => user_id === user.id)

/** Orders that aren't finished yet: an account that has some can't be closed. */
export const openOrders = (user: Account) => ordersOf(user).filter(({ state }) => !over.includes(state)).length

export const counters: Count = (user) => {
  const own = ordersOf(user)
  const count = (states: OrderState[], suits: (order: Order) => boolean = () => true) =>
    own.filter((order) => states.includes(order.state) && suits(order)).length
  const isPlatform = ({ ordertype }: Order) => ordertype === 0
  const isSitters = ({ ordertype }: Order) => ordertype === 3
  return {
    order: {
      whole: own.length,
      pay: count([OrderState.Unpaid]),
      delive: count(searching),
      receiving: count(underWay),
      evaluate: count([OrderState.Completed], ({ iscomment }) => !iscomment),
      customer: count([OrderState.Refunding]),
      dispatch: count(searching, isPlatform),
      inservice: count(underWay, isPlatform),
      serviceOrderRefund: count([OrderState.Refunding], isPlatform),
      courierdispatch: count(searching, isSitters),
      courierinservice: count(underWay, isSitters),
      courierOrderRefund: count([OrderState.Refunding], isSitters),
    },
  }
}

export const routes: Routes = {
  'GET /v1/rededa.store.order.courier/getcourierthingnum': ({ user }) => ({ OrderServiceNum: openOrders(user) }),
}
