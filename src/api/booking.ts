import { $api } from '@/common/request/request'
import { bookingPrice } from '@/models/booking'
import {
  AddedOffer,
  Appointment,
  PriceQuote,
  RemarkOptions,
  ServiceModeOptions,
  type BookingPrice,
  type CourierOrderRequest,
  type OrderLines,
  type QuoteRequest,
  type ServiceOrderRequest,
} from '@/types/booking'
import { Payable } from '@/types/cashier'
import { paged } from '@/types/common'
import type { CityId } from './catalogue'
import { ServiceApiPaths } from './paths'

/** The service to book. */
export interface AppointmentRequest {
  goods_id: number
  sku_id: number | ''
  /** Number of days, or of cards. */
  number: number
  petnum: number | ''
  cityid: CityId
}

export const makeAppointment = (wanted: AppointmentRequest) =>
  $api.post({
    url: ServiceApiPaths.makeappointment,
    reads: Appointment,
    data: { ...wanted, address_id: '' },
    loadingTip: '加载中',
  })

/** A service to add to an existing order. It uses the address and times of the order. */
export interface AddOn {
  cityid: CityId
  order: Omit<OrderLines, 'address_id'> & Partial<OrderLines>
  /** Id of the order; '' until the user has chosen one. */
  orderid: number | ''
}

export const getQuote = async (request: QuoteRequest | AddOn): Promise<BookingPrice> =>
  bookingPrice(
    await $api.post({
      url: '/v1/rededa.store.order.order/calculateprice',
      reads: PriceQuote,
      data: { ...request },
    }),
  )

/** Creates an unpaid order. */
export const addOrder = (request: ServiceOrderRequest | (AddOn & { token: string })) =>
  $api.post({ url: ServiceApiPaths.addorder, reads: Payable, data: { ...request } })

/** Creates an unpaid order of a sitter's own service. */
export const addCourierOrder = (request: CourierOrderRequest) =>
  $api.post({ url: '/v1/rededa.store.order.order/addCourierOrder', reads: Payable, data: { ...request } })

/** Returns the ways to carry out services of a category, or `undefined` if there is only one. */
export const getServiceModes = async (categoryid: number): Promise<ServiceModeOptions | undefined> =>
  (
    await $api.get({
      url: '/v1/rededa.store.goods.servicemode/index',
      reads: paged(ServiceModeOptions),
      data: { categoryid, search: '', sort: '', order: '', page: 1, return: 3 },
    })
  ).data[0]

export const getRemarkOptions = () => $api.get({ url: ServiceApiPaths.getservicealllist, reads: RemarkOptions })

/** Returns the additional services for a category, with their prices in the city. */
export const getAddedServices = async (categoryid: number, cityid: CityId) =>
  (
    await $api.get({
      url: ServiceApiPaths.goodsaddedindex,
      reads: paged(AddedOffer),
      data: { city: cityid, cityid, categoryid, page: 1 },
    })
  ).data
