/*
 * Lets users review a completed order, change that review, and read the reviews of goods and
 * sitters. The endpoints for `courier` and `business` share their handlers and differ only in the
 * form field that `readReview` takes. A form is checked completely before anything is stored; only
 * then do the message to the sitter and the points task follow. The public list narrows the
 * reviews by goods and sitter first and by tag second.
 */
import { LONGEST_TEXT } from '../../src/common/limits'
import { CommentState, OrderState } from '../../src/types/order'
import type { ReviewTag } from '../../src/types/review'
import { canChangeComment } from '../../src/models/order'
import { pageOf, refuse } from '../base/call'
import { ownPictures } from '../base/uploads'
import type { Call, Routes } from '../records/call'
import { ownOrder } from '../records/order'
import { addReview } from '../records/order-end'
import { sendCard } from '../records/order-news'
import { completeTask } from '../records/points-task'
import {
  courierReview,
  isGood,
  orderComment,
  readVerdict,
  reviewOf,
  reviews,
  type Ratings,
  type Review,
} from '../records/review'

/**
 * The groups can overlap: a review with pictures counts under `figure` in addition to the group
 * for its score.
 */
const tags: Record<Exclude<ReviewTag, ''>, (review: Review) => boolean> = {
  good: isGood,
  pertinent: ({ score }) => score === 3,
  poor: ({ score }) => score < 3,
  figure: ({ images }) => images.length > 0,
}

/**
 * `Object.hasOwn` ignores inherited names, so a tag such as `constructor` isn't mistaken for a
 * filter. An unknown or empty tag leads to the unfiltered list.
 */
const isTag = (tag: string): tag is keyof typeof tags => Object.hasOwn(tags, tag)

function statistics(allReviews: Review[]) {
  const count = (tag: keyof typeof tags) => allReviews.filter(tags[tag]).length
  const good = count('good')
  // The rate is a whole percentage: 7 good reviews of 9 give 78. Without reviews it is 0, which
  // avoids dividing by zero.
  return {
    rate: allReviews.length ? Math.round((good / allReviews.length) * 100) : 0,
    good,
    pertinent: count('pertinent'),
    poor: count('poor'),
    figure: count('figure'),
    total: allReviews.length,
  }
}

/* ---- the user's own reviews ---- */

/** Reads a review of the sitter or the carrier. `keptPictures` are those that the review already contains. */
function readReview({ input, user }: Call, field: 'courier' | 'business', keptPictures: string[] = []) {
  const form = input.record(field) ?? refuse('请填写评价内容')
  // Ratings above 5 count as 5, and a missing one as 0.
  const score = (name: string) => Math.min(form.count(name, 0), 5)
  const ratings: Ratings = {
    state: readVerdict(form),
    describe: score('describe'),
    logistics: score('logistics'),
    service: score('service'),
    deliver: score('deliver'),
  }
  // `deliver` is stored, but neither required nor part of the score. The other three must not be
  // 0, and their rounded mean is the score: 5, 4 and 4 give 4.
  const askedRatings = [ratings.describe, ratings.logistics, ratings.service]
  if (!askedRatings.every(Boolean)) refuse('请给服务评分')
  return {
    content: form.text('comment', LONGEST_TEXT),
    images: ownPictures(user, form.list('imgList'), { kept: keptPictures }),
    isAnonymous: form.number('switch') === 1,
    score: Math.round(askedRatings.reduce((sum, one) => sum + one) / askedRatings.length),
    ratings,
  }
}

const review = (field: 'courier' | 'business') => (call: Call) => {
  const order = ownOrder(call, 'order_id')
  if (order.state !== OrderState.Completed) refuse('请先确认服务已完成，再来评价')
  // Orders of cards, and tips, have no visits.
  if (!order.visits.length) refuse('该订单没有上门服务，无需评价')
  if (order.iscommentnum) refuse('该订单已评价')
  // The form is read before `addReview` runs, so a refused one stores nothing and the user can try
  // again.
  addReview(order, readReview(call, field))
  sendCard(order, {
    type: 'commentToCourier',
    content: { title: '收到新的评价', content: `宠主已评价${order.title}，服务费已结算。` },
  })
  return completeTask(call.user, 'commentOrder')
}

const changeReview = (field: 'courier' | 'business') => (call: Call) => {
  const order = ownOrder(call, 'order_id')
  const review = reviewOf(order) ?? refuse('该订单还没有评价')
  if (!canChangeComment(order)) refuse('评价只能修改一次')
  // Overwrites the fields in the stored review, which keeps its identity and whatever the form
  // doesn't contain. Its present pictures are passed along so that they may be used again.
  Object.assign(review, readReview(call, field, review.images))
  // Marks the order only after the form was accepted, so a refused form doesn't use up the single
  // change.
  Object.assign(order, { iscomment: CommentState.Final, iscommentnum: 2 })
}

export const routes: Routes = {
  'GET /v1/rededa.store.order.order/getordercomment': (call) => {
    const review = reviewOf(ownOrder(call))
    return review && { CourierComment: orderComment(review) }
  },
  'POST /v1/rededa.store.order.order/commentorder': review('courier'),
  'POST /v1/rededa.store.order.order/editordercomment': changeReview('courier'),
  'POST /v1/rededa/pet/toworder/commentOrder': review('business'),
  'POST /v1/rededa/pet/toworder/editOrderBusinessComment': changeReview('business'),

  'GET /v1/rededa.store.goods.goods/commentCourier': ({ input, visitor }) => {
    const goods = input.number('id')
    const sitter = input.number('courieruser_id')
    // Goods 3 without a sitter gives all reviews of these goods, sitter 7 without goods all
    // reviews of this sitter, and both together only those that match both. If neither is given,
    // nothing matches.
    const matchingReviews = reviews().filter(
      ({ goods_id, courier_id }) => (goods ? goods_id === goods : sitter) && (!sitter || courier_id === sitter),
    )
    // The tag limits only the list. The statistics cover all matching reviews, so the counts stay
    // the same whichever tag is selected.
    const tag = input.text('tag')
    return {
      comment: pageOf(isTag(tag) ? matchingReviews.filter(tags[tag]) : matchingReviews, input, (review) =>
        courierReview(review, visitor),
      ),
      statistics: statistics(matchingReviews),
    }
  },
  'GET /v1/rededa.store.goods.goods/commentCourierDetail': ({ input, visitor }) => {
    const review = reviews().find(({ id }) => id === input.number('id')) ?? refuse('该评价已删除')
    // The detail page gets the same data as the list, but with the user under another name.
    const { user: UserArr, ...shownReview } = courierReview(review, visitor)
    return { ...shownReview, UserArr }
  },
}
