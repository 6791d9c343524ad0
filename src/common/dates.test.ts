/*
 * Checks the date helpers under a fake clock, because they read the current time themselves.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getNowDate, getTomorrowDate, getWeekFunLast } from './dates'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

test('six months later is the same day of the month, even if that month is shorter', () => {
  vi.setSystemTime(new Date(2026, 7, 31, 9, 5))
  // Month index 7 is August. The day 31 is kept for February, so the result isn't a real date.
  expect(getNowDate()).toMatchObject({ nowDate: '2026-08-31', halfyearDate: '2027-02-31', time: '09:05' })
  expect(getTomorrowDate()).toMatchObject({ nowDate: '2026-09-01', yyyy: 2026, mm: '09', dd: '01' })
})

test('the next six days continue in the next month', () => {
  vi.setSystemTime(new Date(2026, 1, 28, 23, 59))
  expect(getWeekFunLast()).toEqual(['01', '02', '03', '04', '05', '06'])
  vi.setSystemTime(new Date(2026, 1, 7))
  // Only days below 10 become padded text; the others stay numbers.
  expect(getWeekFunLast()).toEqual(['08', '09', 10, 11, 12, 13])
})
