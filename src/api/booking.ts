import { $api } from '@/common/request/request'
import type {
  AddedService,
  Appointment,
  BookingPrice,
  CourierOrderRequest,
  OrderLines,
  PriceQuote,
  QuoteRequest,
  RemarkOptions,
  ServiceModeOptions,
  ServiceOrderRequest,
} from '@/types/booking'
import type { Payable } from '@/types/cashier'
import type { CityId } from './catalogue'
import { ServiceApiPaths } from './paths'

/** The service that is to be booked. */
export interface Wanted {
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

const askPrice = (request: QuoteRequest | AddOn, shape: (keyof PriceQuote)[]) =>
  $api.post<Partial<PriceQuote>>({
    url: '/v1/rededa.store.order.order/calculateprice',
    shape,
    data: { ...request },
  })

/** The price of one booking is that of its only line. */
export async function getQuote(request: QuoteRequest | AddOn): Promise<BookingPrice> {
  const { list: details = [], priceList } = await askPrice(request, ['list'])
  const total = details[0]!.price
  return { total, beforeCoupons: priceList?.order_price_total ?? total, details }
}

/** An item of the cart has its price in the sum. */
export async function getItemQuote(request: QuoteRequest): Promise<BookingPrice> {
  const { list: details = [], priceList } = await askPrice(request, ['priceList'])
  const total = priceList!.price_total
  return { total, beforeCoupons: total, details }
}

/** Creates the order, which waits for its payment then. */
export const addOrder = (request: ServiceOrderRequest | (AddOn & { token: string })) =>
  $api.post<Payable>({ url: ServiceApiPaths.addorder, shape: ['token', 'list'], data: { ...request } })

/** The same from the sitter who offers the service. */
export const addCourierOrder = (request: CourierOrderRequest) =>
  $api.post<Payable>({
    url: '/v1/rededa.store.order.order/addCourierOrder',
    shape: ['token', 'list'],
    data: { ...request },
  })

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

/** With their prices in the city. */
export const getAddedServices = async (categoryid: number, cityid: CityId) =>
  (
    await $api.get<{ data: Omit<AddedService, 'number'>[] }>({
      url: ServiceApiPaths.goodsaddedindex,
      shape: 'page',
      data: { city: cityid, cityid, categoryid, page: 1 },
    })
  ).data
