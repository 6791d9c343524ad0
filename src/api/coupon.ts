import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { Coupon, GeneratedCoupon, ShopCoupon, type CouponType, type ShopCouponState } from '@/types/coupon'
import { list, needed, number, record, text, whole } from '@/types/reader'
import { ShopGoodsRow } from '@/types/shop-goods'

const ofUser = (data: { feedback_id: string; used: '' | 1; page: number; type: CouponType | '' }) =>
  $api.get({ url: '/v1/rededa.coupon/index', reads: paged(Coupon), data })

/** The user's coupons of one kind that can be used. */
export const getCoupons = (type: CouponType, page: number) => ofUser({ feedback_id: '', used: '', page, type })

/** The user's coupons that were used or have run out. */
export const getPastCoupons = (type: CouponType, page: number) => ofUser({ feedback_id: '', used: 1, page, type })

/** The vouchers that the user has got for a feedback. */
export const getFeedbackVouchers = async (feedback_id: string) =>
  (await ofUser({ feedback_id, used: '', page: 1, type: '' })).data

export const getOfferedCoupons = () => $api.get({ url: '/v1/rededa.coupon/getUnclaimedCoupons', reads: list(Coupon) })

export const takeCoupon = (id: number) => $api.post({ url: '/v1/rededa.coupon/receive', data: { id } })

/** Gives a new user the coupons that are only for new users. */
export const takeNewUserCoupons = () => $api.get({ url: '/v1/rededa.coupon/newUserExclusive' })

/* ---- coupons that customer service gives ---- */

export const getGeneratedCoupons = (page: number) =>
  $api.get({
    url: '/v1.rededa.operationaltools.generatecoupon/index',
    reads: paged(GeneratedCoupon),
    data: { sort: '', order: '', page },
  })

/** `chat_msg_id` is the message that has brought the coupon. */
export const receiveCoupon = (coupon_id: number, chat_msg_id: unknown, more: { isold?: 1 } = {}) =>
  $api.post({
    url: '/v1.rededa.operationaltools.generatecoupon/receiveCoupon',
    data: { coupon_id, chat_msg_id, coupon_type: 'fullreduction', ...more },
  })

/* ---- coupons of shops ---- */

export const getShopCoupons = (state: ShopCouponState, page: number) =>
  $api.get({ url: '/v1/vururada/coupon/getMyList', reads: paged(ShopCoupon), data: { state, page } })

/** A coupon with the goods that it is for. */
export const getShopCoupon = (id: string, page: number) =>
  $api.get({
    url: '/v1/vururada/coupon/apply',
    reads: record({ coupon: needed(ShopCoupon), goods: paged(ShopGoodsRow) }),
    data: { id, page },
  })

export const takeShopCoupon = (id: number) =>
  $api.post({
    url: '/v1/vururada/coupon/receive',
    reads: whole(record({ id: number, msg: text })),
    loadingTip: '领取中',
    data: { id },
  })

/** The coupons of a shop that fit these goods. Ids are joined by ",". */
export const getCouponsFor = (goods: {
  shop_id: number
  goods_id: number | string
  shop_category_id: number | string
  price: string
}) => $api.post({ url: '/v1/vururada/coupon/query', reads: list(ShopCoupon), data: goods })
