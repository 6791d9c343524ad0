import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { FollowEntry, type FollowKind } from '@/types/follow'

/** Follows or unfollows the person. */
export const toggleFollow = (id: number) => $api.post({ url: '/v1/rededa/user/userfollow/followUser', data: { id } })

/** Returns a page of followed people or followers. `petdivision` filters by roles joined by ",", '' for all. */
export const getFollows = (user_id: number, type: FollowKind, petdivision: string, page: number) =>
  $api.get({
    url: '/v1/rededa/user/userfollow/index',
    reads: paged(FollowEntry),
    data: { user_id, type, page, petdivision },
  })
