import { address, open } from '@/platform/pages'
import { toast } from '@/platform/ui'
import type { Coupon, CouponType } from '@/types/coupon'

/** Leads to where a coupon is used: a gift is chosen in the gift mall, a booking starts on the home page. */
export function openUse({ id, status, status_text }: Coupon, type: CouponType) {
  if (type) open('/pages/index')
  else if (status) toast(status_text)
  else open(address('/pages/user/coupon/welfareMall', { couponid: id }))
}
