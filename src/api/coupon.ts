import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { Coupon, CouponType, GeneratedCoupon, ShopCoupon, ShopCouponState } from '@/types/coupon'
import type { ShopGoodsRow } from '@/types/shop-goods'

const list = (data: { feedback_id: string; used: '' | 1; page: number; type: CouponType | '' }) =>
  $api.get<PagedResult<Coupon>>({ url: '/v1/rededa.coupon/index', shape: 'page', data })

/** The user's coupons of one kind that can be used. */
export const getCoupons = (type: CouponType, page: number) => list({ feedback_id: '', used: '', page, type })

/** The others. */
export const getPastCoupons = (type: CouponType, page: number) => list({ feedback_id: '', used: 1, page, type })

/** What the platform has given for a feedback. */
export const getFeedbackVouchers = async (feedback_id: string) =>
  (await list({ feedback_id, used: '', page: 1, type: '' })).data

export const getOfferedCoupons = () =>
  $api.get<Coupon[]>({ url: '/v1/rededa.coupon/getUnclaimedCoupons', shape: 'list' })

export const takeCoupon = (id: number) => $api.post<unknown>({ url: '/v1/rededa.coupon/receive', data: { id } })

/** Gives a new user the coupons that are only for new users. */
export const takeNewUserCoupons = () => $api.get<unknown>({ url: '/v1/rededa.coupon/newUserExclusive' })

/* ---- coupons that customer service gives ---- */

export const getGeneratedCoupons = (page: number) =>
  $api.get<PagedResult<GeneratedCoupon>>({
    url: '/v1.rededa.operationaltools.generatecoupon/index',
    shape: 'page',
    data: { sort: '', order: '', page },
  })

/** `chat_msg_id` is the message that has brought it. */
export const receiveCoupon = (coupon_id: number, chat_msg_id: number, more: { isold?: 1 } = {}) =>
  $api.post<unknown>({
    url: '/v1.rededa.operationaltools.generatecoupon/receiveCoupon',
    data: { coupon_id, chat_msg_id, coupon_type: 'fullreduction', ...more },
  })

/* ---- coupons of shops ---- */

export const getShopCoupons = (state: ShopCouponState, page: number) =>
  $api.get<PagedResult<ShopCoupon>>({ url: '/v1/vururada/coupon/getMyList', shape: 'page', data: { state, page } })

/** A coupon with the goods that it is for. */
export const getShopCoupon = (id: string, page: number) =>
  $api.get<{ coupon: ShopCoupon; goods: PagedResult<ShopGoodsRow> }>({
    url: '/v1/vururada/coupon/apply',
    shape: ['coupon', 'goods'],
    data: { id, page },
  })

export const takeShopCoupon = (id: number) =>
  $api.post<{ id: number; msg: string }>({
    url: '/v1/vururada/coupon/receive',
    loadingTip: '领取中',
    data: { id },
  })

/** What a shop takes off for goods of it. The ids are joined by ",". */
export const getCouponsFor = (goods: {
  shop_id: number
  goods_id: number | string
  shop_category_id: number | string
  price: string
}) => $api.post<ShopCoupon[]>({ url: '/v1/vururada/coupon/query', shape: 'list', data: goods })
