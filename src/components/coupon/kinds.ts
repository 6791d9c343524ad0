import type { CouponType } from '@/types/coupon'

export interface CouponKind {
  type: CouponType
  title: string
}

/** The kinds of coupons as tabs. */
export const couponKinds: CouponKind[] = [
  { type: 0, title: '兑换券' },
  { type: 1, title: '优惠券' },
  { type: 2, title: '满减优惠券' },
]
