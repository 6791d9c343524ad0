import { isPaidState, OrderState, OrderType } from '../../src/models/order'
import { bcadd } from '../../src/common/number'
import { nextId } from '../base/call'
import { later, state } from '../base/world'
import type { Account } from './account'
import type { Priced } from './booking'
import type { Booking } from './booking-form'
import { issueCard } from './cards'
import { keptGoods, serviceGoods } from './catalogue'
import { vuruRadaConfig } from './config'
import { hold, release, useUp, type Taken } from './holds'
import { levelOf } from './location'
import { notify } from './notice'
import { carrierOf, type Choice } from './transport'

/** What every subject may know of an order. */
export interface Order {
  id: number
  user_id: number
  order_no: string
  ordertype: OrderType
  state: OrderState
  goods_id: number
  /** 0 for a service without specifications. */
  sku_id: number
  title: string
  number: number
  price: string
  pet_ids: number[]
  /** The sitter who holds it; 0 for none. */
  peisongid: number
  cityid: number
  /** Dates joined by ",", and one slot for all of them. */
  servicedate: string
  doortime: string
  iscomment: 0 | 1
  createtime: number
  /** 0 until it is paid. */
  paymenttime: number
  /** What is paid on top of another order; the user's lists don't show it as an order of its own. */
  extra?: { order_id: number; kind: 'service' | 'tip' } | { order_id: number; kind: 'supplement'; choice: Choice }
  /** Of a transport. */
  choice?: Choice
  /** What was said of the visits. */
  booking?: Booking
  /** What its price is made of. */
  detail?: Priced['detail'] & Pick<Priced, 'couponprice'>
  /** What the user pays less with. */
  taken?: Taken
  addtipprice: string
}

const DAY = 86_400_000
const dayText = (days: number) => new Date(Date.now() + days * DAY).toLocaleDateString('sv')

const now = () => Math.floor(Date.now() / 1000)

const orderNumber = (id: number) => `${dayText(0).replaceAll('-', '')}${String(10_000 + id)}`

export const orders = state((): Order[] => {
  let id = 0
  const order = (
    user_id: number,
    state: OrderState,
    goods_id: number,
    inDays: number,
    more: Partial<Order> = {},
  ): Order => {
    const createtime = Math.floor((Date.now() + (Math.min(inDays, 0) - 1) * DAY) / 1000)
    id += 1
    return {
      id,
      user_id,
      order_no: orderNumber(id),
      ordertype: OrderType.Platform,
      state,
      goods_id,
      sku_id: 0,
      title: keptGoods(goods_id)?.title ?? '',
      number: 1,
      price: '58.00',
      pet_ids: user_id === 1 ? [1] : [4],
      peisongid: state >= OrderState.Accepted && state !== OrderState.Dispatching ? 1001 : 0,
      cityid: 1,
      servicedate: dayText(inDays),
      doortime: '10:00-12:00',
      iscomment: 0,
      createtime,
      paymenttime: state === OrderState.Unpaid || state === OrderState.Cancelled ? 0 : createtime + 90,
      addtipprice: '0.00',
      ...more,
    }
  }
  const unpaid = order(1, OrderState.Unpaid, 1, 3, {
    number: 2,
    price: '116.00',
    servicedate: `${dayText(3)},${dayText(4)}`,
    createtime: now() - 600,
  })
  closeInTime(unpaid)
  return [
    unpaid,
    order(1, OrderState.Dispatching, 11, 2, { price: '55.00', pet_ids: [3] }),
    order(1, OrderState.Serving, 1, 0, { pet_ids: [1, 2] }),
    order(1, OrderState.Completed, 15, -6, { price: '128.00', pet_ids: [3], peisongid: 1002 }),
    order(1, OrderState.Completed, 1, -20, { iscomment: 1 }),
    order(1, OrderState.Refunding, 12, -1, { price: '68.00', pet_ids: [3] }),
    order(1, OrderState.WaitingForSitter, 3, 5, {
      ordertype: OrderType.Sitter,
      title: '苏晴的上门喂猫',
      price: '66.00',
    }),
    order(1, OrderState.Cancelled, 26, -30, { price: '88.00' }),
    order(2, OrderState.Completed, 11, -12, { price: '55.00', iscomment: 1 }),
    order(2, OrderState.Cancelled, 1, -15),
    order(1, OrderState.Accepted, 1, 4),
    order(1, OrderState.Completed, 1, -48, { peisongid: 1003, iscomment: 1 }),
    order(1, OrderState.Completed, 4, -75, { price: '68.00', pet_ids: [3], peisongid: 1005, iscomment: 1 }),
    order(1, OrderState.Completed, 4, -110, { price: '61.00', pet_ids: [3], peisongid: 1006, cityid: 3, iscomment: 1 }),
    // Named by a carrier's offer, and by a link to a friend.
    order(1, OrderState.Unpaid, 0, 9, {
      id: 201,
      order_no: orderNumber(201),
      ordertype: OrderType.Transport,
      title: '宠物托运 上海市到成都市',
      price: '0.00',
      pet_ids: [3],
    }),
    order(2004, OrderState.Unpaid, 11, 2, { id: 202, order_no: orderNumber(202), price: '55.00' }),
  ]
})

