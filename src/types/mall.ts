/** The points shop and the gift mall, by the server's names. They are twins: one takes points, the other vouchers. */
export type Mall = 'integral' | 'welfaremall'

export interface MallCategory {
  id: number
  name: string
}

export interface MallGoods {
  id: number
  thumb: string
  title: string
  album?: string[]
  /** HTML. */
  content?: string
  /** What it costs in the points shop: points, money or both. */
  integral?: number
  price?: string
  /** The price elsewhere. */
  oldprice?: string
}

/** How an order stands. It is prepared from the start, paid or not. */
export const PointsOrderState = {
  Preparing: 1,
  Sent: 2,
  Received: 3,
  Completed: 4,
  Refunded: 5,
  Refunding: 6,
  Cancelled: 7,
  /** Its refund was closed. Another one can be asked for. */
  Kept: 8,
} as const
export type PointsOrderState = (typeof PointsOrderState)[keyof typeof PointsOrderState]

export interface MallOrderGoods {
  goods_id: number
  image: string
  title: string
}

export interface MallOrder {
  id: number
  order_no: string
  state: PointsOrderState
  state_text: string
  /** What happens next. */
  statetime: string
  /** 1: nobody has taken it, and a tip may help. */
  isorderaddtips?: 0 | 1
  /** What it costs in the points shop. */
  price?: string
  integral?: number
  /** How it stood before its refund was asked for. */
  oldstate?: PointsOrderState
  address_id: number
  /** 1 once it goes to another address. */
  isaddress: 0 | 1
  /** 0 when its goods are a service of the catalogue. */
  ordertype: number
  goods: MallOrderGoods & Partial<PointsOrderGoods>
  /** `address` has its parts separated by "/". */
  address?: { name: string; mobile: string; address: string; address_name: string; buildingnumber: string }
  createtime_text: string
  /** In seconds, 0 for what is still to come. */
  paymenttime: number
  paymenttime_text: string
  delivertime: number
  delivertime_text: string
  taketime: number
  taketime_text: string
}

/** What was ordered in the points shop. */
export interface PointsOrderGoods extends MallOrderGoods {
  /** The line of the order. */
  id: number
  /** What was chosen of the goods, in words. */
  difference: string
  /** The price elsewhere. */
  oldprice: string
  integral: number
  actual_payment: string
}

export interface PointsOrder extends MallOrder {
  price: string
  integral: number
  oldstate: PointsOrderState
  goods: PointsOrderGoods
  refund: { id: number } | null
}

/** What an exchange of points has come to. */
export interface PointsRedeemResult {
  type: 'coupon' | 'good'
  /** Nothing is left to pay. */
  integral: boolean | number
  order_id: number
}
