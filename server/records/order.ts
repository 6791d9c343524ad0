import type { NeedOrderRequest } from '../../src/types/demand'
import { CommentState, OrderState, OrderType } from '../../src/types/order'
import type { ScheduleNegotiation } from '../../src/types/visit'
import { bcdiv } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { timeFormat } from '../../src/common/time'
import { isDue, isOver, isPaidState, stateTextOf } from '../../src/models/order'
import { nextId, refuse } from '../base/call'
import { HOUR, now } from '../base/time'
import { later, state } from '../base/world'
import { seededOrders } from '../seeds/order'
import type { Account } from './account'
import type { SavedAddress } from './address'
import type { PricedService } from './booking'
import type { Booking } from './booking-form'
import type { Call } from './call'
import { countCards } from './cards'
import type { Offer } from './transport-carriers'
import { listedGoods, serviceGoods, sitterGoods } from './catalogue'
import { vuruRadaConfig } from './config'
import { returnedCouponsText } from './coupon'
import type { Dispute, DisputeStep } from './dispute'
import { reserveMeans, releaseMeans, type UsedMeans } from './payment-means'
import { notify } from './notice'
import { requestsOfOthers, seededServiceOrder } from './order-seed'
import { courierIdOf, holderOf } from './people'
import type { OfferChoice, Transport } from './transport'
import { plannedVisits, type Visit } from './visit'

/** An order of services. */
export interface Order {
  id: number
  user_id: number
  order_no: string
  ordertype: OrderType
  state: OrderState
  /** The state before the refund that the order is waiting for. */
  stateBeforeRefund?: OrderState
  goods_id: number
  /** 0 for a service without variants. */
  sku_id: number
  title: string
  number: number
  price: string
  pet_ids: number[]
  /** The courier id of the sitter or carrier who has the order; 0 for none. */
  peisongid: number
  cityid: number
  /** The booked dates and times of day, each separated by ",". */
  servicedate: string
  doortime: string
  /** A visit for each of these dates and times. Some may have been moved since. */
  visits: Visit[]
  iscomment: CommentState
  iscommentnum: number
  createtime: number
  /** These three are 0 until the order is paid, accepted, and the sitter sets out for the first time. */
  paymenttime: number
  delivertime: number
  taketime: number
  /** Set if this is an extra payment for another order. Lists don't show it as an order of its own. */
  extra?: { order_id: number; kind: 'service' | 'tip' } | { order_id: number; kind: 'supplement'; choice: OfferChoice }
  /** Only for transports: the request, the destination, the carriers' offers, and the chosen one. */
  transport?: Transport
  destination?: SavedAddress
  offers: Offer[]
  choice?: OfferChoice
  /** Whether the pet is with its carrier, or with the sitter who boards it. */
  hasPet: boolean
  /** The user who has paid, and the payment method: 0 for the balance, 1 for WeChat, 2 for Alipay. */
  payer_id: number
  payway: 0 | 1 | 2
  /** The part of the price that was refunded. */
  repaid: string
  /** Remarks, keys, address and other wishes for the visits. */
  booking: Partial<Booking>
  /** The user's own description of a demand. */
  needorder?: Pick<NeedOrderRequest, 'specific' | 'voice' | 'need_describe'>
  /** The parts that add up to the price. */
  detail?: PricedService['detail'] & Pick<PricedService, 'couponprice'>
  /** The cards, credits and coupons that lower the price. */
  usedMeans?: UsedMeans
  addtipprice: string
  /** Whether no sitter has taken the order, so that a tip may help. */
  lacksTip: boolean
  /** Whether the user has requested another sitter. */
  isRedispatched: boolean
  /** Whether the user has changed the address since the booking. */
  hasNewAddress: boolean
  /**
   * Sitters who gave the order back. With status 0, the user still has to settle the days that the sitter had served.
   */
  cancellations: { id: number; courier_user_id: number; reason: string; status: 0 | 1 }[]
  /** Other times for visits, proposed by the sitter. */
  proposals: ScheduleNegotiation[]
  /** For orders of a sitter's own service. The user and the sitter settle cancellations and refunds between them. */
  ordercancel?: Dispute
  orderrefund?: Dispute
  /** All steps of the user, the sitter and the staff in these disputes, oldest first. */
  disputeSteps: DisputeStep[]
  /** Whether the user has deleted the order from the lists. */
  isDeleted: boolean
}

