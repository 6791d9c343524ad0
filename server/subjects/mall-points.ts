/*
 * Exchanges points, for some offers together with money, for coupons or goods. A coupon is settled
 * on the spot and leaves no order. Goods get an order first, so that the charge can refer to its
 * id, and are sent at once only if no money is due. A cancellation takes the reverse path through
 * `giveBack`, which `mallRoutes` receives along with the orders.
 */
import { CouponType } from '../../src/types/coupon'
import type { PointsRedeemResult } from '../../src/types/mall'
import { isDueMallOrder } from '../../src/models/mall'
import { ownRecord } from '../base/call'
import type { Account } from '../records/account'
import type { Call, Routes } from '../records/call'
import { giveCoupon } from '../records/coupon'
import { goodsRefundOf } from '../records/goods-refund'
import { firmName, traceOf } from '../records/logistics'
import { countOrders, notifyBuyer, sendGoods } from '../records/mall'
import { deliveryAddress, mallRoutes, findOffer } from '../records/mall-calls'
import { changePoints } from '../records/points'
import { orderForPoints, pointsOrders, type PointsOrder } from '../records/points-order'
import type { Counter } from '../records/statistics'
import { changeBalance } from '../records/wallet'
import { pointsCategories, pointsOffers } from '../seeds/mall'

export const counters: Counter = (user) => countOrders(pointsOrders(), user)

function exchange(call: Call): PointsRedeemResult {
  const { input, user } = call
  const offer = findOffer(pointsOffers, input.number('good_id'))
  // An offer that costs no points skips the charge and so adds no entry of 0 to the history.
  const spend = (order_id?: number) =>
    offer.integral && changePoints(user, -offer.integral, `兑换${offer.title}`, order_id)
  if (offer.coupon) {
    // The charge comes first, so that a refused one gives no coupon away.
    spend()
    giveCoupon(user.id, CouponType.Plain, offer.coupon)
    return { type: 'coupon', integral: true, order_id: 0 }
  }
  // Finding the offer and the address precedes the charge, and the order joins the list only after
  // it. A refusal at any of these steps therefore leaves no half-made exchange.
  const order = orderForPoints(user, offer, deliveryAddress(call))
  spend(order.id)
  pointsOrders().push(order)
  // An order with money due waits for its payment before it is sent.
  if (!isDueMallOrder(order)) sendGoods(order)
  return { type: 'good', integral: !isDueMallOrder(order), order_id: order.id }
}

/** Refunds a cancelled order. Payment services return money by themselves. */
function giveBack(order: PointsOrder, user: Account) {
  const { id, title, integral, price, paymenttime, payway } = order
  if (integral) changePoints(user, integral, `取消兑换${title}`, id)
  // Nothing more to return without a payment or a price. `Number` matters for a price in text:
  // '0.00' would count as true, but 0 doesn't.
  if (!paymenttime || !Number(price)) return
  if (payway) notifyBuyer(order, '订单已取消', `${price} 元将原路退回，请留意支付账户`)
  else changeBalance(user, price, { type: 'refund', memo: '取消兑换，退款到余额', service_ids: '' })
}

export const routes: Routes = {
  ...mallRoutes({
    mall: 'integral',
    calls: ['index', 'detail'],
    categories: pointsCategories,
    offers: pointsOffers,
    orders: pointsOrders,
    goods: ({ integral, price, oldprice }) => ({ integral, price, oldprice }),
    order({ price, integral, oldstate, goods }: PointsOrder) {
      // The app gets just the id of a refund, or undefined if there is none.
      const refund = goodsRefundOf('integral', goods.id)
      return { price, integral, oldstate, refund: refund && { id: refund.id } }
    },
    giveBack,
  }),
  'POST /v1/rededa.integral.order/addOrder': exchange,

  'GET /v1/rededa.integral.kuaidi/getExpressByOrderId': ({ input, user }) => {
    const { parcel } = ownRecord(pointsOrders(), input.number('order_id'), user)
    // The parcel exists only once the goods were sent.
    if (!parcel) return { express_no: '' }
    const { number, mobile } = parcel
    return { express_no: number, com_text: firmName(parcel), kuaidis: { tel: mobile }, data: traceOf(parcel) }
  },
}
