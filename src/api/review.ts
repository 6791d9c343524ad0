import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { CourierReview, ReviewStatistics, ReviewTag } from '@/types/review'

/** What was written about a service, or about a sitter. */
export type ReviewSubject = { id: number | string } | { courieruser_id: number | string }

export const getReviews = (subject: ReviewSubject, page = 1, tag: ReviewTag = '') =>
  $api.get<{ comment: PagedResult<CourierReview>; statistics: ReviewStatistics }>({
    url: '/v1/rededa.store.goods.goods/commentCourier',
    shape: ['comment', 'statistics'],
    data: { ...subject, page, tag },
  })

export const getReview = (id: number | string) =>
  $api.get<CourierReview>({
    url: '/v1/rededa.store.goods.goods/commentCourierDetail',
    shape: ['id', 'UserArr'],
    data: { id },
  })