const orderNumber = (id: number, createtime: number) => `${timeFormat(createtime, 'yyyymmdd')}${String(10_000 + id)}`

type NewOrder = Partial<Order> &
  Pick<
    Order,
    'user_id' | 'ordertype' | 'goods_id' | 'title' | 'number' | 'price' | 'cityid' | 'servicedate' | 'doortime'
  >

const newOrder = (id: number, record: NewOrder): Order => ({
  id,
  order_no: orderNumber(id, record.createtime ?? now()),
  state: OrderState.Unpaid,
  sku_id: 0,
  pet_ids: [],
  peisongid: 0,
  visits: record.extra ? [] : plannedVisits(record),
  iscomment: CommentState.None,
  iscommentnum: 0,
  createtime: now(),
  paymenttime: 0,
  delivertime: 0,
  taketime: 0,
  booking: {},
  addtipprice: '0.00',
  lacksTip: false,
  isRedispatched: false,
  hasNewAddress: false,
  cancellations: [],
  proposals: [],
  disputeSteps: [],
  offers: [],
  hasPet: false,
  payer_id: record.user_id,
  payway: 0,
  repaid: '0.00',
  isDeleted: false,
  ...record,
})

export const orders = state((): Order[] => {
  const time = now()
  const allOrders = [...seededOrders, ...requestsOfOthers()].map((seed, at) => {
    const id = seed.id ?? at + 1
    const order = newOrder(id, seededServiceOrder(seed, id, time))
    order.hasPet = order.state === OrderState.Serving && takesPet(order)
    return order
  })
  allOrders.filter(({ state }) => state === OrderState.Unpaid).forEach(closeIfUnpaid)
  return allOrders
})

/** Reopens refunded orders of count cards that have visits again, because these can be refunded again. */
export function reopenCards() {
  const usableCards = countCards().filter(({ num }) => num > 0)
  for (const order of orders())
    if (order.state === OrderState.Refunded && usableCards.some(({ order_id }) => order_id === order.id))
      Object.assign(order, { state: OrderState.Completed, isDeleted: false })
}

/** Cancels an order, and releases the cards, credits and coupons that it uses. */
export function cancel(order: Order) {
  order.state = OrderState.Cancelled
  releaseMeans(order)
  reopenCards()
}

/** Cancels the order if it isn't paid within the platform's time limit. */
export function closeIfUnpaid(order: Order) {
  const { order: service, config } = vuruRadaConfig()
  const hours = isTransport(order) ? config.businesskejcrmordercancel : service.kejcrmordercancel
  const seconds = order.createtime + hours * HOUR - now()
  if (!hours) return
  later(seconds, () => {
    if (!isDue(order)) return
    const returnedText = returnedCouponsText(order.id)
    cancel(order)
    notify(order.user_id, 'order', {
      title: '订单已关闭',
      content: `${order.title}超过${hours}小时未支付，已自动关闭，${returnedText}。`,
      image: thumbOf(order),
      url: orderPageOf(order),
      modules: 'ordercancel',
      modules_id: order.id,
    })
  })
}

/** Creates an order that waits for its payment. */
export function createOrder(record: NewOrder): Order {
  const order = newOrder(nextId(), record)
  orders().push(order)
  reserveMeans(order)
  // The time limit of a transport starts once it has its offers.
  if (!order.transport) closeIfUnpaid(order)
  return order
}

/** The part of a booking that is about its visits. */
type Visits = Pick<Order, 'pet_ids' | 'servicedate' | 'doortime' | 'booking'>

/** Creates the order for a booking. The sitter is only known from the start if the service is the sitter's own. */
export function createBooking(
  user: { id: number },
  { goods, sku_id, cityid, days, detail, couponprice, usedMeans }: PricedService,
  { pet_ids, servicedate, doortime, booking }: Visits,
  extra?: Order['extra'],
): Order {
  const sitter = 'user_id' in goods ? goods.user_id : 0
  return createOrder({
    user_id: user.id,
    ordertype: sitter ? OrderType.Sitter : OrderType.Platform,
    peisongid: courierIdOf(sitter),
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
    usedMeans,
    extra,
  })
}

