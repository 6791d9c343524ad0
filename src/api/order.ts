import { $api } from '@/common/request/request'
import type { ServiceRemarks } from '@/types/booking'
import { paged, type Id } from '@/types/common'
import { FormerSitter, ListedOrder, OrderHolder, OrderRow } from '@/types/order'
import { list, needed, number, orDefault, record, text } from '@/types/reader'
import { AnyOrder } from '@/types/transport'
import type { CityId } from './catalogue'

export const getOrder = (id: Id | undefined) =>
  $api.get({ url: '/v1/rededa.store.order.order/getorderinfo', reads: AnyOrder, data: { id } })

/** Returns the user's orders. `state` 0 means all orders, "dispatch" means orders without a sitter. */
export const getOrders = (query: {
  state: number | 'inservice' | 'dispatch'
  page: number
  /** "courier" for orders of sitters' own services, "service" for all other orders. */
  ordertype: 'service' | 'courier'
}) =>
  $api.get({
    url: '/v2/rededa.store.order.order/getorderlist',
    reads: paged(ListedOrder),
    data: { goods_id: '', ...query },
  })

/** Returns the user's orders of one service. */
export const getOrdersOfGoods = (goods_id: number, page: number) =>
  $api.get({
    url: '/v1/rededa.store.order.order/getorderlist',
    reads: paged(OrderRow),
    data: { goods_id, page },
  })

/** Returns orders that the user can send in a chat: all, or only those of one service. */
export const getOrdersToSend = (goods_id: number | undefined, page: number) =>
  $api.post({
    url: '/v1/rededa.store.order.order/getorderlist',
    reads: paged(OrderRow),
    data: { state: 0, page, goods_id },
  })

export const cancelOrder = (id: Id) => $api.post({ url: '/v1/rededa.store.order.order/cancelorder', data: { id } })

export const deleteOrder = (id: Id) => $api.post({ url: '/v1/rededa.store.order.order/delorder', data: { id } })

/** Confirms that the service is finished. */
export const confirmOrder = (id: Id) => $api.post({ url: '/v1/rededa.store.order.order/confirmorder', data: { id } })

/** Adds a tip to an order. Returns a new order that has to be paid for the tip. */
export const addTip = (order_id: Id, price: number | string) =>
  $api.post({
    url: '/v1/rededa.store.order.order/orderAddTip',
    reads: record({ token: needed(text), order_id: needed(number) }),
    data: { order_id, price },
  })

/** Changes the given notes only. */
export const editOrderNotes = (order_id: Id, notes: Partial<ServiceRemarks> & { remarks?: string }) =>
  $api.post({ url: '/v1/rededa.store.order.order/editOrderServiceNote', data: { ...notes, order_id } })

export const editOrderAddress = (id: Id, address_id: Id) =>
  $api.post({ url: '/v1/rededa.store.order.order/editorderaddress', data: { id, address_id } })

/** Changes the start or the destination of a transport. The other id is ''. */
export const editTransportAddress = (id: Id, startingpoint: Id | '', endpoint: Id | '') =>
  $api.post({ url: '/v1/rededa/pet/toworder/editTowOrderAddress', data: { id, startingpoint, endpoint } })

/** A request for another sitter. `applyType` is the number of the reason, from 1. Lists are joined by ",". */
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
  $api.get({ url: '/v1/rededa.store.order.order/getordercourier', reads: orDefault(OrderHolder), data: { id } })

/** Returns the sitters who have served the user in these categories. */
export const getFormerSitters = (query: { categoryid: string; no_courier_id: number | ''; cityid: CityId }) =>
  $api.get({
    url: '/v1/rededa.store.order.orderhistorycourier/index',
    reads: list(FormerSitter),
    data: { ...query },
  })
