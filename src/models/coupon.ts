import { bcadd, bcdiv, bcmul, bcsub } from '@/common/decimal'
import { money, type Decimal } from '@/common/number'
import { DAY, platformDay, platformTime, toTimestamp } from '@/common/time'
import { CouponType, type Coupon, type ShopCoupon } from '@/types/coupon'

const isRunOut = ({ expirationtime_text }: Coupon) => expirationtime_text <= platformTime()

/** Returns whether the coupon can currently be used for an order with this total. */
export const canPay = (coupon: Coupon, type: CouponType, total: number | string) =>
  coupon.status === 0 && !isRunOut(coupon) && (type === CouponType.Plain || Number(coupon.limitprice) <= Number(total))

export const couponTitle = ({ title, limitprice }: Coupon, type: CouponType) =>
  ['限福利商城兑换使用', title, `满${limitprice}元可用`][type]

/** Returns why a coupon can't be used, or `undefined` if it can. */
export function couponEnd(coupon: Coupon, type: CouponType): string | undefined {
  if (type && Number(coupon.price) !== Number(coupon.oldprice)) return '已使用'
  if (coupon.status) return coupon.status_text
  return isRunOut(coupon) ? '已过期' : undefined
}

/* ---- coupons of shops ---- */

/** Returns the effect of a coupon. "vip" coupons have it in `usertype`. */
const kindOf = ({ type, usertype }: Pick<ShopCoupon, 'type' | 'usertype'>) => (type === 'vip' ? usertype : type)

/** Returns the texts for a coupon's offer: its value, and its terms with the minimum amount. */
export function shopCouponOffer({ type, usertype, price, limit, discount }: ShopCoupon) {
  const condition = `满${Number(limit)}`
  switch (kindOf({ type, usertype })) {
    case 'reduction':
      return { kind: 'reduction', worth: `¥${Number(price)}`, terms: `${condition}减${Number(price)}` }
    case 'discount':
      return { kind: 'discount', worth: `${discount}折`, terms: `${condition}打${discount}折` }
    default:
      return { kind: 'shipping', worth: '包邮', terms: `${condition}元包邮` }
  }
}

/** Returns the expiry text of a claimed coupon. */
export function shopCouponEnd({ pretype, enddate, validity, createtime }: ShopCoupon): string {
  if (pretype === 'fixed') return `${enddate} 前有效`
  return validity ? `${platformDay(toTimestamp(createtime) + validity * DAY * 1000)} 前有效` : '未使用前 长期 有效'
}

/** Returns the period of validity of a coupon that isn't claimed yet. */
export function shopCouponTerms({ pretype, startdate, enddate, validity }: ShopCoupon): string[] {
  if (pretype === 'fixed') return [`生效 ${startdate}`, `结束 ${enddate}`]
  return [validity ? `领取后 ${validity} 天有效` : '未使用前 永久 有效']
}

/** Returns how many coupons are left, and how many each user can claim. */
export const shopCouponIssue = ({ grant, surplus, drawlimit }: ShopCoupon): string[] => [
  ...(grant === -1 ? [] : [`目前仅剩余 ${surplus} 张`]),
  ...(drawlimit ? [`每人仅限领取 ${drawlimit} 张`] : []),
]

/** Returns the total of a shop's goods and the freight, after an optional coupon of the shop. */
export function shopTotal(
  price: Decimal,
  freight: Decimal,
  coupon?: Pick<ShopCoupon, 'type' | 'usertype' | 'price' | 'discount'>,
): { freight: string; total: string } {
  const fullPrice = { freight: money(freight), total: money(bcadd(price, freight)) }
  switch (coupon && kindOf(coupon)) {
    case 'reduction': {
      const total = bcsub(fullPrice.total, coupon!.price)
      // If the coupon exceeds the total, 0.01 remains to pay. If it equals the total, nothing remains.
      return { ...fullPrice, total: money(Number(total) < 0 ? '0.01' : total) }
    }
    case 'discount': {
      // 8.5 and 85 both mean that the user pays 85 per cent.
      const share = bcdiv(coupon!.discount, coupon!.discount > 10 ? 100 : 10)
      return { ...fullPrice, total: money(bcadd(bcmul(price, share), freight)) }
    }
    case 'shipping':
      return { freight: money(0), total: money(price) }
    default:
      return fullPrice
  }
}
