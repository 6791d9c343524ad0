import { CouponType, type Coupon } from '../../src/types/coupon'
import { bcsum } from '../../src/common/decimal'
import { timeFormat } from '../../src/common/time'
import { nextId, refuse } from '../base/call'
import { dayFromNow } from '../base/time'
import { state } from '../base/world'

/** The states of a platform coupon. `Reserved` coupons belong to an unpaid order. */
export const CouponStatus = { Held: 0, Used: 1, Reserved: 2, Offered: 3 } as const

/** A platform coupon that belongs to a user. */
export interface HeldCoupon extends Omit<Coupon, 'status_text' | 'oldprice'> {
  user_id: number
  type: CouponType
  /** The orders that the coupon is used for. There are several if they were placed together. */
  order_ids: number[]
  /** The feedback that the coupon rewards. */
  feedback_id?: number
}

const expiryOf = (days: number) => `${dayFromNow(days)} 23:59:59`

type Offer = Pick<Coupon, 'title' | 'price'> & Partial<HeldCoupon>

const newCoupon = (id: number, user_id: number, type: CouponType, days: number, offer: Offer): HeldCoupon => ({
  id,
  user_id,
  type,
  status: CouponStatus.Held,
  limitprice: '0.00',
  expirationtime_text: expiryOf(days),
  app: 0,
  isnewuser: 0,
  order_ids: [],
  ...offer,
})

/** Gives the user a coupon. It is valid for `days`, unless the offer has its own expiry. */
export const giveCoupon = (user_id: number, type: CouponType, offer: Offer, days = 90) =>
  coupons().unshift(newCoupon(nextId(), user_id, type, days, offer))

/** Returns the voucher that rewards useful feedback. */
export const voucherFor = (feedback_id: number): Offer => ({ title: '福利商城兑换券', price: '0.00', feedback_id })

const offeredStatus = { status: CouponStatus.Offered }

export const coupons = state((): HeldCoupon[] => {
  let id = 0
  const { Gift, Plain, FromLimit } = CouponType
  const coupon = (user_id: number, type: CouponType, days: number, offer: Offer) =>
    newCoupon(++id, user_id, type, days, offer)
  return [
    coupon(1, Plain, 23, { title: '上门服务通用券', price: '20.00' }),
    coupon(1, Plain, 5, { title: '老客回馈券', price: '15.00' }),
    coupon(1, Plain, 40, { title: 'APP 下单立减券', price: '8.00', app: 1 }),
    coupon(1, Plain, -12, { title: '出行立减券', price: '30.00' }),
    coupon(1, Plain, 60, { title: '老友回归券', price: '10.00', status: CouponStatus.Used, order_ids: [5] }),
    coupon(1, FromLimit, 30, { title: '满减券', price: '12.00', limitprice: '100.00' }),
    coupon(1, FromLimit, 30, { title: '满减券', price: '40.00', limitprice: '300.00' }),
    coupon(1, FromLimit, 90, { title: '长期照看满减券', price: '100.00', limitprice: '800.00' }),
    coupon(1, FromLimit, -3, { title: '大促满减券', price: '50.00', limitprice: '200.00' }),
    coupon(2, Plain, 14, { title: '新人首单券', price: '25.00', isnewuser: 1 }),
    coupon(2, Plain, 14, { title: 'APP 新人券', price: '10.00', app: 1, isnewuser: 1 }),
    coupon(2, FromLimit, 14, { title: '新人满减券', price: '30.00', limitprice: '150.00', isnewuser: 1 }),
    coupon(1, Gift, 76, voucherFor(3)),
    coupon(1, Gift, 30, { ...voucherFor(3), status: CouponStatus.Used }),
    coupon(1, Plain, 9, { title: '周末出行券', price: '18.00', ...offeredStatus }),
    coupon(1, Plain, 20, { title: '遛狗体验券', price: '6.00', ...offeredStatus }),
    coupon(1, Plain, 45, { title: '洗护立减券', price: '12.00', app: 1, ...offeredStatus }),
    coupon(2, Plain, 20, { title: '遛狗体验券', price: '6.00', ...offeredStatus }),
  ]
})

export const isExpired = ({ expirationtime_text }: HeldCoupon) =>
  expirationtime_text <= timeFormat(undefined, 'yyyy-mm-dd hh:MM:ss')

const isUsable = (coupon: HeldCoupon) => coupon.status === CouponStatus.Held && !isExpired(coupon)

export const usableCoupons = (user: { id: number }) =>
  coupons().filter((coupon) => coupon.user_id === user.id && isUsable(coupon))

/** Returns coupons that are used, expired, or reserved for an unpaid order. */
export const pastCoupons = (user: { id: number }) =>
  coupons().filter(
    (coupon) => coupon.user_id === user.id && coupon.status !== CouponStatus.Offered && !isUsable(coupon),
  )

const isOffered = (coupon: HeldCoupon) => coupon.status === CouponStatus.Offered && !isExpired(coupon)

export const offeredCoupons = (user: { id: number }) =>
  coupons().filter((coupon) => coupon.user_id === user.id && isOffered(coupon))

export function collectCoupon(user: { id: number }, id: number) {
  const coupon = coupons().find((row) => row.id === id && row.user_id === user.id) ?? refuse('优惠券不存在')
  if (coupon.status !== CouponStatus.Offered) refuse('您已经领取过这张优惠券')
  if (isExpired(coupon)) refuse('优惠券已过期')
  coupon.status = CouponStatus.Held
}

const statusTexts = {
  [CouponStatus.Used]: '已使用',
  [CouponStatus.Reserved]: '订单待支付',
  [CouponStatus.Offered]: '待领取',
}

/** Returns a coupon in the form that the app gets. */
export function couponRecord(heldCoupon: HeldCoupon): Coupon {
  const { user_id: _u, type: _t, order_ids: _o, feedback_id: _f, price, ...coupon } = heldCoupon
  const text = statusTexts[coupon.status as keyof typeof statusTexts]
  return {
    ...coupon,
    oldprice: price,
    price: coupon.status === CouponStatus.Used ? '0.00' : price,
    status_text: text ?? (isExpired(heldCoupon) ? '已过期' : '未使用'),
  }
}

/* ---- with orders ---- */

const couponsOf = (order_id: number) => coupons().filter(({ order_ids }) => order_ids.includes(order_id))

/** Returns a text about the coupons of a cancelled order. Coupons that it shared with other orders stay with those. */
export const returnedCouponsText = (order_id: number) =>
  couponsOf(order_id).some(({ order_ids }) => order_ids.length > 1)
    ? '所用的卡券已退回，与其他订单共用的优惠券留在那些订单上'
    : '所用的卡券已退回'

/** Reserves coupons for an unpaid order. */
export function reserveCoupons(ids: number[], order_id: number) {
  for (const coupon of coupons().filter(({ id }) => ids.includes(id))) {
    coupon.order_ids.push(order_id)
    coupon.status = CouponStatus.Reserved
  }
}

export function spendCoupons(order_id: number) {
  for (const coupon of couponsOf(order_id)) coupon.status = CouponStatus.Used
}

/** Releases the coupons of a cancelled order. Returns the value of those that can be used again. */
export function returnCoupons(order_id: number): string {
  const returnedCoupons = couponsOf(order_id)
  for (const coupon of returnedCoupons) {
    coupon.order_ids = coupon.order_ids.filter((holder) => holder !== order_id)
    if (!coupon.order_ids.length) coupon.status = CouponStatus.Held
  }
  return bcsum(returnedCoupons.filter(isUsable).map(({ price }) => price))
}
