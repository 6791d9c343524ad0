import type { LikeKind } from '../../src/types/common'
import { state } from '../base/world'
import { likedPosts } from '../seeds/post'
import { refuseFlood } from './flood'
import { members } from './people'

/** "find" stands for posts of the community, which have an endpoint of their own. */
type LikeTarget = LikeKind | 'find'

interface Like {
  user_id: number
  type: LikeTarget
  target_id: number
}

export const likes = state((): Like[] =>
  [{ id: 1 }, ...members].flatMap(({ id }) =>
    likedPosts(id).map((target_id) => ({ user_id: id, type: 'find' as const, target_id })),
  ),
)

/**
 * Returns the number of likes, including `others` that have no record, and whether the visitor's like is among them.
 */
export function likesOf(type: LikeTarget, target_id: number, others: number, visitor?: { id: number }) {
  const knownLikes = likes().filter((like) => like.type === type && like.target_id === target_id)
  const isLiked = knownLikes.some(({ user_id }) => user_id === visitor?.id)
  return { up: others + knownLikes.length, isDiaryUp: isLiked ? (1 as const) : (0 as const) }
}

/** Adds the user's like, or removes it. Returns whether the user likes the target afterwards. */
export function toggleLike(type: LikeTarget, target_id: number, user: { id: number }): boolean {
  refuseFlood(user)
  const position = likes().findIndex(
    (like) => like.user_id === user.id && like.type === type && like.target_id === target_id,
  )
  if (position < 0) likes().push({ user_id: user.id, type, target_id })
  else likes().splice(position, 1)
  return position < 0
}
