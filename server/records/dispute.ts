import type { DisputeKind, DisputeRecord, InterventionLimit, Negotiation } from '../../src/types/dispute'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'

/** What users settle with the sitters whom they have ordered from. */

export interface Dispute extends Negotiation {
  /** Why the sitter refuses a refund. */
  refusereason: string
  sent: InterventionLimit
  updatetime: number
}

/** What the user, the sitter or the staff have done. */
export interface DisputeStep {
  kind: DisputeKind
  state: DisputeRecord['state']
  reason: string
  images: string
  createtime: number
  /** The account of a party; 0 for the staff. */
  by: number
}

/** Both sides have a day for each answer, and for their evidence. */
export const nextDeadline = () => now() + DAY

export const newDispute = (fields: Partial<Dispute> & { reason: string }): Dispute => ({
  id: nextId(),
  state: 0,
  refusereason: '',
  overduetime: nextDeadline(),
  interventiontime: 0,
  intervention: 0,
  refundid: 0,
  sent: { courier: 0, user: 0 },
  updatetime: now(),
  ...fields,
})

export const disputeStep = (
  kind: DisputeKind,
  by: number,
  state: DisputeRecord['state'],
  reason: string,
  fields: Partial<DisputeStep> = {},
): DisputeStep => ({ kind, by, state, reason, images: '', createtime: now(), ...fields })
