import { onScopeDispose, readonly, ref, toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import { useAppLife } from '@/platform/app-life'
import { serverTime } from '@/platform/clock'

/**
 * Returns the time left until `deadline` (a timestamp in milliseconds), in milliseconds, rounded up to whole seconds.
 * Reads the clock at every tick, because a phone stops the timers of an app in the background. Deadlines of the server
 * need the default `clock`, those of the app itself `Date.now`.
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
    const remainingMs = Math.max(0, (toValue(deadline) ?? 0) - clock())
    const wasRunning = timeLeft.value > 0
    timeLeft.value = Math.ceil(remainingMs / 1000) * 1000
    if (remainingMs) timer = setTimeout(tick, remainingMs % 1000 || 1000)
    // A deadline that was removed hasn't been reached.
    else if (wasRunning && toValue(deadline)) onEnd?.()
  }

  watch(() => toValue(deadline), tick, { immediate: true })
  useAppLife(tick, () => clearTimeout(timer))
  onScopeDispose(() => clearTimeout(timer))
  return readonly(timeLeft)
}
