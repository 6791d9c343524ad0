import { SavedAddress } from './address'
import type { QuoteRequest, ServiceOrderRequest } from './booking'
import { boolean, list, needed, number, openRecord, optional, record, text, type Read, type Reader } from './reader'

/** An id or a count; '' where there is none. */
const NumberOrNone: Reader<number | ''> = { ...number, none: () => '' }

/** An added service, and how many times it was booked. */
export const AddedUse = record({ id: needed(number), num: number })
export interface AddedUse extends Read<typeof AddedUse> {}

/** A `ServiceOrderRequest` as the cart keeps it. The server gets it back whole, with its `ServiceRemarks` in it. */
export const CartBooking = openRecord({
  /** The entry's id on the server. */
  id: optional(number),
  cityid: NumberOrNone,
  token: text,
  order: openRecord({ address_id: number }),
  /** Joined by ",". */
  servicedate: text,
  doortime: text,
  doordeliverytime: text,
  deliverydoortime: text,
  pet_id: text,
  remarks: text,
  keydetails: text,
  servicemode: NumberOrNone,
  usetools: NumberOrNone,
  goodsaddedidArr: optional(list(AddedUse)),
})
export interface CartBooking extends Read<typeof CartBooking> {}

/** A booked service in the cart. The server gets it back whole, too. */
export const CartItem = openRecord({
  goods_id: needed(number),
  /** '' for a service without variants. */
  sku_id: NumberOrNone,
  title: text,
  image: text,
  sku: optional(openRecord({ id: number, difference: list(text) })),
  /** Days of service. */
  number,
  /** The server's price of the whole booking. */
  sum: text,
  /** Price of one day, where the record brings one. */
  price: optional(text),
  checked: boolean,
  petnum: NumberOrNone,
  orderdata: CartBooking,
})
export interface CartItem extends Read<typeof CartItem> {}

/** The items of one service. */
export interface CartGroup {
  goods_id: number
  goods_name: string
  products: CartItem[]
  /** All its items are ticked. */
  check: boolean
  /** How many of its items are ticked. */
  choose: number
}

/** Tells which item is meant: an edited one comes back without the server's id. */
export type CartLine = Pick<CartItem, 'goods_id' | 'sku_id'>

/** A ticked item as the checkout's address names it. */
export type CartCheckoutLine = Pick<CartItem, 'goods_id' | 'sku_id' | 'number' | 'petnum'>

/** An item in the checkout. */
export const CheckoutProduct = record({
  /** Id of the service. */
  id: needed(number),
  title: text,
  thumb: text,
  spec_type: number,
  /** `price` is that of one day. */
  sku: optional(record({ id: number, difference: list(text), price: text })),
  number,
  petnum: number,
  category: number,
})
export interface CheckoutProduct extends Read<typeof CheckoutProduct> {}

/** The items of one service in the checkout, with their bookings. */
export const CheckoutGroup = record({
  products: list(CheckoutProduct),
  orderdata: list(openRecord({ ...CartBooking.fields, goods_id: number, sku_id: NumberOrNone })),
  /** How many items it has, and what they cost before cards and coupons. */
  number,
  sub_price: text,
  category: number,
})
export interface CheckoutGroup extends Read<typeof CheckoutGroup> {}

/** The items that are to be ordered, as the server groups and prices them. */
export const CartCheckout = record({
  orderData: record({
    lists: list(CheckoutGroup),
    spec_type: number,
    statis: record({ allnum: number, allsub: text }),
  }),
  /** The address that the server proposes for the visits. */
  addressData: optional(SavedAddress),
})
export interface CartCheckout extends Read<typeof CartCheckout> {}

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
