import { boolean, flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** The server's names of the points shop and the gift mall. Both work alike: one takes points, the other vouchers. */
export type Mall = 'integral' | 'welfaremall'

export const MallCategory = record({ id: needed(number), name: text })

export const MallGoods = record({
  id: needed(number),
  thumb: text,
  title: text,
  /** `album` and `content` are only sent for the page of the goods. `content` is HTML. */
  album: list(text),
  content: text,
  /** The price in the points shop: points, money or both. */
  integral: number,
  price: text,
  /** The regular price outside the mall. */
  oldprice: text,
})
export interface MallGoods extends Read<typeof MallGoods> {}

/** The state of an order. New orders are `Preparing`, even if they aren't paid. */
export const PointsOrderState = {
  Preparing: 1,
  Sent: 2,
  Received: 3,
  Completed: 4,
  Refunded: 5,
  Refunding: 6,
  Cancelled: 7,
  /** The refund was closed. The user can apply for another one. */
  Kept: 8,
} as const
export type PointsOrderState = (typeof PointsOrderState)[keyof typeof PointsOrderState]

export const MallOrderGoods = record({
  goods_id: number,
  image: text,
  title: text,
  /* in the points shop */
  /** Id of the order line. */
  id: number,
  /** Name of the chosen variant. */
  difference: text,
  /** The regular price outside the mall. */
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
  /** Description of the next step. */
  statetime: text,
  address_id: number,
  /** 0 if the goods are a service of the catalogue. */
  ordertype: optional(number),
  goods: MallOrderGoods,
  /** The parts of `address` are separated by "/". */
  address: optional(record({ name: text, mobile: text, address: text, address_name: text, buildingnumber: text })),
  createtime_text: text,
  /** Times in seconds, 0 if the event hasn't happened yet. */
  paymenttime: number,
  paymenttime_text: text,
  delivertime: number,
  delivertime_text: text,
  taketime: number,
  taketime_text: text,
  /* in the points shop */
  price: text,
  integral: number,
  /** The state before the user applied for a refund. */
  oldstate: number as Reader<PointsOrderState>,
  refund: optional(record({ id: needed(number) })),
  /* in the gift mall */
  /** 1 if no sitter has accepted the order yet and the user can add a tip. */
  isorderaddtips: flag,
})
export interface MallOrder extends Read<typeof MallOrder> {}

/** The result of exchanging points. */
export const PointsRedeemResult = record({
  type: text as Reader<'coupon' | 'good'>,
  /** Whether the points covered the whole price. */
  integral: boolean,
  order_id: number,
})
export interface PointsRedeemResult extends Read<typeof PointsRedeemResult> {}
