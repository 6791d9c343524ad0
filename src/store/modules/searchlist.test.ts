/*
 * Checks the search history store against a mocked search API, for a visitor, at a login, for a
 * user and after a logout. Each test starts with an empty Pinia and the same server list, so the
 * content of a list shows whether it came from memory or from `onServer`. Each calls `init` early,
 * because that sets the platform number in the expected requests.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { addSearch, addSearches, deleteSearches, getSearches } from '@/api/search'
import type { SearchHistoryItem } from '@/types/search'
import { useSearchlist } from './searchlist'
import { useUser } from './user'

vi.mock('@/api/search')

const onServer: SearchHistoryItem[] = [
  { id: 12, title: '喂猫', platform: 2, type: 1 },
  { id: 9, title: '遛狗', platform: 2, type: 1 },
]
const page = (data: SearchHistoryItem[]) => ({ total: data.length, current_page: 1, last_page: 1, data })
const titles = (list: SearchHistoryItem[]) => list.map(({ title }) => title)

beforeEach(() => {
  setActivePinia(createPinia())
  // Resetting also removes the mocked answers, so the defaults have to be set after it.
  vi.resetAllMocks()
  vi.mocked(addSearch).mockResolvedValue(null)
  vi.mocked(addSearches).mockResolvedValue(null)
  vi.mocked(deleteSearches).mockResolvedValue(null)
  vi.mocked(getSearches).mockResolvedValue(page(onServer))
})

describe('the search history', () => {
  it('of a visitor stays on the phone, without duplicates and separately for each type', async () => {
    const searches = useSearchlist()
    await searches.init(1)
    for (const title of ['喂猫', '', '遛狗', '喂猫']) await searches.add({ title, type: 1 })
    await searches.add({ title: '上海市', type: 0 })
    expect([titles(searches.searchlist.product), titles(searches.searchlist.city)]).toEqual([
      ['喂猫', '遛狗'],
      ['上海市'],
    ])
    await searches.del({ title: '洗澡', type: 1 })
    await searches.del({ title: '喂猫', type: 1 })
    await searches.clear({ type: 0 })
    expect([titles(searches.searchlist.product), titles(searches.searchlist.city)]).toEqual([['遛狗'], []])
    expect(getSearches).not.toHaveBeenCalled()
  })

  it('of a visitor is added to the account at the login', async () => {
    const searches = useSearchlist()
    await searches.init(1)
    await searches.add({ title: '喂猫', type: 1 })
    await searches.add({ title: '洗澡', type: 1 })
    // Patching the state bypasses `login`, so the test has to call `merge` itself.
    useUser().$patch({ isLogin: true, token: 'a' })
    await searches.merge()
    // There is one call although `merge` handles both types: the city list is empty, so nothing is
    // sent for type 0.
    expect(vi.mocked(addSearches).mock.calls).toEqual([[['喂猫', '洗澡'], { type: 1, platform: 2 }]])
    expect(searches.searchlist.product).toEqual(onServer)
  })

  it('of a user is cleared on the server', async () => {
    useUser().$patch({ isLogin: true, token: 'a' })
    const searches = useSearchlist()
    await searches.init(1)
    // `clear` takes the ids 12 and 9 from the list that `init` loaded, then loads again after the
    // deletion. That second response has to be empty.
    vi.mocked(getSearches).mockResolvedValue(page([]))
    await searches.clear({ type: 1 })
    expect(deleteSearches).toHaveBeenCalledWith([12, 9], 2)
    expect(searches.searchlist.product).toEqual([])
  })

  it('is ignored if it arrives after the logout', async () => {
    useUser().$patch({ isLogin: true, token: 'a' })
    void useSearchlist().init(1)
    useUser().clear()
    // The timer runs after the pending promise callbacks, so the response has been handled by
    // then.
    await new Promise((resolve) => setTimeout(resolve))
    expect(useSearchlist().searchlist.product).toEqual([])
  })
})
