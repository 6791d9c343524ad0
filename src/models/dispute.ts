/*
 * Derives what the user sees of a dispute and of the single steps in its record. For the view, the
 * state leads to the party whose turn it is and to a deadline. While customer service is involved,
 * that turn selects title, status and rule; otherwise they follow from the state itself. The texts
 * of steps are made separately and depend on who acted. Nothing is stored here, and the server's
 * time is only the default for `now`.
 */
import { serverTime } from '@/platform/clock'
import {
  CancelStep,
  CourierCancelState,
  RefundStep,
  SharedStep,
  type DisputeKind,
  type DisputeRecord,
  type InterventionLimit,
  type Negotiation,
} from '@/types/dispute'
import { RefundState } from '@/types/refund'

/** Texts and steps of disputes between user and sitter. Times in records are in seconds, all others in ms. */

const titles: Record<DisputeKind, string[]> = {
  cancelorder: ['伴宠师申请取消订单', '已取消', '客服介入', '撤销申请', '退款中', '退款成功'],
  refund: [
    '请等待伴宠师处理',
    '伴宠师已同意',
    '伴宠师已拒绝',
    '客服介入中',
    '已退款',
    '退款已关闭',
    '提交物流',
    '第三方退款中',
    '退款失败',
    '退款中',
  ],
}

type DisputeState = Pick<Negotiation, 'state' | 'overduetime' | 'interventiontime' | 'intervention'>

/** Who has to act next. "staff" is the platform's staff. */
type Turn = 'user' | 'courier' | 'both' | 'staff'

/** The state of a dispute in which customer service decides. */
export const interventions: Record<DisputeKind, number> = {
  cancelorder: CourierCancelState.Intervention,
  refund: RefundState.Judged,
}

export const isIntervention = (kind: DisputeKind, { state }: Pick<DisputeState, 'state'>) =>
  state === interventions[kind]

/**
 * A party that has sent evidence waits for the other one: with only `user` set, it is the
 * courier's turn. Once both have sent theirs, or the deadline is reached, staff decide. The
 * deadline is checked before the single parties, because it ends their turns too.
 */
function evidenceTurn({ interventiontime }: DisputeState, limits: InterventionLimit | undefined, now: number): Turn {
  const hasUser = limits?.user === 1
  const hasCourier = limits?.courier === 1
  if ((hasUser && hasCourier) || interventiontime * 1000 <= now) return 'staff'
  if (hasUser) return 'courier'
  return hasCourier ? 'user' : 'both'
}

/** Returns who has to act next, and the deadline; 0 for no deadline. */
export function nextStep(kind: DisputeKind, dispute: DisputeState, limits?: InterventionLimit, now = serverTime()) {
  // `overduetime` isn't compared with `now`, so a missing one (0) gives the deadline 0, which
  // means none.
  if (dispute.state === 0)
    return { turn: kind === 'refund' ? 'courier' : 'user', until: dispute.overduetime * 1000 } as const
  if (!isIntervention(kind, dispute)) return undefined
  const turn = evidenceTurn(dispute, limits, now)
  // The deadline only concerns evidence, so it is dropped when staff decide or `intervention` is
  // set.
  return { turn, until: turn === 'staff' || dispute.intervention ? 0 : dispute.interventiontime * 1000 }
}

const evidenceTexts: Record<Turn, { title: string; status: string }> = {
  courier: { title: '请等待伴宠师补充凭证', status: '您已申请客服介入' },
  user: { title: '请补充凭证', status: '伴宠师申请客服介入，请您及时补充凭证' },
  both: { title: '', status: '' },
  staff: { title: '客服介入', status: '客服处理中，请耐心等待' },
}

/** Ids of the platform's texts that explain the next step. */
const rules: Record<DisputeKind, Record<Turn | 'other', number>> = {
  cancelorder: { courier: 25, user: 28, both: 0, staff: 27, other: 20 },
  refund: { courier: 30, user: 28, both: 0, staff: 23, other: 21 },
}
/**
 * Replaces the rule "other" for refused refunds, which have no turn of their own.
 */
const REFUSED_RULE = 24

export interface DisputeButton {
  action: 'evidence' | 'confirm' | 'close'
  text: string
  isMain: boolean
}

export interface DisputeView {
  title: string
  status: string
  rule: number
  /** The deadline of the current step; 0 for no deadline. */
  until: number
  buttons: DisputeButton[]
}

