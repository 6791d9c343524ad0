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

/** Lets the back key close what is open while `isShown` is true. */
export function useBackCloses(isShown: Ref<boolean>, close: () => void) {
  let removeOverlay: (() => void) | undefined
  const settle = (open: boolean) => {
    removeOverlay?.()
    removeOverlay = open ? overlayOpened(close) : undefined
  }
  watch(isShown, settle, { immediate: true })
  // The overlay of a covered page is out of sight, and the key belongs to the page above.
  onDeactivated(() => settle(false))
  onActivated(() => settle(isShown.value))
  onScopeDispose(() => settle(false))
}
