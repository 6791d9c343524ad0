import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { CouponActivity, ListedActivity } from '@/types/promote'
import { orEmpty } from '@/types/reader'

/** Helps the friend who shared the link that opened the app. */
export const helpFriend = (couponsignature: string) =>
  $api.post({ url: '/v1/rededa/promote/addInviteUserTuan', data: { couponsignature } })

/** Returns the user's activity for a coupon. The server creates one if there is none. */
export const getCouponActivity = () =>
  $api.get({
    url: '/v1.rededa.operationaltools.sharecoupon/getCoupon',
    reads: orEmpty(CouponActivity),
    data: { type: 0, platform: 0, env_version: 'release' },
  })

export const claimActivityCoupon = (coupon_id: number, aid: number) =>
  $api.post({ url: '/v1/rededa/promote/receiveCoupon', data: { coupon_id, aid } })

/** Returns the user's activities, newest first. */
export const getCouponActivities = (page: number) =>
  $api.get({
    url: '/v1.rededa.operationaltools.sharecoupon/index',
    reads: paged(ListedActivity),
    data: { sort: '', order: 'desc', page, type: 0 },
  })
