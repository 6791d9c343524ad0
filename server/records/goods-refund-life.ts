import { mostPictures } from '../../src/common/limits'
import type { GoodsRefundInput } from '../../src/types/goods-refund'
import { PointsOrderState } from '../../src/types/mall'
import { RefundState } from '../../src/types/refund'
import { bcadd } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { goodsRefundChoices } from '../../src/models/goods-refund'
import { canClose, canEdit } from '../../src/models/refund'
import { parseAmount } from '../../src/models/wallet'
import { nextId, ownRecord, refuse } from '../base/call'
import { DAY, now } from '../base/time'
import { ownPictures } from '../base/uploads'
import { later } from '../base/world'
import { accountById } from './account'
import type { Call } from './call'
import {
  markReturned,
  goodsRefundOf,
  goodsRefunds,
  refundableLine,
  changeState,
  type KeptGoodsRefund,
  type RefundableLine,
} from './goods-refund'
import { dropLine, groupOrders, type GroupLine, type GroupOrder } from './groups'
import { firmOf, turnBack } from './logistics'
import { notify } from './notice'
import { changePoints } from './points'
import { pointsOrders, type PointsOrder } from './points-order'
import { changeBalance } from './wallet'

const SELLER_SECONDS = 25
const CARRIER_SECONDS = 15
const PAYBACK_SECONDS = 15

const { Asked, Agreed, Refused, Judged, Done, Closed, Returned, Paying } = RefundState

/* ---- steps of sellers, carriers and payment services ---- */

const pageOf = ({ kind, id, order_id }: KeptGoodsRefund) =>
  kind === 'integral'
    ? `/pages/petservices/refund/integral/refund_detail?id=${order_id}`
    : `/pages/user/refund/details?id=${id}`

function pictureOf({ kind, line_id }: KeptGoodsRefund) {
  const goods =
    kind === 'integral' ? pointsOrders().map((order) => order.goods) : groupOrders().flatMap((order) => order.goods)
  return goods.find(({ id }) => id === line_id)?.image
}

function notifyUser(refund: KeptGoodsRefund, title: string) {
  notify(refund.user_id, 'order', {
    title,
    image: pictureOf(refund),
    content: refund.log[0]!.content,
    url: pageOf(refund),
    modules: `${refund.kind}refund`,
    modules_id: refund.id,
  })
}

const findOrder = <Order extends { id: number }>(orders: Order[], { order_id }: Pick<RefundableLine, 'order_id'>) =>
  orders.find(({ id }) => id === order_id)!

const orderOf = (lot: Pick<RefundableLine, 'kind' | 'order_id'>) =>
  lot.kind === 'integral' ? findOrder(pointsOrders(), lot) : findOrder(groupOrders(), lot)

type SentOrder = Pick<PointsOrder | GroupOrder, 'taketime' | 'parcel'>

/** Returns whether the parcel has arrived or the user has confirmed it. Until then the seller can stop the parcel. */
const hasArrived = ({ taketime, parcel }: SentOrder) => Boolean(taketime || (parcel?.arrivedtime && !parcel.isStopped))

/**
 * Completes a refund. Points are returned, and money only if it goes to the balance. Payment services return it by
 * themselves.
 */
function completeRefund(refund: KeptGoodsRefund, isToBalance: boolean) {
  const { id, kind, order_id, line_id, user_id, price, integral } = refund
  changeState(refund, Done)
  if (kind === 'integral') findOrder(pointsOrders(), refund).state = PointsOrderState.Refunded
  else dropLine(findOrder(groupOrders(), refund), line_id)
  const user = accountById(user_id)
  if (!user) return
  if (integral) changePoints(user, integral, '退还积分', order_id)
  if (isToBalance && Number(price))
    changeBalance(user, price, { type: 'refund', memo: '退款到余额', service_ids: `${kind}:${id}` })
  notifyUser(refund, isToBalance && Number(price) ? '退款已到余额' : '退款已到账')
}

/**
 * Returns points and money to where they came from, and turns back goods that are still on their way. Payment services
 * take some seconds.
 */
export function payBack(refund: KeptGoodsRefund) {
  const { payway, parcel } = orderOf(refund)
  if (parcel && !parcel.arrivedtime) turnBack(parcel)
  if (!payway) return completeRefund(refund, true)
  changeState(refund, Paying)
  notifyUser(refund, '退款申请已通过')
  later(PAYBACK_SECONDS, () => completeRefund(refund, false))
}

