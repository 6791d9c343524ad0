import { onScopeDispose } from 'vue'

/** A step that follows after some ms, unless its page closes before. A new one takes the place of one that waits. */
export function useDelay(): (step: () => void, ms: number) => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return (step, ms) => {
    clearTimeout(timer)
    timer = setTimeout(step, ms)
  }
}
