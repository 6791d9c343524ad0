/*
 * Checks paging, retries, reloads and duplicate rows of the paged list. Most tests use `load`,
 * which leaves each request open until the test answers or fails it through `asked`; the one about
 * shifting rows slices a local array instead. After an answer the tests wait for `settle`, so that
 * the list has processed it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { PagedResult } from '@/types/common'
import { usePagedList } from './use-paged-list'

// Vitest hoists this call above the imports, so the list's modules already get the mocked `toast`.
vi.mock('@/platform/ui', () => ({ toast: vi.fn() }))

type Page = PagedResult<string>

/** The requests of the list. The test decides when and how each one ends. */
let asked: { page: number; answer: (rows: string[], last?: number) => void; fail: () => void }[]
const load = (page: number) =>
  new Promise<Page>((resolve, reject) => {
    // The index in `asked` is the order of the requests, not the page number: a retried page 2 can
    // be the third entry.
    asked.push({
      page,
      answer: (data, last_page = 3) => resolve({ data, total: data.length, current_page: page, last_page }),
      fail: () => reject(new Error()),
    })
  })

beforeEach(() => {
  asked = []
})

/**
 * A timer callback runs only after the pending promise callbacks, so the list has handled the
 * response by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))

test('loads page after page, one request at a time, up to the last page', async () => {
  const list = usePagedList(load)
  void list.more()
  // A call during a running request gets that request's promise and doesn't ask for another page.
  void list.more()
  expect(asked).toHaveLength(1)
  asked[0]?.answer(['a'], 2)
  await settle()
  expect(list).toMatchObject({ rows: ['a'], status: 'more' })
  void list.more()
  asked[1]?.answer(['b'], 2)
  await settle()
  expect(list).toMatchObject({ rows: ['a', 'b'], status: 'noMore' })
  void list.more()
  expect(asked.map(({ page }) => page)).toEqual([1, 2])
})

test('a page whose rows are all filtered out does not end the list, but delays the next page', async () => {
  vi.useFakeTimers()
  // The total must stay above 0 although page 1 has no rows, since a total of 0 would end the
  // list.
  const list = usePagedList(async (page) => ({ ...(await load(page)), data: page === 1 ? [] : ['b'], total: 2 }))
  void list.more()
  asked[0]?.answer(['a'], 2)
  // The pause after a page without new rows lasts 1000 ms: at 900 the list is still loading, at
  // 1000 it is ready for more.
  await vi.advanceTimersByTimeAsync(900)
  expect(list).toMatchObject({ rows: [], status: 'loading', isEmpty: false })
  await vi.advanceTimersByTimeAsync(100)
  // `settle` needs a real timer; with fake ones it would never resolve.
  vi.useRealTimers()
  expect(list).toMatchObject({ rows: [], status: 'more', isEmpty: false })
  void list.more()
  asked[1]?.answer(['b'], 2)
  await settle()
  expect(list).toMatchObject({ rows: ['b'], status: 'noMore' })
})

test('shows each row once when rows are added or removed between two requests', async () => {
  let rows = ['a', 'b', 'c', 'd', 'e', 'f']
  const list = usePagedList(async (page): Promise<Page> => {
    const [total, last_page] = [rows.length, Math.ceil(rows.length / 2)]
    return { total, current_page: page, last_page, data: rows.slice(page * 2 - 2, page * 2) }
  })
  await list.more()
  // Page 2 is now b and c, because the new row pushed b down from page 1. The second b is dropped.
  rows = ['new', ...rows]
  await list.more()
  expect(list.rows).toEqual(['a', 'b', 'c'])
  // The total falls from 7 to 6, so page 2 (c, d) is loaded again before page 3 (e, f). Otherwise
  // d would be missing, as it moved up a page.
  rows = rows.filter((row) => row !== 'a')
  await list.more()
  expect(list.rows).toEqual(['a', 'b', 'c', 'd', 'e', 'f'])
  // Loads pages 1 to 3 and replaces all rows, so the removed a disappears and the new row shows
  // up.
  await list.renew()
  expect(list.rows).toEqual(rows)
})

test('requests a failed page again', async () => {
  const list = usePagedList(load)
  void list.more()
  asked[0]?.answer(['a'])
  await settle()
  void list.more()
  asked[1]?.fail()
  await settle()
  expect(list).toMatchObject({ rows: ['a'], status: 'failed' })
  void list.more()
  // The page number advances only on success, so the retry asks for page 2 again.
  expect(asked[2]?.page).toBe(2)
})

test('a reload wins over an older request that is still under way', async () => {
  const list = usePagedList(load)
  void list.more()
  void list.reload()
  asked[1]?.answer(['new'])
  await settle()
  asked[0]?.answer(['old'])
  await settle()
  expect(list).toMatchObject({ rows: ['new'], status: 'more' })
})

test('a failed reload keeps the rows, and the next try starts from the first page', async () => {
  const list = usePagedList(load)
  void list.more()
  asked[0]?.answer(['a'])
  await settle()
  void list.reload()
  asked[1]?.fail()
  await settle()
  expect(list).toMatchObject({ rows: ['a'], status: 'failed' })
  // The reload has set the page back to 0, so this asks for page 1, whose rows replace the old
  // ones.
  void list.more()
  asked[2]?.answer(['b'])
  await settle()
  expect(list.rows).toEqual(['b'])
})

test('is empty only once the server has returned no rows', async () => {
  const list = usePagedList(load)
  expect(list.isEmpty).toBe(false)
  void list.more()
  // No rows alone don't make the list empty: it must also have reached its end.
  expect(list.isEmpty).toBe(false)
  asked[0]?.answer([], 0)
  await settle()
  expect(list.isEmpty).toBe(true)
})
