import type { Directive } from 'vue'
import { isChosen, optionsOf, tabStopOf } from '@/platform/keys'

function describe(calendar: HTMLElement) {
  for (const day of calendar.querySelectorAll('[role="gridcell"]')) {
    day.setAttribute('aria-selected', String(isChosen(day)))
    day.setAttribute('aria-disabled', String(day.matches('.van-calendar__day--disabled')))
  }
  for (const arrow of calendar.querySelectorAll('.van-calendar__header-action'))
    arrow.setAttribute('aria-disabled', String(arrow.matches('.van-calendar__header-action--disabled')))
}

/** Scrolls to the chosen day, or to the first that can be: a low screen shows only some weeks. */
function skipWeeks(calendar: HTMLElement) {
  const panel = calendar.closest('.popup-body')
  const day = tabStopOf(optionsOf(calendar.querySelector('[role="grid"]')!))
  if (!panel || !day) return
  const { bottom } = calendar.querySelector('.van-calendar__header')!.getBoundingClientRect()
  panel.scrollTop += day.getBoundingClientRect().top - bottom
}

/** Tells keys and screen readers of the arrows and of the days that are chosen or can't be, which the kit's calendar keeps to itself. */
export const vCalendarGrid: Directive<HTMLElement> = {
  mounted(calendar) {
    // A grid needs rows, and the kit's has none: each month becomes a row.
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
    // Only in the next frame the panel has its size, and the month its days.
    const settle = () => requestAnimationFrame(() => skipWeeks(calendar))
    for (const arrow of arrows) arrow.addEventListener('click', settle)
    settle()
  },
  // After each choice and each turn of the month.
  updated: describe,
}
