/** A coupon of the platform. */
export interface Coupon {
  id: number
  /** 0 while it can be used. */
  status: number
  status_text: string
  title: string
  /** What it is worth, and was before it was used. */
  price: string
  oldprice: string
  /** The least order that it is for. */
  limitprice: string
  expirationtime_text: string
  /** 1: only in the app, only for new users. */
  app: 0 | 1
  isnewuser: 0 | 1
}

/** 0 is exchanged for a gift, 1 takes off an amount, 2 does so from an order of `limitprice` on. */
export type CouponType = 0 | 1 | 2

/** A coupon that customer service gives to one user. */
export interface GeneratedCoupon {
  id: number
  /** 1 once the user has taken it. */
  status: 0 | 1
  price: string
  limitprice: string
  effectivetime_text: string
  /** The message that has brought it. */
  chat_id: number
}

/** How a user's coupon of a shop stands. */
export const ShopCouponState = { Unused: 1, Used: 2, Expired: 3 } as const
export type ShopCouponState = (typeof ShopCouponState)[keyof typeof ShopCouponState]

/** A coupon that a shop issues for its own goods. */
export interface ShopCoupon {
  id: number
  /** In the user's list how it stands, beside goods whether the user holds it. */
  state: ShopCouponState | boolean
  /** It takes off an amount, or a share, or the freight. Those for members work by `usertype`. */
  type: 'reduction' | 'discount' | 'shipping' | 'vip'
  usertype?: 'reduction' | 'discount'
  type_text: string
  name: string
  price: string
  /** The least order that it is for. */
  limit: string
  discount: number | string
  /** How many there are, -1 for no end, and how many of them are left. */
  grant: number
  surplus: number
  /** How many of them a user can take; 0 for no limit. */
  drawlimit: number
  shop_id: number
  shop: { shopname: string }
  /** Good from day to day, or for some days from when it was taken. */
  pretype: 'fixed' | 'appoint'
  startdate: string
  enddate: string
  /** In days; 0 for ever. */
  validity: number
  /** When the user has taken it, in seconds. */
  createtime: number
}
