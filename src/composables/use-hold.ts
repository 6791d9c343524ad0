import { onScopeDispose } from 'vue'

const HOLD = 500
/** How far the finger may move during a long press, in px. */
const SLACK = 10

/**
 * Detects long presses and right clicks. Returns a function that takes the callback and returns the listeners for
 * `v-on`.
 */
export function useHold() {
  let timer: ReturnType<typeof setTimeout> | undefined
  let start = { x: 0, y: 0 }
  let isHeld = false
  const release = () => clearTimeout(timer)
  onScopeDispose(release)

  return (onHold: () => void) => ({
    pointerdown({ pointerType, clientX: x, clientY: y }: PointerEvent) {
      release()
      start = { x, y }
      isHeld = false
      if (pointerType === 'mouse') return
      timer = setTimeout(() => {
        isHeld = true
        onHold()
      }, HOLD)
    },
    pointermove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - start.x, clientY - start.y) > SLACK) release()
    },
    pointerup: release,
    pointercancel: release,
    contextmenu(event: Event) {
      event.preventDefault()
      onHold()
    },
    /** Some phones also fire a click at the end of a long press. */
    clickCapture(event: Event) {
      if (isHeld) event.stopPropagation()
      isHeld = false
    },
  })
}
