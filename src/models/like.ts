import type { Likeable } from '@/types/common'

type LikeState = Omit<Likeable, 'id'>

/** Returns whether the user likes the row. In comments every number except 0 means yes. */
export const isLiked = ({ isDiaryUp, isUp = 0 }: LikeState) => Number(isDiaryUp) === 1 || Number(isUp) !== 0

/** Returns the changed fields of a row after the user has liked or unliked it. */
export const likeFields = (row: LikeState, isLike: boolean, up: number): LikeState => ({
  up,
  ['isUp' in row ? 'isUp' : 'isDiaryUp']: isLike ? 1 : 0,
})
