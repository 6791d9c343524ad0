/*
 * Serves refunds of goods bought in a group: listing, details, editing, closing, appeals to the
 * platform and sending parcels back. Each detail joins the stored refund with its order and the
 * bought line, and fills in the shop and the times. The changes themselves are left to the
 * functions of the refund's life cycle, after the refund has been looked up for the calling user.
 * Most routes accept only the kind `groups`, but returning a parcel and the counter cover other
 * kinds as well.
 */
import type { GoodsRefund } from '../../src/types/goods-refund'
import { RefundState } from '../../src/types/refund'
import { bcdiv } from '../../src/common/decimal'
import { canClose } from '../../src/models/refund'
import { ownRecord, paged, refuse } from '../base/call'
import { momentText } from '../base/time'
import type { Call, Routes } from '../records/call'
import { goodsRefunds, logOf, refundFacts, type KeptGoodsRefund } from '../records/goods-refund'
import {
  amountFor,
  closeGoodsRefund,
  askPlatform,
  editRefund,
  ownGoodsRefund,
  sendBack,
} from '../records/goods-refund-life'
import { groupOrders } from '../records/groups'
import { shopOf } from '../records/shop'
import type { Counter } from '../records/statistics'

/** Refunds of shops' goods that were bought in a group. */

const { Asked, Agreed, Refused, Done, Closed, Returned } = RefundState

/** Counts refunds of the points shop as well. */
export const counters: Counter = ({ id }) => ({
  order: { customer: goodsRefunds().filter((refund) => refund.user_id === id && canClose(refund)).length },
})

const config = { autoagree: 2, returntime: 7, receivingtime: 7 }

const warehouse = {
  returnName: '周师傅',
  returnPhoneNum: '021-59790233',
  returnAddr: '上海市青浦区华新镇纪鹤公路 2189 号 6 号库 退货组',
}

/**
 * Finds the order and then the line within it. If either is missing the request is refused, so
 * callers get both or nothing.
 */
function purchase({ order_id, line_id }: KeptGoodsRefund) {
  const order = groupOrders().find(({ id }) => id === order_id)
  const line = order?.goods.find(({ id }) => id === line_id)
  return order && line ? { order, line } : refuse('订单不存在')
}

function goodsRefund(refund: KeptGoodsRefund): GoodsRefund {
  const { order, line } = purchase(refund)
  // The unit price below is what was paid for the line divided by the number of pieces: 60 paid
  // for 3 pieces gives 20 each.
  const { image, title, difference, actual_payment, number, freight_price } = line
  // `times` is indexed by `RefundState`. A state that the refund has not reached has no entry, so
  // its numeric field falls back to 0.
  const { state, images, refusal, times } = refund
  return {
    ...refundFacts(refund),
    state,
    images,
    order_type: 'groups',
    // The price after the coupon, since no more than that can be refunded.
    goods: { image, title, difference, price: bcdiv(actual_payment, number), number, freight_price },
    goods_number: order.goods.length,
    freight_type: order.freight_type,
    shop: { id: order.shop_id, shopname: shopOf(order).shopname },
    createtime: times[Asked] ?? 0,
    agreetime: times[Agreed] ?? 0,
    returntime: times[Returned] ?? 0,
    rejecttime_text: momentText(times[Refused]),
    completetime_text: momentText(times[Done]),
    closingtime_text: momentText(times[Closed]),
    config,
    shopConfig: warehouse,
    refuse_content: refusal,
  }
}

/**
 * Fixes the kind, so a refund of another kind does not get into the routes that read a group
 * order.
 */
const ownRefund = (call: Call) => ownGoodsRefund(call, 'groups')

function edit(call: Call) {
  const refund = ownRefund(call)
  const { order, line } = purchase(refund)
  // The new amount is worked out from the bought line, the requested price and the refund's
  // present price before the refund is edited.
  editRefund(call, refund, amountFor(order, line, call.input.text('price'), refund.price))
  return refund.id
}

/** Also accepts parcels that go back to the points shop. */
function returnGoods(call: Call) {
  // Looks among refunds of every kind and checks only the owner. `ownRefund` would limit it to
  // groups.
  const refund = ownRecord(goodsRefunds(), call.input.number('id'), call.user)
  sendBack(call, refund)
  return refund.id
}

export const routes: Routes = {
  'POST /v1/vururada/refund/refundList': ({ input, user }) =>
    paged(
      goodsRefunds()
        .filter(({ kind, user_id }) => kind === 'groups' && user_id === user.id)
        .map(goodsRefund),
      input,
    ),
  'GET /v1/vururada/refund/getRefundInfo': (call) => goodsRefund(ownRefund(call)),
  'GET /v1/vururada/refund/closeRefund': (call) => closeGoodsRefund(ownRefund(call)),
  'GET /v1/vururada/refund/arbitrationRefund': (call) => askPlatform(ownRefund(call)),
  'POST /v1/vururada/refund/toExpress': returnGoods,
  'POST /v1/vururada/refund/editRefund': edit,
  'GET /v1/vururada/refund/getRefundLog': (call) => logOf(ownRefund(call)),
}
