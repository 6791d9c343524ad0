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
