import type { Likeable } from '@/types/common'

type Marks = Omit<Likeable, 'id'>

export const isLiked = ({ isDiaryUp, isUp }: Marks) => Number(isUp ?? isDiaryUp) === 1

/** The marks after a like, or after it was taken back. */
export function toggledLike(row: Marks): Marks {
  const mark = isLiked(row) ? 0 : 1
  return { up: row.up + (mark ? 1 : -1), ['isUp' in row ? 'isUp' : 'isDiaryUp']: mark }
}
