import { onScopeDispose, ref, watch } from 'vue'
import type { Load } from '@/composables/use-load'

/**
 * Returns the percentage of a progress bar that runs while a text loads and ends soon after the response. 0 hides the
 * bar.
 */
export function useLoadProgress(load: Load<unknown>) {
  const progress = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function stop() {
    clearInterval(timer)
    timer = undefined
    progress.value = 0
  }
  function step() {
    progress.value += 2
    if (progress.value >= 100) stop()
  }
  function run(from: number) {
    progress.value = from
    timer ??= setInterval(step, 100)
  }

  watch(
    () => load.state,
    (state) => {
      if (state === 'failed') stop()
      else run(state === 'loading' ? 2 : 90)
    },
    { immediate: true },
  )
  onScopeDispose(stop)
  return progress
}
