import { timeFormat } from '@/common/time'
import type { Coupon, CouponType } from '@/types/coupon'

/** Whether the coupon can be used for an order of that total, today. */
export const canPay = ({ status, expirationtime_text, limitprice }: Coupon, type: CouponType, total: number | string) =>
  status === 0 &&
  expirationtime_text > timeFormat(undefined, 'yyyy-mm-dd hh:MM:ss') &&
  (type === 1 || Number(limitprice) <= Number(total))
