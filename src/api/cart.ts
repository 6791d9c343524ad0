import { $api } from '@/common/request/request'
import type { BookingPrice, PriceQuote } from '@/types/booking'
import type { CartChange, CartCheckout, CartItem, CartOrderRequest } from '@/types/cart'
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

/** Tells the server what is to be ordered, with all that was booked. */
export const openCheckout = (items: CartItem[], cityid: CityId, loadingTip?: string) =>
  $api.post<CartCheckout>({
    url: '/v1/rededa.store.order.order/getordergoodslist',
    shape: ['orderData'],
    data: {
      data: items.map(({ goods_id, number, sku_id, orderdata, petnum }) => ({
        goods_id,
        number,
        sku_id,
        orderdata,
        petnum,
      })),
      cityid,
    },
    loadingTip,
  })

/**
 * What the items cost, one by one. The server prices and orders the checkout that it was told last, with the choices
 * of then, so that each question tells it anew: another window of the user may have one of its own.
 */
export async function getCartQuote(items: CartItem[], request: CartOrderRequest): Promise<BookingPrice> {
  await openCheckout(items, request.cityid)
  const { list: details, priceList } = await $api.post<PriceQuote>({
    url: '/v1/rededa.store.order.order/calculateCartPrice',
    shape: ['list[]', 'priceList'],
    data: { ...request },
  })
  return { total: priceList.price_total, beforeCoupons: priceList.order_price_total, details }
}

/** Creates an order for each item. */
export async function orderCart(items: CartItem[], request: CartOrderRequest) {
  await getCartQuote(items, request)
  const { data, address_id, cityid, priorityuserid, dispatchuserid } = request
  return $api.post<Payable>({
    url: '/v1/rededa.store.order.order/addCartOrder',
    shape: ['token', 'list'],
    data: { data, address_id, cityid, priorityuserid, dispatchuserid },
  })
}
