import { $api } from '@/common/request/request'
import { isPaidOrder, isPaidState } from '@/models/order'
import type { Due, PaySummary, PayWay, SharedOrder, ShareLink } from '@/types/cashier'

type Id = number | string

/** Of a transport: the carrier's offer, and one of its ways. */
export interface ChosenOffer {
  order_offer_id?: string
  shippingway_id?: string
}

export const getPay = (id: Id | undefined, more: ChosenOffer & { moduleType?: 'integral' } = {}) =>
  $api.post<PaySummary>({
    url: '/v1/rededa.store.order.pay/getpay',
    shape: ['token', 'price', 'order_id'],
    data: { id, ...more },
  })

type DuePayment = PayWay & Pick<Due, 'order_ids' | 'token'>

/** One order goes by its id, several as a list. */
const idsOf = (ids: Id[]) => (ids.length > 1 ? ids : ids[0])

/** Answers what the payment service needs: an order text, or what a QR code is to say; nothing for the balance. */
export const payOrders = ({ type, method, order_ids, token, ...more }: DuePayment & Record<string, unknown>) =>
  $api.post<string>({
    url: '/v1/rededa.store.order.pay/pay',
    data: { type, method, code: method === 'scan' ? '' : null, order_id: idsOf(order_ids), token, ...more },
  })

/** Whether the server has the money for an order. */
export async function isOrderPaid(id: Id | undefined): Promise<boolean> {
  const order = await $api.get<{ state: number; ordertype: number }>({
    url: '/v1/rededa.store.order.order/getorderinfo',
    shape: ['state'],
    data: { id },
  })
  return isPaidOrder(order)
}

/** An order of the points shop waits for its parcel in the same state, paid or not. */
export async function isPointsOrderPaid(id: Id | undefined): Promise<boolean> {
  const { paymenttime } = await $api.get<{ paymenttime: number }>({
    url: '/v1/rededa.integral.order/detail',
    shape: ['paymenttime'],
    data: { id },
  })
  return Number(paymenttime) > 0
}

export const areOrdersPaid = async (ids: Id[], isPaid: (id: Id) => Promise<boolean>) =>
  (await Promise.all(ids.map(isPaid))).every(Boolean)

export const getGroupPay = (order_id: Id | undefined) =>
  $api.post<PaySummary>({
    url: '/v1/vururada/pay/getPay',
    shape: ['token', 'price', 'order_id'],
    data: { order_id, order_type: 'groups' },
  })

export const payGroupOrders = ({ order_type, order_ids, token }: Due, { type, method }: PayWay) =>
  $api.post<string>({
    url: '/v1/vururada/pay/payment',
    data: { order_type, type, method, code: null, order_id: idsOf(order_ids), token },
  })

export async function isGroupOrderPaid(id: Id | undefined): Promise<boolean> {
  const { state } = await $api.get<{ state: number }>({
    url: '/v1/vururada/groups/order/getOrderInfo',
    shape: ['state'],
    data: { id },
  })
  return isPaidState(state)
}

const linkData = ({ order_id, token, order_offer_id = '', shippingway_id = '' }: Partial<ShareLink>) => ({
  order_id,
  token,
  order_offer_id,
  shippingway_id,
  old: 1,
})

export const getSharedOrder = (link: Partial<ShareLink>) =>
  $api.get<SharedOrder>({
    url: '/v1/rededa.store.order.share/getShareOrder',
    shape: ['user', 'totalPrice', 'order', 'orderGoods'],
    data: linkData(link),
  })

export const payForFriend = (link: Partial<ShareLink>, { type, method }: PayWay) =>
  $api.post<string>({
    url: '/v1/rededa.store.order.friendpay/pay',
    data: { type, method, code: null, ...linkData(link) },
  })

/** The amount goes as the user typed it. */
export const transferMoney = (money: string, to_user_id: number, { type, method }: PayWay) =>
  $api.post<string>({
    url: '/v1.rededa.store.order.pay/transfer',
    data: { money, type, to_user_id, method, code: null, platform: 0, isold: 1 },
  })
