import { $api } from '@/common/request/request'
import type { LikeKind } from '@/types/common'

/** Likes it, or takes the like back. */
export const toggleLike = (type: LikeKind, id: number) =>
  $api.post<unknown>({ url: '/v1/common/addOrCancelUp', data: { id, type } })
