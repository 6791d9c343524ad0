/*
 * Follows one countdown through a missing, a postponed and an already passed deadline.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, ref } from 'vue'
import TvmCountdown from './tvm-countdown.vue'

// Fake timers also replace `Date`, so the deadlines and the ticks share one clock.
beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

test('reports the end of each deadline once, also of one that has already passed', async () => {
  // Without a valid deadline the countdown shows 0 and must not report an end.
  const endtime = ref(NaN)
  const ended = vi.fn()
  const root = document.createElement('div')
  const app = createApp(() => h(TvmCountdown, { endtime: endtime.value, onCoundownEnd: ended }))
  app.mount(root)
  expect(root.textContent).toBe('0')

  endtime.value = Date.now() + 60_000
  await nextTick()
  expect(root.textContent).toBe('1分0秒')
  // Now two minutes in total, so after 61 seconds 59 remain and nothing has ended.
  endtime.value += 60_000
  await vi.advanceTimersByTimeAsync(61_000)
  expect([root.textContent, ended.mock.calls.length]).toEqual(['59秒', 0])
  await vi.advanceTimersByTimeAsync(120_000)
  expect([root.textContent, ended.mock.calls.length]).toEqual(['1秒', 1])

  endtime.value = Date.now() - 1000
  await nextTick()
  expect(ended).toHaveBeenCalledTimes(2)
  app.unmount()
})
