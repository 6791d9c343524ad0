/*
 * Keeps two lists: the coupons that shops issue, and the copies that users have collected, which
 * point to an issued coupon by `coupon_id`. Collecting checks the limits and adds a copy. For an
 * order, `couponsFor` lists what fits the basket, `usableCoupon` checks the chosen copy, and
 * `spendShopCoupon` marks it as used with the order's id, by which `returnShopCoupon` finds it
 * again. Expiry is worked out on each read and never stored.
 */
import { ShopCouponState, type ShopCoupon } from '../../src/types/coupon'
import { timeFormat } from '../../src/common/time'
import { nextId, refuse } from '../base/call'
import { DAY, dayFromNow, now } from '../base/time'
import { state } from '../base/world'
import { shopOf } from './shop'

/** Coupons of the shops, for their own goods. */

interface IssuedCoupon extends Omit<ShopCoupon, 'state' | 'shop' | 'createtime'> {
  /** The shelves that the coupon is valid for; empty for the whole shop. */
  shelves: number[]
}

const typeTexts = { reduction: '满减券', discount: '折扣券', shipping: '包邮券', vip: '会员券' }

/**
 * `fields` is spread last and overrides the defaults. Those describe a coupon without a stock
 * limit (`grant` -1), collected once per user, that never expires (`validity` 0 without fixed
 * dates).
 */
const issue = (
  id: number,
  shop_id: number,
  type: IssuedCoupon['type'],
  name: string,
  fields: Partial<IssuedCoupon>,
): IssuedCoupon => ({
  id,
  shop_id,
  type,
  type_text: typeTexts[type],
  name,
  price: '0.00',
  limit: '0.00',
  discount: 0,
  grant: -1,
  surplus: 0,
  drawlimit: 1,
  pretype: 'appoint',
  startdate: '',
  enddate: '',
  validity: 0,
  shelves: [],
  ...fields,
})

const fixedDays = (from: number, to: number) =>
  ({ pretype: 'fixed', startdate: dayFromNow(from), enddate: dayFromNow(to) }) as const

export const issuedCoupons = state((): IssuedCoupon[] => [
  issue(1, 1, 'reduction', '主粮满减', { price: '20.00', limit: '150.00', shelves: [1, 2], ...fixedDays(-10, 20) }),
  issue(2, 3, 'vip', '年卡会员洗护折扣', { usertype: 'discount', discount: 8.5, limit: '100.00', validity: 30 }),
  issue(3, 1, 'shipping', '全店包邮', {}),
  issue(4, 2, 'reduction', '玩具牵引立减', { price: '10.00', limit: '59.00', validity: 15 }),
  issue(5, 4, 'discount', '营养保健折扣', { discount: 9, limit: '99.00', ...fixedDays(-40, -2) }),
  issue(6, 1, 'vip', '会员猫砂立减', {
    usertype: 'reduction',
    price: '15.00',
    limit: '99.00',
    shelves: [3],
    ...fixedDays(-1, 25),
  }),
  issue(7, 2, 'discount', '出行牵引折扣', { discount: 8.8, limit: '50.00', validity: 7 }),
  issue(8, 1, 'reduction', '新客立减', { price: '5.00', limit: '49.00', validity: 7, grant: 500, surplus: 126 }),
])

interface CollectedCoupon {
  id: number
  user_id: number
  coupon_id: number
  createtime: number
  isUsed: boolean
  /** The order that the coupon was used for. */
  order_id?: number
}

export const collectedShopCoupons = state((): CollectedCoupon[] =>
  [1, 2, 3, 4, 5].map((coupon_id) => ({
    id: coupon_id,
    user_id: 1,
    coupon_id,
    createtime: now() - 6 * DAY,
    isUsed: coupon_id === 4,
  })),
)

/**
 * Fixed coupons end by date for everyone; the others run `validity` days from collection. With 7
 * days, a copy collected 6 days ago still has one day left. For a coupon not yet collected,
 * `createtime` defaults to now, so only a fixed end date can make it expired.
 */
const isExpiredCoupon = ({ pretype, enddate, validity }: IssuedCoupon, createtime = now()) =>
  pretype === 'fixed' ? enddate < timeFormat() : validity > 0 && createtime + validity * DAY <= now()

/**
 * Used is tested first, so a spent coupon stays Used after its end date.
 */
export const stateOf = (coupon: IssuedCoupon, { isUsed, createtime }: CollectedCoupon) =>
  isUsed ? ShopCouponState.Used : isExpiredCoupon(coupon, createtime) ? ShopCouponState.Expired : ShopCouponState.Unused

/**
 * Without a user the comparison is with undefined, which gives an empty list.
 */
export const collectedCouponsOf = (user?: { id: number }) =>
  collectedShopCoupons().filter(({ user_id }) => user_id === user?.id)

