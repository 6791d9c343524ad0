import { shallowReactive } from 'vue'
import { failureMessage, isRefused, needsLogin, showFailure } from '@/common/request/failure'
import type { PagedResult } from '@/types/common'

export interface PagedList<Row> {
  /** Shallow: assign a new array to show a changed row. */
  rows: Row[]
  status: 'more' | 'loading' | 'noMore' | 'failed'
  total: number
  /** Why the last request failed. */
  error: string
  needsLogin: boolean
  /** The server refused the request: a retry would fail, too. */
  isRefused: boolean
  /** Whether the server has returned no rows at all. */
  readonly isEmpty: boolean
  /** Loads the first page again. The old rows stay until it arrives. */
  reload: () => Promise<void>
  /** Reloads all pages loaded so far, so that the scroll position stays. */
  renew: () => Promise<void>
  /** Removes the rows and loads the first page, for another query. */
  restart: () => Promise<void>
  /** Loads the next page, or retries the failed one. */
  more: () => Promise<void>
}

/** The pause after a page without new rows, in ms. Without it, `<list-end>` would request the next page at once. */
const EMPTY_PAUSE = 1000

/** Loads a list page by page. The first page loads as soon as the list's `<list-end>` is visible. */
export function usePagedList<Row>(
  load: (page: number) => Promise<PagedResult<Row>>,
  /** Returns the key that identifies a row. */
  keyOf = (row: Row): unknown => (row as { id?: unknown }).id ?? JSON.stringify(row),
): PagedList<Row> {
  let page = 0
  let runningRequest: Promise<void> | undefined

  function unique(rows: Row[]) {
    const keys = new Set<unknown>()
    return rows.filter((row) => keys.size < keys.add(keyOf(row)).size)
  }

  /**
   * Loads these pages. If rows were removed meanwhile, others have moved up into the page before, which is loaded
   * again.
   */
  async function loadPages(firstPage: number, lastPage: number, isNewest: () => boolean) {
    list.status = 'loading'
    try {
      const pages = await Promise.all(Array.from({ length: lastPage - firstPage + 1 }, (_, at) => load(firstPage + at)))
      const result = pages.at(-1)!
      if (firstPage > 1 && result.total < list.total) pages.unshift(await load(firstPage - 1))
      if (!isNewest()) return
      const rowsBefore = firstPage > 1 ? list.rows.length : 0
      page = lastPage
      list.rows = unique([...(firstPage > 1 ? list.rows : []), ...pages.flatMap(({ data }) => data)])
      list.total = result.total
      // A page without rows isn't always the last one: the caller may have filtered them out.
      const isLast = lastPage >= result.last_page || !result.total
      if (!isLast && list.rows.length <= rowsBefore) await new Promise((resolve) => setTimeout(resolve, EMPTY_PAUSE))
      if (!isNewest()) return
      list.status = isLast ? 'noMore' : 'more'
    } catch (error) {
      if (!isNewest()) return
      list.error = failureMessage(error)
      list.needsLogin = needsLogin(error)
      list.isRefused = isRefused(error)
      list.status = 'failed'
      // The error at the end of the list may be out of sight below its rows.
      if (firstPage === 1 && list.rows.length) void showFailure(error)
    }
  }

  function start(first: number, last = first): Promise<void> {
    const request: Promise<void> = loadPages(first, last, () => runningRequest === request).finally(() => {
      if (runningRequest === request) runningRequest = undefined
    })
    runningRequest = request
    return request
  }

  const list: PagedList<Row> = shallowReactive({
    rows: [],
    status: 'more',
    total: 0,
    error: '',
    needsLogin: false,
    isRefused: false,
    get isEmpty(): boolean {
      return !list.rows.length && list.status === 'noMore'
    },
    reload: () => {
      page = 0
      return start(1)
    },
    renew: () => start(1, Math.max(page, 1)),
    restart: () => {
      list.rows = []
      return list.reload()
    },
    more: () => runningRequest ?? (list.status === 'noMore' ? Promise.resolve() : start(page + 1)),
  })
  return list
}
