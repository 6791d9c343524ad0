import { watch, type Ref } from 'vue'
import { saveFocus } from '@/platform/focus'

/** Gives the focus back to what has opened a panel, once the panel closes. */
export function useFocusReturn(isShown: Ref<boolean>) {
  let giveBack: (() => void) | undefined
  watch(
    isShown,
    (isOpen) => {
      if (isOpen) giveBack = saveFocus()
      else giveBack?.()
    },
    // Some panels are built only as they open, and are shown from the start.
    { immediate: true },
  )
}
