import { $api } from '@/common/request/request'

/** What can be liked: a sitter's diary, a post of a home page, a review. */
export const LikeKind = { Diary: 0, Post: 1, Review: 2 } as const
export type LikeKind = (typeof LikeKind)[keyof typeof LikeKind]

/** Likes it, or takes the like back. */
export const toggleLike = (type: LikeKind, id: number) =>
  $api.post<unknown>({ url: '/v1/common/addOrCancelUp', data: { id, type } })
