import { SavedAddress } from './address'
import type { QuoteRequest, ServiceOrderRequest } from './booking'
import { boolean, list, needed, number, openRecord, optional, record, text, type Read, type Reader } from './reader'

/** An id or a count; '' if there is none. */
const NumberOrNone: Reader<number | ''> = { ...number, none: () => '' }

/** An additional service with its quantity. */
export const AddedServiceCount = record({ id: needed(number), num: number })
export interface AddedServiceCount extends Read<typeof AddedServiceCount> {}

/** A stored `ServiceOrderRequest` with its `ServiceRemarks`. It goes back to the server with all its fields. */
export const CartBooking = openRecord({
  /** The server's id of the cart entry. */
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
  goodsaddedidArr: optional(list(AddedServiceCount)),
})
export interface CartBooking extends Read<typeof CartBooking> {}

/** A service in the cart. It goes back to the server with all its fields, too. */
export const CartItem = openRecord({
  goods_id: needed(number),
  /** '' for a service without variants. */
  sku_id: NumberOrNone,
  title: text,
  image: text,
  sku: optional(openRecord({ id: number, difference: list(text) })),
  /** Days of service. */
  number,
  /** The server's price for the whole booking. */
  sum: text,
  /** Price of one day. Some records lack it. */
  price: optional(text),
  checked: boolean,
  petnum: NumberOrNone,
  orderdata: CartBooking,
})
export interface CartItem extends Read<typeof CartItem> {}

/** The cart items of one service. */
export interface CartGroup {
  goods_id: number
  goods_name: string
  products: CartItem[]
  /** Whether all items of the group are selected. */
  check: boolean
  /** Number of selected items. */
  choose: number
}

/** Identifies an item of the cart. The server's id can't, because edited items come back without it. */
export type CartLine = Pick<CartItem, 'goods_id' | 'sku_id'>

/** A selected item, as it is handed to the checkout. */
export type CartCheckoutLine = Pick<CartItem, 'goods_id' | 'sku_id' | 'number' | 'petnum'>

/** An item in the checkout. */
export const CheckoutProduct = record({
  /** Id of the service. */
  id: needed(number),
  title: text,
  thumb: text,
  spec_type: number,
  /** `price` is the price of one day. */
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
  /** Number of items, and their price before cards and coupons. */
  number,
  sub_price: text,
  category: number,
})
export interface CheckoutGroup extends Read<typeof CheckoutGroup> {}

/** The items of the checkout, grouped and priced by the server. */
export const CartCheckout = record({
  orderData: record({
    lists: list(CheckoutGroup),
    spec_type: number,
    statis: record({ allnum: number, allsub: text }),
  }),
  /** The address that the server suggests for the visits. */
  addressData: optional(SavedAddress),
})
export interface CartCheckout extends Read<typeof CartCheckout> {}

/** The request that orders the items of the checkout. The user's choices apply to all items. */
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
