import type { AddressRecord } from './address'
import type { QuoteRequest, ServiceOrderRequest } from './booking'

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

/** An item in the checkout. */
export interface CheckoutProduct {
  /** Of the service. */
  id: number
  title: string
  thumb: string
  spec_type: number
  /** With the price of a day. */
  sku?: { id: number; difference: string[]; price: string }
  number: number
  petnum: number
  category: number
}

/** The items of one service in the checkout, with their bookings in the same order. */
export interface CheckoutGroup {
  products: CheckoutProduct[]
  orderdata: (CartItem['orderdata'] & CartLine)[]
  /** How many items it has, and what they cost before cards and coupons. */
  number: number
  sub_price: string
  category: number
}

/** What the server makes of the items to be ordered. */
export interface CartCheckout {
  orderData: { lists: CheckoutGroup[]; spec_type: number; statis: { allnum: number; allsub: string } }
  /** The user's default address. */
  addressData?: AddressRecord
}

/** The items in the order of the checkout, and what the user has chosen for all of them. */
export interface CartOrderRequest
  extends
    Pick<ServiceOrderRequest, 'priorityuserid' | 'dispatchuserid'>,
    Pick<QuoteRequest, 'cityid' | 'yearcard' | 'numcard' | 'isyearcard' | 'orderrefundtempid' | 'couponid'> {
  data: { goods_id: number; number: number; sku_id: number }[]
  address_id: number
}

export type CartChange =
  | { type: 'add' | 'update'; data: CartItem }
  | { type: 'del' | 'follow'; data: CartItem[] }
  | { type: 'empty' }
  | { type: 'bcadd' | 'bcsub'; goods_id: number; sku_id: number | ''; number: number; sum: string }
