/*
 * Serves the order pages of group buying: listing and showing orders, cancelling, confirming
 * receipt, deleting, changing the address, tracking and reviewing. Actions on a single order first
 * look it up among the caller's undeleted orders. Those that change it then check its state before
 * anything is written, so a refusal leaves the order as it was. Amounts, refunds, teams and
 * parcels live in separate records and are joined to the order only when it is shown.
 */
import { LONGEST_TEXT, mostPictures } from '../../src/common/limits'
import type { GroupLogistics, GroupOrder as ShownOrder, GroupOrderGoods, GroupOrderRow } from '../../src/types/groups'
import { GroupOrderState } from '../../src/types/groups'
import type { GoodsRefundState } from '../../src/types/goods-refund'
import { OrderLineRefundStatus } from '../../src/types/order'
import { RefundState } from '../../src/types/refund'
import { Verdict } from '../../src/types/review'
import { ownRecord, paged, refuse, type Input } from '../base/call'
import { momentText, withTexts } from '../base/time'
import { ownPictures } from '../base/uploads'
import { addresses, orderAddress } from '../records/address'
import type { Call, Routes } from '../records/call'
import { payNumber } from '../records/cashier'
import { goodsRefundOf } from '../records/goods-refund'
import { addGoodsReview, goodsReviews } from '../records/goods-review'
import { soldGoods } from '../records/groups-goods'
import { completeGroupOrder, groupDays, receiveGoods } from '../records/groups-life'
import { closeGroupOrder, groupOrders, teamOf, type GroupLine, type GroupOrder } from '../records/groups'
import { firmOf, traceOf, type Parcel } from '../records/logistics'
import { refundStatus } from '../records/order-info'
import { readVerdict } from '../records/review'
import { rateShop, shopOf } from '../records/shop'

/** The orders that users have made in shops. */

const { Unpaid, Preparing, Sent, Received, Closed } = GroupOrderState

/**
 * Translates the state of a refund into what the line shows. A closed refund shows as None while
 * the order is below Completed and as Closed afterwards. The comparison relies on the numeric
 * order of GroupOrderState.
 */
function refundStatusOf(order: GroupOrder, refund?: { state: GoodsRefundState }): OrderLineRefundStatus {
  if (!refund) return OrderLineRefundStatus.None
  // Until the order is completed, the user can ask again after closing a refund.
  if (refund.state === RefundState.Closed && order.state < GroupOrderState.Completed) return OrderLineRefundStatus.None
  // If the payment service has failed, the refund stays open, because the seller still owes the money.
  return refund.state === RefundState.Failed ? OrderLineRefundStatus.Asked : refundStatus[refund.state]
}

/**
 * Joins a line with its refund and team. A line without them shows 0 for refund_status's companion
 * refund_id and for people_num, so the page gets numbers in both cases.
 */
function shownLine(order: GroupOrder, line: GroupLine): GroupOrderGoods {
  const { id, goods_id, image, title, difference, number, price, actual_payment, group_type, group_no } = line
  const refund = goodsRefundOf('groups', id)
  return {
    id,
    goods_id,
    image,
    title,
    difference,
    number,
    group_price: price,
    actual_payment,
    group_type,
    people_num: teamOf(line)?.people_num ?? 0,
    group_no,
    refund_status: refundStatusOf(order, refund),
    refund_id: refund?.id ?? 0,
  }
}

/** Short words for the states of a parcel, which the pages of these orders expect. */
const carrierWords: Record<string, string> = { 已签收: '签收', 运输中: '在途', 已揽收: '揽收' }

/**
 * A status without a short word passes through unchanged. The nodes are copied, so the trace
 * itself keeps the carrier's words.
 */
const wayOf = (parcel: Parcel) =>
  traceOf(parcel).map((node) => ({ ...node, status: carrierWords[node.status] ?? node.status }))

/**
 * The short form for the list. The detail page builds on it, so a field added here appears in both
 * answers.
 */
const shownRow = (order: GroupOrder): GroupOrderRow => ({
  id: order.id,
  order_no: order.order_no,
  state: order.state,
  createtime_text: momentText(order.createtime),
  shop_id: order.shop_id,
  shop: { shopname: shopOf(order).shopname },
  goods: order.goods.map((line) => shownLine(order, line)),
  pay: { price: order.price, freight_price: order.freight_price, discount_price: order.discount_price },
})

function shownOrder(order: GroupOrder): ShownOrder {
  const { price, order_price, address, parcel, freight_type } = order
  const { createtime, paymenttime, delivertime, taketime, dealtime } = order
  const row = shownRow(order)
  // The row is spread first because pay then replaces the row's smaller one. It has to repeat the
  // row's amounts, or the detail page would lose them. Until paymenttime is set, actual_payment is
  // 0.00 even though the price is known. Without a parcel, logistics is undefined, otherwise it is
  // the first node of the trace.
  return {
    ...row,
    pay: { ...row.pay, pay_no: payNumber(order), order_price, actual_payment: paymenttime ? price : '0.00' },
    address: orderAddress(address),
    logistics: parcel && wayOf(parcel)[0],
    freight_type,
    ...withTexts({ createtime, paymenttime, delivertime, taketime }),
    dealtime_text: momentText(dealtime),
    config: groupDays,
  }
}