/** Returns the texts and buttons for a dispute. `limits` is only available during an intervention. */
export function disputeView(
  kind: DisputeKind,
  dispute: DisputeState & { reason?: string | number; refusereason?: string },
  limits?: InterventionLimit,
  now = serverTime(),
): DisputeView {
  const { state, reason, refusereason } = dispute
  const isRefund = kind === 'refund'
  const isAsked = state === 0
  const isRefused = isRefund && state === RefundState.Refused
  const hasIntervention = isIntervention(kind, dispute)
  const step = nextStep(kind, dispute, limits, now)
  // `nextStep` also returns a turn for state 0, but the evidence texts only fit an intervention.
  // Without this condition, a new refund would show that the sitter has to add evidence.
  const turn = hasIntervention && step ? step.turn : undefined
  // True for the turns "user" and "both" if the limits are loaded. Without limits the turn can be
  // "both" as well, but it isn't known whether the user has already sent evidence, so there is no
  // button.
  const owesEvidence = turn && turn !== 'staff' && limits && limits.user !== 1

  const statuses: [boolean, string][] = [
    [isRefund && isAsked, '您已成功发起退款申请，请耐心等待伴宠师处理'],
    [!isRefund && isAsked, `取消原因：${reason}`],
    [isRefused && Boolean(refusereason), `拒绝原因：${refusereason}`],
  ]
  // The order here is the order on the page. Conditions may be any falsy value, since
  // `owesEvidence` can be undefined.
  const buttons: [unknown, DisputeButton][] = [
    [isRefund ? isRefused : isAsked, { action: 'evidence', text: '客服介入', isMain: false }],
    [isRefund && (isAsked || isRefused || hasIntervention), { action: 'close', text: '关闭退款', isMain: isRefused }],
    [!isRefund && (isAsked || hasIntervention), { action: 'confirm', text: '确认取消', isMain: isAsked }],
    [owesEvidence, { action: 'evidence', text: '补充凭证', isMain: true }],
  ]
  // `??` keeps a deadline of 0 from `nextStep`, which means none; `||` would treat it as missing.
  // For a refused refund `nextStep` returns undefined, so its deadline is taken from
  // `overduetime`.
  return {
    title: turn ? evidenceTexts[turn].title : (titles[kind][state] ?? ''),
    status: turn ? evidenceTexts[turn].status : (statuses.find(([is]) => is)?.[1] ?? ''),
    rule: isRefused ? REFUSED_RULE : rules[kind][turn ?? 'other'],
    until: step?.until ?? (isRefused ? dispute.overduetime * 1000 : 0),
    buttons: buttons.flatMap(([isShown, button]) => (isShown ? button : [])),
  }
}

type Step = Pick<DisputeRecord, 'state' | 'reason' | 'admin_id' | 'user_id' | 'courier_user_id' | 'current_user_id'>

const evidence = (reason: string) => `申请客服介入\n凭证描述：${reason}`
const decision = (isForRefund: boolean, reason: string) =>
  `处理结果：${isForRefund ? '' : '不'}支持退款\n处理原因：${reason}`

/** Returns the text for a step of a dispute. Its `state` is a step, not the state of the dispute. */
export function stepText(kind: DisputeKind, step: Step): string {
  const { state, reason, admin_id, user_id, courier_user_id, current_user_id } = step
  if (!reason) return ''
  // Comes before the distinction of kinds because both share this step.
  if (state === SharedStep.Evidence) return evidence(reason)
  if (kind === 'cancelorder') {
    if (state === CancelStep.Asked) return `取消订单 取消原因:${reason}`
    if (state === CancelStep.Agreed) return admin_id ? decision(true, reason) : '确认取消订单'
    if (state === CancelStep.Withdrawn) return admin_id ? decision(false, reason) : '撤销取消订单申请'
    return reason
  }
  // Refund decisions are recognized by exclusion: a step counts as a party's own if it has no
  // `admin_id` and was made by the user or the sitter. For example, a denial by the sitter shows
  // the bare reason, while the same state with an `admin_id` shows a decision of the platform.
  const isPartys = !admin_id && [user_id, courier_user_id].includes(current_user_id)
  if (state === RefundStep.Asked) return `申请退款 退款原因:${reason}`
  if (state === RefundStep.Refused) return `拒绝退款 拒绝原因：${reason}`
  const isDecision = !isPartys && (state === RefundStep.Denied || state === RefundStep.Granted)
  return isDecision ? decision(state === RefundStep.Granted, reason) : reason
}
