import type { DisputeKind, DisputeProgress, DisputeRecord } from '../../src/types/dispute'
import { timeFormat } from '../../src/common/time'
import { CourierCancelState, CourierRefundState, isIntervention } from '../../src/models/dispute'
import { paged, refuse } from '../base/call'
import { ownPicture } from '../base/uploads'
import type { Call, Routes } from '../records/call'
import type { DisputeStep } from '../records/dispute'
import { callStaff, disputeOf, letGo, note } from '../records/dispute-life'
import { ordersOf, ownOrder, type Order } from '../records/order'
import { agents, personOf, sitterOf } from '../records/people'

const MOST_WORDS = 500

const momentText = (seconds: number) => timeFormat(seconds, 'yyyy-mm-dd hh:MM:ss')

/** The dispute that the call names, with its order. */
function ownDispute({ input, user }: Call, kind: DisputeKind) {
  for (const order of ordersOf(user)) {
    const dispute = disputeOf(order, kind)
    if (dispute?.id === input.number('id')) return { order, dispute }
  }
  return refuse('记录不存在')
}

function progress(call: Call, kind: DisputeKind): DisputeProgress {
  const { order, dispute } = ownDispute(call, kind)
  const { state, overduetime, interventiontime, intervention, updatetime } = dispute
  return {
    state,
    overduetime,
    interventiontime,
    intervention,
    updatetime,
    updatetime_text: momentText(updatetime),
    user: personOf(order.user_id),
    courier: sitterOf(order.peisongid),
  }
}

/** Who decides. */
const STAFF = agents[0]!.id

const record = (order: Order, { id, state, reason, images, createtime, by }: DisputeStep): DisputeRecord => ({
  id,
  user: personOf(by || STAFF),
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
  const steps = order.disputeSteps.filter((step) => step.kind === kind).toReversed()
  return paged(
    steps.map((step) => record(order, step)),
    call.input,
  )
}

/** Calls in customer service, or adds to what the sitter has sent. Each side can do so once. */
function intervene(call: Call, kind: DisputeKind) {
  const { input, user } = call
  const { order, dispute } = ownDispute(call, kind)
  const argues = isIntervention(kind, dispute)
  const isRefused = kind === 'refund' && dispute.state === CourierRefundState.Refused
  const canCall = kind === 'refund' ? isRefused : dispute.state === CourierCancelState.Asked
  if (dispute.sent.user) refuse('您已提交过凭证，请耐心等待客服处理')
  if (!argues && !canCall) refuse('当前状态不能申请客服介入，请刷新后查看')
  if (argues && dispute.interventiontime * 1000 <= Date.now()) refuse('提交凭证的时间已过，请等待客服处理')
  const reason = input.text('reason') || refuse('请填写凭证描述')
  if (reason.length > MOST_WORDS) refuse(`凭证描述不能超过${MOST_WORDS}字`)
  const images = input.list('images').map((address) => ownPicture(user, address))
  if (!images.length) refuse('请上传图片证明')
  callStaff(order, kind, reason, images.join(','))
}

const letSitterGo = (call: Call) => {
  const { order, dispute } = ownDispute(call, 'cancelorder')
  const { Asked, Intervention } = CourierCancelState
  if (dispute.state !== Asked && dispute.state !== Intervention) refuse('取消申请已处理，请刷新后查看')
  note(order, 'cancelorder', order.user_id, 1, '确认取消订单')
  letGo(order)
}

const CANCEL = '/v1/rededa.store.order.kejcrmordercancel'

export const routes: Routes = {
  [`GET ${CANCEL}/interventionLimit`]: (call: Call) => ownDispute(call, 'cancelorder').dispute.sent,
  [`GET ${CANCEL}/progress`]: (call: Call) => progress(call, 'cancelorder'),
  [`POST ${CANCEL}/confirm`]: letSitterGo,
  [`POST ${CANCEL}/intervention`]: (call: Call) => intervene(call, 'cancelorder'),
  [`GET ${CANCEL}record/index`]: (call: Call) => history(call, 'cancelorder'),
}
