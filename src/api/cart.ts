import { $api } from '@/common/request/request'
import { bookingPrice } from '@/models/booking'
import { PriceQuote, type BookingPrice } from '@/types/booking'
import { CartCheckout, CartItem, type CartChange, type CartOrderRequest } from '@/types/cart'
import { Payable } from '@/types/cashier'
import { list, needed, number, optional, record } from '@/types/reader'
import type { CityId } from './catalogue'

export const getCart = () =>
  $api.post({ url: '/v1/rededa.store.order.cart/synchro', reads: list(CartItem), data: { cart: null } })

/** Changes the cart. Returns the number of new favourites for the type "follow". */
export const changeCart = (change: CartChange) =>
  $api.post({ url: '/v1/rededa.store.order.cart/storage', reads: optional(number), data: change })

/** Returns the items whose visit times have passed. */
export const getExpiredCartItems = () =>
  $api.get({
    url: '/v1/rededa.store.order.cart/getCarServicedateIsLate',
    reads: list(record({ id: needed(number) })),
  })

/** Starts a checkout of the items with their bookings. The server remembers them for the following calls. */
export const openCheckout = (items: CartItem[], cityid: CityId, loadingTip?: string) =>
  $api.post({
    url: '/v1/rededa.store.order.order/getordergoodslist',
    reads: CartCheckout,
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
 * Returns the price of each item. The server calculates it for the latest checkout. Another window may have started a
 * different one, so the items are sent again before each request.
 */
export async function getCartQuote(items: CartItem[], request: CartOrderRequest): Promise<BookingPrice> {
  await openCheckout(items, request.cityid)
  const response = await $api.post({
    url: '/v1/rededa.store.order.order/calculateCartPrice',
    reads: PriceQuote,
    data: { ...request },
  })
  return bookingPrice(response, { isCart: true })
}

/** Creates an order for each item. */
export async function orderCart(items: CartItem[], request: CartOrderRequest) {
  await getCartQuote(items, request)
  const { data, address_id, cityid, priorityuserid, dispatchuserid } = request
  return $api.post({
    url: '/v1/rededa.store.order.order/addCartOrder',
    reads: Payable,
    data: { data, address_id, cityid, priorityuserid, dispatchuserid },
  })
}
