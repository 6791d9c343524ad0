import { $api } from '@/common/request/request'
import { readOrder } from '@/models/order-record'
import type { ServiceRemarks } from '@/types/booking'
import type { PagedResult } from '@/types/common'
import type { FormerSitter, ListedOrder, OrderRow, ServiceOrder } from '@/types/order'
import type { CityId } from './catalogue'

type Id = number | string

export const getOrder = async (id: Id | undefined) =>
  readOrder(
    await $api.get<ServiceOrder>({
      url: '/v1/rededa.store.order.order/getorderinfo',
      shape: [
        'id',
        'state',
        'goods',
        'petthumbArr[]',
        'waterthumbArr[]',
        'OrderCourierCancelLog[]',
        'courierCancelOrderRecord[]',
      ],
      data: { id },
    }),
  )

/** `state` is 0 for all, "inservice" for those that are being served, "dispatch" for those that wait for a sitter. */
export const getOrders = async (query: {
  state: number | 'inservice' | 'dispatch'
  page: number
  /** Orders placed with one sitter, or all others. */
  ordertype: 'service' | 'courier'
}): Promise<PagedResult<ListedOrder>> => {
  const page = await $api.get<PagedResult<ServiceOrder>>({
    url: '/v2/rededa.store.order.order/getorderlist',
    shape: 'page',
    data: { goods_id: '', ...query },
  })
  return { ...page, data: page.data.map(readOrder) }
}

/** The user's orders of one service. */
export const getOrdersOfGoods = (goods_id: number, page: number) =>
  $api.get<PagedResult<OrderRow>>({
    url: '/v1/rededa.store.order.order/getorderlist',
    shape: 'page',
    data: { goods_id, page },
  })

/** The same for a chat, where one of them can be sent; of all services without one. */
export const getOrdersToSend = (goods_id: number | undefined, page: number) =>
  $api.post<PagedResult<OrderRow>>({
    url: '/v1/rededa.store.order.order/getorderlist',
    shape: 'page',
    data: { state: 0, page, goods_id },
  })

export const cancelOrder = (id: Id) => $api.post({ url: '/v1/rededa.store.order.order/cancelorder', data: { id } })

export const deleteOrder = (id: Id) => $api.post({ url: '/v1/rededa.store.order.order/delorder', data: { id } })

/** The user says that the service is finished. */
export const confirmOrder = (id: Id) => $api.post({ url: '/v1/rededa.store.order.order/confirmorder', data: { id } })

/** Answers the order that pays the tip. */
export const addTip = (order_id: Id, price: number | string) =>
  $api.post<{ token: string; order_id: number }>({
    url: '/v1/rededa.store.order.order/orderAddTip',
    shape: ['token', 'order_id'],
    data: { order_id, price },
  })

/** Changes what is given, and leaves the rest as it is. */
export const editOrderNotes = (order_id: Id, notes: Partial<ServiceRemarks> & { remarks?: string }) =>
  $api.post({ url: '/v1/rededa.store.order.order/editOrderServiceNote', data: { ...notes, order_id } })

export const editOrderAddress = (id: Id, address_id: Id) =>
  $api.post({ url: '/v1/rededa.store.order.order/editorderaddress', data: { id, address_id } })

/** One of the two stays empty. */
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

/** Who holds the order: `id` is the record of the sitter or carrier, `user_id` the account. Both are 0 for nobody. */
export const getHolder = (id: Id) =>
  $api.get<{ id: number; user_id: number; user?: { avatar: string; nickname: string } }>({
    url: '/v1/rededa.store.order.order/getordercourier',
    shape: ['id', 'user_id'],
    data: { id },
  })

/** Sitters who have served the user in these categories. */
export const getFormerSitters = (query: { categoryid: string; no_courier_id: number | ''; cityid: CityId }) =>
  $api.get<FormerSitter[]>({
    url: '/v1/rededa.store.order.orderhistorycourier/index',
    shape: 'list',
    data: { ...query },
  })