/** For how many days after receipt the points shop takes goods back. */
const RETURN_DAYS = 7

/** Returns why the refund can't be granted. This depends on where the goods are, whatever the user states. */
export function refusalOf(refund: KeptGoodsRefund): string | undefined {
  const order = orderOf(refund)
  if (!hasArrived(order)) return undefined
  if (!refund.expressType) return '物流显示包裹已签收，没有收到请联系客服'
  if (!Number(refund.price) && Number(order.price)) return '退款金额为0元，请修改申请'
  const askedtime = refund.log.at(-1)!.createtime
  const isLate = refund.kind === 'integral' && askedtime > order.taketime + RETURN_DAYS * DAY
  return isLate ? `签收已超过${RETURN_DAYS}天` : undefined
}

/**
 * Decides a refund as the seller or the platform. Goods that have arrived must be sent back before the money is
 * returned, whatever the reason for the refund.
 */
function decide(refund: KeptGoodsRefund, refusal = refusalOf(refund)) {
  const decider = refund.state === Judged ? '平台' : '商家'
  if (refusal) {
    refund.refusal = refusal
    changeState(refund, Refused)
    return notifyUser(refund, `${decider}拒绝了退款`)
  }
  if (!hasArrived(orderOf(refund))) return payBack(refund)
  refund.type = 1
  changeState(refund, Agreed)
  notifyUser(refund, `${decider}已同意退货`)
}

/**
 * Lets the seller decide after some seconds. An application that contains 驳回 is refused, so that refusals can be tried
 * out.
 */
export const awaitSeller = (refund: KeptGoodsRefund) =>
  later(SELLER_SECONDS, () => {
    if (refund.state !== Asked) return
    decide(refund, refund.refund_content.includes('驳回') ? '商品已拆封使用，影响二次销售。' : undefined)
  })

/* ---- steps of the user ---- */

function readReasons({ input, user }: Call, keptPictures: string[] = []): GoodsRefundInput {
  const choice = (name: keyof typeof goodsRefundChoices, refusal: string) => {
    const position = input.number(name, -1)
    return position in goodsRefundChoices[name] ? position : refuse(refusal)
  }
  return {
    expressType: choice('expressType', '请选择物流状态'),
    type: choice('type', '请选择退款类型'),
    reason: choice('reason', '请选择退款原因'),
    refund_content: input.text('refund_content'),
    images: ownPictures(user, input.list('images'), { most: mostPictures.reason, kept: keptPictures }),
  }
}

const newRefund = (lot: RefundableLine, user_id: number, reasons: GoodsRefundInput): KeptGoodsRefund => ({
  ...lot,
  ...reasons,
  id: nextId(),
  user_id,
  state: Asked,
  times: {},
  refusal: '',
  log: [],
})

export function applyForRefund(call: Call, line: RefundableLine): KeptGoodsRefund {
  const earlierRefund = goodsRefundOf(line.kind, line.line_id)
  if (earlierRefund && earlierRefund.state !== Closed) refuse('该商品已申请退款，请勿重复提交')
  const refund = newRefund(line, call.user.id, readReasons(call))
  changeState(refund, Asked)
  goodsRefunds().unshift(refund)
  // The user sent the goods back before closing the last refund, and can't send them twice.
  if (earlierRefund?.parcel) {
    Object.assign(refund, { parcel: earlierRefund.parcel, freight: earlierRefund.freight })
    awaitReturn(refund)
  }
  return refund
}

/** Returns the user's refund with the id in the request. */
export const ownGoodsRefund = ({ input, user }: Call, kind: KeptGoodsRefund['kind']): KeptGoodsRefund =>
  ownRecord(
    goodsRefunds().filter((refund) => refund.kind === kind),
    input.number('id'),
    user,
  )

/** Changes an application, which the seller then decides again. */
export function editRefund(call: Call, refund: KeptGoodsRefund, price = refund.price) {
  if (!canEdit(refund)) refuse('退款状态已变更，不能再修改申请')
  Object.assign(refund, readReasons(call, refund.images), { price })
  changeState(refund, Asked)
  awaitSeller(refund)
}

export function closeGoodsRefund(refund: KeptGoodsRefund) {
  if (!canClose(refund)) refuse('退款已结束，不能关闭')
  // After a shop's order is completed, the user couldn't apply again for goods that were sent back.
  if (refund.kind === 'groups' && refund.state === Returned) refuse('商品已寄回，卖家签收后退款')
  changeState(refund, Closed)
}

