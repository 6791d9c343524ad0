import { boolean, flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** The points shop and the gift mall, by the server's names. They are twins: one takes points, the other vouchers. */
export type Mall = 'integral' | 'welfaremall'

export const MallCategory = record({ id: needed(number), name: text })

export const MallGoods = record({
  id: needed(number),
  thumb: text,
  title: text,
  /** Only the page of the goods gets these two; `content` is HTML. */
  album: list(text),
  content: text,
  /** The price in the points shop: points, money or both. */
  integral: number,
  price: text,
  /** The price elsewhere. */
  oldprice: text,
})
export interface MallGoods extends Read<typeof MallGoods> {}

/** How an order stands. It is prepared from the start, paid or not. */
export const PointsOrderState = {
  Preparing: 1,
  Sent: 2,
  Received: 3,
  Completed: 4,
  Refunded: 5,
  Refunding: 6,
  Cancelled: 7,
  /** The refund was closed. The user can ask for another one. */
  Kept: 8,
} as const
export type PointsOrderState = (typeof PointsOrderState)[keyof typeof PointsOrderState]

export const MallOrderGoods = record({
  goods_id: number,
  image: text,
  title: text,
  /* in the points shop */
  /** The line of the order. */
  id: number,
  /** The chosen variant in words. */
  difference: text,
  /** The price elsewhere. */
  oldprice: text,
  integral: number,
  actual_payment: text,
})
export interface MallOrderGoods extends Read<typeof MallOrderGoods> {}

export const MallOrder = record({
  id: needed(number),
  order_no: text,
  state: needed(number as Reader<PointsOrderState>),
  state_text: text,
  /** What happens next, in words. */
  statetime: text,
  address_id: number,
  /** 0 when its goods are a service of the catalogue. */
  ordertype: optional(number),
  goods: MallOrderGoods,
  /** `address` has its parts separated by "/". */
  address: optional(record({ name: text, mobile: text, address: text, address_name: text, buildingnumber: text })),
  createtime_text: text,
  /** In seconds, 0 for what is still to come. */
  paymenttime: number,
  paymenttime_text: text,
  delivertime: number,
  delivertime_text: text,
  taketime: number,
  taketime_text: text,
  /* in the points shop */
  price: text,
  integral: number,
  /** The state before the refund was asked for. */
  oldstate: number as Reader<PointsOrderState>,
  refund: optional(record({ id: needed(number) })),
  /* in the gift mall */
  /** 1: nobody has taken it, and a tip may help. */
  isorderaddtips: flag,
})
export interface MallOrder extends Read<typeof MallOrder> {}

/** The outcome of an exchange of points. */
export const PointsRedeemResult = record({
  type: text as Reader<'coupon' | 'good'>,
  /** Nothing is left to pay. */
  integral: boolean,
  order_id: number,
})
export interface PointsRedeemResult extends Read<typeof PointsRedeemResult> {}
