/*
 * Mounts BrixPageLikes with a mocked getLikes that offers two pages, raises its `lower` prop and
 * checks the requested pages, then tests inPairs separately.
 */
import { createApp, h, nextTick, reactive } from 'vue'
import { expect, test, vi } from 'vitest'
import { getLikes } from '@/api/page-blocks'
import BrixPageLikes from './brix-page-likes.vue'
import { inPairs } from './layout'

vi.mock('@/api/page-blocks')
vi.mock('@/components/controls/list-end.vue', () => ({ default: () => null }))

/**
 * A timer fires after all pending promise callbacks, so the mocked response has been handled by
 * the time this resolves.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))

test('loads the next page of recommendations whenever the parent asks for it, up to the last page', async () => {
  vi.mocked(getLikes).mockImplementation(async (page) => ({
    total: 2,
    current_page: page,
    last_page: 2,
    data: [{ id: page, title: `第${page}页`, image: '', price: '1.00', market_price: '', sales: 0 }],
  }))
  const host = reactive({ lower: 0 })
  const app = createApp(() => h(BrixPageLikes, host))
  const root = document.createElement('div')
  app.mount(root)
  await settle()
  for (let times = 0; times < 3; times++) {
    host.lower++
    await nextTick()
    await settle()
  }
  // Mounting requests page 1 and the first raise page 2. As last_page is 2, the two further raises
  // must not request anything.
  expect(vi.mocked(getLikes).mock.calls.map(([page]) => page)).toEqual([1, 2])
  expect(root.textContent).toMatch(/第1页.*第2页/)
  app.unmount()
})

test('splits headlines into pairs, with an odd one alone at the end', () => {
  expect(inPairs([1, 2, 3, 4, 5])).toEqual([[1, 2], [3, 4], [5]])
})
