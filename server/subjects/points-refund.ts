/*
 * Handles the requests about goods bought with points that are sent back: applying, viewing,
 * editing, closing, asking the platform and reporting the parcel. Handlers first look up the
 * user's own order or refund, then pass it to the shared functions for goods refunds under the
 * kind 'integral'. The order's state is changed here, alongside the refund, both when applying and
 * when closing. For reading, `pointsRefund` joins the kept refund with the goods of its order into
 * the shape that the app expects.
 */
import { mostLetters } from '../../src/common/limits'
import { PointsOrderState } from '../../src/types/mall'
import {
  PointsRefundState,
  type PointsRefund,
  type PointsRefundForm,
  type ReturnShipmentInfo,
} from '../../src/types/points-refund'
import { RefundState } from '../../src/types/refund'
import { lettersLeft } from '../../src/common/letters'
import { goodsRefundChoices } from '../../src/models/goods-refund'
import { isRefundedAtOnce } from '../../src/models/points-refund'
import { ownRecord, paged, refuse } from '../base/call'
import { momentText } from '../base/time'
import type { Call, Routes } from '../records/call'
import { vuruRadaConfig } from '../records/config'
import { goodsRefundOf, logOf, refundablePointsOrder, refundFacts, type KeptGoodsRefund } from '../records/goods-refund'
import {
  applyForRefund,
  awaitSeller,
  closeGoodsRefund,
  askPlatform,
  editRefund,
  ownGoodsRefund,
  payBack,
  refusalOf,
  sendBack,
} from '../records/goods-refund-life'
import { firmName, traceOf } from '../records/logistics'
import { pointsOrders } from '../records/points-order'

/** Refunds of the points shop. */

const { Asked, Agreed, Returned } = RefundState

/** Returns the choices with these ids, which are their positions. */
const options = (name: keyof typeof goodsRefundChoices, ids: number[]) =>
  ids.map((id) => ({ id, name: goodsRefundChoices[name][id]! }))

/**
 * The numbers index the lists in `goodsRefundChoices`, so inserting an entry there before the end
 * would shift the choices offered here. Reason 0 is offered in both cases, reason 2 only under
 * `noship`.
 */
const form = (): PointsRefundForm => ({
  expressType: options('expressType', [0, 1]),
  noShipType: options('type', [0]),
  shipType: options('type', [0, 1]),
  noship: options('reason', [0, 2]),
  ship: options('reason', [0, 1, 3, 4, 5, 6]),
})

/** Returns the state for the app. Until the goods have arrived, they count as still to be returned. */
const stateOf = ({ state, parcel }: KeptGoodsRefund): PointsRefundState =>
  state === Agreed || (state === Returned && !parcel?.arrivedtime) ? PointsRefundState.Returning : state

/**
 * Searches by id alone, without looking at the user. The refunds passed in here come from
 * `ownRefund`.
 */
const orderOf = ({ order_id }: KeptGoodsRefund) =>
  pointsOrders().find(({ id }) => id === order_id) ?? refuse('订单不存在')

function goodsOf(refund: KeptGoodsRefund) {
  const { image, title, difference } = orderOf(refund).goods
  return { image, title, difference }
}

/**
 * Fields after the spread win over any of the same name in `refundFacts`. `times` is indexed by
 * refund state, and a moment that hasn't come yet is sent as 0, such as `treatreturnime` before
 * the seller has agreed.
 */
const pointsRefund = (refund: KeptGoodsRefund): PointsRefund => ({
  ...refundFacts(refund),
  order_id: refund.order_id,
  state: stateOf(refund),
  integral: refund.integral,
  images: refund.images.join(','),
  refusereason: refund.refusal,
  refuse_content: refund.refusal,
  agreetime_text: momentText(refund.times[Agreed]),
  integrationtime: refund.times[Asked] ?? 0,
  treatreturnime: refund.times[Agreed] ?? 0,
  signofftime: refund.parcel?.arrivedtime ?? 0,
  goods: goodsOf(refund),
})

