import { onScopeDispose } from 'vue'

/**
 * Returns a function that runs a callback after some ms, unless the component is unmounted before. A new callback
 * replaces the waiting one.
 */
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
