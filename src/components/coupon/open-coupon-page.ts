import { address, open } from '@/platform/pages'
import { toast } from '@/platform/ui'
import type { Coupon, CouponType } from '@/types/coupon'

/** Opens the page where a coupon can be used: the gift mall for a gift, otherwise the home page. */
export function openCouponPage({ id, status, status_text }: Coupon, type: CouponType) {
  if (type) open('/pages/index')
  else if (status) toast(status_text)
  else open(address('/pages/user/coupon/welfareMall', { couponid: id }))
}
