import { onActivated, onDeactivated, onScopeDispose, shallowReactive, watch, type Ref } from 'vue'

/** The `close` functions of all open overlays. The back key closes the newest overlay before it leaves a page. */
const overlays = shallowReactive<(() => void)[]>([])

export const countOverlays = () => overlays.length

/** Registers an open overlay. Returns a function that removes it from the list. */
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

/** Makes the back key call `close` while `isShown` is true. */
export function useBackCloses(isShown: Ref<boolean>, close: () => void) {
  let removeOverlay: (() => void) | undefined
  const update = (open: boolean) => {
    removeOverlay?.()
    removeOverlay = open ? overlayOpened(close) : undefined
  }
  watch(isShown, update, { immediate: true })
  // The overlay of a covered page is hidden, and the back key belongs to the page above.
  onDeactivated(() => update(false))
  onActivated(() => update(isShown.value))
  onScopeDispose(() => update(false))
}
