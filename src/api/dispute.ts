import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import {
  DisputeProgress,
  DisputeRecord,
  InterventionLimit,
  type DisputeKind,
  type EvidenceSubmission,
} from '@/types/dispute'

type Id = number | string

/** Both kinds have the same calls; `id` is that of the refund, or of the sitter's request to cancel. */
const calls: Record<DisputeKind, string> = {
  refund: '/v1/rededa.store.order.refund',
  cancelorder: '/v1/rededa.store.order.kejcrmordercancel',
}

export const getInterventionLimit = (kind: DisputeKind, id: Id, order_id: Id) =>
  $api.get({ url: `${calls[kind]}/interventionLimit`, reads: InterventionLimit, data: { id, order_id } })

export const getDisputeProgress = (kind: DisputeKind, id: Id, order_id: Id) =>
  $api.get({ url: `${calls[kind]}/progress`, reads: DisputeProgress, data: { order_id, id } })

/** Calls in customer service, or adds to what the sitter has sent. */
export const sendEvidence = (kind: DisputeKind, evidence: EvidenceSubmission) =>
  $api.post({ url: `${calls[kind]}/intervention`, data: { ...evidence, platform: 0 } })

/** All steps of this kind that an order has seen. They have no numbers: their places in the list tell them apart. */
export async function getDisputeRecords(kind: DisputeKind, order_id: Id, page: number) {
  const answer = await $api.get({
    url: `${calls[kind]}record/index`,
    reads: paged(DisputeRecord),
    data: { [kind === 'refund' ? 'refund_id' : 'order_cancel_id']: '', order_id, page, sort: '', order: '' },
  })
  return { ...answer, data: answer.data.map((step, at) => ({ ...step, id: page * 1000 + at })) }
}

/** The user lets the sitter go. */
export const confirmCancellation = (id: Id) => $api.post({ url: `${calls.cancelorder}/confirm`, data: { id } })

/** The user no longer asks the sitter for a refund. */
export const closeCourierRefund = (id: Id) => $api.post({ url: `${calls.refund}/close`, data: { id } })
