import { onScopeDispose } from 'vue'

const PRESS_MS = 500
/** How far the finger may move during a long press, in px. */
const MAX_MOVE = 10

/**
 * Detects long presses and right clicks. Returns a function that takes the callback and returns the listeners for
 * `v-on`.
 */
export function useLongPress() {
  let timer: ReturnType<typeof setTimeout> | undefined
  let start = { x: 0, y: 0 }
  let wasPressed = false
  const release = () => clearTimeout(timer)
  onScopeDispose(release)

  return (onLongPress: () => void) => ({
    pointerdown({ pointerType, clientX: x, clientY: y }: PointerEvent) {
      release()
      start = { x, y }
      wasPressed = false
      if (pointerType === 'mouse') return
      timer = setTimeout(() => {
        wasPressed = true
        onLongPress()
      }, PRESS_MS)
    },
    pointermove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - start.x, clientY - start.y) > MAX_MOVE) release()
    },
    pointerup: release,
    pointercancel: release,
    contextmenu(event: Event) {
      event.preventDefault()
      onLongPress()
    },
    /** Some phones also fire a click at the end of a long press. */
    clickCapture(event: Event) {
      if (wasPressed) event.stopPropagation()
      wasPressed = false
    },
  })
}
