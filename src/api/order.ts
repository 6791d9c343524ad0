import { $api } from '@/common/request/request'
import type { ServiceRemarks } from '@/types/booking'
import { paged } from '@/types/common'
import { FormerSitter, ListedOrder, OrderHolder, OrderRow } from '@/types/order'
import { list, needed, number, record, text, whole } from '@/types/reader'
import { AnyOrder } from '@/types/transport'
import type { CityId } from './catalogue'

type Id = number | string

export const getOrder = (id: Id | undefined) =>
  $api.get({ url: '/v1/rededa.store.order.order/getorderinfo', reads: AnyOrder, data: { id } })

/** `state` is 0 for all, "inservice" for those that are being served, "dispatch" for those that wait for a sitter. */
export const getOrders = (query: {
  state: number | 'inservice' | 'dispatch'
  page: number
  /** Orders placed with one sitter, or all others. */
  ordertype: 'service' | 'courier'
}) =>
  $api.get({
    url: '/v2/rededa.store.order.order/getorderlist',
    reads: paged(ListedOrder),
    data: { goods_id: '', ...query },
  })

/** The user's orders of one service. */
export const getOrdersOfGoods = (goods_id: number, page: number) =>
  $api.get({
    url: '/v1/rededa.store.order.order/getorderlist',
    reads: paged(OrderRow),
    data: { goods_id, page },
  })

/** The user's orders of one service, or without an id all of them, for a chat where one can be sent. */
export const getOrdersToSend = (goods_id: number | undefined, page: number) =>
  $api.post({
    url: '/v1/rededa.store.order.order/getorderlist',
    reads: paged(OrderRow),
    data: { state: 0, page, goods_id },
  })

export const cancelOrder = (id: Id) => $api.post({ url: '/v1/rededa.store.order.order/cancelorder', data: { id } })

export const deleteOrder = (id: Id) => $api.post({ url: '/v1/rededa.store.order.order/delorder', data: { id } })

/** The user says that the service is finished. */
export const confirmOrder = (id: Id) => $api.post({ url: '/v1/rededa.store.order.order/confirmorder', data: { id } })

/** Answers the order that pays the tip. */
export const addTip = (order_id: Id, price: number | string) =>
  $api.post({
    url: '/v1/rededa.store.order.order/orderAddTip',
    reads: record({ token: needed(text), order_id: needed(number) }),
    data: { order_id, price },
  })

/** Changes what is given, and leaves the rest as it is. */
export const editOrderNotes = (order_id: Id, notes: Partial<ServiceRemarks> & { remarks?: string }) =>
  $api.post({ url: '/v1/rededa.store.order.order/editOrderServiceNote', data: { ...notes, order_id } })

export const editOrderAddress = (id: Id, address_id: Id) =>
  $api.post({ url: '/v1/rededa.store.order.order/editorderaddress', data: { id, address_id } })

/** Changes one end of a transport. The other one stays empty. */
export const editTransportAddress = (id: Id, startingpoint: Id | '', endpoint: Id | '') =>
  $api.post({ url: '/v1/rededa/pet/toworder/editTowOrderAddress', data: { id, startingpoint, endpoint } })

/** Why the user wants another sitter: `applyType` counts the reasons from 1; lists are joined by ",". */
interface RedispatchRequest {
  order_id: Id
  applyType: number
  content: string
  images: string
  priorityuserid: string
  dispatchuserid: string
}

export const askForAnotherSitter = (request: RedispatchRequest) =>
  $api.post({ url: '/v1/rededa.store.order.order/redelivery', data: { ...request } })

export const getHolder = (id: Id) =>
  $api.get({ url: '/v1/rededa.store.order.order/getordercourier', reads: whole(OrderHolder), data: { id } })

/** Sitters who have served the user in these categories. */
export const getFormerSitters = (query: { categoryid: string; no_courier_id: number | ''; cityid: CityId }) =>
  $api.get({
    url: '/v1/rededa.store.order.orderhistorycourier/index',
    reads: list(FormerSitter),
    data: { ...query },
  })
