import { onScopeDispose } from 'vue'

const HOLD = 500
/** In px. No finger keeps quite still. */
const SLACK = 10

/**
 * For a finger that stays on something, and for the right button of a mouse. Answers a function that takes what is to
 * be done then, and gives the listeners for `v-on`.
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
    /** Some phones report a tap when the finger is lifted, however long it has stayed. */
    clickCapture(event: Event) {
      if (isHeld) event.stopPropagation()
      isHeld = false
    },
  })
}
