import { $api } from '@/common/request/request'
import { isPaidOrder, isPaidState } from '@/models/order'
import { paymentResponse, PaySummary, SharedOrder, type DueOrders, type PayWay, type ShareLink } from '@/types/cashier'
import type { Id } from '@/types/common'
import { getGroupOrder } from './groups-order'
import { getMallOrder } from './mall'
import { getOrder } from './order'

/** For a transport: the carrier's offer, and the chosen way of shipping. */
export interface ChosenOffer {
  order_offer_id?: number | string
  shippingway_id?: number | string
}

export const getPaySummary = (id: Id | undefined, more: ChosenOffer & { moduleType?: 'integral' } = {}) =>
  $api.post({ url: '/v1/rededa.store.order.pay/getpay', reads: PaySummary, data: { id, ...more } })

type DuePayment = PayWay & Pick<DueOrders, 'order_ids' | 'token'>

/** The server expects a single order as an id, and several orders as a list. */
const idsOf = (ids: Id[]) => (ids.length > 1 ? ids : ids[0])

export const payOrders = ({ type, method, order_ids, token, ...more }: DuePayment & Record<string, unknown>) =>
  $api.post({
    url: '/v1/rededa.store.order.pay/pay',
    reads: paymentResponse(method),
    data: { type, method, code: method === 'scan' ? '' : null, order_id: idsOf(order_ids), token, ...more },
  })

/** Returns whether the server has received the payment of an order. */
export const isOrderPaid = async (id: Id | undefined) => isPaidOrder(await getOrder(id))

export const isGroupOrderPaid = async (id: Id | undefined) => isPaidState((await getGroupOrder(id)).state)

/** Returns whether an order of the points shop is paid. Its state is the same before and after the payment. */
export const isPointsOrderPaid = async (id: Id | undefined) => (await getMallOrder('integral', id)).paymenttime > 0

export const areOrdersPaid = async (ids: Id[], isPaid: (id: Id) => Promise<boolean>) =>
  (await Promise.all(ids.map(isPaid))).every(Boolean)

export const getGroupPaySummary = (order_id: Id | undefined) =>
  $api.post({ url: '/v1/vururada/pay/getPay', reads: PaySummary, data: { order_id, order_type: 'groups' } })

export const payGroupOrders = ({ order_type, order_ids, token }: DueOrders, { type, method }: PayWay) =>
  $api.post({
    url: '/v1/vururada/pay/payment',
    reads: paymentResponse(method),
    data: { order_type, type, method, code: null, order_id: idsOf(order_ids), token },
  })

const linkData = ({ order_id, token, order_offer_id = '', shippingway_id = '' }: Partial<ShareLink>) => ({
  order_id,
  token,
  order_offer_id,
  shippingway_id,
  old: 1,
})

export const getSharedOrder = (link: Partial<ShareLink>) =>
  $api.get({ url: '/v1/rededa.store.order.share/getShareOrder', reads: SharedOrder, data: linkData(link) })

export const payForFriend = (link: Partial<ShareLink>, { type, method }: PayWay) =>
  $api.post({
    url: '/v1/rededa.store.order.friendpay/pay',
    reads: paymentResponse(method),
    data: { type, method, code: null, ...linkData(link) },
  })

/** Transfers money to a user. The amount is sent as typed. */
export const transferMoney = (money: string, to_user_id: number, { type, method }: PayWay) =>
  $api.post({
    url: '/v1.rededa.store.order.pay/transfer',
    reads: paymentResponse(method),
    data: { money, type, to_user_id, method, code: null, platform: 0, isold: 1 },
  })
