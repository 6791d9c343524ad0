import { $api } from '@/common/request/request'
import { paged, type Id } from '@/types/common'
import { anything, list, needed, optional, record, text } from '@/types/reader'
import { RecentTransport, TransportQuotation, TransportRecord } from '@/types/transport'
import type { CityId } from './catalogue'

/** Returns the users who have published a transport request in the city today. */
export const getTransportsOfToday = (cityid: CityId) =>
  $api.post({
    url: '/v2/rededa.tow.toworder/towTodayOrder',
    reads: list(RecentTransport),
    data: { cityid, orderInfoLimit: 20, istest: 0 },
  })

/* ---- orders and offers ---- */

/** Returns the order of a transport, which has more fields than other orders. */
export const getTransport = (id: Id | undefined) =>
  $api.get({ url: '/v1/rededa.store.order.order/getorderinfo', reads: TransportRecord, data: { id } })

/** Returns the user's transports in a state; 0 for all. */
export const getTransports = (state: number, page: number) =>
  $api.get({ url: '/v1/rededa/pet/order/getOrderList', reads: paged(TransportRecord), data: { state, page } })

/** Returns the carriers' offers for a transport of the user. */
export const getQuotations = async (order_id: Id | undefined) =>
  (
    await $api.get({
      url: '/v1/rededa/pet/toworder/storesOfferList',
      reads: paged(TransportQuotation),
      data: { sort: '', order_id },
    })
  ).data

export const getQuotation = (id: Id | undefined) =>
  $api.get({ url: '/v1/rededa/pet/orderoffer/detail', reads: TransportQuotation, data: { id } })

/** The choice of a carrier's offer and one of its ways of shipping for an order. */
interface OfferChoice {
  id: Id
  order_offer_id: number
  shippingway_id: number
}

/** Returns a message with the price difference between another offer and the paid one. */
export const getPriceDifference = (choice: OfferChoice) =>
  $api.post({
    url: '/v1/rededa/pet/toworder/calculatePrice',
    reads: needed(text),
    orMessage: true,
    data: { ...choice },
  })

/** Changes to another offer. Returns a message, or the id of a new order that has to be paid for the difference. */
export async function chooseOffer(choice: OfferChoice) {
  const url = '/v1/rededa/pet/toworder/chooseOrderOffer'
  const response = await $api.post({ url, reads: optional(anything), orMessage: true, data: { ...choice } })
  return record({ msg: text }).read(response)?.msg ?? String(response ?? '')
}
