/*
 * Lets a user follow and contest refunds and a sitter's request to cancel. Both kinds of dispute
 * share one set of handlers, which routesOf binds to a kind and a path. Most handlers first find
 * the dispute among the user's own orders, then check its state and pass the change on to the
 * dispute records. The steps recorded there are what the history shows later.
 */
import { DEFAULT_MAX_LETTERS } from '../../src/common/limits'
import {
  CancelStep,
  CourierCancelState,
  type DisputeKind,
  type DisputeProgress,
  type DisputeRecord,
} from '../../src/types/dispute'
import { OrderState } from '../../src/types/order'
import { RefundState } from '../../src/types/refund'
import { isIntervention } from '../../src/models/dispute'
import { paged, refuse } from '../base/call'
import { momentText } from '../base/time'
import { ownPictures } from '../base/uploads'
import type { Call, Routes } from '../records/call'
import type { DisputeStep } from '../records/dispute'
import { disputeOf, cancelForSitter, recordStep, addEvidence } from '../records/dispute-life'
import { ordersOf, ownOrder, type Order } from '../records/order'
import { agents, faceOf, personOf, sitterOf } from '../records/people'
import { refunds } from '../records/refund'

/** Returns the user's dispute with the id in the request, and its order. */
function ownDispute({ input, user }: Call, kind: DisputeKind) {
  // The search covers just the user's own orders, so the id of someone else's dispute gives the
  // same answer as an unknown one. The kind matters too, as an id is compared only within its own
  // kind.
  for (const order of ordersOf(user)) {
    const dispute = disputeOf(order, kind)
    if (dispute?.id === input.number('id')) return { order, dispute }
  }
  return refuse('记录不存在')
}

function progress(call: Call, kind: DisputeKind): DisputeProgress {
  const { order, dispute } = ownDispute(call, kind)
  const { state, overduetime, interventiontime, intervention, updatetime } = dispute
  const sitter = sitterOf(order.peisongid)
  return {
    state,
    overduetime,
    interventiontime,
    intervention,
    updatetime,
    updatetime_text: momentText(updatetime),
    user: faceOf(personOf(order.user_id)!),
    courier: sitter && faceOf(sitter),
  }
}

/** The agent who decides for the staff. */
const STAFF = agents[0]!.id

/**
 * A step whose by is 0 comes from the staff and is shown under the agent's name. For by 1,
 * admin_id is 0 and current_user_id is 1; for by 0, both hold the agent's id.
 */
const stepRecord = (order: Order, { state, reason, images, createtime, by }: DisputeStep): DisputeRecord => ({
  user: faceOf(personOf(by || STAFF)!),
  createtime_text: momentText(createtime),
  reason,
  images,
  state,
  admin_id: by ? 0 : STAFF,
  user_id: order.user_id,
  courier_user_id: sitterOf(order.peisongid)?.id ?? 0,
  current_user_id: by || STAFF,
})

/** Newest first. */
function history(call: Call, kind: DisputeKind) {
  const order = ownOrder(call, 'order_id')
  // Creates the seeded refunds, which add their steps to the order.
  refunds()
  // An order keeps the steps of both kinds in one list, oldest first. It is read after refunds()
  // has run, or seeded steps would be missing.
  const steps = order.disputeSteps.filter((step) => step.kind === kind).toReversed()
  return paged(
    steps.map((step) => stepRecord(order, step)),
    call.input,
  )
}

/** The states in which customer service can be called in. */
const disputableStates: Record<DisputeKind, number> = {
  cancelorder: CourierCancelState.Asked,
  refund: RefundState.Refused,
}

/** Sends the user's evidence, and calls in customer service if that hasn't happened yet. Each side can do this once. */
function intervene(call: Call, kind: DisputeKind) {
  const { input, user } = call
  const { order, dispute } = ownDispute(call, kind)
  if (dispute.sent.user) refuse('您已提交过凭证，请耐心等待客服处理')
  // Once customer service is involved, the state no longer decides, only the deadline. This lets
  // the user still add evidence after the sitter called them in. The deadline is in seconds, so it
  // is multiplied to compare with milliseconds.
  if (isIntervention(kind, dispute)) {
    if (dispute.interventiontime * 1000 <= Date.now()) refuse('提交凭证的时间已过，请等待客服处理')
  } else if (dispute.state !== disputableStates[kind]) refuse('当前状态不能申请客服介入，请刷新后查看')
  const reason = input.text('reason', DEFAULT_MAX_LETTERS, '凭证描述') || refuse('请填写凭证描述')
  const images = ownPictures(user, input.list('images'))
  if (!images.length) refuse('请上传图片证明')
  // Comes after all checks, so a refused request doesn't use up the user's one try.
  addEvidence(order, kind, reason, images.join(','))
}

function agreeToCancel(call: Call) {
  const { order } = ownDispute(call, 'cancelorder')
  // Keeps a second confirmation from cancelling and paying again.
  if (order.state !== OrderState.SitterCancels) refuse('取消申请已处理，请刷新后查看')
  // Recorded before the cancellation, so that the user's consent precedes whatever follows from it
  // in the history.
  recordStep(order, 'cancelorder', order.user_id, CancelStep.Agreed, '确认取消订单')
  cancelForSitter(order)
}

/** Returns the endpoints that refunds and cancellations share, each below its own path. */
const routesOf = (kind: DisputeKind, path: `/v1/${string}`): Routes => ({
  [`GET ${path}/interventionLimit`]: (call: Call) => ownDispute(call, kind).dispute.sent,
  [`GET ${path}/progress`]: (call: Call) => progress(call, kind),
  [`POST ${path}/intervention`]: (call: Call) => intervene(call, kind),
  // No slash before 'record': the path for refunds ends in 'refundrecord/index'.
  [`GET ${path}record/index`]: (call: Call) => history(call, kind),
})

export const routes: Routes = {
  ...routesOf('refund', '/v1/rededa.store.order.refund'),
  ...routesOf('cancelorder', '/v1/rededa.store.order.kejcrmordercancel'),
  'POST /v1/rededa.store.order.kejcrmordercancel/confirm': agreeToCancel,
}
