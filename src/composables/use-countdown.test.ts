/*
 * Drives the countdown with fake timers, which also replace `Date.now`, so that advancing them
 * moves the clock and the ticks together. An effect scope plays the part of the component, because
 * the countdown registers its cleanup there.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useCountdown } from './use-countdown'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

test('counts down in whole seconds, reports the end once, and follows a changed deadline', async () => {
  const until = ref(0)
  const ended = vi.fn()
  const scope = effectScope()
  const left = scope.run(() => useCountdown(until, ended))
  // The first tick runs at once and finds nothing left, but an end is reported only if time was
  // left before.
  expect(ended).not.toHaveBeenCalled()

  for (const round of [1, 2]) {
    until.value = Date.now() + 3000
    // The watcher on the deadline runs in the next flush; until then `left` still shows the old
    // value.
    await nextTick()
    const shown = [left?.value]
    // The fourth second is one more than the deadline needs, and would reveal a second report of
    // the end.
    for (let second = 0; second < 4; second++) {
      vi.advanceTimersByTime(1000)
      shown.push(left?.value)
    }
    expect(shown).toEqual([3000, 2000, 1000, 0, 0])
    expect(ended).toHaveBeenCalledTimes(round)
  }

  until.value = Date.now() + 3000
  await nextTick()
  until.value = 0
  await nextTick()
  expect(left?.value).toBe(0)
  expect(ended).toHaveBeenCalledTimes(2)
  scope.stop()
})

test('is correct after the app was in the background, and stops with its component', () => {
  const scope = effectScope()
  const left = scope.run(() => useCountdown(Date.now() + 60_000))
  const visibility = vi.spyOn(document, 'visibilityState', 'get')
  visibility.mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  // The return to the foreground reads the clock again: 60,000 - 45,000 = 15,000.
  vi.advanceTimersByTime(45_000)
  visibility.mockReturnValue('visible')
  document.dispatchEvent(new Event('visibilitychange'))
  expect(left?.value).toBe(15_000)
  scope.stop()
  expect(vi.getTimerCount()).toBe(0)
})
