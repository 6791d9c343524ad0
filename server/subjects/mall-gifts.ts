/*
 * Exchanges vouchers for gifts and keeps the resulting orders. An exchange stores the voucher's id
 * in the order and marks the voucher as used; `giveBack` goes the other way and is handed to
 * `mallRoutes` together with the order list. The rest of the order handling is shared with other
 * malls through the records.
 */
import { PointsOrderState } from '../../src/types/mall'
import { refuse } from '../base/call'
import { state } from '../base/world'
import type { Call, Routes } from '../records/call'
import { coupons, CouponStatus, usableCoupons } from '../records/coupon'
import { countOrders, newOrder, receiveOrder, seededOrder, sendGoods, type KeptMallOrder } from '../records/mall'
import { deliveryAddress, mallRoutes, findOffer, ownMallOrder } from '../records/mall-calls'
import type { Counter } from '../records/statistics'
import { giftCategories, giftPurchases, gifts } from '../seeds/mall'

/** Gifts are exchanged for vouchers. */

interface GiftOrder extends KeptMallOrder {
  /** The voucher that the gift was exchanged for. */
  coupon_id: number
}

const giftOrders = state((): GiftOrder[] =>
  giftPurchases.map(({ coupon_id, ...purchase }, at) => ({ ...seededOrder('welfaremall', at, purchase), coupon_id })),
)

export const counters: Counter = (user) => countOrders(giftOrders(), user)

function exchange(call: Call) {
  const { input, user } = call
  const gift = findOffer(gifts, input.number('goods_id'))
  // Only coupons of type 0 count as vouchers. The search covers this user's usable ones, so a
  // foreign, used or unknown id ends in the same refusal.
  const voucher = usableCoupons(user).find(({ id, type }) => !type && id === input.number('coupon_id'))
  if (!voucher) refuse('兑换券已使用或已过期，请换一张')
  // The address is resolved before the voucher changes, so a refusal here leaves the voucher
  // usable.
  const order = { ...newOrder('welfaremall', user, gift, deliveryAddress(call, 'addressid')), coupon_id: voucher.id }
  voucher.status = CouponStatus.Used
  giftOrders().push(order)
  sendGoods(order)
}

function giveBack({ coupon_id }: GiftOrder) {
  // Searches all coupons, because the used voucher is no longer among the usable ones.
  const voucher = coupons().find(({ id }) => id === coupon_id)
  if (voucher) voucher.status = CouponStatus.Held
}

export const routes: Routes = {
  ...mallRoutes({
    mall: 'welfaremall',
    calls: ['getOrderList', 'getOrderInfo'],
    categories: giftCategories,
    offers: gifts,
    orders: giftOrders,
    goods: () => ({}),
    order: () => ({ isorderaddtips: 0 }),
    giveBack,
  }),
  'POST /v1/rededa.welfaremall.order/addOrder': exchange,
  'POST /v1/rededa.welfaremall.order/confirmOrder': (call) =>
    receiveOrder(ownMallOrder(giftOrders(), call, 'confirm'), PointsOrderState.Completed),
}
