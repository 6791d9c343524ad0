import type { Likeable } from '@/types/common'

export const isLiked = ({ isDiaryUp }: Pick<Likeable, 'isDiaryUp'>) => Number(isDiaryUp) === 1

/** The marks after a like, or after it was taken back. */
export const toggledLike = (row: Likeable): Pick<Likeable, 'up' | 'isDiaryUp'> =>
  isLiked(row) ? { up: row.up - 1, isDiaryUp: 0 } : { up: row.up + 1, isDiaryUp: 1 }
