import { $api } from '@/common/request/request'
import { readOrder } from '@/models/order-record'
import type { PagedResult } from '@/types/common'
import type { RecentTransport, TransportQuotation, TransportRecord } from '@/types/transport'
import type { CityId } from './catalogue'

type Id = number | string

/** Who has published a transport in the city today. */
export const getTransportsOfToday = (cityid: CityId) =>
  $api.post<RecentTransport[]>({
    url: '/v2/rededa.tow.toworder/towTodayOrder',
    shape: 'list',
    data: { cityid, orderInfoLimit: 20, istest: 0 },
  })

/* ---- orders and offers ---- */

/** The record of a transport has more to say than that of another order. */
export const getTransport = async (id: Id | undefined) =>
  readOrder(
    await $api.get<TransportRecord>({
      url: '/v1/rededa.store.order.order/getorderinfo',
      shape: ['id', 'state', 'goods', 'pay', 'OrderCourierCancelLog[]', 'imageArr[]'],
      data: { id },
    }),
  )

/** `state` is 0 for all. */
export const getTransports = (state: number, page: number) =>
  $api.get<PagedResult<TransportRecord>>({
    url: '/v1/rededa/pet/order/getOrderList',
    shape: 'page',
    data: { state, page },
  })

/** What carriers ask for the user's own transport. */
export const getQuotations = async (order_id: Id | undefined) => {
  const { data } = await $api.get<{ data: TransportQuotation[] }>({
    url: '/v1/rededa/pet/toworder/storesOfferList',
    shape: ['data[]'],
    data: { sort: '', order_id },
  })
  return data
}

export const getQuotation = (id: Id | undefined) =>
  $api.get<TransportQuotation>({
    url: '/v1/rededa/pet/orderoffer/detail',
    shape: ['id', 'shippingwayArr', 'order'],
    data: { id },
  })

/** An offer for an order, with one of its ways. */
interface OfferChoice {
  id: Id
  order_offer_id: number
  shippingway_id: number
}

/** What another carrier costs more or less than was paid, in words. */
export const tellDifference = (choice: OfferChoice) =>
  $api.post<string>({ url: '/v1/rededa/pet/toworder/calculatePrice', data: { ...choice } })

/** Answers words when all is settled, otherwise the order that pays the difference. */
export async function chooseOffer(choice: OfferChoice) {
  const url = '/v1/rededa/pet/toworder/chooseOrderOffer'
  const answer = await $api.post<{ msg: string } | string | number>({ url, data: { ...choice } })
  return typeof answer === 'object' ? answer.msg : answer
}
