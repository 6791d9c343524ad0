import type { Likeable } from './common'

export interface Writer {
  avatar: string
  nickname: string
}

/** What a pet owner wrote about the sitter who served an order. */
export interface CourierReview extends Likeable {
  user_id: number
  /** The writer: lists send `user`, the review's own page `UserArr`. */
  user?: Writer
  UserArr?: Writer
  /** In seconds. */
  createtime: number
  /** Stars, from 1 to 5. */
  score: number
  content: string
  images: string[]
  Courier?: { user_id: number; user: Writer }
}

/** All reviews, the good, the medium and the bad ones, and those with pictures. */
export type ReviewTag = '' | 'good' | 'pertinent' | 'poor' | 'figure'

export interface ReviewStatistics extends Record<Exclude<ReviewTag, ''>, number> {
  /** Share of the good ones in per cent. */
  rate: number
  total: number
}

/** What the user has written of an order, on its sitter or its carrier. Scores go from 1 to 5, 0 where none was given. */
export interface OrderComment {
  id: number
  /** 0 good, 1 medium, 2 bad. */
  state: 0 | 1 | 2
  content: string
  images: string[]
  /** Skill, punctuality and manner; the form doesn't ask for the last one. */
  score_describe: number
  score_logistics: number
  score_service: number
  score_deliver: number
  /** 1: without the user's name and face. */
  switch: 0 | 1
}
