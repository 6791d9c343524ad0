/*
 * Fetches the categories for feedback, submits it, and reads back earlier submissions. The paged
 * list and the single record are parsed by the same `FeedbackRecord` reader, so a change to that
 * reader affects both calls.
 */
import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { FeedbackCategory, FeedbackRecord, type FeedbackRequest } from '@/types/feedback'
import { list } from '@/types/reader'

export const getFeedbackCategories = () =>
  $api.get({ url: '/v1/vururada/feedback/categoryList', reads: list(FeedbackCategory) })

export const sendFeedback = (feedback: FeedbackRequest) =>
  $api.post({ url: '/v1/vururada/feedback/add', data: { ...feedback } })

export const getFeedbacks = (page: number) =>
  $api.get({ url: '/v1/vururada/feedback/lists', reads: paged(FeedbackRecord), data: { page } })

export const getFeedback = (id: string) =>
  $api.get({ url: '/v1/vururada/feedback/detail', reads: FeedbackRecord, data: { id } })
