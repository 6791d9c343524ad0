import { $api } from '@/common/request/request'
import { number, optional, orEmpty, record } from '@/types/reader'
import { CourierReview, OrderComment, Reviews, type ReviewTag } from '@/types/review'

/** The service or the sitter whose reviews are requested. */
export type ReviewSubject = { id: number | string; courieruser_id?: number }

export const getReviews = (subject: ReviewSubject, page = 1, tag: ReviewTag = '') =>
  $api.get({
    url: '/v1/rededa.store.goods.goods/commentCourier',
    reads: orEmpty(Reviews),
    data: { ...subject, page, tag },
  })

export const getReview = (id: number | string) =>
  $api.get({ url: '/v1/rededa.store.goods.goods/commentCourierDetail', reads: CourierReview, data: { id } })

/** Returns the user's review of an order, or `undefined` if there is none. */
export async function getOrderComment(order_id: number | string) {
  const response = await $api.get({
    url: '/v1/rededa.store.order.order/getordercomment',
    reads: optional(record({ CourierComment: optional(OrderComment) })),
    data: { id: order_id },
  })
  return response?.CourierComment
}

/** The request to submit a review. `id` is set if an existing review is changed. */
export interface CommentForm {
  id?: number
  peisongid: number
  comment: string
  imgList: string[]
  state: OrderComment['state']
  describe: number
  logistics: number
  service: number
  deliver: number
  switch: number
}

/** Submits a review of the sitter. Returns the points task that the user has completed by it, if any. */
export const commentOrder = (order_id: number | string, goods_id: number, courier: CommentForm) =>
  $api.post({
    url: `/v1/rededa.store.order.order/${courier.id ? 'editordercomment' : 'commentorder'}`,
    reads: optional(record({ id: number, integral: number })),
    data: { order_id, goods_id, courier },
  })

/** Submits a review of a transport's carrier. */
export const commentTransport = (order_id: number | string, business: CommentForm) =>
  $api.post({
    url: `/v1/rededa/pet/toworder/${business.id ? 'editOrderBusinessComment' : 'commentOrder'}`,
    data: { order_id, business },
  })
