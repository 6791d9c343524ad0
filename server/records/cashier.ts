import { isDeepStrictEqual } from 'node:util'
import type { Payable, PaySummary } from '../../src/types/cashier'
import { OrderState, type OrderType } from '../../src/types/order'
import type { MoneyLogType } from '../../src/types/wallet'
import { bcsum } from '../../src/common/decimal'
import { isDue, isOver } from '../../src/models/order'
import { availableBalance } from '../../src/models/wallet'
import { refuse } from '../base/call'
import { signedProofs } from '../base/signed-proofs'
import { now } from '../base/time'
import { openCodePayment, openTrade } from '../outside/payments'
import type { Call } from './call'
import { refuseFlood } from './flood'
import { startPaidOrder } from './groups-life'
import { groupOrders } from './groups'
import { sendGoods } from './mall'
import { notify } from './notice'
import { isTransport, orders, searchingStates, type Order } from './order'
import { markPaid } from './order-life'
import { pointsOrders } from './points-order'
import { readChoice, supplementOf, type OfferChoice } from './transport'
import { changeBalance } from './wallet'

type GoodsFacts = { image: string; difference: string }

/** The fields that unpaid orders of all kinds share. */
interface UnpaidOrder {
  id: number
  user_id: number
  order_no: string
  title: string
  price: string
  /** 1 while the order waits to be paid, 7 once it is cancelled. */
  state: number
  ordertype?: OrderType
  paymenttime: number
  /** Why the order can't be paid any more. */
  refusal?: string
  /** The chosen offer of a transport, which decides the price. */
  choice?: OfferChoice
  extra?: Order['extra']
  /** The goods of a shop's order. */
  goods?: GoodsFacts | GoodsFacts[]
}

interface Kind<Row extends UnpaidOrder = UnpaidOrder> {
  rows: () => Row[]
  markPaid: (row: Row, payer: { id: number }, payway: Order['payway']) => void
  /** The path of the page that shows such an order. */
  page: string
}

const kind = <Row extends UnpaidOrder>(rows: Kind<Row>['rows'], markPaid: Kind<Row>['markPaid'], page: string) =>
  ({ rows, markPaid, page }) as unknown as Kind

type PaymentFields = Pick<UnpaidOrder, 'paymenttime'> & Pick<Order, 'payway'>

const setPaid = (order: PaymentFields, _payer: { id: number }, payway: Order['payway']) => {
  order.paymenttime = now()
  order.payway = payway
}

/** Orders of different kinds may have the same id. */
const kinds = {
  goods: kind(orders, markPaid, '/pages/petservices/servicesorder/details'),
  integral: kind(
    pointsOrders,
    (order, payer, payway) => {
      setPaid(order, payer, payway)
      sendGoods(order)
    },
    '/pages/user/signin/order_details',
  ),
  groups: kind(
    groupOrders,
    (order, payer, payway) => {
      setPaid(order, payer, payway)
      startPaidOrder(order)
    },
    '/pages/apps/groups/order/details',
  ),
}
type OrderKind = keyof typeof kinds

/** The right to pay orders at the price that was shown. */
export interface Ticket {
  kind: OrderKind
  user_id: number
  order_ids: number[]
  price: string
  choice?: OfferChoice
}

const tickets = signedProofs<Ticket>(24 * 60)

/** In characters. A ticket contains the ids of all orders of a checkout. */
const LONGEST_TICKET = 20_000

const total = (orders: UnpaidOrder[]) => bcsum(orders.map(({ price }) => price))

export const ticketFor = (kind: OrderKind, user_id: number, orders: UnpaidOrder[]): Ticket => ({
  kind,
  user_id,
  order_ids: orders.map(({ id }) => id),
  price: total(orders),
  choice: orders[0]?.choice,
})

const issueTicket = (kind: OrderKind, user: { id: number }, orders: UnpaidOrder[]) =>
  tickets.issue(ticketFor(kind, user.id, orders))

export const payNumber = ({ order_no }: UnpaidOrder) => `P${order_no}`

/** Returns the response to all requests that create orders. */
export const payableOrders = (user: { id: number }, orders: UnpaidOrder[], kind: OrderKind = 'goods'): Payable => ({
  token: issueTicket(kind, user, orders),
  list: orders.map((order) => ({
    order_id: order.id,
    order_no: order.order_no,
    pay_no: payNumber(order),
    price: order.price,
    type: kind,
  })),
})

function findDueOrder(kind: OrderKind, order_id: number, user_id: number): UnpaidOrder {
  const order = kinds[kind].rows().find((row) => row.id === order_id && row.user_id === user_id)
  if (!order) refuse('订单不存在')
  if (order.paymenttime) refuse('订单已支付，无需重复支付')
  if (!isDue(order)) refuse(order.refusal ?? '订单已取消，无法支付')
  const host = order.extra && orders().find(({ id }) => id === order.extra!.order_id)
  // A refund only covers what had been paid when it was requested.
  if (host && (host.state === OrderState.Refunding || isOver(host))) refuse('原订单正在退款或已结束，请勿支付')
  if (host && order.extra?.kind === 'tip' && !searchingStates.includes(host.state))
    refuse('已有伴宠师接单，无需再加小费')
  return order
}

