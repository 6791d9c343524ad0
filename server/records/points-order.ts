import { PointsOrderState, type MallOrderGoods } from '../../src/types/mall'
import { nextId } from '../base/call'
import { state } from '../base/world'
import { pointsPurchases, type OfferedForPoints } from '../seeds/mall'
import { newOrder, seededOrder, type KeptMallOrder } from './mall'
import type { SavedAddress } from './address'

/** An order of the points shop. Some goods cost money as well. */
export interface PointsOrder extends KeptMallOrder {
  /** The state before the user asked for a refund. */
  oldstate: PointsOrderState
  price: string
  integral: number
  /** Paid from the balance (0), by WeChat (1) or Alipay (2). */
  payway: 0 | 1 | 2
  goods: MallOrderGoods
}

function withCosts(order: KeptMallOrder, offer: OfferedForPoints, line: number): PointsOrder {
  const { difference, oldprice, integral, price } = offer
  const goods = { ...order.goods, id: line, difference, oldprice, integral, actual_payment: price }
  return { ...order, oldstate: order.state, price, integral, payway: 0, goods }
}

/** Sorted by id. */
export const pointsOrders = state((): PointsOrder[] =>
  pointsPurchases.map(({ offer, oldstate, state, daysAgo }, at) => {
    const order = withCosts(seededOrder('integral', at, { offer, state: oldstate, daysAgo }), offer, at + 1)
    return { ...order, state, paymenttime: at ? order.createtime : 0 }
  }),
)

/** Returns a new order of the points shop. It counts as paid if it costs no money. */
export function orderForPoints(user: { id: number }, offer: OfferedForPoints, address: SavedAddress): PointsOrder {
  const order = withCosts(newOrder('integral', user, offer, address), offer, nextId())
  return Number(order.price) ? order : { ...order, paymenttime: order.createtime }
}
