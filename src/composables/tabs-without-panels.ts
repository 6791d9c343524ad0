import type { Directive } from 'vue'

/** Removes Vant's `aria-controls` from tabs that only filter a list and have no panels. */
const removePanelReferences = (tabs: HTMLElement) => {
  for (const tab of tabs.querySelectorAll('[role="tab"]')) tab.removeAttribute('aria-controls')
}

export const vTabsWithoutPanels: Directive<HTMLElement> = {
  mounted: removePanelReferences,
  updated: removePanelReferences,
}
