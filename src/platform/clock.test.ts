/*
 * Runs several responses through one clock. The estimate carries over between the cases, so their
 * order matters: the first is 3 seconds off, and the second, without delay, corrects it.
 */
import { expect, it, vi } from 'vitest'
import { serverTime, syncClock } from './clock'

const MINUTE = 60_000

it('returns the server’s time despite a wrong clock and slow responses', () => {
  vi.useFakeTimers()
  const sent = Date.parse('2026-12-25T10:00:00Z')
  for (const { ahead, way, error = 0 } of [
    { ahead: 2 * MINUTE, way: 3000, error: -3000 },
    { ahead: 2 * MINUTE, way: 0 },
    { ahead: 2 * MINUTE, way: 40_000 },
    // The user changes the phone's clock.
    { ahead: -MINUTE, way: 0 },
    { ahead: 60 * MINUTE, way: 0 },
  ]) {
    vi.setSystemTime(sent + way + ahead)
    syncClock(new Date(sent).toUTCString())
    // A response without a date must leave the estimate unchanged.
    syncClock(null)
    expect(serverTime() - sent - way).toBe(error)
  }
})
