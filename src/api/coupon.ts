import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { Coupon, GeneratedCoupon, ShopCoupon, type CouponType, type ShopCouponState } from '@/types/coupon'
import { list, needed, number, orDefault, record, text } from '@/types/reader'
import { ShopGoodsRow } from '@/types/shop-goods'

const ofUser = (data: { feedback_id: string; used: '' | 1; page: number; type: CouponType | '' }) =>
  $api.get({ url: '/v1/rededa.coupon/index', reads: paged(Coupon), data })

/** Returns the user's valid coupons of one type. */
export const getCoupons = (type: CouponType, page: number) => ofUser({ feedback_id: '', used: '', page, type })

/** Returns the user's used and expired coupons. */
export const getPastCoupons = (type: CouponType, page: number) => ofUser({ feedback_id: '', used: 1, page, type })

/** Returns the vouchers that the user has received for feedback. */
export const getFeedbackVouchers = async (feedback_id: string) =>
  (await ofUser({ feedback_id, used: '', page: 1, type: '' })).data

export const getOfferedCoupons = () => $api.get({ url: '/v1/rededa.coupon/getUnclaimedCoupons', reads: list(Coupon) })

export const claimCoupon = (id: number) => $api.post({ url: '/v1/rededa.coupon/receive', data: { id } })

/** Claims the coupons for new users. */
export const claimNewUserCoupons = () => $api.get({ url: '/v1/rededa.coupon/newUserExclusive' })

/* ---- coupons from customer service ---- */

export const getGeneratedCoupons = (page: number) =>
  $api.get({
    url: '/v1.rededa.operationaltools.generatecoupon/index',
    reads: paged(GeneratedCoupon),
    data: { sort: '', order: '', page },
  })

/** Claims a coupon from customer service. `chat_msg_id` is the id of the message with the coupon. */
export const claimGeneratedCoupon = (coupon_id: number, chat_msg_id: unknown, more: { isold?: 1 } = {}) =>
  $api.post({
    url: '/v1.rededa.operationaltools.generatecoupon/receiveCoupon',
    data: { coupon_id, chat_msg_id, coupon_type: 'fullreduction', ...more },
  })

/* ---- coupons of shops ---- */

export const getShopCoupons = (state: ShopCouponState, page: number) =>
  $api.get({ url: '/v1/vururada/coupon/getMyList', reads: paged(ShopCoupon), data: { state, page } })

/** Returns a coupon with a page of the goods that it is valid for. */
export const getShopCoupon = (id: string, page: number) =>
  $api.get({
    url: '/v1/vururada/coupon/apply',
    reads: record({ coupon: needed(ShopCoupon), goods: paged(ShopGoodsRow) }),
    data: { id, page },
  })

export const claimShopCoupon = (id: number) =>
  $api.post({
    url: '/v1/vururada/coupon/receive',
    reads: orDefault(record({ id: number, msg: text })),
    loadingTip: '领取中',
    data: { id },
  })

/** Returns the coupons of a shop that are valid for these goods. Ids are joined by ",". */
export const getCouponsFor = (goods: {
  shop_id: number
  goods_id: number | string
  shop_category_id: number | string
  price: string
}) => $api.post({ url: '/v1/vururada/coupon/query', reads: list(ShopCoupon), data: goods })
