import type { DisputeKind } from '@/types/dispute'

/** The page that shows a dispute; its `id` is that of the order. */
export const disputePages: Record<DisputeKind, string> = {
  refund: '/pages/petservices/refund/courierService/refund/detail',
  cancelorder: '/pages/petservices/refund/courierService/cancelOrder/details',
}
