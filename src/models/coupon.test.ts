/*
 * Checks how coupons are judged, described and deducted, with the clock stopped at one moment so
 * that expiry can be tested to the second. Table rows give only the fields their case depends on
 * and are cast to the full type. The totals share the same goods price and freight, so only the
 * coupon changes the result.
 */
import { expect, it, vi } from 'vitest'
import type { Coupon, CouponType, ShopCoupon } from '@/types/coupon'
import { canPay, couponEnd, shopCouponEnd, shopCouponOffer, shopTotal } from './coupon'

vi.useFakeTimers({ now: new Date('2027-03-01T12:00:00') })

/**
 * Expires one second after the fixed time. The cases below override single fields of it.
 */
const usable = {
  status: 0,
  status_text: '未使用',
  price: '10.00',
  oldprice: '10.00',
  expirationtime_text: '2027-03-01 12:00:01',
} as Coupon

// The gift has the type 0, which skips the comparison of `price` with `oldprice`. Otherwise its
// remaining 0.00 would give 已使用 instead of the status text.
it.each<[what: string, type: CouponType, change: Partial<Coupon>, end: string | undefined]>([
  ['is valid until the last second', 1, {}, undefined],
  ['expired a second ago', 2, { expirationtime_text: '2027-03-01 11:59:59' }, '已过期'],
  ['is partly used', 1, { price: '2.00' }, '已使用'],
  ['is reserved for an unpaid order', 1, { status: 2, status_text: '订单待支付' }, '订单待支付'],
  ['was exchanged for a gift', 0, { price: '0.00', status: 1, status_text: '已兑换' }, '已兑换'],
])('returns why a coupon can’t be used that %s', (_, type, change, end) =>
  expect(couponEnd({ ...usable, ...change }, type)).toBe(end),
)

it('accepts a coupon for an order that exactly reaches its limit', () =>
  expect([99.99, 100].map((total) => canPay({ ...usable, limitprice: '100.00' }, 2, total))).toEqual([false, true]))

it.each<[offer: Partial<ShopCoupon>, worth: string, terms: string]>([
  [{ type: 'vip', usertype: 'discount', limit: '100.00', discount: 8.5 }, '8.5折', '满100打8.5折'],
  [{ type: 'shipping', limit: '0.00' }, '包邮', '满0元包邮'],
  [{ type: 'reduction', price: '20.00', limit: '150.00' }, '¥20', '满150减20'],
])('describes the offer %j', (offer, worth, terms) =>
  expect(shopCouponOffer(offer as ShopCoupon)).toMatchObject({ worth, terms }),
)

// 2027-02-28 plus 7 days is 2027-03-07. A `validity` of 0 means that the coupon doesn't expire.
it.each<[validity: Partial<ShopCoupon>, end: string]>([
  [{ pretype: 'fixed', enddate: '2027-04-01' }, '2027-04-01 前有效'],
  [{ pretype: 'appoint', validity: 7, createtime: Date.parse('2027-02-28T10:00') / 1000 }, '2027-03-07 前有效'],
  [{ pretype: 'appoint', validity: 0 }, '未使用前 长期 有效'],
])('describes the validity %j', (validity, end) => expect(shopCouponEnd(validity as ShopCoupon)).toBe(end))

// A reduction applies to goods and freight together: 108 − 108 leaves 0.00, but 108 − 150 is
// negative and becomes 0.01. A discount leaves the freight alone: 100 × 0.85 + 8 = 93. The value
// 10 still counts as tenths, so it takes nothing off.
it.each<[coupon: Partial<ShopCoupon> | undefined, freight: string, total: string]>([
  [undefined, '8.00', '108.00'],
  [{ type: 'reduction', price: '20.00' }, '8.00', '88.00'],
  [{ type: 'reduction', price: '108.00' }, '8.00', '0.00'],
  [{ type: 'vip', usertype: 'reduction', price: '150.00' }, '8.00', '0.01'],
  [{ type: 'discount', discount: 8.5 }, '8.00', '93.00'],
  [{ type: 'discount', discount: 85 }, '8.00', '93.00'],
  [{ type: 'discount', discount: 10 }, '8.00', '108.00'],
  [{ type: 'shipping' }, '0.00', '100.00'],
])('calculates the total with %j', (coupon, freight, total) =>
  expect(shopTotal('100.00', '8.00', coupon as ShopCoupon)).toEqual({ freight, total }),
)
