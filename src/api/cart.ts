import { $api } from '@/common/request/request'
import type { CartChange, CartItem } from '@/types/cart'

export const getCart = () =>
  $api.post<CartItem[] | string>({ url: '/v1/rededa.store.order.cart/synchro', data: { cart: null } })

/** For "follow" the answer is the number of new favourites. */
export const changeCart = (change: CartChange) =>
  $api.post<unknown>({ url: '/v1/rededa.store.order.cart/storage', data: change })

/** Entries whose visit time has passed. */
export const getExpiredCartItems = () =>
  $api.get<{ id: number }[] | string>({ url: '/v1/rededa.store.order.cart/getCarServicedateIsLate' })
