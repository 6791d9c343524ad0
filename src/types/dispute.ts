import { flag, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** The state of a sitter's request to cancel an order. */
export const CourierCancelState = {
  Asked: 0,
  Cancelled: 1,
  Intervention: 2,
  Withdrawn: 3,
  Refunding: 4,
  Refunded: 5,
} as const

/** A dispute between the user and the sitter of an order. Times are in seconds, 0 for none. */
export const Negotiation = record({
  id: number,
  /** A `CourierCancelState` if the sitter asks to cancel, a `RefundState` if the user asks for a refund. */
  state: number,
  reason: text,
  /** The deadline for a response. */
  overduetime: number,
  /** The deadline for evidence, after customer service was called in. */
  interventiontime: number,
  /** 0 while `interventiontime` applies. */
  intervention: number,
  /** Id of the refund after a cancellation; 0 for none. */
  refundid: number,
})
export interface Negotiation extends Read<typeof Negotiation> {}

/** "cancelorder" if the sitter asks to cancel the order, "refund" if the user asks for a refund. */
export type DisputeKind = 'cancelorder' | 'refund'

/** 1 for each side that has submitted evidence. Each side can do so once. */
export const InterventionLimit = record({ courier: flag, user: flag })
export interface InterventionLimit extends Read<typeof InterventionLimit> {}

const Party = record({ avatar: text, nickname: text })

/** The progress of a dispute. */
export const DisputeProgress = record({
  state: needed(number),
  overduetime: number,
  interventiontime: number,
  intervention: number,
  user: optional(Party),
  courier: optional(Party),
  updatetime: number,
  updatetime_text: text,
})
export interface DisputeProgress extends Read<typeof DisputeProgress> {}

/** Steps that exist in both kinds of disputes. */
export const SharedStep = { Asked: 0, Agreed: 1, Evidence: 2 } as const

/** Steps after a sitter's request to cancel. The staff's decisions are `Agreed` and `Withdrawn`, too. */
export const CancelStep = { ...SharedStep, Withdrawn: 3 } as const
export type CancelStep = (typeof CancelStep)[keyof typeof CancelStep]

/** Steps after a user's request for a refund. */
export const RefundStep = {
  ...SharedStep,
  /** The staff have rejected the refund. */
  Denied: 3,
  /** The platform has closed the refund without a decision. */
  Lapsed: 4,
  /** The number 5 has two meanings: the user has closed the refund, or the staff have granted it. */
  Closed: 5,
  Granted: 5,
  /** The sitter has refused the refund. */
  Refused: 6,
} as const
export type RefundStep = (typeof RefundStep)[keyof typeof RefundStep]

/** A step of a dispute. */
export const DisputeRecord = record({
  /** The person who took this step. */
  user: optional(Party),
  createtime_text: text,
  reason: text,
  /** Joined by ",". */
  images: text,
  /** A `CancelStep` or a `RefundStep`, depending on the kind of dispute. */
  state: number as Reader<CancelStep | RefundStep>,
  /** Id of the staff member who decided; 0 for steps of the user or the sitter. */
  admin_id: number,
  user_id: number,
  courier_user_id: number,
  current_user_id: number,
})
export interface DisputeRecord extends Read<typeof DisputeRecord> {}

export interface EvidenceSubmission {
  id: number | string
  /** Joined by ",". */
  images: string
  reason: string
}
