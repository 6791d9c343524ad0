import { watch, type Ref } from 'vue'
import { saveFocus } from '@/platform/focus'

/** Moves the focus back to the element that opened a panel, once the panel closes. */
export function useFocusReturn(isShown: Ref<boolean>) {
  let restoreFocus: (() => void) | undefined
  watch(
    isShown,
    (isOpen) => {
      if (isOpen) restoreFocus = saveFocus()
      else restoreFocus?.()
    },
    // Some panels are mounted only when they open, and are shown from the start.
    { immediate: true },
  )
}
