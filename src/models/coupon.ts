import { bcadd, bcdiv, bcmul, bcsub } from '@/common/decimal'
import { money, type Decimal } from '@/common/number'
import { DAY, platformDay, platformTime } from '@/common/time'
import { CouponType, type Coupon, type ShopCoupon } from '@/types/coupon'

const isRunOut = ({ expirationtime_text }: Coupon) => expirationtime_text <= platformTime()

/** Whether the coupon can be used for an order of that total, today. */
export const canPay = (coupon: Coupon, type: CouponType, total: number | string) =>
  coupon.status === 0 && !isRunOut(coupon) && (type === CouponType.Plain || Number(coupon.limitprice) <= Number(total))

export const couponTitle = ({ title, limitprice }: Coupon, type: CouponType) =>
  ['限福利商城兑换使用', title, `满${limitprice}元可用`][type]

/** Why a coupon can't be used any more; nothing while it can. */
export function couponEnd(coupon: Coupon, type: CouponType): string | undefined {
  if (type && Number(coupon.price) !== Number(coupon.oldprice)) return '已使用'
  if (coupon.status) return coupon.status_text
  return isRunOut(coupon) ? '已过期' : undefined
}

/* ---- coupons of shops ---- */

/** A coupon for members works as its `usertype` says. */
const kindOf = ({ type, usertype }: Pick<ShopCoupon, 'type' | 'usertype'>) => (type === 'vip' ? usertype : type)

/** The offer of a coupon: what it takes off, in large letters, and its terms with the least order. */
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

/** Until when a taken coupon can be used. */
export function shopCouponEnd({ pretype, enddate, validity, createtime }: ShopCoupon): string {
  if (pretype === 'fixed') return `${enddate} 前有效`
  return validity ? `${platformDay(createtime + validity * DAY)} 前有效` : '未使用前 长期 有效'
}

/** When a coupon can be used that isn't taken yet. */
export function shopCouponTerms({ pretype, startdate, enddate, validity }: ShopCoupon): string[] {
  if (pretype === 'fixed') return [`生效 ${startdate}`, `结束 ${enddate}`]
  return [validity ? `领取后 ${validity} 天有效` : '未使用前 永久 有效']
}

/** How many coupons are left, and how many each user can take. */
export const shopCouponIssue = ({ grant, surplus, drawlimit }: ShopCoupon): string[] => [
  ...(grant === -1 ? [] : [`目前仅剩余 ${surplus} 张`]),
  ...(drawlimit ? [`每人仅限领取 ${drawlimit} 张`] : []),
]

/** The sum of a shop's goods and their freight, with a coupon of that shop or without one. */
export function shopTotal(
  price: Decimal,
  freight: Decimal,
  coupon?: Pick<ShopCoupon, 'type' | 'usertype' | 'price' | 'discount'>,
): { freight: string; total: string } {
  const fullPrice = { freight: money(freight), total: money(bcadd(price, freight)) }
  switch (coupon && kindOf(coupon)) {
    case 'reduction': {
      const total = bcsub(fullPrice.total, coupon!.price)
      // A coupon of more than the sum leaves a cent to pay, one of just the sum nothing.
      return { ...fullPrice, total: money(Number(total) < 0 ? '0.01' : total) }
    }
    case 'discount': {
      // A discount of 8.5 or 85 leaves 85 per cent of the price.
      const share = bcdiv(coupon!.discount, coupon!.discount > 10 ? 100 : 10)
      return { ...fullPrice, total: money(bcadd(bcmul(price, share), freight)) }
    }
    case 'shipping':
      return { freight: money(0), total: money(price) }
    default:
      return fullPrice
  }
}
