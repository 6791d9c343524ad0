import type { Likeable } from '@/types/common'

/** What can be liked: a sitter's diary, a post of a home page, a review. */
export const LikeKind = { Diary: 0, Post: 1, Review: 2 } as const
export type LikeKind = (typeof LikeKind)[keyof typeof LikeKind]

export const isLiked = ({ isDiaryUp }: Pick<Likeable, 'isDiaryUp'>) => Number(isDiaryUp) === 1

/** The marks after a like, or after it was taken back. */
export const toggledLike = (row: Likeable): Pick<Likeable, 'up' | 'isDiaryUp'> =>
  isLiked(row) ? { up: row.up - 1, isDiaryUp: 0 } : { up: row.up + 1, isDiaryUp: 1 }
