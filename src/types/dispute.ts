import { flag, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** How a sitter's request to cancel an order stands. */
export const CourierCancelState = {
  Asked: 0,
  Cancelled: 1,
  Intervention: 2,
  Withdrawn: 3,
  Refunding: 4,
  Refunded: 5,
} as const

/** What a user and the sitter of an order settle with each other: moments are in seconds, 0 for none. */
export const Negotiation = record({
  id: number,
  /** `CourierCancelState` when the sitter asks to cancel, `RefundState` when the user asks for a refund. */
  state: number,
  reason: text,
  /** When the time for an answer ends. */
  overduetime: number,
  /** When the time for evidence ends, once customer service has been called in. */
  interventiontime: number,
  /** 0 while the time for evidence counts. */
  intervention: number,
  /** The refund that a cancellation has brought; 0 for none. */
  refundid: number,
})
export interface Negotiation extends Read<typeof Negotiation> {}

/** "cancelorder": the sitter asks to cancel. "refund": the user asks for the money. */
export type DisputeKind = 'cancelorder' | 'refund'

/** Who has sent evidence: 1 for those who have. Each side can do so once. */
export const InterventionLimit = record({ courier: flag, user: flag })
export interface InterventionLimit extends Read<typeof InterventionLimit> {}

const Party = record({ avatar: text, nickname: text })

/** How far the user and the sitter have come. */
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

/** What can be done in both kinds of dispute. */
export const SharedStep = { Asked: 0, Agreed: 1, Evidence: 2 } as const

/** What was done after a sitter has asked to cancel. By `Agreed` or `Withdrawn` the staff decide it. */
export const CancelStep = { ...SharedStep, Withdrawn: 3 } as const
export type CancelStep = (typeof CancelStep)[keyof typeof CancelStep]

/** What was done after a user has asked for a refund. */
export const RefundStep = {
  ...SharedStep,
  /** The staff decide against the refund. */
  Denied: 3,
  /** The platform closes the refund, without a decision. */
  Lapsed: 4,
  /** From the user 5 closes the refund, from the staff it grants it. */
  Closed: 5,
  Granted: 5,
  /** The sitter refuses. */
  Refused: 6,
} as const
export type RefundStep = (typeof RefundStep)[keyof typeof RefundStep]

/** A step of a dispute. */
export const DisputeRecord = record({
  /** Who has taken this step. */
  user: optional(Party),
  createtime_text: text,
  reason: text,
  /** Joined by ",". */
  images: text,
  /** `CancelStep` or `RefundStep`, by the kind of the dispute. */
  state: number as Reader<CancelStep | RefundStep>,
  /** The member of the staff who has decided; 0 for a step of the user or the sitter. */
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
