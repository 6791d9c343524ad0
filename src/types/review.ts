import { paged } from './common'
import { flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

const Writer = record({ avatar: text, nickname: text })

/** A pet owner's review of a sitter. */
export const CourierReview = record({
  id: needed(number),
  user_id: number,
  /** The writer: lists send `user`, the review's own page `UserArr`. */
  user: optional(Writer),
  UserArr: optional(Writer),
  /** In seconds. */
  createtime: number,
  /** Stars, from 1 to 5. */
  score: number,
  content: text,
  images: list(text),
  Courier: optional(record({ user_id: number, user: needed(Writer) })),
  up: number,
  isDiaryUp: flag,
})
export interface CourierReview extends Read<typeof CourierReview> {}

/** All reviews, only good, medium or bad ones, or only reviews with pictures. */
export type ReviewTag = '' | 'good' | 'pertinent' | 'poor' | 'figure'

export const ReviewStatistics = record({
  /** Percentage of good reviews. */
  rate: number,
  good: number,
  pertinent: number,
  poor: number,
  figure: number,
  total: number,
})
export interface ReviewStatistics extends Read<typeof ReviewStatistics> {}

export const Reviews = record({ comment: paged(CourierReview), statistics: ReviewStatistics })

/** The overall rating of a review. */
export const Verdict = { Good: 0, Medium: 1, Bad: 2 } as const
export type Verdict = (typeof Verdict)[keyof typeof Verdict]

/** The user's review of an order's sitter or carrier. Scores are from 1 to 5, 0 for none. */
export const OrderComment = record({
  id: needed(number),
  state: number as Reader<Verdict>,
  content: text,
  images: list(text),
  /** Scores for skill, punctuality and manner. The form has no field for `score_deliver`. */
  score_describe: number,
  score_logistics: number,
  score_service: number,
  score_deliver: number,
  /** 1 for an anonymous review. */
  switch: flag,
})
export interface OrderComment extends Read<typeof OrderComment> {}
