import { anything, flag, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** A coupon of the platform. */
export const Coupon = record({
  id: needed(number),
  /** 0 while it can be used. */
  status: number,
  status_text: text,
  title: text,
  /** What is left of the coupon's value, and its whole value. */
  price: text,
  oldprice: text,
  /** The amount that an order must reach. */
  limitprice: text,
  expirationtime_text: text,
  /** 1: only in the app, only for new users. */
  app: flag,
  isnewuser: flag,
})
export interface Coupon extends Read<typeof Coupon> {}

/** What a coupon does: it is exchanged for a gift, or takes off an amount, always or from `limitprice` on. */
export const CouponType = { Gift: 0, Plain: 1, FromLimit: 2 } as const
export type CouponType = (typeof CouponType)[keyof typeof CouponType]

/** A coupon that customer service gives to one user. */
export const GeneratedCoupon = record({
  id: needed(number),
  /** 1 once the user has taken it. */
  status: flag,
  price: text,
  limitprice: text,
  effectivetime_text: text,
  /** The message that has brought it. The server gets it back as it came. */
  chat_id: anything,
})
export interface GeneratedCoupon extends Read<typeof GeneratedCoupon> {}

/** How a user's coupon of a shop stands. */
export const ShopCouponState = { Unused: 1, Used: 2, Expired: 3 } as const
export type ShopCouponState = (typeof ShopCouponState)[keyof typeof ShopCouponState]

/** A coupon that a shop issues for its own goods. */
export const ShopCoupon = record({
  id: needed(number),
  /** In the user's own list the coupon's state; beside goods, whether the user holds the coupon. */
  state: { ...number, read: (value) => (typeof value === 'boolean' ? value : number.read(value)) } as Reader<
    ShopCouponState | boolean
  >,
  /** Takes off an amount, a share or the freight. A "vip" coupon, for members, works by its `usertype`. */
  type: text as Reader<'reduction' | 'discount' | 'shipping' | 'vip'>,
  usertype: optional(text as Reader<'reduction' | 'discount'>),
  type_text: text,
  name: text,
  price: text,
  /** The amount that an order must reach. */
  limit: text,
  discount: number,
  /** How many coupons the shop gives out, -1 for no limit, and how many are left. */
  grant: number,
  surplus: number,
  /** How many coupons a user can take; 0 for no limit. */
  drawlimit: number,
  shop_id: number,
  shop: record({ shopname: text }),
  /** Good from day to day, or for some days from when it was taken. */
  pretype: text as Reader<'fixed' | 'appoint'>,
  startdate: text,
  enddate: text,
  /** In days; 0 for ever. */
  validity: number,
  /** When the user has taken it, in seconds. */
  createtime: number,
})
export interface ShopCoupon extends Read<typeof ShopCoupon> {}
