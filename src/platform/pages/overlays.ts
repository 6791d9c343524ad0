import { onActivated, onDeactivated, onScopeDispose, shallowReactive, watch, type Ref } from 'vue'

/** Closes each of the overlays that are open. The back key closes the newest before it leaves a page. */
const overlays = shallowReactive<(() => void)[]>([])

export const countOverlays = () => overlays.length

/** Announces an open overlay; answers a function that takes it off the list. */
export function overlayOpened(close: () => void): () => void {
  overlays.push(close)
  return () => {
    const at = overlays.lastIndexOf(close)
    if (at >= 0) overlays.splice(at, 1)
  }
}

export function closeTopOverlay(): boolean {
  const close = overlays.pop()
  close?.()
  return close !== undefined
}

/** Lets the back key close what is open while `shown` is true. */
export function useBackCloses(shown: Ref<boolean>, close: () => void) {
  let closed: (() => void) | undefined
  const settle = (open: boolean) => {
    closed?.()
    closed = open ? overlayOpened(close) : undefined
  }
  watch(shown, settle, { immediate: true })
  // The overlay of a covered page is out of sight, and the key belongs to the page above.
  onDeactivated(() => settle(false))
  onActivated(() => settle(shown.value))
  onScopeDispose(() => settle(false))
}
