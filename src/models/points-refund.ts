import { DAY } from '@/common/time'
import { PointsOrderState } from '@/types/mall'
import { PointsRefundState, type PointsRefund } from '@/types/points-refund'
import { canClose, refundWords, words, type StateWords } from './refund'

/** The states in which the goods haven't arrived. The carrier returns a parcel that is on its way. */
const unreceived: number[] = [PointsOrderState.Preparing, PointsOrderState.Sent]

/** Returns whether the user doesn't have to return the goods: they haven't arrived, or cost less than `limit`. */
export const isRefundedAtOnce = (state: number, paid: number | string, limit: number | string) =>
  unreceived.includes(state) || Number(paid) < Number(limit)

type Days = Partial<
  Record<'integral_order_integrationtime' | 'integral_order_treatreturnime' | 'integral_order_signofftime', number>
>

/** Returns the name and address for returned goods. */
export const pointsReceiver = (config?: {
  integral_order_returncontact: string
  integral_order_returnaddress: string
}) => ({
  name: config?.integral_order_returncontact ?? '',
  address: config?.integral_order_returnaddress ?? '',
})

interface PointsRefundView {
  title: string
  /** The deadline of the current step in ms, if there is one. */
  until?: number
  note: string
  /** Id of the platform's text that explains the next step. */
  rule: number
  /** Whether the user has to return the goods and submit the number of the parcel. */
  isAwaitingParcel: boolean
  canClose: boolean
  canEdit: boolean
}

const { Asked, Agreed, Refused, Judged, Done, Returned, Returning } = PointsRefundState

const askedWords = words('请等待商家处理', '您已成功发起退款申请，请耐心等待商家处理')
const inspectedWords = words('请等待商家退款', '如果商家收到货并验货无误，将操作退款给您')
const underWay = words('等待商品寄回', inspectedWords.note)

/** The texts of each state on the refund page of an order. */
const pointsRefundWords: readonly StateWords[] = [
  askedWords,
  words('卖家已同意', ''),
  words('卖家已拒绝', ''),
  askedWords,
  words('已退款', '积分和现金已退回您的账户'),
  words('退款已关闭', ''),
  inspectedWords,
  inspectedWords,
  words('退款失败', ''),
  inspectedWords,
  words('请寄回商品', ''),
]

/** The texts of each state on the page of a single refund. Two of them differ from other refunds. */
export const pointsRecordWords: readonly StateWords[] = refundWords.map((stateWords, state) => {
  if (state === Judged) return words('申请平台介入', stateWords.note)
  return state === Done ? words(stateWords.title) : stateWords
})

/** Returns the corresponding `RefundState`. */
export const sharedState = ({ state, express_no }: Pick<PointsRefund, 'state' | 'express_no'>) =>
  state === Returning ? (express_no ? Returned : Agreed) : state

const RULES = { asked: 36, toReturn: 37, inspected: 38 }

/** Returns the texts and possible actions for a refund. `days` are the platform's periods, needed for the deadline. */
export function pointsRefundView(refund: PointsRefund, hasParcel: boolean, days: Days = {}): PointsRefundView {
  const { state, refusereason, refuse_content } = refund
  const refusal = refusereason || refuse_content
  const isAwaitingParcel = state === Returning && !hasParcel
  const isBack = state === Returned || state === Returning
  const daysAfter = (seconds: number, count: number | undefined) =>
    seconds && count !== undefined ? (seconds + count * DAY) * 1000 : undefined

  function deadline() {
    if (state === Asked || state === Judged)
      return daysAfter(refund.integrationtime, days.integral_order_integrationtime)
    if (isAwaitingParcel) return daysAfter(refund.treatreturnime, days.integral_order_treatreturnime)
    return state === Returned && hasParcel ? daysAfter(refund.signofftime, days.integral_order_signofftime) : undefined
  }
  const { title = '', note = '' } = (state === Returning && hasParcel ? underWay : pointsRefundWords[state]) ?? {}
  return {
    title,
    note: state === Refused && refusal ? `拒绝原因：${refusal}` : note,
    until: deadline(),
    rule: state === Agreed || isAwaitingParcel ? RULES.toReturn : isBack ? RULES.inspected : RULES.asked,
    isAwaitingParcel,
    canClose: state === Returning || canClose({ state }),
    canEdit: state === Refused,
  }
}
