import { $api } from '@/common/request/request'
import { paged, type Id } from '@/types/common'
import {
  DisputeProgress,
  DisputeRecord,
  InterventionLimit,
  type DisputeKind,
  type EvidenceSubmission,
} from '@/types/dispute'

/** Both kinds have the same calls. `id` is the id of the refund, or of the sitter's request to cancel. */
const calls: Record<DisputeKind, string> = {
  refund: '/v1/rededa.store.order.refund',
  cancelorder: '/v1/rededa.store.order.kejcrmordercancel',
}

export const getInterventionLimit = (kind: DisputeKind, id: Id, order_id: Id) =>
  $api.get({ url: `${calls[kind]}/interventionLimit`, reads: InterventionLimit, data: { id, order_id } })

export const getDisputeProgress = (kind: DisputeKind, id: Id, order_id: Id) =>
  $api.get({ url: `${calls[kind]}/progress`, reads: DisputeProgress, data: { order_id, id } })

/** Submits evidence. The first evidence of a dispute calls in customer service. */
export const sendEvidence = (kind: DisputeKind, evidence: EvidenceSubmission) =>
  $api.post({ url: `${calls[kind]}/intervention`, data: { ...evidence, platform: 0 } })

/** Returns a page of the steps of an order's disputes. They have no ids, so their position in the list is the id. */
export async function getDisputeRecords(kind: DisputeKind, order_id: Id, page: number) {
  const response = await $api.get({
    url: `${calls[kind]}record/index`,
    reads: paged(DisputeRecord),
    data: { [kind === 'refund' ? 'refund_id' : 'order_cancel_id']: '', order_id, page, sort: '', order: '' },
  })
  return { ...response, data: response.data.map((step, at) => ({ ...step, id: page * 1000 + at })) }
}

/** Accepts the sitter's request to cancel the order. */
export const confirmCancellation = (id: Id) => $api.post({ url: `${calls.cancelorder}/confirm`, data: { id } })

/** Withdraws the user's application for a refund from the sitter. */
export const closeCourierRefund = (id: Id) => $api.post({ url: `${calls.refund}/close`, data: { id } })
