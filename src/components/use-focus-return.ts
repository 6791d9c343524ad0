import { watch, type Ref } from 'vue'
import { keepFocus } from '@/platform/keep-focus'

/** Gives the focus back to what has opened a panel, once the panel closes. */
export function useFocusReturn(isShown: Ref<boolean>) {
  let giveBack: (() => void) | undefined
  watch(
    isShown,
    (isOpen) => {
      if (isOpen) giveBack = keepFocus()
      else giveBack?.()
    },
    // Some panels are built only as they open, and are shown from the start.
    { immediate: true },
  )
}
