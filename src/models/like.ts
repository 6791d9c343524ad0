import type { Likeable } from '@/types/common'

type Marks = Omit<Likeable, 'id'>

export const isLiked = ({ isDiaryUp, isUp }: Marks) => Number(isUp ?? isDiaryUp) === 1

/** What a row says once the user likes it, or no longer. */
export const likeMarks = (row: Marks, isLike: boolean, up: number): Marks => ({
  up,
  ['isUp' in row ? 'isUp' : 'isDiaryUp']: isLike ? 1 : 0,
})
