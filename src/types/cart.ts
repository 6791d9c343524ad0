import type { ServiceOrderRequest } from './booking'

/** An added service, and how many times it was booked. */
export interface AddedUse {
  id: number
  num: number
}

/** One booked service in the cart. */
export interface CartItem {
  goods_id: number
  /** '' for a service without specifications. */
  sku_id: number | ''
  title: string
  image: string
  sku?: { id: number; difference: string[]; price?: string }
  /** Days of service. */
  number: number
  /** The server's price of the whole booking. */
  sum: string
  /** Price of one day, where the record brings one. */
  price?: string
  checked: boolean
  petnum: number | ''
  orderdata: Partial<ServiceOrderRequest> & {
    /** The entry's id on the server. */
    id?: number
    goods?: { category: number; doorfrequency: number }
    /** '' for none. */
    goodsaddedidArr?: AddedUse[] | ''
  }
}

/** The items of one service. */
export interface CartGroup {
  goods_id: number
  goods_name: string
  products: CartItem[]
  /** All its items are ticked. */
  check: boolean
  /** How many of them are. */
  choose: number
}

/** Tells which item is meant: an edited one comes back without the server's id. */
export type CartLine = Pick<CartItem, 'goods_id' | 'sku_id'>

/** A ticked item as the checkout's address names it. */
export type CartCheckoutLine = Pick<CartItem, 'goods_id' | 'sku_id' | 'number' | 'petnum'>

export type CartChange =
  | { type: 'add' | 'update'; data: CartItem }
  | { type: 'del' | 'follow'; data: CartLine[] }
  | { type: 'empty' }
  | { type: 'bcadd' | 'bcsub'; goods_id: number; sku_id: number | ''; number: number; sum: string }
