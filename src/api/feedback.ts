import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { FeedbackCategory, FeedbackRecord, FeedbackRequest } from '@/types/feedback'

export const getFeedbackCategories = () =>
  $api.get<FeedbackCategory[]>({ url: '/v1/vururada/feedback/categoryList', shape: 'list' })

export const sendFeedback = (feedback: FeedbackRequest) =>
  $api.post<unknown>({ url: '/v1/vururada/feedback/add', data: { ...feedback } })

export const getFeedbacks = (page: number) =>
  $api.get<PagedResult<FeedbackRecord>>({ url: '/v1/vururada/feedback/lists', data: { page } })

export const getFeedback = (id: string) =>
  $api.get<FeedbackRecord>({ url: '/v1/vururada/feedback/detail', shape: ['id', 'images[]'], data: { id } })
