import { computed, reactive, type ComputedRef } from 'vue'
import { toggleLike } from '@/api/like'
import { toggledLike } from '@/models/like'
import { useAction } from '@/components/use-action'
import type { Likeable, LikeKind } from '@/types/common'

/**
 * The likes of a row, and the button that gives one or takes it back. They change once the server agrees, in
 * the row itself: a list below in the stack of pages that shows the same record shows it too.
 */
export function useLike(
  type: LikeKind,
  row: () => Likeable,
): { marks: ComputedRef<Likeable>; like: () => Promise<void> } {
  const marks = computed(() => reactive(row()))
  const [like] = useAction(async () => {
    const target = marks.value
    await toggleLike(type, target.id)
    Object.assign(target, toggledLike(target))
  })
  return { marks, like }
}
