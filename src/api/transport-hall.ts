import { $api } from '@/common/request/request'
import { paged, type Id } from '@/types/common'
import { list, number, orDefault } from '@/types/reader'
import { TransportAddedService, TransportHallOrder, TransportOption, type TransportOrder } from '@/types/transport'
import { HallOffer, TransportPriceResult, TransportRouteOrders } from '@/types/transport-hall'
import type { CityId } from './catalogue'

/** Publishing transport requests, and the public list of all requests, the hall. */

const unsorted = { sort: '', order: '' }

export const getBasketSizes = () =>
  $api.get({ url: '/v1/rededa/pet/basketsize/index', reads: list(TransportOption), data: unsorted })

export const getShippingWays = () =>
  $api.get({ url: '/v1/rededa/pet/shippingway/index', reads: list(TransportOption), data: unsorted })

export const getTransportServices = async () =>
  (
    await $api.get({
      url: '/v1/rededa/pet/addedservices/index',
      reads: paged(TransportAddedService),
      data: unsorted,
    })
  ).data

export const publishTransport = (order: TransportOrder) =>
  $api.post({ url: '/v1/rededa/pet/toworder/addOrder', data: { ...order } })

/* ---- the hall ---- */

export const getHallOrders = (cityid: CityId, page: number) =>
  $api.get({
    url: '/v2/rededa.tow.toworder/getAllOrderList',
    reads: paged(TransportHallOrder),
    data: { cityid, sort: 'createtime', order: 'desc', page, limit: 20 },
  })

/** Returns a published request. The platform's samples have their own call. */
export const getHallOrder = (id: Id, isSample: boolean) =>
  $api.get({
    url: isSample ? '/v1/rededa.fakeorder.fakeorder/detail' : '/v1/rededa/pet/toworder/getOrderInfo',
    reads: TransportHallOrder,
    data: { id },
  })

export const getHallOffers = async (order_id: Id, isSample: boolean) =>
  (
    await $api.get({
      url: isSample ? '/v1/rededa.fakeorder.fakeorderoffer/index' : '/v1/rededa/pet/orderoffer/index',
      reads: paged(HallOffer),
      data: { order_id, page: 1, ...unsorted },
    })
  ).data

/* ---- prices ---- */

/** Returns the number of carriers' offers in the city. */
export const countOffers = (cityid: CityId) =>
  $api.get({ url: '/v1/rededa/pet/orderoffer/offerNum', reads: number, data: { cityid } })

/** Ids of two addresses of the user: the start and the destination of a transport. */
interface RouteQuery {
  spoint: number
  epoint: number
}

/** Returns the latest transports between the provinces of the two addresses. */
export const getRouteOrders = (route: RouteQuery) =>
  $api.post({
    url: '/v2/rededa.tow.toworder/getOrdersByAddress',
    reads: orDefault(TransportRouteOrders),
    data: { ...route, province: 0 },
  })

export const getAveragePrice = (route: RouteQuery) =>
  $api.post({
    url: '/v1/rededa/pet/orderoffer/calculateFreightCost',
    reads: orDefault(TransportPriceResult),
    data: { ...route },
  })
