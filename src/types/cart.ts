import type { ServiceOrderRequest } from './booking'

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
    goodsaddedidArr?: { id: number; num: number }[] | ''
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

/** A ticked item on its way to the checkout. */
export type CartCheckoutLine = Pick<CartItem, 'goods_id' | 'sku_id' | 'number' | 'orderdata' | 'petnum'>

export type CartChange =
  | { type: 'add' | 'update'; data: CartItem }
  | { type: 'del' | 'follow'; data: CartItem[] }
  | { type: 'empty' }
  | { type: 'bcadd' | 'bcsub'; goods_id: number; sku_id: number | ''; number: number; sum: string }
