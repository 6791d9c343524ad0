import { OrderState } from '@/types/order'
import { RefundKind, RefundState, type RefundPayout, type ServiceRefund } from '@/types/refund'
import { VisitStatus } from '@/types/visit'

/** Rules for refunds of service orders, shared by the app and the stand-in server. */

/** The texts for a state of a refund. */
export interface StateWords {
  title: string
  note: string
}

export const words = (title: string, note = title): StateWords => ({ title, note })

/** Returns the texts of each state in lists. `decider` is the name of the side that agrees or refuses. */
export const listWords = (decider: string): readonly StateWords[] => [
  words(`等待${decider}同意`, `成功发起退款等待${decider}同意`),
  words('等待买家退货', `${decider}已同意，请退货`),
  words(`${decider}拒绝退款`, '您可以修改退货申请再次发起'),
  words('平台介入', '已申请平台介入，请等待平台判定'),
  words('退款完成'),
  words('退款关闭', '您已关闭退款申请'),
  words(`等待${decider}签收退货`, '等待商家收到货物并退款给您'),
  words('退款中', '第三方支付退款中将在24小时内返还'),
  words('退款失败', '第三方退款失败，请联系商家'),
]

/** Returns the texts of each state on the page of a refund. `askedWords` is the text for the first state. */
export const pageWords = (decider: string, askedWords: StateWords): readonly StateWords[] => [
  askedWords,
  words('等待买家退货', `您发起的退款${decider}已同意，请退货`),
  words(`${decider}拒绝退款`, '您可以修改退货申请再次发起'),
  words('平台介入', '您已申请平台介入，请等待平台对此判定'),
  words('退款完成', ''),
  words('退款关闭', '您已关闭本次退款申请'),
  words(`等待${decider}收取退货`, '如果商家确认收到货物，并核查没有问题，将退款给您'),
  words('第三方支付退款中', '因第三方快捷支付订单，退款将在24小时内返还'),
  words('退款失败', '快捷支付退款失败，请联系商家'),
]

export const refundListWords = listWords('平台')
export const refundWords = pageWords('平台', words('等待审核', '您已成功发起退款，等待审核'))

/** Returns whether the amount is missing. It can only be empty if the maximum is 0. */
export const lacksAmount = (typed: number | string, max: number | string) => Number(max) > 0 && !(Number(typed) > 0)

const closable: RefundState[] = [
  RefundState.Asked,
  RefundState.Agreed,
  RefundState.Refused,
  RefundState.Judged,
  RefundState.Returned,
]

export const canClose = ({ state }: { state: RefundState }) => closable.includes(state)

/** Returns whether the user can change the application, or apply again. */
export const canEdit = ({ state }: { state: number }) => state === RefundState.Asked || state === RefundState.Refused

const unsettled: number[] = [RefundState.Asked, RefundState.Refused, RefundState.Judged]

/** Returns whether the refund still has to be decided. */
export const isUnsettled = ({ state }: { state: number }) => unsettled.includes(state)

export const refundKinds = [
  { id: RefundKind.NotAccepted, name: '我要退款(未接单)' },
  { id: RefundKind.Accepted, name: '未服务退款（已接单）' },
]

const waitingStates: Record<string, OrderState> = {
  rededa_order: OrderState.Paid,
  need_order: OrderState.Paid,
  tow_order: OrderState.Paid,
  courier_order: OrderState.WaitingForSitter,
}

/** Returns whether the service was accepted before the application for a refund, or `undefined` for goods. */
export function refundKind(order_type: string, state: number | undefined): RefundKind | undefined {
  const unaccepted = waitingStates[order_type]
  if (!unaccepted) return undefined
  return state === unaccepted ? RefundKind.NotAccepted : RefundKind.Accepted
}

/** The reasons for a refund. */
export const refundReasons = [
  { id: 0, name: '拍错/多拍' },
  { id: 1, name: '未按约定时间提供服务' },
  { id: 2, name: '临时有变' },
  { id: 3, name: '其他' },
]

/** Returns the reasons to choose from. An order that nobody has accepted can't be late. */
export const reasonsFor = (kind: RefundKind | undefined) =>
  refundReasons.filter(({ id }) => id !== 1 || kind !== RefundKind.NotAccepted)

const refundableStates: OrderState[] = [
  OrderState.Paid,
  OrderState.Accepted,
  OrderState.OnTheWay,
  OrderState.Serving,
  OrderState.Served,
  OrderState.Assigned,
  OrderState.WaitingForSitter,
]

/** Returns whether an order can be refunded. Completed orders of cards have their own rules. */
export const isRefundable = ({ state }: { state: OrderState }) => refundableStates.includes(state)

const underWay: OrderState[] = [OrderState.Accepted, OrderState.OnTheWay, OrderState.Serving, OrderState.Served]

/** Returns whether a visit can be refunded. After the visit this is only possible for a sitter's own service. */
export const canRefundVisit = (status: VisitStatus, order_type: string | undefined, state: OrderState) =>
  status < VisitStatus.Served ||
  (status === VisitStatus.Served && order_type === 'courier_order' && underWay.includes(state))

const outcomes: Partial<Record<RefundState, string>> = {
  [RefundState.Done]: '退款成功',
  [RefundState.Failed]: '退款失败',
}
/** Final states without a refund. */
const verdicts: Partial<Record<RefundState, string>> = {
  [RefundState.Refused]: '未通过',
  [RefundState.Closed]: '已关闭',
}

/** Returns the steps of a refund with its progress. */
export function refundSteps(
  {
    state,
    createtime_text,
    agreetime_text,
    completetime_text,
  }: Pick<ServiceRefund, 'state' | 'createtime_text' | 'agreetime_text' | 'completetime_text'>,
  { isAsked, isChecked }: { isAsked: boolean; isChecked: boolean },
) {
  const [outcome, verdict] = [outcomes[state], verdicts[state]]
  return [
    { title: '申请退款', time: createtime_text, isDone: isAsked },
    { title: '等待审核', time: verdict, isDone: isChecked },
    {
      title: outcome ?? '退款成功/退款失败',
      time: verdict ? '' : completetime_text || agreetime_text,
      isDone: outcome !== undefined,
      hasFailed: state === RefundState.Failed,
    },
  ]
}

const channels = ['余额', '微信', '支付宝', '抖音']

/** Returns the texts for a payout. If the payment service rejected it, the money was paid to the balance. */
export function payoutWords({ friend_user_id, refund_pay_type, state }: RefundPayout): { title: string; tip?: string } {
  if (friend_user_id) return { title: '退回', tip: '好友代付金额已退还' }
  if (!refund_pay_type || state === RefundState.Failed) return { title: '退回余额', tip: '您可在【我】-【余额】中查看' }
  const title = `退回${channels[refund_pay_type]}`
  return state === RefundState.Done ? { title } : { title, tip: '第三方支付退款中，将在24小时内返还' }
}
