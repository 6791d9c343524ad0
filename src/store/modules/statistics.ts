import { defineStore } from 'pinia'
import { registerUserData } from '@/common/session'
import { storage } from '@/platform/storage'
import { UserStatistics, type LoginResult } from '@/types/account'

/** The time at which each counter was last changed by the app itself. */
const changeTimes = new Map<string, number>()
const nameOf = (group: string, counter: string) => `${group}.${counter}`

/** Counters of unread messages, of orders by state, and of what the user keeps. */
export const useStatistics = defineStore('statistics', {
  state: (): UserStatistics => UserStatistics.none(),
  getters: {
    /** Messages of all kinds but those of the community. */
    unread: ({ notice }) => notice.notice + notice.order + notice.chat,
  },
  actions: {
    /** Sets the given counters of a group and leaves the others. */
    set<Group extends keyof UserStatistics>(group: Group, counters: Partial<UserStatistics[Group]>) {
      Object.assign(this[group], counters)
      this.touch(group, counters)
    },
    /** Adds to the given counters of a group; none falls below 0. */
    add<Group extends keyof UserStatistics>(group: Group, changes: Partial<UserStatistics[Group]>) {
      const counters = this[group] as Record<string, number>
      for (const [name, change] of Object.entries(changes as Record<string, number>)) {
        counters[name] = Math.max(0, (counters[name] ?? 0) + change)
      }
      this.touch(group, changes)
    },
    touch(group: string, counters: object) {
      for (const name of Object.keys(counters)) changeTimes.set(nameOf(group, name), Date.now())
      this.save()
    },
    /** Replaces whole groups, but for counters that the app has changed since `askedAt`. */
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
  update: ({ statistics }, asked) => useStatistics().replace(statistics, asked),
  end: () => useStatistics().$reset(),
})
