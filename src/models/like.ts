import type { Likeable } from '@/types/common'

type Marks = Omit<Likeable, 'id'>

/** Whether the user likes the row. Comments say so with any number but 0. */
export const isLiked = ({ isDiaryUp, isUp = 0 }: Marks) => Number(isDiaryUp) === 1 || Number(isUp) !== 0

/** The fields of a row that change once the user likes it, or no longer. */
export const likeMarks = (row: Marks, isLike: boolean, up: number): Marks => ({
  up,
  ['isUp' in row ? 'isUp' : 'isDiaryUp']: isLike ? 1 : 0,
})
