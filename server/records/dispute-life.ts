import { CancelStep, CourierCancelState, RefundStep, SharedStep, type DisputeKind } from '../../src/types/dispute'
import { OrderState } from '../../src/types/order'
import { interventions, isIntervention } from '../../src/models/dispute'
import { disputePages } from '../../src/models/dispute-pages'
import { DAY, now } from '../base/time'
import { later } from '../base/world'
import { disputeStep, newDispute, nextDeadline, type Dispute } from './dispute'
import type { Order } from './order'
import { sitterName, notifyOwner } from './order-news'
import { plannedState, resume } from './order-plan'
import { assistant, sitterOf } from './people'
import { isDisputed, isRunning, refunds, refundsOf, type Refund } from './refund'
import { closeRefund, payRefund, refundOpenVisits, refusalOfServed, refuseRefund } from './refund-life'

/** Simulates the sitters and the staff in disputes. */

const SITTER_SECONDS = 20
const STAFF_SECONDS = 25

export const disputeOf = (order: Order, kind: DisputeKind) =>
  kind === 'refund' ? refunds().find((refund) => refund === order.orderrefund) : order.ordercancel

const sitterId = ({ peisongid }: Order) => sitterOf(peisongid)?.id ?? 0
const STAFF = 0

/** Runs a later step, unless the dispute has changed by then. */
function planStep(dispute: Dispute, seconds: number, step: () => void) {
  const { state, overduetime } = dispute
  later(seconds, () => dispute.state === state && dispute.overduetime === overduetime && step())
}

/** Records a step of the dispute. */
export function recordStep(order: Order, ...step: Parameters<typeof disputeStep>) {
  order.disputeSteps.push(disputeStep(...step))
  disputeOf(order, step[0])!.updatetime = now()
}

const notifyDispute = (order: Order, kind: DisputeKind, title: string, content: string) =>
  notifyOwner(order, {
    title,
    content,
    modules: kind === 'refund' ? 'orderrefund' : 'ordercanceluser',
    url: `${disputePages[kind]}?id=${order.id}`,
  })

/* ---- the sitter asks to cancel ---- */

export function askToCancel(order: Order) {
  const reason = '临时有急事，无法按时上门，非常抱歉'
  // Closes open refunds, because cancelling the order refunds their visits as well.
  for (const refund of refundsOf(order).filter(isRunning)) {
    const reason = '伴宠师申请取消整个订单，退款随订单一并处理'
    if (isDisputed(refund)) recordStep(order, 'refund', STAFF, RefundStep.Lapsed, reason)
    closeRefund(refund, assistant, reason)
  }
  order.state = OrderState.SitterCancels
  order.ordercancel = newDispute({ reason })
  recordStep(order, 'cancelorder', sitterId(order), CancelStep.Asked, reason)
  notifyDispute(
    order,
    'cancelorder',
    '伴宠师申请取消订单',
    `${sitterName(order)}申请取消${order.title}：${reason}。请尽快处理。`,
  )
  planStep(order.ordercancel, DAY, () => cancelForSitter(order))
}

/**
 * Cancels the order as the sitter has asked, and refunds the visits that weren't served. This happens once the user
 * agrees or hasn't answered in time, or if the staff decide so.
 */
export function cancelForSitter(order: Order) {
  const request = order.ordercancel!
  const refund = refundOpenVisits(order, '伴宠师取消了订单')
  Object.assign(request, { state: CourierCancelState.Cancelled, refundid: refund.id, updatetime: now() })
  const content = `${order.title}未服务的日期不会有伴宠师上门，请尽快重新预约。${refund.price}元将退回原支付方式。`
  notifyDispute(order, 'cancelorder', '订单已取消', content)
  planStep(request, 5, () => {
    request.state = CourierCancelState.Refunding
    planStep(request, 15, () => (request.state = CourierCancelState.Refunded))
  })
}

/** Rejects the sitter's request, so that the order goes on. */
function continueOrder(order: Order) {
  order.ordercancel!.state = CourierCancelState.Withdrawn
  order.state = plannedState(order) ?? OrderState.Accepted
  resume(order)
}

/* ---- the user asks for a refund ---- */

