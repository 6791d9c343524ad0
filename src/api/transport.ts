import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { anything, list, needed, optional, record, text } from '@/types/reader'
import { RecentTransport, TransportQuotation, TransportRecord } from '@/types/transport'
import type { CityId } from './catalogue'

type Id = number | string

/** Users who have published a transport in the city today. */
export const getTransportsOfToday = (cityid: CityId) =>
  $api.post({
    url: '/v2/rededa.tow.toworder/towTodayOrder',
    reads: list(RecentTransport),
    data: { cityid, orderInfoLimit: 20, istest: 0 },
  })

/* ---- orders and offers ---- */

/** The record of a transport has more to say than that of another order. */
export const getTransport = (id: Id | undefined) =>
  $api.get({ url: '/v1/rededa.store.order.order/getorderinfo', reads: TransportRecord, data: { id } })

/** `state` is 0 for all. */
export const getTransports = (state: number, page: number) =>
  $api.get({ url: '/v1/rededa/pet/order/getOrderList', reads: paged(TransportRecord), data: { state, page } })

/** The offers that carriers have made for the user's transport. */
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

/** An offer for an order, with one of its ways. */
interface OfferChoice {
  id: Id
  order_offer_id: number
  shippingway_id: number
}

/** How much more or less the other offer costs than what was paid, in words. */
export const tellDifference = (choice: OfferChoice) =>
  $api.post({
    url: '/v1/rededa/pet/toworder/calculatePrice',
    reads: needed(text),
    orMessage: true,
    data: { ...choice },
  })

/** Answers words when all is settled, otherwise the order that pays the difference. */
export async function chooseOffer(choice: OfferChoice) {
  const url = '/v1/rededa/pet/toworder/chooseOrderOffer'
  const answer = await $api.post({ url, reads: optional(anything), orMessage: true, data: { ...choice } })
  return record({ msg: text }).read(answer)?.msg ?? String(answer ?? '')
}
