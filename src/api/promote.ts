import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { CouponActivity, ListedActivity } from '@/types/promote'

/** Helps the friend whose share link brought this user. */
export const helpFriend = (couponsignature: string) =>
  $api.post<unknown>({ url: '/v1/rededa/promote/addInviteUserTuan', data: { couponsignature } })

/** The user's activity for a coupon; the server starts one when there is none. */
export const getCouponActivity = () =>
  $api.get<CouponActivity>({
    url: '/v1.rededa.operationaltools.sharecoupon/getCoupon',
    shape: ['aid', 'userlist[]'],
    data: { type: 0, platform: 0, env_version: 'release' },
  })

export const takeActivityCoupon = (coupon_id: number, aid: number) =>
  $api.post<unknown>({ url: '/v1/rededa/promote/receiveCoupon', data: { coupon_id, aid } })

/** Newest first. */
export const getCouponActivities = (page: number) =>
  $api.get<PagedResult<ListedActivity>>({
    url: '/v1.rededa.operationaltools.sharecoupon/index',
    shape: 'page',
    data: { sort: '', order: 'desc', page, type: 0 },
  })
