import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { ComplaintReason, ComplaintRecord, ComplaintRequest } from '@/types/complaint'

/** Why users complain about that kind of target. */
export const getComplaintReasons = (type: string) =>
  $api.post<ComplaintReason[]>({ url: '/v1/vururada/complaint/getComplaintList', shape: 'list', data: { type } })

export const sendComplaint = (complaint: ComplaintRequest) =>
  $api.post<unknown>({ url: '/v1/vururada/complaint/add', data: { ...complaint } })

export const getComplaints = (page: number) =>
  $api.get<PagedResult<ComplaintRecord>>({ url: '/v1/vururada/complaint/lists', data: { page } })

export const getComplaint = (id: string) =>
  $api.get<ComplaintRecord>({ url: '/v1/vururada/complaint/detail', shape: ['id', 'images[]'], data: { id } })
