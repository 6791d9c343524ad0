/** A coupon of the platform. */
export interface Coupon {
  id: number
  /** 0 while it can be used. */
  status: number
  status_text: string
  title: string
  /** What it is worth. */
  price: string
  /** The least order that it is for. */
  limitprice: string
  expirationtime_text: string
  /** 1: only in the app, only for new users. */
  app: 0 | 1
  isnewuser: 0 | 1
}

/** 0 is exchanged for a gift, 1 takes off an amount, 2 does so from an order of `limitprice` on. */
export type CouponType = 0 | 1 | 2
