import { OrderState, OrderType } from '../../src/models/order'
import { ownRecord } from '../base/call'
import type { Routes } from '../records/call'
import { additionsTo, openOrders, orders, ordersOf, type Order } from '../records/order'
import type { Count } from '../records/statistics'

const searching: OrderState[] = [
  OrderState.Paid,
  OrderState.Dispatching,
  OrderState.Assigned,
  OrderState.WaitingForSitter,
]
const underWay: OrderState[] = [OrderState.Accepted, OrderState.OnTheWay, OrderState.Serving, OrderState.Served]

export const counters: Count = (user) => {
  const own = ordersOf(user)
  const count = (states: OrderState[], suits: (order: Order) => boolean = () => true) =>
    own.filter((order) => states.includes(order.state) && suits(order)).length
  const isPlatform = ({ ordertype }: Order) => ordertype === OrderType.Platform
  const isSitters = ({ ordertype }: Order) => ordertype === OrderType.Sitter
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
  'GET /v1/rededa.store.order.order/getorderinfo': ({ user, input }) => {
    const order = ownRecord(orders(), input.number('id'), user)
    return { ...order, additionalservices: additionsTo(order) }
  },
  'GET /v1/rededa.store.order.courier/getcourierthingnum': ({ user }) => ({ OrderServiceNum: openOrders(user) }),
}
