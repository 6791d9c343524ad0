import type { Directive } from 'vue'

/** For tabs that only choose what a list shows: the kit says that each controls a panel, and there is none. */
const describe = (tabs: HTMLElement) => {
  for (const tab of tabs.querySelectorAll('[role="tab"]')) tab.removeAttribute('aria-controls')
}

export const vLoneTabs: Directive<HTMLElement> = { mounted: describe, updated: describe }
