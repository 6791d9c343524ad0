import { onScopeDispose, readonly, ref, toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import { useAppLife } from '@/platform/app-life'
import { serverTime } from '@/platform/clock'

/**
 * What is left until `deadline` (a timestamp in milliseconds), in milliseconds of whole seconds.
 * Reads the clock at every tick, because a phone stops the timers of an app in the background. `clock` is the one
 * that the deadline was set by: what the app itself waits for goes by the phone's.
 */
export function useCountdown(
  deadline: MaybeRefOrGetter<number | undefined>,
  onEnd?: () => void,
  clock = serverTime,
): Readonly<Ref<number>> {
  const timeLeft = ref(0)
  let timer: ReturnType<typeof setTimeout> | undefined

  function tick() {
    clearTimeout(timer)
    const rest = Math.max(0, (toValue(deadline) ?? 0) - clock())
    const wasRunning = timeLeft.value > 0
    timeLeft.value = Math.ceil(rest / 1000) * 1000
    if (rest) timer = setTimeout(tick, rest % 1000 || 1000)
    // A deadline that was taken away has not been reached.
    else if (wasRunning && toValue(deadline)) onEnd?.()
  }

  watch(() => toValue(deadline), tick, { immediate: true })
  useAppLife(tick, () => clearTimeout(timer))
  onScopeDispose(() => clearTimeout(timer))
  return readonly(timeLeft)
}
