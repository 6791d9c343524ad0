import type { UserStatistics } from '../../src/types/account'
import type { Account } from './account'

type Counters = { [Group in keyof UserStatistics]?: Partial<UserStatistics[Group]> }

/**
 * Counts the records of a user. A subject exports such a function as `counters`. Numbers with the same name are added
 * up.
 */
export type Count = (user: Account) => Counters

const counts: Count[] = []

export const countWith = (count: Count) => void counts.push(count)

export function countFor(user: Account): UserStatistics {
  const statistics = { notice: {}, order: {}, dynamic: {} } as UserStatistics
  for (const count of counts) {
    for (const [group, counters] of Object.entries(count(user))) {
      const sums = statistics[group as keyof UserStatistics] as Record<string, number>
      for (const [name, count] of Object.entries(counters)) sums[name] = (sums[name] ?? 0) + count
    }
  }
  return statistics
}