/** Gives the sitter a new deadline, because a changed application counts as a new one. */
export function renewDeadline(order: Order, refund: Refund) {
  refund.overduetime = nextDeadline()
  recordStep(order, 'refund', order.user_id, RefundStep.Asked, refund.reason)
}

/** Answers a refund as the sitter, who agrees unless a visit was served or the user's text contains 驳回. */
export function answerRefund(order: Order, refund: Refund) {
  const sitter = sitterOf(order.peisongid)!
  const servedReason = refusalOfServed(refund)
  if (!servedReason && !refund.refund_content.includes('驳回')) {
    recordStep(order, 'refund', sitter.id, RefundStep.Agreed, '同意退款')
    return payRefund(refund, sitter)
  }
  const reason = servedReason ?? '已按约定预留时间并备好用品，希望按原计划服务'
  recordStep(order, 'refund', sitter.id, RefundStep.Refused, reason)
  refund.overduetime = nextDeadline()
  refuseRefund(refund, reason, sitter, '您可以在24小时内申请客服介入，或关闭退款让订单继续')
  planStep(refund, DAY, () => {
    const reason = '超过24小时未申请客服介入，退款已自动关闭'
    recordStep(order, 'refund', STAFF, RefundStep.Lapsed, reason)
    closeRefund(refund, assistant, reason)
    notifyDispute(order, 'refund', '退款已关闭', `${reason}。`)
  })
}

/* ---- customer service is called in ---- */

/** Calls in customer service. From then on, both sides can send evidence, and the sitter always does. */
function callStaff(order: Order, kind: DisputeKind) {
  const dispute = disputeOf(order, kind)!
  Object.assign(dispute, { state: interventions[kind], interventiontime: nextDeadline() })
  planStep(dispute, SITTER_SECONDS, () => {
    dispute.sent.courier = 1
    const reason = '附上当天和宠主的沟通记录，以及已经准备好的用品'
    recordStep(order, kind, sitterId(order), SharedStep.Evidence, reason, { images: '/uploads/scene/7.png' })
    notifyDispute(order, kind, '伴宠师已提交凭证', '客服会根据双方的凭证处理，请耐心等待结果。')
    planStep(dispute, dispute.sent.user ? STAFF_SECONDS : DAY, () => decide(order, kind))
  })
}

/** Records the user's evidence, and calls in customer service if that hasn't happened yet. */
export function addEvidence(order: Order, kind: DisputeKind, reason: string, images: string) {
  const dispute = disputeOf(order, kind)!
  dispute.sent.user = 1
  recordStep(order, kind, order.user_id, SharedStep.Evidence, reason, { images })
  if (!isIntervention(kind, dispute)) callStaff(order, kind)
  else if (dispute.sent.courier) planStep(dispute, STAFF_SECONDS, () => decide(order, kind))
}

/**
 * Decides the dispute as the staff. They grant refunds unless a visit was served or the user's evidence contains 驳回. If
 * the user has sent no evidence, they decide for the sitter.
 */
function decide(order: Order, kind: DisputeKind) {
  const refund = kind === 'refund' ? refunds().find((refund) => refund === order.orderrefund) : undefined
  const servedReason = refund && refusalOfServed(refund)
  const plea = order.disputeSteps.findLast(
    (step) => step.kind === kind && step.state === SharedStep.Evidence && step.by === order.user_id,
  )
  const isForRefund = !servedReason && (plea ? !plea.reason.includes('驳回') : kind === 'cancelorder')
  const reason =
    servedReason ??
    (isForRefund ? '双方凭证已核实，未服务的费用应当退还' : '现有凭证不足以支持退款，请双方按原约定继续服务')
  notifyDispute(order, kind, '客服已给出处理结果', `${isForRefund ? '支持退款' : '不支持退款'}：${reason}。`)
  if (!refund) {
    recordStep(order, kind, STAFF, isForRefund ? CancelStep.Agreed : CancelStep.Withdrawn, reason)
    return isForRefund ? cancelForSitter(order) : continueOrder(order)
  }
  recordStep(order, kind, STAFF, isForRefund ? RefundStep.Granted : RefundStep.Denied, reason)
  if (isForRefund) payRefund(refund)
  else closeRefund(refund, assistant, reason)
}
