import type { FormerSitter, OrderRow } from '../../src/types/order'
import { OrderState, OrderType } from '../../src/models/order'
import { ownRecord, paged } from '../base/call'
import type { Call, Routes } from '../records/call'
import { keptGoods, serviceGoods, sitterGoods } from '../records/catalogue'
import { additionsTo, openOrders, orders, ordersOf, stateText, type Order } from '../records/order'
import { sitters } from '../records/people'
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

function orderRow(order: Order): OrderRow {
  const { id, order_no, state, ordertype, goods_id, title, price } = order
  const image = keptGoods(goods_id, ordertype === OrderType.Sitter ? 'courierorder' : 'goods')?.thumb ?? ''
  return { id, order_no, state, state_text: stateText(order), goods: [{ image, title, price }] }
}

/** The user's orders, newest first; of one service and in one state, where the call names them. */
function listOrders({ user, input }: Call) {
  const [goods_id, state] = [input.number('goods_id'), input.number('state')]
  const found = ordersOf(user).filter(
    (order) => (!goods_id || order.goods_id === goods_id) && (!state || order.state === state),
  )
  return paged(found.sort((one, other) => other.createtime - one.createtime).map(orderRow), input)
}

const categoryOf = ({ goods_id }: Order) => (serviceGoods(goods_id) ?? sitterGoods(goods_id))?.category

/** Who has served the user, the last one first. */
function formerSitters({ user, input }: Call): FormerSitter[] {
  const categories = input.list('categoryid').map(Number).filter(Boolean)
  const served = ordersOf(user)
    .filter(({ state }) => state === OrderState.Completed || state === OrderState.Served)
    .filter((order) => !categories.length || categories.includes(categoryOf(order) ?? 0))
    .filter(({ cityid }) => !input.number('cityid') || cityid === input.number('cityid'))
    .sort((one, other) => other.createtime - one.createtime)
  const ids = new Set(served.map(({ peisongid }) => peisongid))
  ids.delete(input.number('no_courier_id'))
  return [...ids]
    .flatMap((id) => sitters.find((sitter) => sitter.id === id) ?? [])
    .map(({ bio = '', ...sitter }) => ({ ...sitter, bio }))
}

export const routes: Routes = {
  'GET /v1/rededa.store.order.order/getorderinfo': ({ user, input }) => {
    const order = ownRecord(orders(), input.number('id'), user)
    return { ...order, additionalservices: additionsTo(order) }
  },
  'GET /v1/rededa.store.order.order/getorderlist': listOrders,
  'POST /v1/rededa.store.order.order/getorderlist': listOrders,
  'GET /v1/rededa.store.order.orderhistorycourier/index': formerSitters,
  'GET /v1/rededa.store.order.courier/getcourierthingnum': ({ user }) => ({ OrderServiceNum: openOrders(user) }),
}
