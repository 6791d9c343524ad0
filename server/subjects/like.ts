import { refuse } from '../base/call'
import type { Routes } from '../records/call'
import { likes } from '../records/like'
import { findLiked, isLikeKind } from '../records/liked'
import { notifyDeed } from '../records/notice'

export const routes: Routes = {
  'POST /v1/common/addOrCancelUp': ({ user, input }) => {
    const type = input.number('type', -1)
    const target = (isLikeKind(type) && findLiked(type, input.number('id'))) || refuse('内容不存在或已删除')
    const own = likes().findIndex(
      (like) => like.user_id === user.id && like.type === type && like.target_id === target.id,
    )
    if (own >= 0) return void likes().splice(own, 1)
    likes().push({ user_id: user.id, type: type as 0, target_id: target.id })
    const { id: modules_id, owner, content, image, url } = target
    if (url) notifyDeed(owner, user, '赞了你的评价', { content, image, url, modules: 'updynamicuser', modules_id })
  },
}
