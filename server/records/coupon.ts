import type { Coupon, CouponType } from '../../src/types/coupon'
import { timeFormat } from '../../src/common/time'
import { nextId } from '../base/call'
import { state } from '../base/world'

/** A coupon of the platform in a user's hands. */
export interface HeldCoupon extends Omit<Coupon, 'status_text'> {
  user_id: number
  type: CouponType
  /** The orders that it makes cheaper: several, when they were made together. */
  order_ids: number[]
  /** The feedback that it was given for. */
  feedback_id?: number
}

const DAY = 86_400_000
const endOf = (daysFromNow: number) => `${timeFormat(Date.now() + daysFromNow * DAY)} 23:59:59`

type Offer = Pick<Coupon, 'title' | 'price'> & Partial<HeldCoupon>

const newCoupon = (id: number, user_id: number, type: CouponType, days: number, offer: Offer): HeldCoupon => ({
  id,
  user_id,
  type,
  status: 0,
  limitprice: '0.00',
  expirationtime_text: endOf(days),
  app: 0,
  isnewuser: 0,
  order_ids: [],
  ...offer,
})

/** The only way in which a user gets a coupon. It is good for 90 days, unless the offer says until when. */
export const giveCoupon = (user_id: number, type: CouponType, offer: Offer) =>
  coupons().unshift(newCoupon(nextId(), user_id, type, 90, offer))

/** What the platform thanks with for a feedback that it takes up. */
export const voucherFor = (feedback_id: number): Offer => ({ title: '福利商城兑换券', price: '0.00', feedback_id })

export const coupons = state((): HeldCoupon[] => {
  let id = 0
  const coupon = (user_id: number, type: CouponType, days: number, offer: Offer) =>
    newCoupon(++id, user_id, type, days, offer)
  return [
    coupon(1, 1, 23, { title: '上门服务通用券', price: '20.00' }),
    coupon(1, 1, 5, { title: '年卡会员月度券', price: '15.00' }),
    coupon(1, 1, 40, { title: 'APP 下单立减券', price: '8.00', app: 1 }),
    coupon(1, 1, -12, { title: '国庆出行券', price: '30.00' }),
    coupon(1, 1, 60, { title: '老友回归券', price: '10.00', status: 1, order_ids: [5] }),
    coupon(1, 2, 30, { title: '满减券', price: '12.00', limitprice: '100.00' }),
    coupon(1, 2, 30, { title: '满减券', price: '40.00', limitprice: '300.00' }),
    coupon(1, 2, 90, { title: '长期照看满减券', price: '100.00', limitprice: '800.00' }),
    coupon(1, 2, -3, { title: '双十二满减券', price: '50.00', limitprice: '200.00' }),
    coupon(2, 1, 14, { title: '新人首单券', price: '25.00', isnewuser: 1 }),
    coupon(2, 1, 14, { title: 'APP 新人券', price: '10.00', app: 1, isnewuser: 1 }),
    coupon(2, 2, 14, { title: '新人满减券', price: '30.00', limitprice: '150.00', isnewuser: 1 }),
    coupon(1, 0, 76, voucherFor(3)),
    coupon(1, 0, 30, { ...voucherFor(3), status: 1 }),
  ]
})

/** What the user can still pay less with. */
export const usableCoupons = (user: { id: number }) =>
  coupons().filter(
    ({ user_id, status, expirationtime_text }) =>
      user_id === user.id && !status && expirationtime_text > timeFormat(undefined, 'yyyy-mm-dd hh:MM:ss'),
  )
