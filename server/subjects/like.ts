import { LikeKind } from '../../src/types/common'
import { refuse } from '../base/call'
import type { Routes } from '../records/call'
import { diaries } from '../records/diary'
import { likes } from '../records/like'
import { reviews } from '../records/review'

/** What there is to be liked, by its kind. */
const targets = {
  [LikeKind.Diary]: diaries,
  [LikeKind.Review]: reviews,
}

const isKind = (type: number): type is keyof typeof targets => Object.hasOwn(targets, type)

export const routes: Routes = {
  'POST /v1/common/addOrCancelUp': ({ user, input }) => {
    const type = input.number('type', -1)
    const target_id = input.number('id')
    if (!isKind(type) || !targets[type]().some(({ id }) => id === target_id)) refuse('内容不存在或已删除')
    const own = likes().findIndex(
      (like) => like.user_id === user.id && like.type === type && like.target_id === target_id,
    )
    if (own < 0) likes().push({ user_id: user.id, type, target_id })
    else likes().splice(own, 1)
  },
}
