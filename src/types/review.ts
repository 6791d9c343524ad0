import { paged } from './common'
import { flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

const Writer = record({ avatar: text, nickname: text })

/** What a pet owner wrote about the sitter who served an order. */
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

/** All reviews, the good, the medium and the bad ones, and those with pictures. */
export type ReviewTag = '' | 'good' | 'pertinent' | 'poor' | 'figure'

export const ReviewStatistics = record({
  /** Share of the good ones in per cent. */
  rate: number,
  good: number,
  pertinent: number,
  poor: number,
  figure: number,
  total: number,
})
export interface ReviewStatistics extends Read<typeof ReviewStatistics> {}

export const Reviews = record({ comment: paged(CourierReview), statistics: ReviewStatistics })

/** What a review says on the whole. */
export const Verdict = { Good: 0, Medium: 1, Bad: 2 } as const
export type Verdict = (typeof Verdict)[keyof typeof Verdict]

/** The user's review of an order's sitter or carrier. Scores go from 1 to 5, 0 where none was given. */
export const OrderComment = record({
  id: needed(number),
  state: number as Reader<Verdict>,
  content: text,
  images: list(text),
  /** Skill, punctuality and manner; the form doesn't ask for the last one. */
  score_describe: number,
  score_logistics: number,
  score_service: number,
  score_deliver: number,
  /** 1: without the user's name and face. */
  switch: flag,
})
export interface OrderComment extends Read<typeof OrderComment> {}
