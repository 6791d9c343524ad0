import { shallowReactive, toRef } from 'vue'
import { useSavedState } from '@/platform/pages/index'
import type { PagedResult } from '@/types/common'
import { usePagedList, type PagedList } from './use-paged-list'

export interface TabLists<Tab, Row> {
  readonly tabs: readonly (Tab & { list: PagedList<Row> })[]
  /** The index of the shown tab. */
  readonly current: number
  readonly shown: PagedList<Row>
  show: (at: number) => void
}

/**
 * Creates tabs with a list each, for `<list-tabs>`. `isInitial` returns whether a tab is shown first; by default it is
 * the first tab.
 */
export function useTabLists<Tab extends { title: string }, Row extends { id?: number }>(
  tabs: readonly Tab[],
  load: (tab: Tab, page: number) => Promise<PagedResult<Row>>,
  isInitial: (tab: Tab) => boolean = () => false,
): TabLists<Tab, Row> {
  const lists = shallowReactive({
    tabs: tabs.map((tab) => ({ ...tab, list: usePagedList((page) => load(tab, page)) })),
    current: Math.max(0, tabs.findIndex(isInitial)),
    get shown() {
      return lists.tabs[lists.current]!.list
    },
    show: (at: number) => void (lists.current = at),
  })
  useSavedState('list', toRef(lists, 'current'))
  return lists
}
