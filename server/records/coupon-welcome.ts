import { CouponType } from '../../src/types/coupon'
import { money } from '../../src/common/number'
import { refuse } from '../base/call'
import type { Account } from './account'
import { vuruRadaConfig } from './config'
import { coupons, CouponStatus, giveCoupon, isExpired } from './coupon'
import { hasOrdered } from './order'

/**
 * Coupons for new users. They are given with the first phone number, because users who log in with WeChat, QQ or the
 * like may be existing customers.
 */

/** Gives the coupons that come with the first phone number. */
export function giveWelcomeCoupons(user: Account) {
  if (!user.mobile || user.isReturning || hasOrdered(user)) return
  const { app_orders_coupon, app_orders_coupon_price: price } = vuruRadaConfig().coupon_settings
  user.isAppShowFirstCoupon = 1
  if (app_orders_coupon === 'Y')
    giveCoupon(user.id, CouponType.Plain, { title: '无门槛优惠券', price: money(price), app: 1, isnewuser: 1 }, 30)
  if (user.inviter) giveCoupon(user.id, CouponType.Plain, { title: '好友邀请券', price: '10.00', isnewuser: 1 })
}

const exclusiveOffers = [
  [CouponType.Plain, { title: '新人首单券', price: '25.00', isnewuser: 1 }],
  [CouponType.FromLimit, { title: '新人满减券', price: '30.00', limitprice: '150.00', isnewuser: 1 }],
] as const

/** Gives the coupons that new users request themselves, each only once. */
export function giveNewUserCoupons(user: Account) {
  if (user.isReturning) refuse('您曾经注册过，新人优惠仅限首次注册时领取')
  if (hasOrdered(user)) refuse('新人优惠仅限首次下单前领取')
  if (!user.mobile) refuse('请先在“设置-账号与安全”中绑定手机号，再领取新人优惠')
  const knownCoupons = coupons().filter(({ user_id }) => user_id === user.id)
  for (const [type, offer] of exclusiveOffers)
    if (!knownCoupons.some(({ title }) => title === offer.title)) giveCoupon(user.id, type, offer, 14)
}

/** Returns the welcome coupons that the user can still use. */
const welcomeCouponsOf = (user: Account) =>
  coupons().filter(
    (coupon) =>
      coupon.user_id === user.id && coupon.isnewuser && coupon.status !== CouponStatus.Used && !isExpired(coupon),
  )

/**
 * Returns the welcome coupons that are lost in a merge, since a person gets them only once. The account with orders
 * keeps its coupons, otherwise the account that remains.
 */
export function lostWelcomeCoupons(keptAccount: Account, closedAccount: Account) {
  const weight = (user: Account) => (hasOrdered(user) ? 2 : welcomeCouponsOf(user).length ? 1 : 0)
  return welcomeCouponsOf(weight(closedAccount) > weight(keptAccount) ? keptAccount : closedAccount)
}
