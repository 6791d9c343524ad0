import { computed, reactive } from 'vue'
import { toggleLike } from '@/api/like'
import { events, useEvent } from '@/common/events'
import { withinSession } from '@/common/session'
import { isLiked, likeFields } from '@/models/like'
import { useAction } from '@/composables/use-action'
import type { Likeable, LikeKind } from '@/types/common'

/**
 * The likes of a record, and a function that toggles the user's own like. They change after the response, in the row
 * itself and on every open page that has loaded the same record.
 */
export function useLike(type: LikeKind, row: () => Likeable) {
  const marks = computed(() => reactive(row()))
  useEvent('liked', (now) => {
    if (now.type === type && now.id === row().id) Object.assign(marks.value, likeFields(row(), now.isLike, now.up))
  })

  const [like, isBusy] = useAction(async () => {
    const { id, up } = row()
    const isLike = !isLiked(row())
    await withinSession(toggleLike(type, id))
    events.emit('liked', { type, id, isLike, up: up + (isLike ? 1 : -1) })
  })
  return { marks, like, isBusy }
}
