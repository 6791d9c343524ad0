import { shallowReactive } from 'vue'
import { failureMessage, isRefused, needsLogin, showFailure } from '@/common/request/failure'
import type { PagedResult } from '@/types/common'

export interface PagedList<Row> {
  /** Shallow: a changed row is shown by setting `rows` anew. */
  rows: Row[]
  status: 'more' | 'loading' | 'noMore' | 'failed'
  total: number
  /** Why the last request failed. */
  error: string
  needsLogin: boolean
  /** The server has said no: another try would end like this one. */
  isRefused: boolean
  /** The server has nothing to list. */
  readonly isEmpty: boolean
  /** Asks for the first page again; the rows stay until it arrives. */
  reload: () => Promise<void>
  /** Asks again for all pages that are there, so that the user keeps the place. */
  renew: () => Promise<void>
  /** Asks for the first page of another query, whose list must not show the rows of the last one. */
  restart: () => Promise<void>
  /** Asks for the next page, or again for the one that failed. */
  more: () => Promise<void>
}

/** The pause after a page without new rows, in ms, since the end of the list asks for the next page at once. */
const EMPTY_PAUSE = 1000

/** A list that the server gives page by page. Its first page loads as soon as its `list-end` is in sight. */
export function usePagedList<Row>(
  load: (page: number) => Promise<PagedResult<Row>>,
  /** Tells rows apart. */
  keyOf = (row: Row): unknown => (row as { id?: unknown }).id ?? JSON.stringify(row),
): PagedList<Row> {
  let page = 0
  let runningRequest: Promise<void> | undefined

  function unique(rows: Row[]) {
    const known = new Set<unknown>()
    return rows.filter((row) => known.size < known.add(keyOf(row)).size)
  }

  /** Asks for these pages. What has come or gone since the last time has moved the rows between them. */
  async function ask(firstPage: number, lastPage: number, isNewest: () => boolean) {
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
      // A page without rows isn't the last one: the caller may have left some out.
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
      // The end of a list that already has rows may be out of sight.
      if (firstPage === 1 && list.rows.length) void showFailure(error)
    }
  }

  function start(first: number, last = first): Promise<void> {
    const request: Promise<void> = ask(first, last, () => runningRequest === request).finally(() => {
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
