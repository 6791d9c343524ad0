/*
 * Switches a user's like on or off for several kinds of content. Both routes end in `toggle`,
 * which finds the content, stores the change and tells the owner.
 */
import { LikeKind } from '../../src/types/common'
import { refuse } from '../base/call'
import type { Call, Routes } from '../records/call'
import { toggleLike } from '../records/like'
import { findLiked } from '../records/liked'
import { notifyInteraction } from '../records/notice'

/** Adds or removes the user's like, and notifies the writer of a new one. */
function toggle({ user, input }: Call, type: LikeKind) {
  const { id, owner, news } = findLiked(type, input.number('id'), user) ?? refuse('内容不存在或已删除')
  // `toggleLike` comes first in the condition, so a like is stored even for content without
  // `news`. Taking a like back ends here, without a notice.
  if (!toggleLike(type, id, user) || !news) return
  const { action, ...fields } = news
  notifyInteraction(owner, user, action, { ...fields, modules_id: id })
}

/**
 * The first route takes the kind from the request, with -1 if it is missing; the second has a
 * fixed kind.
 */
export const routes: Routes = {
  'POST /v1/common/addOrCancelUp': (call) => toggle(call, call.input.number('type', -1) as LikeKind),
  'POST /v1/rededa/user/dynamiccommentlike/addOrCancelUp': (call) => toggle(call, LikeKind.DynamicComment),
}