type NewOrder = Omit<
  Order,
  | 'id'
  | 'order_no'
  | 'state'
  | 'sku_id'
  | 'pet_ids'
  | 'peisongid'
  | 'iscomment'
  | 'createtime'
  | 'paymenttime'
  | 'addtipprice'
>

/** Gives the user back what the order has taken. */
export function cancel(order: Order) {
  order.state = OrderState.Cancelled
  release(order)
}

/** Nobody can pay an order any more that wasn't paid within the platform's hours. */
function closeInTime(order: Order) {
  const { kejcrmordercancel: hours } = vuruRadaConfig().order
  const seconds = order.createtime + hours * 3600 - now()
  if (!hours) return
  later(seconds, () => {
    if (order.state !== OrderState.Unpaid) return
    cancel(order)
    notify(order.user_id, 'order', {
      title: '订单已关闭',
      content: `${order.title}超过${hours}小时未支付，已自动关闭，所用的卡券已退回。`,
      url: `/pages/petservices/servicesorder/details?id=${order.id}`,
      modules: 'ordercancel',
      modules_id: order.id,
    })
  })
}

/** An order that waits for its payment. */
export function createOrder(record: NewOrder & Partial<Order>): Order {
  const id = nextId()
  const order: Order = {
    id,
    order_no: orderNumber(id),
    state: OrderState.Unpaid,
    sku_id: 0,
    pet_ids: [],
    peisongid: 0,
    iscomment: 0,
    createtime: now(),
    paymenttime: 0,
    addtipprice: '0.00',
    ...record,
  }
  orders().push(order)
  hold(order)
  closeInTime(order)
  return order
}

/** What a booking says of its visits. */
type Visits = Pick<Order, 'pet_ids' | 'servicedate' | 'doortime' | 'booking'>

/** The order for a booking. Only a sitter's own service knows from the start who comes. */
export function createBooking(
  user: { id: number },
  { goods, sku_id, cityid, days, detail, couponprice, taken }: Priced,
  { pet_ids, servicedate, doortime, booking }: Visits,
  extra?: Order['extra'],
): Order {
  const sitter = 'user_id' in goods ? goods.user_id : 0
  return createOrder({
    user_id: user.id,
    ordertype: sitter ? OrderType.Sitter : OrderType.Platform,
    peisongid: sitter,
    goods_id: goods.id,
    sku_id,
    title: goods.title,
    number: days,
    price: detail.price,
    cityid,
    pet_ids,
    servicedate,
    doortime,
    booking,
    detail: { ...detail, couponprice },
    taken,
    extra,
  })
}

/** Whatever pays an order ends here, once the money is there. */
export function markPaid(order: Order) {
  const { user_id, ordertype, goods_id, sku_id, extra } = order
  const isCard = Boolean(serviceGoods(goods_id)?.yearcard)
  const bought = { goods_id, sku_id, level: levelOf(order.cityid) }
  if (isCard) for (let piece = 0; piece < order.number; piece++) issueCard({ id: user_id }, bought)
  order.paymenttime = now()
  useUp(order)
  if (isCard || extra) order.state = OrderState.Completed
  else order.state = ordertype === OrderType.Sitter ? OrderState.WaitingForSitter : OrderState.Paid

  if (order.choice) order.peisongid = carrierOf(order.choice)

  const host = extra && orders().find(({ id }) => id === extra.order_id)
  if (host && extra.kind === 'tip') host.addtipprice = bcadd(host.addtipprice, order.price)
  if (host && extra.kind === 'supplement') {
    host.choice = extra.choice
    host.peisongid = carrierOf(extra.choice)
  }
}

/** The services that were added to the order later, and paid. */
export const additionsTo = ({ id }: Order) =>
  orders().filter(({ extra, paymenttime }) => extra?.kind === 'service' && extra.order_id === id && paymenttime)

const stateTexts: Record<OrderState, string> = {
  [OrderState.Unpaid]: '待支付',
  [OrderState.Paid]: '已支付',
  [OrderState.Accepted]: '已接单（待上门）',
  [OrderState.OnTheWay]: '上门中',
  [OrderState.Serving]: '到家/服务',
  [OrderState.Served]: '服务完',
  [OrderState.Cancelled]: '已取消',
  [OrderState.Completed]: '已完成',
  [OrderState.Refunded]: '已退款',
  [OrderState.Refunding]: '退款中',
  [OrderState.Dispatching]: '派单中',
  [OrderState.Assigned]: '已分单',
  [OrderState.WaitingForSitter]: '待伴宠师接单',
}

export const stateText = ({ state }: Order) => stateTexts[state]

export const isPaid = ({ state }: Order) => isPaidState(state)

const over: OrderState[] = [OrderState.Cancelled, OrderState.Completed, OrderState.Refunded]

export const ordersOf = (user: Account) => orders().filter(({ user_id, extra }) => user_id === user.id && !extra)

/** Orders that aren't finished yet: an account that has some can't be closed. */
export const openOrders = (user: Account) => ordersOf(user).filter(({ state }) => !over.includes(state)).length
