import type { CourierReview } from '../../src/types/review'
import { LikeKind } from '../../src/models/like'
import { state } from '../base/world'
import { seededReviews } from '../seeds/review'
import { likesOf } from './like'
import { members, personOf, sitters } from './people'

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
  /** Likes of people whom the platform doesn't show. */
  up: number
}

const DAY = 86_400
const now = () => Math.floor(Date.now() / 1000)

/** What the people have written with whom the app can be tried. */
const own = [
  {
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
]

/** Newest first. */
export const reviews = state((): Review[] => {
  const others = seededReviews().map(({ writer, sitter, ...review }) => ({
    ...review,
    user_id: members[writer]!.id,
    courier_id: sitters[sitter]!.id,
  }))
  return [...own, ...others]
    .sort((one, other) => one.daysAgo - other.daysAgo)
    .map(({ daysAgo, ...review }, at) => ({
      id: at + 1,
      createtime: now() - Math.round((daysAgo + 0.2) * DAY),
      ...review,
    }))
})

export const isGood = ({ score }: Review) => score >= 4

/** Reviews of a service, and the favourable ones among them. */
export function countReviews(goodsId: number) {
  const own = reviews().filter(({ goods_id }) => goods_id === goodsId)
  return { comment: own.length, praise: own.filter(isGood).length }
}

const ANONYMOUS = { avatar: '', nickname: '匿名宠主' }

/** The review as the app reads it. Who wrote it anonymously stays unknown. */
export function courierReview(review: Review, visitor?: { id: number }): CourierReview & { user: object } {
  const { isAnonymous, goods_id: _g, courier_id, up, ...shown } = review
  const sitter = personOf(courier_id)
  return {
    ...shown,
    ...likesOf(LikeKind.Review, review.id, up, visitor),
    user_id: isAnonymous ? 0 : review.user_id,
    user: (!isAnonymous && personOf(review.user_id)) || ANONYMOUS,
    ...(sitter && { Courier: { user_id: sitter.id, user: sitter } }),
  }
}
