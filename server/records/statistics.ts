import type { UserStatistics } from '../../src/types/account'
import type { Account } from './account'

type Counters = { [Group in keyof UserStatistics]?: Partial<UserStatistics[Group]> }

/** A subject that keeps something to count exports `counters`. */
export type Count = (user: Account) => Counters

const counts: Count[] = []

export const countWith = (count: Count) => void counts.push(count)

export function countFor(user: Account): UserStatistics {
  const all = { notice: {}, order: {}, dynamic: {} } as UserStatistics
  for (const count of counts) {
    for (const [group, counters] of Object.entries(count(user))) {
      Object.assign(all[group as keyof UserStatistics], counters)
    }
  }
  return all
}
