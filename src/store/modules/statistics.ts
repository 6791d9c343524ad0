import { defineStore } from 'pinia'
import { registerUserData } from '@/common/session'
import { storage } from '@/platform/storage'
import { UserStatistics, type LoginResult } from '@/types/account'

/** The time of the app's own last change of each counter. */
const changeTimes = new Map<string, number>()
const nameOf = (group: string, counter: string) => `${group}.${counter}`

/** Counters of unread messages, of orders by state, and of favourites, coupons and other things of the user. */
export const useStatistics = defineStore('statistics', {
  state: (): UserStatistics => UserStatistics.none(),
  getters: {
    /** Number of all unread messages, except interaction notices. */
    unread: ({ notice }) => notice.notice + notice.order + notice.chat,
  },
  actions: {
    /** Sets some counters of a group. */
    set<Group extends keyof UserStatistics>(group: Group, counters: Partial<UserStatistics[Group]>) {
      Object.assign(this[group], counters)
      this.markChanged(group, counters)
    },
    /** Adds to some counters of a group. Counters can't become negative. */
    add<Group extends keyof UserStatistics>(group: Group, changes: Partial<UserStatistics[Group]>) {
      const counters = this[group] as Record<string, number>
      for (const [name, change] of Object.entries(changes as Record<string, number>)) {
        counters[name] = Math.max(0, (counters[name] ?? 0) + change)
      }
      this.markChanged(group, changes)
    },
    markChanged(group: string, counters: object) {
      for (const name of Object.keys(counters)) changeTimes.set(nameOf(group, name), Date.now())
      this.save()
    },
    /** Replaces groups by a response, except counters that the app has changed since the request (`askedAt`). */
    replace(groups: LoginResult['statistics'], askedAt = Date.now()) {
      for (const [group, given] of Object.entries(groups)) {
        const isNewer = ([name]: [string, number]) => (changeTimes.get(nameOf(group, name)) ?? 0) > askedAt
        const newer = Object.fromEntries(Object.entries(this[group as keyof UserStatistics]).filter(isNewer))
        Object.assign(this.$state, { [group]: { ...given, ...newer } })
      }
      this.save()
    },
    save() {
      storage.setOfUser('vururada:statis', this.$state)
    },
  },
})

registerUserData({
  update: ({ statistics }, requestedAt) => useStatistics().replace(statistics, requestedAt),
  end: () => useStatistics().$reset(),
})
