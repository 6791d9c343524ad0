import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { CouponActivity, ListedActivity } from '@/types/promote'
import { orEmpty } from '@/types/reader'

/** Helps the friend whose share link brought this user. */
export const helpFriend = (couponsignature: string) =>
  $api.post({ url: '/v1/rededa/promote/addInviteUserTuan', data: { couponsignature } })

/** The user's activity for a coupon; the server starts one when there is none. */
export const getCouponActivity = () =>
  $api.get({
    url: '/v1.rededa.operationaltools.sharecoupon/getCoupon',
    reads: orEmpty(CouponActivity),
    data: { type: 0, platform: 0, env_version: 'release' },
  })

export const takeActivityCoupon = (coupon_id: number, aid: number) =>
  $api.post({ url: '/v1/rededa/promote/receiveCoupon', data: { coupon_id, aid } })

/** Newest first. */
export const getCouponActivities = (page: number) =>
  $api.get({
    url: '/v1.rededa.operationaltools.sharecoupon/index',
    reads: paged(ListedActivity),
    data: { sort: '', order: 'desc', page, type: 0 },
  })
