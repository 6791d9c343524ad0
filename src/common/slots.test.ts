/*
 * Checks the order that the sort functions give to dates and visit slots.
 */
import { expect, test } from 'vitest'
import { sortchueduleDoortime, sortDoortime, sorttime } from './slots'

const anyTime = '以下时间都可以'

test('sorts dates from early to late', () => {
  // As text, "2026-9-30" would come last, so the dates must be compared as times.
  expect(sorttime('2026-10-02,2026-9-30,2026-10-01')).toBe('2026-9-30,2026-10-01,2026-10-02')
})

test('sorts slots by their hour, and leaves slots without an hour in place', () => {
  const slots = ['14:00-16:00', anyTime, '09:00-11:00']
  const sorted = ['09:00-11:00', anyTime, '14:00-16:00']
  expect(sortDoortime(slots)).toEqual(sorted)
  expect(sortchueduleDoortime(slots.map((value) => ({ value })))).toEqual(sorted.map((value) => ({ value })))
  // The sort must work on a copy and leave the caller's array alone.
  expect(slots[0]).toBe('14:00-16:00')
})
