import { shallowReactive } from 'vue'
import { failureMessage, needsLogin, tell } from '@/common/request/failure'
import { shaped } from '@/common/request/shape'
import type { PagedResult } from '@/types/common'

export interface PagedList<Row> {
  /** Shallow: a changed row is shown by setting `rows` anew. */
  rows: Row[]
  status: 'more' | 'loading' | 'noMore' | 'failed'
  total: number
  /** Why the last request failed. */
  error: string
  needsLogin: boolean
  /** The server has nothing to list. */
  readonly isEmpty: boolean
  /** Asks for the first page again; the rows stay until it arrives. */
  reload: () => Promise<void>
  /** The same for another query, whose list must not show the rows of the last one. */
  restart: () => Promise<void>
  /** Asks for the next page, or again for the one that failed. */
  more: () => Promise<void>
}

/** A list that the server gives page by page. Its first page loads as soon as its `list-end` is in sight. */
export function usePagedList<Row>(
  load: (page: number) => Promise<PagedResult<Row>>,
  /** Tells rows apart. */
  keyOf = (row: Row): unknown => (row as { id?: unknown }).id ?? JSON.stringify(row),
): PagedList<Row> {
  let page = 0
  let running: Promise<void> | undefined

  const read = async (next: number) => shaped<PagedResult<Row>>(await load(next), 'page')!

  /** The list with its next page. What has come or gone since the last one has moved the rows between the pages. */
  async function join(next: number, { data, total }: PagedResult<Row>): Promise<Row[]> {
    if (next === 1) return data
    const movedUp = total < list.total ? (await read(next - 1)).data : []
    const known = new Set(list.rows.map(keyOf))
    return [...list.rows, ...[...movedUp, ...data].filter((row) => known.size < known.add(keyOf(row)).size)]
  }

  async function ask(next: number, isNewest: () => boolean) {
    list.status = 'loading'
    try {
      const result = await read(next)
      const rows = await join(next, result)
      if (!isNewest()) return
      page = next
      list.rows = rows
      list.total = result.total
      // A page without rows isn't the last one: the caller may have left some out.
      const isLast = next >= result.last_page || !result.total
      list.status = isLast ? 'noMore' : 'more'
    } catch (error) {
      if (!isNewest()) return
      list.error = failureMessage(error)
      list.needsLogin = needsLogin(error)
      list.status = 'failed'
      // The end of a list that already has rows may be out of sight.
      if (next === 1 && list.rows.length) void tell(error)
    }
  }

  function start(next: number): Promise<void> {
    const request: Promise<void> = ask(next, () => running === request).finally(() => {
      if (running === request) running = undefined
    })
    running = request
    return request
  }

  const list: PagedList<Row> = shallowReactive({
    rows: [],
    status: 'more',
    total: 0,
    error: '',
    needsLogin: false,
    get isEmpty(): boolean {
      return !list.rows.length && list.status === 'noMore'
    },
    reload: () => {
      page = 0
      return start(1)
    },
    restart: () => {
      list.rows = []
      return list.reload()
    },
    more: () => running ?? (list.status === 'noMore' ? Promise.resolve() : start(page + 1)),
  })
  return list
}
