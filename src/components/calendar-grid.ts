import type { Directive } from 'vue'
import { isChosen } from '@/platform/keys'

function describe(calendar: HTMLElement) {
  for (const day of calendar.querySelectorAll('[role="gridcell"]'))
    day.setAttribute('aria-selected', String(isChosen(day)))
  for (const arrow of calendar.querySelectorAll('.van-calendar__header-action'))
    arrow.setAttribute('aria-disabled', String(arrow.matches('.van-calendar__header-action--disabled')))
}

/** The kit's calendar says nothing of its arrows, nor of the days that are chosen, to keys and those who listen. */
export const vCalendarGrid: Directive<HTMLElement> = {
  mounted(calendar) {
    // It has no rows in its grid: a month is one.
    for (const days of calendar.querySelectorAll('[role="grid"]')) {
      days.parentElement?.setAttribute('role', 'grid')
      days.setAttribute('role', 'row')
    }
    const arrows = [...calendar.querySelectorAll('.van-calendar__header-action')]
    const names = arrows.length > 2 ? ['上一年', '上个月', '下个月', '下一年'] : ['上个月', '下个月']
    for (const [at, arrow] of arrows.entries()) {
      arrow.setAttribute('role', 'button')
      arrow.setAttribute('tabindex', '0')
      arrow.setAttribute('aria-label', names[at]!)
    }
    describe(calendar)
  },
  // After each choice and each turn of the month.
  updated: describe,
}
