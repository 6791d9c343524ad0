import type { Likeable } from '@/types/common'

type Marks = Omit<Likeable, 'id'>

/** Comments are marked by anything but 0. */
export const isLiked = ({ isDiaryUp, isUp = 0 }: Marks) => Number(isDiaryUp) === 1 || Number(isUp) !== 0

/** What a row says once the user likes it, or no longer. */
export const likeMarks = (row: Marks, isLike: boolean, up: number): Marks => ({
  up,
  ['isUp' in row ? 'isUp' : 'isDiaryUp']: isLike ? 1 : 0,
})
