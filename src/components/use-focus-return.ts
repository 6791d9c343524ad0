import { watch, type Ref } from 'vue'

/** Gives the focus back to what has opened a panel, once the panel closes. */
export function useFocusReturn(shown: Ref<boolean>) {
  let opener: Element | null = null
  watch(
    shown,
    (isShown) => {
      if (isShown) opener = document.activeElement
      else if (opener instanceof HTMLElement) opener.focus({ preventScroll: true })
    },
    // Some panels are built only as they open.
    { immediate: true },
  )
}