const ownRefund = (call: Call) => ownGoodsRefund(call, 'integral')
const ownOrder = ({ input, user }: Call) => ownRecord(pointsOrders(), input.number('order_id'), user)

/**
 * The order is changed only after `applyForRefund` has returned, so a refused application leaves
 * it as it was.
 */
function apply(call: Call) {
  const order = ownOrder(call)
  if (order.state === PointsOrderState.Cancelled) refuse('订单已取消，积分和现金已退回')
  if (!order.paymenttime) refuse('订单还未支付，可以直接取消')
  if (!call.input.text('refund_content')) refuse('请填写退款理由')
  const refund = applyForRefund(call, refundablePointsOrder(order))
  // The old state must be saved before it is overwritten, since the check for an immediate refund
  // needs the state from before the application.
  order.oldstate = order.state
  order.state = PointsOrderState.Refunding
  const limit = vuruRadaConfig().config.integral_order_lessmoney_autorefund
  // Both conditions must hold for paying back at once: the rule on old state, price and limit, and
  // no refusal from `refusalOf`. Otherwise the refund waits for the seller.
  if (isRefundedAtOnce(order.oldstate, order.price, limit) && !refusalOf(refund)) payBack(refund)
  else awaitSeller(refund)
}

function close(call: Call) {
  const refund = ownRefund(call)
  closeGoodsRefund(refund)
  // The order becomes `Kept` rather than returning to `oldstate`.
  orderOf(refund).state = PointsOrderState.Kept
}

/* ---- the parcel ---- */

/** Returns the refund of the order in the request. The returned parcel has the same id. */
const refundOfOrder = (call: Call) => goodsRefundOf('integral', ownOrder(call).goods.id) ?? refuse('该订单没有申请退款')

function reportParcel(call: Call) {
  // A result of 0 passes, so a text that just uses up the limit is accepted.
  if (lettersLeft(mostLetters.reason, call.input.text('remarks')) < 0) refuse(`补充描述不能超过${mostLetters.reason}字`)
  sendBack(call, refundOfOrder(call))
}

/** Escapes all characters outside ASCII, as carriers do. */
const escapeText = (text: string) =>
  text.replace(/[^\0-~]/g, (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`)

function shipment(call: Call): ReturnShipmentInfo {
  // The default is evaluated only if `parcel` is undefined, so the lines below can rely on a
  // parcel.
  const { parcel = refuse('还没有填写退货物流') } = ownRefund(call)
  const { number, mobile } = parcel
  return { com_text: firmName(parcel), express_no: number, mobile, data: escapeText(JSON.stringify(traceOf(parcel))) }
}

export const routes: Routes = {
  'GET /v1/rededa.integral.refund/getRefundFormData': form,
  'POST /v1/rededa.integral.refund/applyRefund': apply,
  'GET /v1/rededa.integral.refund/detail': (call) => pointsRefund(ownRefund(call)),
  'GET /v1/rededa.integral.refund/closeRefund': close,
  'POST /v1/rededa.integral.refund/closeRefund': close,
  'GET /v1/rededa.store.order.refund/arbitrationrefund': (call) => askPlatform(ownRefund(call)),
  'POST /v1/rededa.integral.refund/editRefund': (call) => editRefund(call, ownRefund(call)),
  'GET /v1/rededa.integral.refundrecord/list': (call) =>
    logOf(ownRefund(call)).map(({ name, avatar, ...step }) => ({
      ...step,
      user: { nickname: name, chatavatar: avatar },
    })),

  'POST /v1/rededa.integral.express/applyExpress': reportParcel,
  'GET /v1/rededa.integral.express/index': (call) => {
    const refund = refundOfOrder(call)
    // An order has at most one entry here. A refund without a parcel gives an empty page, while an
    // order without a refund is refused by `refundOfOrder`.
    return paged(refund.parcel ? [{ id: refund.id }] : [], call.input)
  },
  'GET /v1/rededa.integral.express/detail': shipment,
}
