import type { LikeKind } from '../../src/types/common'
import { state } from '../base/world'

interface Like {
  user_id: number
  type: LikeKind
  target_id: number
}

export const likes = state((): Like[] => [])

/** How many like it, `others` among them whom nobody knows by name, and whether the visitor does. */
export function likesOf(type: LikeKind, target_id: number, others: number, visitor?: { id: number }) {
  const known = likes().filter((like) => like.type === type && like.target_id === target_id)
  const isLiked = known.some(({ user_id }) => user_id === visitor?.id)
  return { up: others + known.length, isDiaryUp: isLiked ? (1 as const) : (0 as const) }
}
