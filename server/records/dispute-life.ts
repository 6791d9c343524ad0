import type { DisputeKind } from '../../src/types/dispute'
import { CourierCancelState, interventions, isIntervention } from '../../src/models/dispute'
import { OrderState } from '../../src/models/order'
import { later } from '../base/world'
import { dayFromNow, disputeStep, newDispute, type Dispute } from './dispute'
import type { Order } from './order'
import { tellOwner } from './order-news'
import { resume } from './order-plan'
import { sitterOf } from './people'
import { refundAll } from './refund'

/** How disputes go on. Sitters answer in an app of their own, and staff decide: here both are played. */

const DAY = 86_400
const SITTER_SECONDS = 15
const STAFF_SECONDS = 25

const now = () => Math.floor(Date.now() / 1000)

export const disputeOf = (order: Order, kind: DisputeKind) =>
  kind === 'refund' ? order.orderrefund : order.ordercancel

const sitterId = ({ peisongid }: Order) => sitterOf(peisongid)?.id ?? 0
const nameOf = ({ peisongid }: Order) => sitterOf(peisongid)?.nickname ?? '伴宠师'
const STAFF = 0

/** It happens unless the dispute has moved on by then. */
function plan(dispute: Dispute, seconds: number, step: () => void) {
  const { state } = dispute
  later(seconds, () => dispute.state === state && step())
}

const move = (dispute: Dispute, changes: Partial<Dispute>) => Object.assign(dispute, { updatetime: now() }, changes)

/** Keeps what somebody has done. */
export const note = (order: Order, ...step: Parameters<typeof disputeStep>) =>
  void order.disputeSteps.push(disputeStep(...step))

const pages: Record<DisputeKind, string> = { refund: 'refund/detail', cancelorder: 'cancelOrder/details' }

const tell = (order: Order, kind: DisputeKind, title: string, content: string) =>
  tellOwner(order, {
    title,
    content,
    modules: kind === 'refund' ? 'orderrefund' : 'ordercanceluser',
    url: `/pages/petservices/refund/courierService/${pages[kind]}?id=${order.id}`,
  })

/* ---- the sitter asks to cancel ---- */

export function askToCancel(order: Order) {
  const reason = '临时有急事，无法按时上门，非常抱歉'
  order.state = OrderState.SitterCancels
  order.ordercancel = newDispute({ reason })
  note(order, 'cancelorder', sitterId(order), 0, reason)
  tell(order, 'cancelorder', '伴宠师申请取消订单', `${nameOf(order)}申请取消${order.title}：${reason}。请尽快处理。`)
  plan(order.ordercancel, DAY, () => letGo(order))
}

/** The user agrees, or hasn't answered, or the staff have decided so: visits that nobody has served are paid back. */
export function letGo(order: Order) {
  const request = order.ordercancel!
  order.state = OrderState.Refunding
  move(request, { state: CourierCancelState.Cancelled })
  plan(request, 5, () => {
    move(request, { state: CourierCancelState.Refunding })
    plan(request, 5, () => {
      refundAll(order)
      move(request, { state: CourierCancelState.Refunded })
      tell(order, 'cancelorder', '订单已取消并退款', `${order.title}未服务的费用已退回。`)
    })
  })
}

/** The sitter has to come after all. */
function keep(order: Order) {
  move(order.ordercancel!, { state: CourierCancelState.Withdrawn })
  order.state = order.visits.some(({ servedAt }) => servedAt) ? OrderState.Serving : OrderState.Accepted
  resume(order)
}

/* ---- customer service is called in ---- */

/** The user's evidence, which the sitter answers before the staff decide. */
export function callStaff(order: Order, kind: DisputeKind, reason: string, images: string) {
  const dispute = disputeOf(order, kind)!
  dispute.sent.user = 1
  note(order, kind, order.user_id, 2, reason, { images })
  if (!isIntervention(kind, dispute)) {
    move(dispute, { state: interventions[kind], interventiontime: dayFromNow() })
    plan(dispute, SITTER_SECONDS, () => answer(order, kind))
  } else if (dispute.sent.courier) plan(dispute, STAFF_SECONDS, () => decide(order, kind))
}

function answer(order: Order, kind: DisputeKind) {
  const dispute = disputeOf(order, kind)!
  dispute.sent.courier = 1
  note(order, kind, sitterId(order), 2, '附上当天和宠主的沟通记录，以及已经准备好的用品', {
    images: '/uploads/scene/7.png',
  })
  tell(order, kind, '伴宠师已提交凭证', '客服正在核实双方的凭证，请耐心等待结果。')
  plan(dispute, STAFF_SECONDS, () => decide(order, kind))
}

/** For the refund, unless the user's own words have 驳回 in them. */
function decide(order: Order, kind: DisputeKind) {
  const plea = order.disputeSteps.findLast((step) => step.kind === kind && step.by === order.user_id)
  const isForRefund = !plea?.reason.includes('驳回')
  const why = isForRefund ? '双方凭证已核实，未服务的费用应当退还' : '现有凭证不足以支持退款，请双方按原约定继续服务'
  note(order, kind, STAFF, isForRefund ? 1 : 3, why)
  tell(order, kind, '客服已给出处理结果', `${isForRefund ? '支持退款' : '不支持退款'}：${why}。`)
  if (isForRefund) letGo(order)
  else keep(order)
}
