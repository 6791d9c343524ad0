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
import type { Priced } from './booking'
import type { Booking } from './booking-form'
import type { Call } from './call'
import { countCards } from './cards'
import type { Offer } from './transport-carriers'
import { keptGoods, serviceGoods, sitterGoods } from './catalogue'
import { vuruRadaConfig } from './config'
import { returnText } from './coupon'
import type { Dispute, DisputeStep } from './dispute'
import { hold, releaseAll, type Taken } from './holds'
import { notify } from './notice'
import { requestsOfOthers, seededServiceOrder } from './order-seed'
import { courierIdOf, holderOf } from './people'
import type { Choice, Transport } from './transport'
import { plannedVisits, type Visit } from './visit'

/** An order of services. Every subject may read all of it. */
export interface Order {
  id: number
  user_id: number
  order_no: string
  ordertype: OrderType
  state: OrderState
  /** While it waits for the answer to a refund: how it stood before. */
  heldState?: OrderState
  goods_id: number
  /** 0 for a service without variants. */
  sku_id: number
  title: string
  number: number
  price: string
  pet_ids: number[]
  /** The record of the sitter, or of the carrier, who holds it; 0 for nobody. */
  peisongid: number
  cityid: number
  /** Dates and times of day as they were booked, each joined by ",". */
  servicedate: string
  doortime: string
  /** Each of those dates at each of those times; the sitter and the user may have moved some since. */
  visits: Visit[]
  iscomment: CommentState
  iscommentnum: number
  createtime: number
  /** These three are 0 until the order is paid, accepted, and the sitter sets out for the first time. */
  paymenttime: number
  delivertime: number
  taketime: number
  /** Set for a payment on top of another order. The user's lists don't show it as an order of its own. */
  extra?: { order_id: number; kind: 'service' | 'tip' } | { order_id: number; kind: 'supplement'; choice: Choice }
  /** Only for transports: the request, the destination, the carriers' offers, and the chosen one. */
  transport?: Transport
  destination?: SavedAddress
  offers: Offer[]
  choice?: Choice
  /** The carrier has the pet, or the sitter who boards it. */
  hasPet: boolean
  /** The user who has paid, and the way: 0 from the balance, 1 by WeChat, 2 by Alipay. */
  payer_id: number
  payway: 0 | 1 | 2
  /** The part of the price that was refunded. */
  repaid: string
  /** Remarks, keys, address and other wishes for the visits. */
  booking: Partial<Booking>
  /** The user's own description of a demand. */
  needorder?: Pick<NeedOrderRequest, 'specific' | 'voice' | 'need_describe'>
  /** The parts that add up to the price. */
  detail?: Priced['detail'] & Pick<Priced, 'couponprice'>
  /** The cards, credits and coupons that make the order cheaper. */
  taken?: Taken
  addtipprice: string
  /** Nobody takes it, and a tip may help. */
  lacksTip: boolean
  /** The user wants another sitter. */
  isRedispatched: boolean
  /** The user has changed the address since the booking. */
  hasNewAddress: boolean
  /** Sitters who gave it back; a status of 0 waits for the user to settle the days that they had served. */
  cancellations: { id: number; courier_user_id: number; reason: string; status: 0 | 1 }[]
  /** Other times for visits, proposed by the sitter. */
  proposals: ScheduleNegotiation[]
  /** Orders from one sitter: cancelling and refunds are settled between the user and that sitter. */
  ordercancel?: Dispute
  orderrefund?: Dispute
  /** All that the user, the sitter and the staff have done about these disputes; oldest first. */
  disputeSteps: DisputeStep[]
  /** The user has taken it off the lists. */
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
  allOrders.filter(({ state }) => state === OrderState.Unpaid).forEach(closeInTime)
  return allOrders
})

/** Reopens refunded orders of count cards that have visits again, since there is something to refund again. */
export function reopenCards() {
  const usableCards = countCards().filter(({ num }) => num > 0)
  for (const order of orders())
    if (order.state === OrderState.Refunded && usableCards.some(({ order_id }) => order_id === order.id))
      Object.assign(order, { state: OrderState.Completed, isDeleted: false })
}

/** Gives the user back what the order has taken. */
export function cancel(order: Order) {
  order.state = OrderState.Cancelled
  releaseAll(order)
  reopenCards()
}

