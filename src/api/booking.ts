import { $api } from '@/common/request/request'
import type {
  AddedService,
  Appointment,
  OrderLines,
  PriceQuote,
  QuoteRequest,
  RemarkOptions,
  ServiceModeOptions,
  ServiceOrderRequest,
} from '@/types/booking'
import type { Payable } from '@/types/cashier'
import type { Place } from '@/models/booking'
import type { CityId } from './catalogue'
import { ServiceApiPaths } from './paths'

/** The service that is to be booked. */
interface Wanted {
  goods_id: number
  sku_id: number | ''
  /** Days, or pieces of a card. */
  number: number
  petnum: number | ''
  cityid: CityId
}

export const makeAppointment = (wanted: Wanted) =>
  $api.post<Appointment>({
    url: ServiceApiPaths.makeappointment,
    shape: ['token', 'orderData'],
    data: { ...wanted, address_id: '' },
    loadingTip: '加载中',
  })

/** What is added to an order of the user's. It takes the address and the times of that order. */
export interface AddOn {
  cityid: CityId
  order: Omit<OrderLines, 'address_id'> & Partial<OrderLines>
  /** '' while none is chosen. */
  orderid: number | ''
}

export const getQuote = (request: QuoteRequest | AddOn) =>
  $api.post<PriceQuote>({
    url: '/v1/rededa.store.order.order/calculateprice',
    shape: ['list', 'priceList'],
    data: { ...request },
  })

/** Creates the order, which waits for its payment then. */
export const addOrder = (request: ServiceOrderRequest | (AddOn & { token: string })) =>
  $api.post<Payable>({ url: ServiceApiPaths.addorder, shape: ['token', 'list'], data: { ...request } })

/** How services of the category can be done; nothing when there is only one way. */
export const getServiceModes = async (categoryid: number): Promise<ServiceModeOptions | undefined> =>
  (
    await $api.get<{ data: ServiceModeOptions[] }>({
      url: '/v1/rededa.store.goods.servicemode/index',
      shape: 'page',
      data: { categoryid, search: '', sort: '', order: '', page: 1, return: 3 },
    })
  ).data[0]

export const getRemarkOptions = () => $api.get<RemarkOptions>({ url: ServiceApiPaths.getservicealllist })

/** Their prices are those of the place. */
export const getAddedServices = async (categoryid: number, { cityid, address_id }: Place) =>
  (
    await $api.get<{ data: Omit<AddedService, 'number'>[] }>({
      url: ServiceApiPaths.goodsaddedindex,
      shape: 'page',
      data: { city: cityid, cityid, address_id: address_id || '', categoryid, page: 1 },
    })
  ).data
