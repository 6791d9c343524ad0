/*
 * Mounts the calendar in a real document and drives it by clicks, then reads the rendered cells or
 * the payload of `confirm`. The clock stands at 20 October 2026, on which the expected days and
 * `istoday` depend.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import TvmCalendar from './tvm-calendar.vue'

beforeEach(() => vi.useFakeTimers({ now: new Date('2026-10-20T09:00:00') }))
afterEach(() => vi.useRealTimers())

const days = () => [...document.querySelectorAll('[role=gridcell]')]
const tap = async (element: Element | null | undefined) => {
  element?.dispatchEvent(new MouseEvent('click', { bubbles: true }))
  // Vue renders asynchronously, so the next query must wait for the new cells.
  await nextTick()
}

function openCalendar(props: object) {
  const confirm = vi.fn()
  document.body.innerHTML = '<div id="app"></div><div id="page"></div>'
  createApp(() => h(TvmCalendar, { show: true, dates: '', ...props, onConfirm: confirm })).mount('#page')
  return confirm
}

test('offers only the days between the first and the last', async () => {
  openCalendar({ maxday: 1, minDateOld: '2026-10-1', maxDateOld: '2026-10-27' })
  await nextTick()
  // `minDateOld` is 1 October, yet the first open day is the 20th, the current day.
  const open = days().filter((day) => !day.className.includes('disabled'))
  expect([open[0]?.textContent, open.at(-1)?.textContent]).toEqual(['20', '27'])
})

test('stays in the month of the picked day, and emits all picked days', async () => {
  const confirm = openCalendar({ maxday: 3 })
  await nextTick()
  // Index 19 is the 20th, since the cells count from 0.
  await tap(days()[19])
  await tap(document.querySelector('.van-calendar__header-action:last-child'))
  // Picked in reverse, to show that the emitted list is sorted by date.
  for (const day of [5, 2]) await tap(days()[day - 1])
  expect(document.querySelector('.van-calendar__header-subtitle')?.textContent).toContain('11')
  await tap(document.querySelector('footer button'))
  const list = ['2026-10-20', '2026-11-02', '2026-11-05'].map((date) => ({ date }))
  expect(confirm).toHaveBeenCalledWith({ istoday: true, list, date: '2026-10-20' })
})
