/*
 * Checks which times remain at a given moment and how dates are shortened to lines. The current
 * time is passed as text, so the results don't depend on the clock.
 */
import { expect, test } from 'vitest'
import { dayLines, visitTimes } from './visit-times'

// At 14:40 the slot from 14:00 is closed because more than 30 minutes have passed. Slots start at
// 15:00, but "any time" moves on to the even hour 16:00.
test.each([
  // current time, hours per slot, "any time" option, first slot, number of slots
  ['05:50', 1, '06:00 - 22:00', '06:00-07:00', 16],
  ['13:10', 1, '14:00 - 22:00', '13:00-14:00', 9],
  ['14:20', 1, '14:00 - 22:00', '14:00-15:00', 8],
  ['14:40', 1, '16:00 - 22:00', '15:00-16:00', 7],
  ['10:30', 2, '10:00 - 22:00', '10:00-12:00', 6],
  ['10:31', 2, '12:00 - 22:00', '12:00-14:00', 5],
  ['04:10', 2, '06:00 - 22:00', '06:00-08:00', 8],
  ['21:20', 2, '21:00 - 22:00', undefined, 0],
  ['21:40', 1, undefined, undefined, 0],
] as const)('at %s of a chosen day only the remaining times are offered', (time, hours, any, first, count) => {
  const [offered, ...windows] = visitTimes('2026-10-01,2026-10-02', hours, `2026-10-01 ${time}:00`)
  expect([offered?.value, windows[0]?.value, windows.length]).toEqual([any, first, count])
})

test('other days offer all times', () => {
  const times = visitTimes('2026-10-02', 1, '2026-10-01 21:40:00')
  // One "any time" option plus 16 slots of an hour.
  expect([times[0]?.value, times.length]).toEqual(['06:00-22:00', 17])
})

test('more than two consecutive days are shown as a range', () => {
  // A range needs three days in a row, so the last two stay separate.
  expect(dayLines('2026-12-30,2026-12-31,2027-01-01,2027-01-02,2027-01-05,2027-01-06')).toEqual([
    '2026-12-30 至 01-02',
    '2027-01-05',
    '2027-01-06',
  ])
  expect(dayLines('')).toEqual([])
})