/** Asks the platform to decide after the seller has refused. */
export function askPlatform(refund: KeptGoodsRefund) {
  if (refund.state !== Refused) refuse('退款状态已变更，不能申请平台介入')
  changeState(refund, Judged)
  later(SELLER_SECONDS, () => refund.state === Judged && decide(refund))
}

/** Delivers the returned parcel after some seconds. The seller then inspects the goods and returns the money. */
function awaitReturn(refund: KeptGoodsRefund) {
  changeState(refund, Returned)
  const inspect = () => later(SELLER_SECONDS, () => refund.state === Returned && payBack(refund))
  if (refund.parcel?.arrivedtime) return inspect()
  later(CARRIER_SECONDS, () => {
    if (refund.state !== Returned) return
    markReturned(refund)
    notifyUser(refund, '商家已签收退货')
    inspect()
  })
}

export function sendBack({ input }: Call, refund: KeptGoodsRefund) {
  if (refund.state !== Agreed) refuse('退款状态已变更，不能再填写退货物流')
  const number = input.text('express_no').replace(/\s/g, '')
  if (!/^[\w-]{6,30}$/.test(number)) refuse('请填写正确的快递单号')
  const carrier = firmOf(input.text('express_name')).code
  const freight = parseAmount(input.text('shipping_fee'))
  refund.freight = freight ? money(freight) : undefined
  refund.parcel = { carrier, number, mobile: input.text('mobile'), senttime: now(), arrivedtime: 0 }
  awaitReturn(refund)
}

/* ---- goods that were bought in a group ---- */

function readLine({ input, user }: Call) {
  const order = ownRecord(groupOrders(), input.number('order_id'), user)
  if (!order.paymenttime) refuse('订单还未支付，可以直接取消')
  const line = order.goods.find(({ id }) => id === input.number('goods')) ?? refuse('订单中没有该商品')
  return { order, line, lot: refundableLine(order, line) }
}

/** Reads the requested amount, and refuses more than the limit. */
function readAmount(text: string, limit: string): string {
  if (text && !/^\d{1,8}(\.\d{1,2})?$/.test(text)) refuse('请输入正确的退款金额')
  return Number(text) <= Number(limit) ? money(text) : refuse(`退款金额不能超过${limit}元`)
}

const costOf = ({ actual_payment, freight_price }: GroupLine) => bcadd(actual_payment, freight_price)

/** Returns the amount to refund. Goods that haven't arrived are refunded in full, otherwise the rest would be lost. */
export const amountFor = (order: GroupOrder, line: GroupLine, text: string, askedPrice?: string) =>
  hasArrived(order) ? readAmount(text, refundableLine(order, line, askedPrice).price) : costOf(line)

export function groupRefundLimit(call: Call) {
  const { order, line, lot } = readLine(call)
  return hasArrived(order) ? lot.price : costOf(line)
}

/**
 * Refunds everything that is still paid for a failed purchase, even if the user hasn't requested it. Returns the
 * amount.
 */
export function repayOrder(order: GroupOrder, reason: string): string {
  let sum = '0.00'
  for (const line of order.goods.filter(({ isDropped }) => !isDropped)) {
    const earlierRefund = goodsRefundOf('groups', line.id)
    // This money is on its way already.
    if (earlierRefund?.state === Paying) continue
    const reasons = { expressType: 0, type: 0, reason: -1, refund_content: reason, images: [] }
    // Reuses a refused refund. Beside a new one, it could still be disputed, and the money would be returned twice.
    const refund =
      earlierRefund && earlierRefund.state !== Closed
        ? earlierRefund
        : newRefund(refundableLine(order, line), order.user_id, reasons)
    if (refund !== earlierRefund) goodsRefunds().unshift(refund)
    refund.price = costOf(line)
    refund.times[Asked] ??= now()
    refund.log.unshift({ by: 'platform', createtime: now(), content: `${reason}，自动退款到余额。` })
    completeRefund(refund, true)
    sum = bcadd(sum, refund.price)
  }
  return sum
}

export function applyForGroupRefund(call: Call) {
  const { order, line, lot } = readLine(call)
  const refund = applyForRefund(call, { ...lot, price: amountFor(order, line, call.input.text('money')) })
  awaitSeller(refund)
  return { refund_id: refund.id }
}
