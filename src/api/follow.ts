import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { FollowEntry, FollowKind } from '@/types/follow'

/** Follows the person, or no longer. */
export const toggleFollow = (id: number) =>
  $api.post<unknown>({ url: '/v1/rededa/user/userfollow/followUser', data: { id } })

/** `petdivision`: roles joined by ",", '' for all. */
export const getFollows = (user_id: number, type: FollowKind, petdivision: string, page: number) =>
  $api.get<PagedResult<FollowEntry>>({
    url: '/v1/rededa/user/userfollow/index',
    shape: 'page',
    data: { user_id, type, page, petdivision },
  })
