import type { Directive } from 'vue'
import { isChosen, optionsOf, tabStopOf } from '@/platform/keys'

function updateAria(calendar: HTMLElement) {
  for (const day of calendar.querySelectorAll('[role="gridcell"]')) {
    day.setAttribute('aria-selected', String(isChosen(day)))
    day.setAttribute('aria-disabled', String(day.matches('.van-calendar__day--disabled')))
  }
  for (const arrow of calendar.querySelectorAll('.van-calendar__header-action'))
    arrow.setAttribute('aria-disabled', String(arrow.matches('.van-calendar__header-action--disabled')))
}

/** Scrolls to the selected day, or to the first available one, because a low screen shows only some weeks. */
function scrollToDay(calendar: HTMLElement) {
  const panel = calendar.closest('.popup-body')
  const day = tabStopOf(optionsOf(calendar.querySelector('[role="grid"]')!))
  if (!panel || !day) return
  const { bottom } = calendar.querySelector('.van-calendar__header')!.getBoundingClientRect()
  panel.scrollTop += day.getBoundingClientRect().top - bottom
}

/**
 * Makes the arrows and the selected and disabled days of Vant's calendar accessible to keyboards and screen readers.
 */
export const vCalendarGrid: Directive<HTMLElement> = {
  mounted(calendar) {
    // A grid needs rows, and Vant's has none: each month becomes a row.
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
    updateAria(calendar)
    // The panel has its size, and the month its days, only in the next frame.
    const scrollInNextFrame = () => requestAnimationFrame(() => scrollToDay(calendar))
    for (const arrow of arrows) arrow.addEventListener('click', scrollInNextFrame)
    scrollInNextFrame()
  },
  // Runs after each selection and each change of the month.
  updated: updateAria,
}