/** Returns the user's orders except the deleted ones, newest first. */
const listedOrders = ({ id }: { id: number }) =>
  groupOrders()
    .filter(({ user_id, isDeleted }) => user_id === id && !isDeleted)
    .sort((one, other) => other.createtime - one.createtime || other.id - one.id)

/**
 * The search runs over the listed orders, so deleted orders and those of other users are refused
 * in the same words. The field is order_id for reviews and id elsewhere.
 */
const ownOrder = ({ input, user }: Call, field = 'id') =>
  ownRecord(listedOrders(user), input.number(field), user, '订单不存在或已删除')

/** Returns the order, and refuses it if its state has changed since the app loaded it. */
const checkState = (order: GroupOrder, refusal: string, ...states: GroupOrderState[]) =>
  states.includes(order.state) ? order : refuse(refusal)

function showParcel(call: Call): GroupLogistics {
  const { parcel } = ownOrder(call)
  // The call to refuse doesn't return, so parcel is defined from here on.
  if (!parcel) refuse('卖家还没有发货')
  const { name, logo } = firmOf(parcel.carrier)
  return {
    kuaidi: { name, logo, tel: parcel.mobile },
    express_no: parcel.number,
    express: wayOf(parcel),
  }
}

/* ---- reviews ---- */

/** The number of stars for each verdict. */
const stars: Record<Verdict, number> = { [Verdict.Good]: 5, [Verdict.Medium]: 3, [Verdict.Bad]: 1 }

/**
 * Reads the shop's stars. A missing or zero rating is refused, and anything above 5 counts as 5.
 * With 5 for service and 2 for dispatch, the service score is 3.5.
 */
function readScores(input: Input) {
  const score = (name: string) => Math.min(input.count(name, 0) || refuse('请给店铺评分'), 5)
  return {
    describe: score('describe'),
    logistics: score('logistics'),
    // The two ratings of the seller: for service and for dispatch.
    service: (score('service') + score('deliver')) / 2,
  }
}

/**
 * Stores one review for each line, rates the shop and completes the order. All input is read
 * before the first write, so a refusal halfway through the lines stores nothing.
 */
function comment(call: Call) {
  const { input, user } = call
  // Only Received is accepted. Completing the order at the end leaves that state, and this is what
  // stops a second review.
  const order = checkState(ownOrder(call, 'order_id'), '请先确认收货，每笔订单只能评价一次', Received)
  const scores = readScores(input.record('shop') ?? refuse('请给店铺评分'))
  const givenReviews = input.records('goodsList')
  const opinions = order.goods.map(({ id, goods_id, difference }) => {
    // Reviews are matched by line id, so their order in the request doesn't matter. One missing
    // line refuses the whole request, while entries for unknown lines are ignored.
    const opinion = givenReviews.find((one) => one.number('id') === id) ?? refuse('请评价每件商品')
    const state = readVerdict(opinion)
    return {
      goods_id,
      user_id: user.id,
      state,
      score: stars[state],
      content: opinion.text('comment', LONGEST_TEXT),
      difference,
      images: ownPictures(user, opinion.list('imgList'), { most: mostPictures.comment }),
    }
  })
  // The shop's reviews are counted before the new ones are added, so rateShop gets the number of
  // earlier reviews only.
  const shopReviews = goodsReviews().filter(({ goods_id }) => soldGoods(goods_id).shop_id === order.shop_id)
  rateShop(shopOf(order), scores, shopReviews.length)
  opinions.forEach(addGoodsReview)
  completeGroupOrder(order)
}

export const routes: Routes = {
  'GET /v1/vururada/groups/order/getOrderList': ({ input, user }) => {
    // State 0 means no filter and lists every state.
    const state = input.number('state')
    return paged(
      listedOrders(user)
        .filter((order) => !state || order.state === state)
        .map(shownRow),
      input,
    )
  },
  'GET /v1/vururada/groups/order/getOrderInfo': (call) => shownOrder(ownOrder(call)),
  'POST /v1/vururada/groups/order/cancelOrder': (call) =>
    closeGroupOrder(checkState(ownOrder(call), '订单已支付或已关闭，不能取消', Unpaid)),
  'POST /v1/vururada/groups/order/confirmOrder': (call) =>
    receiveGoods(checkState(ownOrder(call), '订单还没有发货，或已确认收货', Sent)),
  'POST /v1/vururada/groups/order/delOrder': (call) => {
    // Only a closed order can go. The record stays and is merely flagged, so other code that reads
    // the records still finds it.
    checkState(ownOrder(call), '只能删除已关闭的订单', Closed).isDeleted = true
  },
  'POST /v1/vururada/groups/order/editOrderAddress': (call) => {
    const order = checkState(ownOrder(call), '订单已发货或已结束，不能再修改地址', Unpaid, Preparing)
    // The order gets its own copy of the address. If it shared the record, a later edit in the
    // address book would also change where this order goes.
    order.address = { ...ownRecord(addresses(), call.input.number('address_id'), call.user, '请选择收货地址') }
  },
  'POST /v1/vururada/groups/order/getLogistics': showParcel,
  'POST /v1/vururada/groups/order/commentOrder': comment,
}
