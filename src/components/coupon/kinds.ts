import { CouponType } from '@/types/coupon'

export interface CouponKind {
  type: CouponType
  title: string
}

/** The kinds of coupons as tabs. */
export const couponKinds: CouponKind[] = [
  { type: CouponType.Gift, title: '兑换券' },
  { type: CouponType.Plain, title: '优惠券' },
  { type: CouponType.FromLimit, title: '满减优惠券' },
]