/** Returns the price of one day or piece, without the fees and discounts of the order. */
export const unitPrice = ({
  detail,
  price,
  number = 1,
}: { price: string } & Partial<Pick<Order, 'detail' | 'number'>>) => money(bcdiv(detail?.serviceprice ?? price, number))

export const isSitterOrder = ({ ordertype }: Order) => ordertype === OrderType.Sitter
export const isTransport = ({ ordertype }: Order) => ordertype === OrderType.Transport

/** Returns the address of an order's page. An extra payment for a transport is shown on the page of the transport. */
export const orderPageOf = ({ id, ordertype, extra }: Order) =>
  ordertype === OrderType.Transport
    ? `/pages/petservices/servicesorder/transport_details?id=${extra?.order_id ?? id}`
    : `/pages/petservices/servicesorder/details?id=${id}`

export const orderedGoods = (order: Order) => (isSitterOrder(order) ? sitterGoods : serviceGoods)(order.goods_id)

/** Returns the picture of the ordered service. */
export const thumbOf = (order: Order) =>
  listedGoods(order.goods_id, isSitterOrder(order) ? 'courierorder' : 'goods')?.thumb ?? ''

/** Returns the category of the ordered service; 0 once it is no longer offered. */
export const categoryOf = (order: Order) => orderedGoods(order)?.category ?? 0

/** Returns whether the second order is a paid service that was added to the first order later. */
const isAddedTo = ({ id }: Order, { extra, paymenttime }: Order) =>
  extra?.kind === 'service' && extra.order_id === id && paymenttime > 0

/** Returns the paid services that were added to the order later. */
export const additionsTo = (order: Order) => orders().filter((addition) => isAddedTo(order, addition))

const boardingCategories = [1401, 1402]
const isBoarding = (order: Order) => boardingCategories.includes(categoryOf(order))

/** Returns whether the pet leaves its home for this order. */
export const takesPet = (order: Order) => isTransport(order) || isBoarding(order)

/** Returns the order's state as a text. Boarding has its own text, because the sitter isn't in the pet's home. */
export const stateText = (order: Order) =>
  order.state === OrderState.Serving && isBoarding(order) ? '照看中' : stateTextOf(order)

export const isPaid = ({ state }: Order) => isPaidState(state)

/** The states in which a sitter or carrier is on the way or at work. */
export const servingStates: OrderState[] = [OrderState.OnTheWay, OrderState.Serving]

/** The states in which the platform looks for a sitter. */
export const searchingStates: OrderState[] = [OrderState.Paid, OrderState.Dispatching, OrderState.Assigned]

/** Returns whether the order was cancelled or refunded in full. */
export const isCancelledOrRefunded = ({ state }: Order) =>
  state === OrderState.Refunded || state === OrderState.Cancelled

/**
 * Returns the user's order with the id in the request. For a paid service that was added to an order later, it returns
 * that order.
 */
export function ownOrder({ input, user }: Call, field = 'id'): Order {
  const namedOrder = orders().find(({ id, user_id }) => id === input.number(field) && user_id === user.id)
  if (!namedOrder) refuse('订单不存在')
  return orders().find((order) => isAddedTo(order, namedOrder)) ?? namedOrder
}

export const ordersOf = (user: { id: number }) => orders().filter(({ user_id, extra }) => user_id === user.id && !extra)

export const hasOrdered = (user: { id: number }) =>
  orders().some(({ user_id, paymenttime }) => user_id === user.id && paymenttime)

/** Returns whether the order isn't over, or the pet isn't back home yet. */
export const isOpenOrder = (order: Order) => !isOver(order) || order.hasPet

/** Returns the user's current order with this sitter or carrier, or undefined if there is none. */
export function orderBetween(user: { id: number }, partner: number): Order | undefined {
  const ordersWithPartner = ordersOf(user).filter(
    (order) => isOpenOrder(order) && holderOf(order.peisongid)?.id === partner,
  )
  const newestFirst = ordersWithPartner.sort((one, other) => other.createtime - one.createtime)
  return newestFirst.find(({ state }) => servingStates.includes(state)) ?? newestFirst[0]
}

/** Returns the number of unfinished orders. An account that has some can't be closed. */
export const countOpenOrders = (user: Account) => ordersOf(user).filter(isOpenOrder).length
