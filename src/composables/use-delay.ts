import { onScopeDispose } from 'vue'

/** A step that follows after some ms, unless its page closes before. A new one takes the place of one that waits. */
export function useDelay(): (step: () => void, ms: number) => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isClosed = false
  onScopeDispose(() => {
    isClosed = true
    clearTimeout(timer)
  })

  return (step, ms) => {
    clearTimeout(timer)
    if (!isClosed) timer = setTimeout(step, ms)
  }
}