/** Cancels the order if nobody pays it within the platform's hours. */
export function closeInTime(order: Order) {
  const { order: service, config } = vuruRadaConfig()
  const hours = isTransport(order) ? config.businesskejcrmordercancel : service.kejcrmordercancel
  const seconds = order.createtime + hours * HOUR - now()
  if (!hours) return
  later(seconds, () => {
    if (!isDue(order)) return
    const returnedText = returnText(order.id)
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

/** An order that waits for its payment. */
export function createOrder(record: NewOrder): Order {
  const order = newOrder(nextId(), record)
  orders().push(order)
  hold(order)
  // Carriers make their offers first.
  if (!order.transport) closeInTime(order)
  return order
}

/** The part of a booking that is about its visits. */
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
    taken,
    extra,
  })
}

/** What each day or piece costs. Fees and discounts are those of the whole order. */
export const unitPrice = ({
  detail,
  price,
  number = 1,
}: { price: string } & Partial<Pick<Order, 'detail' | 'number'>>) => money(bcdiv(detail?.serviceprice ?? price, number))

export const isSitters = ({ ordertype }: Order) => ordertype === OrderType.Sitter
export const isTransport = ({ ordertype }: Order) => ordertype === OrderType.Transport

/** The page of an order. The payment for another offer has no page of its own, but belongs to its transport. */
export const orderPageOf = ({ id, ordertype, extra }: Order) =>
  ordertype === OrderType.Transport
    ? `/pages/petservices/servicesorder/transport_details?id=${extra?.order_id ?? id}`
    : `/pages/petservices/servicesorder/details?id=${id}`

export const orderedGoods = (order: Order) => (isSitters(order) ? sitterGoods : serviceGoods)(order.goods_id)

/** The picture of what was ordered. */
export const thumbOf = (order: Order) =>
  keptGoods(order.goods_id, isSitters(order) ? 'courierorder' : 'goods')?.thumb ?? ''

/** The category of what was ordered; 0 once it is no longer offered. */
export const categoryOf = (order: Order) => orderedGoods(order)?.category ?? 0

/** Whether the service was added to this order later, and paid. */
const isAddedTo = ({ id }: Order, { extra, paymenttime }: Order) =>
  extra?.kind === 'service' && extra.order_id === id && paymenttime > 0

/** The services that were added to the order later, and paid. */
export const additionsTo = (order: Order) => orders().filter((addition) => isAddedTo(order, addition))

const boardingCategories = [1401, 1402]
const isBoarding = (order: Order) => boardingCategories.includes(categoryOf(order))

/** The pet leaves its home for it. */
export const takesPet = (order: Order) => isTransport(order) || isBoarding(order)

/** The order's state in words. Nobody is at home with a pet that is boarded. */
export const stateWords = (order: Order) =>
  order.state === OrderState.Serving && isBoarding(order) ? '照看中' : stateTextOf(order)

export const isPaid = ({ state }: Order) => isPaidState(state)

/** A sitter or carrier is on the way, or at work. */
export const servingStates: OrderState[] = [OrderState.OnTheWay, OrderState.Serving]

/** A sitter of the platform is looked for. */
export const searchingStates: OrderState[] = [OrderState.Paid, OrderState.Dispatching, OrderState.Assigned]

/** Whether the order has come to nothing. */
export const isGivenBack = ({ state }: Order) => state === OrderState.Refunded || state === OrderState.Cancelled

/**
 * The order that the call names. Somebody else's isn't there. A service that was added to an order and paid is part of
 * that order, which is returned in its place.
 */
export function ownOrder({ input, user }: Call, field = 'id'): Order {
  const namedOrder = orders().find(({ id, user_id }) => id === input.number(field) && user_id === user.id)
  if (!namedOrder) refuse('订单不存在')
  return orders().find((order) => isAddedTo(order, namedOrder)) ?? namedOrder
}

export const ordersOf = (user: { id: number }) => orders().filter(({ user_id, extra }) => user_id === user.id && !extra)

export const hasOrdered = (user: { id: number }) =>
  orders().some(({ user_id, paymenttime }) => user_id === user.id && paymenttime)

/** Whether there is more to come, if only the pet's way home. */
export const isOpenOrder = (order: Order) => !isOver(order) || order.hasPet

/** The order that connects the user with a sitter or carrier now; nothing once all is served. */
export function orderBetween(user: { id: number }, partner: number): Order | undefined {
  const ordersWithPartner = ordersOf(user).filter(
    (order) => isOpenOrder(order) && holderOf(order.peisongid)?.id === partner,
  )
  const newestFirst = ordersWithPartner.sort((one, other) => other.createtime - one.createtime)
  return newestFirst.find(({ state }) => servingStates.includes(state)) ?? newestFirst[0]
}

/** Orders that aren't finished yet: an account that has some can't be closed. */
export const openOrders = (user: Account) => ordersOf(user).filter(isOpenOrder).length
