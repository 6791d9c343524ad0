import { PointsOrderState, type Mall, type MallOrder, type MallOrderGoods } from '../../src/types/mall'
import { isDueMallOrder, mallFolders } from '../../src/models/mall'
import { nextId } from '../base/call'
import { DAY, momentText, now, withTexts } from '../base/time'
import { later } from '../base/world'
import type { MallOffer } from '../seeds/mall'
import { orderAddress, seededAddresses, type SavedAddress } from './address'
import { firmName, type Parcel } from './logistics'
import { notify } from './notice'
import type { Counter } from './statistics'
import { tradeNumber } from './wallet'

/** Orders of the points shop and the gift mall. */

const { Preparing, Sent, Received, Completed, Cancelled } = PointsOrderState

export interface KeptMallOrder {
  id: number
  user_id: number
  mall: Mall
  order_no: string
  title: string
  state: PointsOrderState
  /** The price in money. Gifts cost none. */
  price: string
  /** A copy, which later changes to the address book don't affect. */
  address: SavedAddress
  createtime: number
  /** Each of these times is 0 until its step is reached. */
  paymenttime: number
  delivertime: number
  taketime: number
  /** Missing until the carrier has fetched the goods. */
  parcel?: Parcel
  goods: Pick<MallOrderGoods, 'goods_id' | 'image' | 'title'>
  /** Whether the user has deleted the order from the list. */
  isDeleted?: boolean
}

/* ---- new orders ---- */

export function newOrder(mall: Mall, user: { id: number }, offer: MallOffer, address: SavedAddress): KeptMallOrder {
  const [id, createtime] = [nextId(), now()]
  return {
    id,
    user_id: user.id,
    mall,
    order_no: `J${tradeNumber(id, createtime)}`,
    title: offer.title,
    state: Preparing,
    price: '',
    address: { ...address },
    createtime,
    paymenttime: 0,
    delivertime: 0,
    taketime: 0,
    goods: { goods_id: offer.id, image: offer.image, title: offer.title },
  }
}

const parcelOf = (number: number, senttime: number, arrivedtime = 0): Parcel => ({
  carrier: 'zhongtong',
  number: `7813${String(number).padStart(8, '0')}`,
  mobile: '95311',
  senttime,
  arrivedtime,
})

interface Purchase {
  offer: MallOffer
  /** The state that the order has today. */
  state: PointsOrderState
  daysAgo: number
}

/** Returns an order of 林小满, with the times of everything that has happened to it. */
export function seededOrder(mall: Mall, at: number, { offer, state, daysAgo }: Purchase): KeptMallOrder {
  const createtime = now() - daysAgo * DAY
  const isSent = state !== Preparing && state !== Cancelled
  const delivertime = isSent ? createtime + DAY / 2 : 0
  const taketime = isSent && state !== Sent ? delivertime + 2 * DAY : 0
  return {
    ...newOrder(mall, { id: 1 }, offer, seededAddresses()[0]!),
    id: at + 1,
    order_no: `J2026121800${String(at + 1).padStart(2, '0')}`,
    state,
    createtime,
    delivertime,
    taketime,
    parcel: delivertime ? parcelOf(44_560 + at, delivertime, taketime) : undefined,
  }
}

/* ---- delivery ---- */

const PACKING_SECONDS = 15
const PICKUP_SECONDS = 15
const DELIVERY_SECONDS = 25
const TRIAL_SECONDS = 60

/** Notifies the user. Open pages of the order reload on this notification. */
export const notifyBuyer = ({ id, user_id, mall, goods }: KeptMallOrder, title: string, content: string) =>
  notify(user_id, 'order', {
    title,
    image: goods.image,
    content: `${goods.title}：${content}`,
    url: `/pages/user/${mallFolders[mall]}/order_details?id=${id}`,
    modules: `${mall}order`,
    modules_id: id,
  })

/** Plans the next step, which is dropped if the user has moved the order on by then. */
function planStep(order: KeptMallOrder, seconds: number, step: () => void) {
  const { state } = order
  later(seconds, () => order.state === state && step())
}

export function receiveOrder(order: KeptMallOrder, state: PointsOrderState) {
  order.state = state
  order.taketime = now()
  if (order.parcel) order.parcel.arrivedtime = order.taketime
}

/** Lets the seller send the goods after some seconds, and a carrier collect them. */
export const sendGoods = (order: KeptMallOrder) =>
  planStep(order, PACKING_SECONDS, () => {
    order.state = Sent
    order.delivertime = now()
    notifyBuyer(order, '商品已寄出', '等待快递取件。')
    planStep(order, PICKUP_SECONDS, () => deliverParcel(order))
  })

/**
 * Lets the carrier deliver the goods. The order is completed after a while, unless the user has changed it by then.
 */
function deliverParcel(order: KeptMallOrder) {
  order.parcel = parcelOf(order.id, now())
  notifyBuyer(order, '快递已取件', `${firmName(order.parcel)} ${order.parcel.number}`)
  planStep(order, DELIVERY_SECONDS, () => {
    receiveOrder(order, Received)
    notifyBuyer(order, '包裹已签收', '请检查商品是否完好。')
    planStep(order, TRIAL_SECONDS, () => (order.state = Completed))
  })
}

/* ---- what the app gets ---- */

const stateTexts: Record<PointsOrderState, string> = {
  [PointsOrderState.Preparing]: '待出库',
  [PointsOrderState.Sent]: '已寄出',
  [PointsOrderState.Received]: '已收货',
  [PointsOrderState.Completed]: '已完成',
  [PointsOrderState.Refunded]: '已退款',
  [PointsOrderState.Refunding]: '退款中',
  [PointsOrderState.Cancelled]: '已取消',
  [PointsOrderState.Kept]: '退款已关闭',
}

function nextStep(order: KeptMallOrder): string {
  const { state, parcel } = order
  if (isDueMallOrder(order)) return '付款后为您发货'
  if (state === Preparing) return '商家正在备货，请耐心等待'
  if (state !== Sent) return ''
  return parcel ? `${firmName(parcel)} ${parcel.number} 正在派送，请保持电话畅通` : '等待快递取件'
}

/** Orders of gifts have fewer fields. */
export type MallOrderRecord = Partial<Omit<MallOrder, 'goods'>> & { goods: Partial<MallOrderGoods> }

export const mallOrder = (order: KeptMallOrder): MallOrderRecord => ({
  id: order.id,
  order_no: order.order_no,
  state: order.state,
  state_text: isDueMallOrder(order) ? '待付款' : stateTexts[order.state],
  statetime: nextStep(order),
  address_id: order.address.id,
  ordertype: 1,
  goods: order.goods,
  address: orderAddress(order.address),
  createtime_text: momentText(order.createtime),
  ...withTexts({ paymenttime: order.paymenttime, delivertime: order.delivertime, taketime: order.taketime }),
})

export const isListed = ({ isDeleted }: KeptMallOrder) => !isDeleted

/** Returns the numbers of orders by state, which are added to those of the user's other orders. */
export function countOrders(orders: readonly KeptMallOrder[], user: { id: number }): ReturnType<Counter> {
  const ownOrders = orders.filter((order) => order.user_id === user.id && isListed(order))
  const count = (wantedState: PointsOrderState) => ownOrders.filter(({ state }) => state === wantedState).length
  return {
    order: { whole: ownOrders.length, pay: count(Preparing), receiving: count(Sent), evaluate: count(Completed) },
  }
}
