import { LikeKind } from '../../src/types/common'
import { Verdict, type CourierReview, type OrderComment } from '../../src/types/review'
import type { Input } from '../base/call'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import { seededReviews } from '../seeds/review'
import { likesOf } from './like'
import { faceOf, members, personOf, sitters } from './people'

/** A review of the sitter who served an order of a service. */
export interface Review {
  id: number
  goods_id: number
  user_id: number
  isAnonymous: boolean
  courier_id: number
  createtime: number
  score: number
  content: string
  images: string[]
  /** The number of likes without a record in `likes`. */
  up: number
  /** The order, and the user's ratings for each part of it. `score` is their average. */
  order_id?: number
  ratings?: Ratings
}

export interface Ratings extends Record<'describe' | 'logistics' | 'service' | 'deliver', number> {
  state: Verdict
}

/** Returns the verdict for a number of stars. */
export const verdictOf = (score: number): Verdict =>
  score > 3 ? Verdict.Good : score === 3 ? Verdict.Medium : Verdict.Bad

export const readVerdict = (form: Input): Verdict =>
  Object.values(Verdict).find((verdict) => verdict === form.number('state')) ?? Verdict.Good

const comment = (
  order_id: number,
  goods_id: number,
  courier_id: number,
  daysAgo: number,
  score: number,
  content: string,
  isAnonymous = false,
) => ({ order_id, goods_id, user_id: 1, isAnonymous, courier_id, daysAgo, score, content, images: [], up: 0 })

/** Reviews by the seeded accounts. */
const ownReviews: (Omit<Review, 'id' | 'createtime'> & { daysAgo: number })[] = [
  {
    order_id: 5,
    goods_id: 1,
    user_id: 1,
    isAnonymous: false,
    courier_id: 1001,
    daysAgo: 17,
    score: 5,
    content: '苏晴第二次来了，奶盖这次主动跳上沙发让她摸。水碗洗得很干净，走之前还拍了门锁，特别安心。',
    images: ['/uploads/scene/1.png', '/uploads/scene/8.png'],
    up: 12,
  },
  {
    order_id: 9,
    goods_id: 11,
    user_id: 2,
    isAnonymous: false,
    courier_id: 1002,
    daysAgo: 10,
    score: 4,
    content: '豆包遛得很尽兴，路线也合理。要是能多拍两张正脸照就更好了。',
    images: ['/uploads/scene/2.png'],
    up: 5,
  },
  comment(12, 1, 1003, 46, 5, '何慧很细心，发现年糕耳朵有点脏，提醒我换了洗耳液。'),
  comment(13, 4, 1005, 73, 3, '服务没问题，就是比约定的时间晚到了二十分钟，提前说一声会更好。'),
  comment(14, 4, 1006, 108, 5, '在杭州爸妈家约的，老人家也觉得放心。', true),
  comment(32, 10001, 1001, 31, 5, '豆包已经认得苏晴了，一开门就去蹭她。'),
  comment(34, 31, 3001, 88, 4, '路上每一步都有消息，司机师傅每次停车都发照片，就是晚到了两个小时。'),
]

/** Newest first. */
export const reviews = state((): Review[] => {
  const othersReviews = seededReviews().map(({ writer, sitter, ...review }) => ({
    ...review,
    user_id: members[writer]!.id,
    courier_id: sitter === undefined ? 0 : sitters[sitter]!.id,
  }))
  return [...ownReviews, ...othersReviews]
    .sort((one, other) => one.daysAgo - other.daysAgo)
    .map(({ daysAgo, ...review }, at) => ({
      id: at + 1,
      createtime: now() - Math.round((daysAgo + 0.2) * DAY),
      ...review,
    }))
})

export const reviewOf = (order: { id: number }) => reviews().find(({ order_id }) => order_id === order.id)

/** Returns a review in the form that its writer reads and changes. */
export function orderComment({ id, content, images, isAnonymous, score, ratings }: Review): OrderComment {
  const givenRatings = ratings ?? {
    state: verdictOf(score),
    describe: score,
    logistics: score,
    service: score,
    deliver: 0,
  }
  return {
    id,
    state: givenRatings.state,
    content,
    images,
    score_describe: givenRatings.describe,
    score_logistics: givenRatings.logistics,
    score_service: givenRatings.service,
    score_deliver: givenRatings.deliver,
    switch: isAnonymous ? 1 : 0,
  }
}

export const isGood = ({ score }: Review) => score >= 4

/** Returns the number of reviews of a service, and how many of them are favourable. */
export function countReviews(goodsId: number) {
  const goodsReviews = reviews().filter(({ goods_id }) => goods_id === goodsId)
  return { comment: goodsReviews.length, praise: goodsReviews.filter(isGood).length }
}

const ANONYMOUS = { avatar: '', nickname: '匿名宠主' }

/** Returns a review in the form that the app gets. The writer of an anonymous review is left out. */
export function courierReview(review: Review, visitor?: { id: number }): CourierReview & { user: object } {
  const { isAnonymous, goods_id: _g, order_id: _o, ratings: _r, courier_id, up, ...shownReview } = review
  const sitter = personOf(courier_id)
  const writer = isAnonymous ? undefined : personOf(review.user_id)
  return {
    ...shownReview,
    ...likesOf(LikeKind.Review, review.id, up, visitor),
    user_id: isAnonymous ? 0 : review.user_id,
    user: writer ? faceOf(writer) : ANONYMOUS,
    ...(sitter && { Courier: { user_id: sitter.id, user: faceOf(sitter) } }),
  }
}
