import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { Coupon, CouponType } from '@/types/coupon'

/** The user's coupons of one kind. */
export const getCoupons = (type: CouponType, page: number) =>
  $api.get<PagedResult<Coupon>>({
    url: '/v1/rededa.coupon/index',
    shape: 'page',
    data: { feedback_id: '', used: '', page, type },
  })

/** What the platform has given for a feedback. */
export const getFeedbackVouchers = async (feedback_id: string) =>
  (
    await $api.get<PagedResult<Coupon>>({
      url: '/v1/rededa.coupon/index',
      shape: 'page',
      data: { feedback_id, used: '', page: 1, type: '' },
    })
  ).data

/** Takes a coupon that customer service gives in a message. */
export const receiveCoupon = (coupon_id: number, chat_msg_id: number) =>
  $api.post<unknown>({
    url: '/v1.rededa.operationaltools.generatecoupon/receiveCoupon',
    data: { coupon_id, chat_msg_id, coupon_type: 'fullreduction', isold: 1 },
  })
