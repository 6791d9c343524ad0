import { defineStore } from 'pinia'
import { belongsToUser } from '@/common/session'
import { storage } from '@/platform/storage'
import type { UserStatistics } from '@/types/account'

const zero = (): UserStatistics => ({
  notice: { chat: 0, order: 0, notice: 0, hudong: 0 },
  order: {
    pay: 0,
    delive: 0,
    receiving: 0,
    evaluate: 0,
    whole: 0,
    customer: 0,
    groups: 0,
    dispatch: 0,
    inservice: 0,
    serviceOrderRefund: 0,
    courierdispatch: 0,
    courierinservice: 0,
    courierOrderRefund: 0,
  },
  dynamic: { collection: 0, concern: 0, coupon: 0, footprint: 0, accountbank: 0 },
})

/** When each counter was last counted on. */
const counted = new Map<string, number>()
const nameOf = (group: string, counter: string) => `${group}.${counter}`

/** Counters of unread messages, of orders by state, and of what the user keeps. */
export const useStatistics = defineStore('statistics', {
  state: zero,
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
      for (const name of Object.keys(counters)) counted.set(nameOf(group, name), Date.now())
      this.save()
    },
    /** Replaces whole groups, but for the counters that have been counted on since these were `asked` for. */
    replace(groups: Partial<UserStatistics>, asked = Date.now()) {
      const known = zero()
      for (const group of ['notice', 'order', 'dynamic'] as const) {
        if (!groups[group]) continue
        const given = Object.entries(groups[group]).map(([name, count]) => [name, Number(count)])
        const isNewer = ([name]: [string, number]) => (counted.get(nameOf(group, name)) ?? 0) > asked
        const newer = Object.fromEntries(Object.entries(this[group]).filter(isNewer))
        Object.assign(this.$state, { [group]: { ...known[group], ...Object.fromEntries(given), ...newer } })
      }
      this.save()
    },
    save() {
      storage.setOfUser('vururada:statis', this.$state)
    },
  },
})

belongsToUser({
  update: ({ statistics }, asked) => useStatistics().replace(statistics, asked),
  end: () => useStatistics().$reset(),
})
