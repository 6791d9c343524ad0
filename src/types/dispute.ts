/** The sitter asks to cancel. */
export const CourierCancelState = {
  Asked: 0,
  Cancelled: 1,
  Intervention: 2,
  Withdrawn: 3,
  Refunding: 4,
  Refunded: 5,
} as const

/** What a user and the sitter of an order settle with each other: moments are in seconds, 0 for none. */
export interface Negotiation {
  id: number
  /** `CourierCancelState` when the sitter asks to cancel, `RefundState` when the user asks for a refund. */
  state: number
  reason: string
  /** Ends the time for the answer. */
  overduetime: number
  /** Ends the time for evidence, once customer service has been called in. */
  interventiontime: number
  /** 0 while that time counts. */
  intervention: number
  /** The refund that a cancellation has brought; 0 for none. */
  refundid: number
}

/** "cancelorder": the sitter asks to cancel. "refund": the user asks for the money. */
export type DisputeKind = 'cancelorder' | 'refund'

/** Who has sent evidence: 1 for those who have. Each side can do so once. */
export interface InterventionLimit {
  courier: number
  user: number
}

interface Party {
  avatar: string
  nickname: string
}

/** How far the two have come. */
export interface DisputeProgress extends Pick<
  Negotiation,
  'state' | 'overduetime' | 'interventiontime' | 'intervention'
> {
  user?: Party
  courier?: Party
  updatetime: number
  updatetime_text: string
}

/** A step of a dispute. */
export interface DisputeRecord {
  /** Who has taken it. */
  user?: Party
  createtime_text: string
  reason: string
  /** Joined by ",". */
  images: string
  /** What was done, as numbers of its own for each kind of dispute. */
  state: number
  /** Who of the staff has decided; 0 for the two parties. */
  admin_id: number
  user_id: number
  courier_user_id: number
  current_user_id: number
}

export interface EvidenceSubmission {
  id: number | string
  /** Joined by ",". */
  images: string
  reason: string
}
