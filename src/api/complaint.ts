/*
 * Loads the reasons for a complaint, submits complaints and reads them back, as a paged list or
 * one by one.
 */
import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { ComplaintReason, ComplaintRecord, type ComplaintRequest } from '@/types/complaint'
import { list } from '@/types/reader'

/** Returns the reasons to choose from for a `ComplaintTarget`. */
export const getComplaintReasons = (type: string) =>
  $api.post({ url: '/v1/vururada/complaint/getComplaintList', reads: list(ComplaintReason), data: { type } })

/**
 * Without `reads`, no shape is declared for the reply.
 */
export const sendComplaint = (complaint: ComplaintRequest) =>
  $api.post({ url: '/v1/vururada/complaint/add', data: { ...complaint } })

export const getComplaints = (page: number) =>
  $api.get({ url: '/v1/vururada/complaint/lists', reads: paged(ComplaintRecord), data: { page } })

/**
 * Uses the same reader as the rows of `getComplaints`, so a change to `ComplaintRecord` affects
 * both.
 */
export const getComplaint = (id: string) =>
  $api.get({ url: '/v1/vururada/complaint/detail', reads: ComplaintRecord, data: { id } })
