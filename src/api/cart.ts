import { $api } from '@/common/request/request'
import type { PriceQuote } from '@/types/booking'
import type { CartChange, CartCheckout, CartCheckoutLine, CartItem, CartOrderRequest } from '@/types/cart'
import type { Payable } from '@/types/cashier'
import type { CityId } from './catalogue'

export const getCart = () =>
  $api.post<CartItem[] | string>({ url: '/v1/rededa.store.order.cart/synchro', data: { cart: null } })

/** For "follow" the answer is the number of new favourites. */
export const changeCart = (change: CartChange) =>
  $api.post<unknown>({ url: '/v1/rededa.store.order.cart/storage', data: change })

/** Entries whose visit time has passed. */
export const getExpiredCartItems = () =>
  $api.get<{ id: number }[] | string>({ url: '/v1/rededa.store.order.cart/getCarServicedateIsLate' })

export const openCheckout = (data: CartCheckoutLine[], cityid: CityId) =>
  $api.post<CartCheckout>({
    url: '/v1/rededa.store.order.order/getordergoodslist',
    shape: ['orderData'],
    data: { data, cityid },
    loadingTip: '加载中',
  })

/** What the items cost, one by one. The server keeps the choices for the order. */
export const getCartQuote = (request: CartOrderRequest) =>
  $api.post<PriceQuote>({
    url: '/v1/rededa.store.order.order/calculateCartPrice',
    shape: ['list', 'priceList'],
    data: { ...request },
  })

/** Creates an order for each item. Its choices are told once more before: an older question may have come later. */
export async function orderCart(request: CartOrderRequest) {
  await getCartQuote(request)
  const { data, address_id, cityid, priorityuserid, dispatchuserid } = request
  return $api.post<Payable>({
    url: '/v1/rededa.store.order.order/addCartOrder',
    shape: ['token', 'list'],
    data: { data, address_id, cityid, priorityuserid, dispatchuserid },
  })
}
