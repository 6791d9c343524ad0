import { anything, flag, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** A coupon of the platform. */
export const Coupon = record({
  id: needed(number),
  /** 0 while the coupon can be used. */
  status: number,
  status_text: text,
  title: text,
  /** The remaining value of the coupon, and its original value. */
  price: text,
  oldprice: text,
  /** The amount that an order must reach. */
  limitprice: text,
  expirationtime_text: text,
  /** 1 if the coupon is only valid in the app, and only for new users. */
  app: flag,
  isnewuser: flag,
})
export interface Coupon extends Read<typeof Coupon> {}

/** `Gift` is exchanged for a gift, `Plain` reduces every price, `FromLimit` reduces prices from `limitprice` on. */
export const CouponType = { Gift: 0, Plain: 1, FromLimit: 2 } as const
export type CouponType = (typeof CouponType)[keyof typeof CouponType]

/** A coupon that customer service gives to one user. */
export const GeneratedCoupon = record({
  id: needed(number),
  /** 1 once the user has claimed the coupon. */
  status: flag,
  price: text,
  limitprice: text,
  effectivetime_text: text,
  /** Id of the chat message with the coupon. It is sent back to the server unchanged. */
  chat_id: anything,
})
export interface GeneratedCoupon extends Read<typeof GeneratedCoupon> {}

/** The state of a shop's coupon that the user holds. */
export const ShopCouponState = { Unused: 1, Used: 2, Expired: 3 } as const
export type ShopCouponState = (typeof ShopCouponState)[keyof typeof ShopCouponState]

/** A coupon for the goods of one shop. */
export const ShopCoupon = record({
  id: needed(number),
  /** In the user's list the state of the coupon; on pages of goods, whether the user holds the coupon. */
  state: { ...number, read: (value) => (typeof value === 'boolean' ? value : number.read(value)) } as Reader<
    ShopCouponState | boolean
  >,
  /** Reduces the price by an amount, a percentage or the freight. "vip" coupons are for members: see `usertype`. */
  type: text as Reader<'reduction' | 'discount' | 'shipping' | 'vip'>,
  usertype: optional(text as Reader<'reduction' | 'discount'>),
  type_text: text,
  name: text,
  price: text,
  /** The amount that an order must reach. */
  limit: text,
  discount: number,
  /** How many coupons the shop issues, -1 for no limit, and how many are left. */
  grant: number,
  surplus: number,
  /** How many coupons a user can claim; 0 for no limit. */
  drawlimit: number,
  shop_id: number,
  shop: record({ shopname: text }),
  /** "fixed" is valid from `startdate` to `enddate`, "appoint" for `validity` days after it was claimed. */
  pretype: text as Reader<'fixed' | 'appoint'>,
  startdate: text,
  enddate: text,
  /** In days; 0 if the coupon doesn't expire. */
  validity: number,
  /** When the user claimed the coupon, in seconds. */
  createtime: number,
})
export interface ShopCoupon extends Read<typeof ShopCoupon> {}