/** Returns the price of an existing order, with a new ticket to pay it. */
export function paySummary({ input, user }: Call, kind: OrderKind, field = 'id'): PaySummary {
  const id = input.number(field)
  const order = findDueOrder(kind, (kind === 'goods' && supplementOf({ id })?.id) || id, user.id)
  const transport = kind === 'goods' && orders().find((one) => one === order && isTransport(one) && !one.extra)
  if (transport && (input.number('order_offer_id') || !order.choice)) {
    order.choice = readChoice(transport, input)
    order.price = order.choice.price
  }
  const token = issueTicket(kind, user, [order])
  const { order_no, price } = order
  return {
    token,
    price,
    order_no,
    pay_no: payNumber(order),
    order_id: order.id,
    order_type: kind === 'groups' ? kind : 'goods',
  }
}

/** Returns the orders that a bill has paid, which are named in its `service_ids`. */
export function ordersOfBill(service_ids: string) {
  const [ids = '', kind = 'goods'] = service_ids.split(':').reverse()
  const rows: (UnpaidOrder & Omit<Partial<Order>, 'state'>)[] = kinds[kind as OrderKind].rows()
  return rows.filter(({ id }) => ids.split(',').includes(String(id)))
}

interface Charge {
  amount: string
  subject: string
  /** The entry in the payer's bills. Without it, paying from the balance is refused. */
  bill?: { type: MoneyLogType; memo?: string; service_ids: string }
  /** Runs once, when the payment succeeds. If this callback refuses, no money is taken. */
  paid: () => void
  /** The notification that tells the user's own phone that another phone has scanned the code and paid. */
  scanned?: { modules: 'paytouser' | 'rechargepaytouser'; modules_id: number; url: string }
}

const CHANNELS = ['alipay', 'wechat']

/**
 * Charges the user by the payment method in the request: from the balance at once, or by a payment that its provider
 * confirms later. For the latter it returns what the phone needs to pay: an order (a text for Alipay, a record for
 * WeChat) or the text of a QR code.
 */
export function charge({ input, user, origin }: Call, { amount, subject, bill, paid, scanned }: Charge) {
  const method = input.text('method')
  const channel = input.text('type')
  if (method === 'balance' && bill) {
    if (Number(amount) > availableBalance(user.money)) refuse('余额不足，请选择其他支付方式')
    paid()
    return changeBalance(user, `-${amount}`, { memo: '余额支付', ...bill })
  }
  // Otherwise one user could replace all open payments of others, since their number is limited.
  refuseFlood(user, 'payment')
  if (method === 'app' && CHANNELS.includes(channel)) {
    const order = openTrade({ amount, subject, paid })
    return channel === 'wechat' ? (JSON.parse(order) as object) : order
  }
  if (method !== 'scan' || channel !== 'alipay' || !scanned) refuse('暂不支持该支付方式')
  const notice = { title: '支付成功', content: `${subject}已支付 ${amount} 元。`, ...scanned }
  const payAndNotify = () => {
    paid()
    notify(user.id, 'order', notice)
  }
  return openCodePayment({ amount, subject, paid: payAndNotify }, origin)
}

/** Reads the ticket from the token that the app sends. */
export function readTicket({ input, user }: Call): Ticket {
  const ticket = tickets.read(input.text('token', LONGEST_TICKET))
  if (ticket?.user_id !== user.id || ticket.order_ids.join() !== input.list('order_id').join())
    refuse('支付信息已失效，请返回后重新支付')
  return ticket
}

/** Pays the orders of a ticket, which may belong to another user. */
export function payOrders(
  call: Call,
  { kind, user_id, order_ids, price, choice }: Ticket,
  type: MoneyLogType = kind === 'groups' ? 'groups' : 'pay',
) {
  function findDueOrders() {
    const dueOrders = order_ids.map((id) => findDueOrder(kind, id, user_id))
    if (total(dueOrders) !== price || !isDeepStrictEqual(dueOrders[0]?.choice, choice))
      refuse('订单金额有变动，请返回后重新支付')
    return dueOrders
  }
  const dueOrders = findDueOrders()
  const [firstOrder] = dueOrders as [UnpaidOrder]
  const { input, user } = call
  const payway = input.text('method') === 'balance' ? 0 : input.text('type') === 'wechat' ? 1 : 2
  return charge(call, {
    amount: price,
    subject: dueOrders.length > 1 ? `${firstOrder.title}等${dueOrders.length}个订单` : firstOrder.title,
    bill: { type, service_ids: `${kind}:${order_ids.join(',')}` },
    // Checks the orders again, because another payment may have been faster.
    paid: () => findDueOrders().forEach((order) => kinds[kind].markPaid(order, user, payway)),
    scanned: { modules: 'paytouser', modules_id: firstOrder.id, url: `${kinds[kind].page}?id=${firstOrder.id}` },
  })
}
