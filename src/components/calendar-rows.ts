import type { Directive } from 'vue'

/** The kit says that the days of a month are a grid, but has no rows in it. For those who listen a month is one. */
export const vCalendarRows: Directive<HTMLElement> = {
  mounted(calendar) {
    for (const days of calendar.querySelectorAll('[role="grid"]')) {
      days.parentElement?.setAttribute('role', 'grid')
      days.setAttribute('role', 'row')
    }
  },
}