/** Returns the user's unused coupon of this kind, or else a used one. */
export function collectedCoupon(user: { id: number } | undefined, coupon: IssuedCoupon): CollectedCoupon | undefined {
  const heldCoupons = collectedCouponsOf(user).filter(({ coupon_id }) => coupon_id === coupon.id)
  return heldCoupons.find(({ isUsed }) => !isUsed) ?? heldCoupons[0]
}

export const shopCoupon = (
  { shelves: _, ...coupon }: IssuedCoupon,
  state: ShopCoupon['state'],
  createtime = 0,
): ShopCoupon => ({ ...coupon, state, shop: { shopname: shopOf(coupon).shopname }, createtime })

/**
 * All checks come before `surplus` changes, so a refused request takes nothing from the stock.
 */
export function collectShopCoupon(user: { id: number }, coupon: IssuedCoupon): CollectedCoupon {
  const heldCoupons = collectedCouponsOf(user).filter(({ coupon_id }) => coupon_id === coupon.id)
  if (heldCoupons.some(({ isUsed }) => !isUsed)) refuse('您已经领取过这张优惠券')
  // Used copies count too: with a `drawlimit` of 1, a user who has spent the coupon can't collect
  // it again. 0 means no limit.
  if (coupon.drawlimit && heldCoupons.length >= coupon.drawlimit) refuse(`每人仅限领取${coupon.drawlimit}张`)
  if (isExpiredCoupon(coupon)) refuse('优惠券已过期')
  if (coupon.grant >= 0 && !coupon.surplus) refuse('优惠券已领完')
  // Only a limited coupon counts down, such as from 126 to 125; a negative `grant` leaves
  // `surplus` alone.
  if (coupon.grant >= 0) coupon.surplus -= 1
  const takenCoupon = { id: nextId(), user_id: user.id, coupon_id: coupon.id, createtime: now(), isUsed: false }
  collectedShopCoupons().push(takenCoupon)
  return takenCoupon
}

/* ---- with orders ---- */

/** Goods of one shop. `price` is their total without freight, if it is known. */
interface Basket {
  shop_id: number
  shelves: number[]
  price?: string
}

/**
 * Every shelf in the basket must be covered: a coupon for shelves 1 and 2 fits a basket from 1,
 * but not one from 1 and 3. Amounts are compared as numbers, since as text '99.00' would exceed
 * '150.00'. Without a price the minimum isn't checked.
 */
const isValidFor = (coupon: IssuedCoupon, { shop_id, shelves, price }: Basket) =>
  coupon.shop_id === shop_id &&
  (!coupon.shelves.length || shelves.every((shelf) => coupon.shelves.includes(shelf))) &&
  (price === undefined || Number(coupon.limit) <= Number(price))

/**
 * Returns the coupons for the goods, including those that the user has to collect first. Collected coupons have ids of
 * their own.
 */
export const couponsFor = (user: { id: number } | undefined, basket: Basket): ShopCoupon[] =>
  issuedCoupons()
    .filter((coupon) => isValidFor(coupon, basket))
    .flatMap((coupon) => {
      const heldCoupon = collectedCoupon(user, coupon)
      if (!heldCoupon)
        return isExpiredCoupon(coupon) || !(coupon.grant < 0 || coupon.surplus) ? [] : shopCoupon(coupon, false)
      // The copy's id replaces the coupon's, because `usableCoupon` looks up collected copies.
      return heldCoupon.isUsed || isExpiredCoupon(coupon, heldCoupon.createtime)
        ? []
        : { ...shopCoupon(coupon, true, heldCoupon.createtime), id: heldCoupon.id }
    })

/** Returns the user's coupon for the goods, and refuses one that can't be used. Id 0 stands for no coupon. */
export function usableCoupon(user: { id: number }, id: number, basket: Basket): IssuedCoupon | undefined {
  if (!id) return undefined
  // The search covers only this user's copies, so somebody else's id is refused like an unknown
  // one.
  const heldCoupon = collectedCouponsOf(user).find((row) => row.id === id) ?? refuse('优惠券不存在')
  const coupon = issuedCoupons().find((row) => row.id === heldCoupon.coupon_id)!
  if (heldCoupon.isUsed || isExpiredCoupon(coupon, heldCoupon.createtime)) refuse('优惠券已使用或已过期，请重新选择')
  return isValidFor(coupon, basket) ? coupon : refuse('优惠券不适用于该商品，请重新选择')
}

/**
 * Takes the id of a collected copy and checks nothing itself; `usableCoupon` does the checking.
 */
export function spendShopCoupon(id: number, order_id: number) {
  for (const heldCoupon of collectedShopCoupons())
    if (heldCoupon.id === id) Object.assign(heldCoupon, { isUsed: true, order_id })
}

/** Makes the coupon of a cancelled order usable again. */
export function returnShopCoupon(order_id: number) {
  // `createtime` stays as it was, so a returned coupon gains no extra days and may already have
  // expired.
  for (const heldCoupon of collectedShopCoupons())
    if (heldCoupon.order_id === order_id) Object.assign(heldCoupon, { isUsed: false, order_id: undefined })
}
