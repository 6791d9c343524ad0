/*
 * Keeps one list of past searches for each type and lets the login state decide where a change
 * goes. For a visitor, changes edit the lists directly. For a user, they are sent to the server,
 * and after a deletion the list is loaded again. `init` has to come first, as it sets the platform
 * number that requests and new entries carry.
 */
import { defineStore } from 'pinia'
import { addSearch, addSearches, deleteSearches, getSearches } from '@/api/search'
import type { SearchHistoryItem, SearchType } from '@/types/search'
import { unseen } from '@/common/request/failure'
import { registerUserData, withinSession } from '@/common/session'
import { useUser } from './user'

const listNames = { 0: 'city', 1: 'product' } as const

/**
 * The search history. The server stores the history of a logged-in user. A visitor's history is kept in memory and
 * added to the account at the next login.
 */
export const useSearchlist = defineStore('searchlist', {
  state: () => ({
    searchlist: { product: [] as SearchHistoryItem[], city: [] as SearchHistoryItem[] },
    platform: -1,
  }),
  actions: {
    init(type: SearchType) {
      this.platform = 2
      return this.getlist(type)
    },

    /** Loads the search history. Failures are ignored. Returns whether the history is known. */
    async getlist(type: SearchType): Promise<boolean> {
      // A visitor's list in memory is all there is, so it counts as known without a request.
      if (!useUser().isLogin) return true
      const searches = await unseen(withinSession(getSearches({ type, platform: this.platform })))
      // After a failure the previous list stays.
      if (searches) this.updatelist({ type, list: searches.data })
      return Boolean(searches)
    },

    updatelist({ type, list }: { type: SearchType; list: SearchHistoryItem[] }) {
      this.searchlist[listNames[type]] = list
    },

    async add({ title, type }: Pick<SearchHistoryItem, 'title' | 'type'>) {
      const search = { title, platform: this.platform, type }
      // The list isn't changed here, so a user's new search appears in it only after the next
      // load.
      if (useUser().isLogin) {
        await unseen(addSearch(search))
        return
      }
      const list = this.searchlist[listNames[type]]
      // New entries go to the end. With ['喂猫', '遛狗'], another '喂猫' or an empty title changes
      // nothing.
      if (title && !list.some((entry) => entry.title === title)) this.updatelist({ type, list: [...list, search] })
    },

    /** Adds a visitor's search history to the account after a login. */
    async merge() {
      // Each type ignores its own failure, so one can't stop the other.
      await Promise.all(([0, 1] as const).map((type) => unseen(this.mergeList(type))))
    },

    async mergeList(type: SearchType) {
      const titles = this.searchlist[listNames[type]].map(({ title }) => title)
      if (!titles.length) return
      // If this fails, the error skips the reload, and the visitor's entries stay in the list.
      await addSearches(titles, { type, platform: this.platform })
      await this.getlist(type)
    },

    async del({ id, title, type }: Pick<SearchHistoryItem, 'id' | 'title' | 'type'>) {
      // A visitor's entries are created without an id, so below they are found by title.
      if (useUser().isLogin) return this.remove([id], type)
      const list = this.searchlist[listNames[type]]
      this.updatelist({ type, list: list.filter((entry) => entry.title !== title) })
    },

    async clear({ type }: { type: SearchType }) {
      const list = this.searchlist[listNames[type]]
      if (!useUser().isLogin) return this.updatelist({ type, list: [] })
      if (list.length)
        await this.remove(
          list.map(({ id }) => id),
          type,
        )
    },

    async remove(ids: (number | undefined)[], type: SearchType) {
      await deleteSearches(ids, this.platform)
      await this.getlist(type)
    },
  },
})

registerUserData({ begin: () => useSearchlist().merge(), end: () => useSearchlist().$reset() })
