import { $api } from '@/common/request/request'
import { LikeKind } from '@/types/common'

/** Adds or removes the user's like. */
export const toggleLike = (type: LikeKind, id: number) =>
  type === LikeKind.DynamicComment
    ? $api.post({ url: '/v1/rededa/user/dynamiccommentlike/addOrCancelUp', data: { id } })
    : $api.post({ url: '/v1/common/addOrCancelUp', data: { id, type } })
