/*
 * Lists the coupons a user holds, shows a coupon with the goods it covers, and lets users collect
 * it. Issued and collected coupons are separate records linked by coupon_id. The list by state and
 * the counter of unused coupons both use the same join of the two, so they agree.
 */
import { ShopCouponState } from '../../src/types/coupon'
import { paged, pageOf, refuse, type Input } from '../base/call'
import type { Call, Routes } from '../records/call'
import {
  couponsFor,
  collectedCoupon,
  collectedCouponsOf,
  issuedCoupons,
  shopCoupon,
  stateOf,
  collectShopCoupon,
} from '../records/shop-coupon'
import { goodsRow, shopGoods } from '../records/shop-goods'
import type { Counter } from '../records/statistics'

const ownCoupons = (user: { id: number }) =>
  collectedCouponsOf(user).flatMap((heldCoupon) => {
    // A collected coupon whose issued one is gone gives an empty array, which flatMap drops.
    const coupons = issuedCoupons().filter(({ id }) => id === heldCoupon.coupon_id)
    return coupons.map((coupon) => shopCoupon(coupon, stateOf(coupon, heldCoupon), heldCoupon.createtime))
  })

const couponsInState = (user: { id: number }, state: number) =>
  ownCoupons(user).filter((coupon) => coupon.state === state)

export const counters: Counter = (user) => ({
  dynamic: { coupon: couponsInState(user, ShopCouponState.Unused).length },
})

const namedCoupon = (input: Input) =>
  issuedCoupons().find(({ id }) => id === input.number('id')) ?? refuse('优惠券不存在')

function showCoupon({ input, visitor }: Call) {
  const coupon = namedCoupon(input)
  const { shop_id, shelves } = coupon
  // An empty list of shelves means that the coupon covers the whole shop. With shelves 3 and 5,
  // goods of the same shop on shelf 4 are left out.
  const goods = shopGoods().filter(
    (goods) => goods.shop_id === shop_id && (!shelves.length || shelves.includes(goods.shop_category_id)),
  )
  return {
    coupon: shopCoupon(coupon, Boolean(collectedCoupon(visitor, coupon))),
    goods: pageOf(goods, input, goodsRow),
  }
}

export const routes: Routes = {
  'GET /v1/vururada/coupon/getMyList': ({ user, input }) => paged(couponsInState(user, input.number('state')), input),
  'GET /v1/vururada/coupon/apply': showCoupon,
  'POST /v1/vururada/coupon/query': ({ visitor, input }) =>
    couponsFor(visitor, {
      shop_id: input.number('shop_id'),
      shelves: input.list('shop_category_id').map(Number),
      price: input.text('price'),
    }),
  'POST /v1/vururada/coupon/receive': ({ user, input }) => ({
    id: collectShopCoupon(user, namedCoupon(input)).id,
    msg: '领取成功',
  }),
}
