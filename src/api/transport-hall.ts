import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type {
  TransportAddedService,
  TransportBasketSize,
  TransportHallOrder,
  TransportOrder,
  TransportShippingWay,
} from '@/types/transport'
import type { HallOffer, TransportPriceResult, TransportRouteOrders } from '@/types/transport-hall'
import type { CityId } from './catalogue'

/** Publishing a transport, and the market of what others have published. */

const unsorted = { sort: '', order: '' }

export const getBasketSizes = () =>
  $api.get<TransportBasketSize[]>({ url: '/v1/rededa/pet/basketsize/index', shape: 'list', data: unsorted })

export const getShippingWays = () =>
  $api.get<TransportShippingWay[]>({ url: '/v1/rededa/pet/shippingway/index', shape: 'list', data: unsorted })

export const getTransportServices = async () =>
  (
    await $api.get<{ data: TransportAddedService[] }>({
      url: '/v1/rededa/pet/addedservices/index',
      shape: 'page',
      data: unsorted,
    })
  ).data

export const publishTransport = (order: TransportOrder) =>
  $api.post<unknown>({ url: '/v1/rededa/pet/toworder/addOrder', data: { ...order } })

/* ---- the hall ---- */

export const getHallOrders = (cityid: CityId, page: number) =>
  $api.get<PagedResult<TransportHallOrder>>({
    url: '/v2/rededa.tow.toworder/getAllOrderList',
    shape: 'page',
    data: { cityid, sort: 'createtime', order: 'desc', page, limit: 20 },
  })

type Id = number | string

/** The platform's samples have calls of their own. */
export const getHallOrder = (id: Id, isSample: boolean) =>
  $api.get<TransportHallOrder>({
    url: isSample ? '/v1/rededa.fakeorder.fakeorder/detail' : '/v1/rededa/pet/toworder/getOrderInfo',
    shape: ['id', 'startpoint', 'endpoint', 'pet[]'],
    data: { id },
  })

export const getHallOffers = async (order_id: Id, isSample: boolean) =>
  (
    await $api.get<{ data: HallOffer[] }>({
      url: isSample ? '/v1/rededa.fakeorder.fakeorderoffer/index' : '/v1/rededa/pet/orderoffer/index',
      shape: 'page',
      data: { order_id, page: 1, ...unsorted },
    })
  ).data

/* ---- what a transport costs ---- */

/** How many offers carriers have made in the city. */
export const countOffers = async (cityid: CityId) =>
  Number(await $api.get<number | string>({ url: '/v1/rededa/pet/orderoffer/offerNum', data: { cityid } }))

/** From one address of the user's to another. */
interface RouteQuery {
  spoint: number
  epoint: number
}

/** What was published lately between the two provinces. */
export const getRouteOrders = (route: RouteQuery) =>
  $api.post<TransportRouteOrders>({
    url: '/v2/rededa.tow.toworder/getOrdersByAddress',
    shape: ['orders[]'],
    data: { ...route, province: 0 },
  })

export const getAveragePrice = (route: RouteQuery) =>
  $api.post<TransportPriceResult>({
    url: '/v1/rededa/pet/orderoffer/calculateFreightCost',
    shape: ['offerNum'],
    data: { ...route },
  })
