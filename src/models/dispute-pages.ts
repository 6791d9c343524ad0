import type { DisputeKind } from '@/types/dispute'

/** The page for each kind of dispute. Its query parameter `id` is the id of the order. */
export const disputePages: Record<DisputeKind, string> = {
  refund: '/pages/petservices/refund/courierService/refund/detail',
  cancelorder: '/pages/petservices/refund/courierService/cancelOrder/details',
}
