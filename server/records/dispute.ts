import type { DisputeKind, DisputeRecord, InterventionLimit, Negotiation } from '../../src/types/dispute'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'

/** Disputes between users and their sitters, about refunds and cancelled orders. */

export interface Dispute extends Negotiation {
  /** Why the sitter refuses a refund. */
  refusereason: string
  sent: InterventionLimit
  updatetime: number
}

/** A step that the user, the sitter or the staff have taken. */
export interface DisputeStep {
  kind: DisputeKind
  state: DisputeRecord['state']
  reason: string
  images: string
  createtime: number
  /** The account id of the user or the sitter; 0 for the staff. */
  by: number
}

/** Returns the deadline for the next answer or for evidence. Both sides have one day. */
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
