import type { UserStatistics } from '../../src/types/account'
import type { Account } from './account'

type Counts = { [Group in keyof UserStatistics]?: Partial<UserStatistics[Group]> }

/**
 * Counts the records of a user. A subject exports such a function as `counters`. Numbers with the same name are added
 * up.
 */
export type Counter = (user: Account) => Counts

const counters: Counter[] = []

export const addCounter = (counter: Counter) => void counters.push(counter)

export function countFor(user: Account): UserStatistics {
  const statistics = { notice: {}, order: {}, dynamic: {} } as UserStatistics
  for (const counter of counters) {
    for (const [group, counts] of Object.entries(counter(user))) {
      const sums = statistics[group as keyof UserStatistics] as Record<string, number>
      for (const [name, count] of Object.entries(counts)) sums[name] = (sums[name] ?? 0) + count
    }
  }
  return statistics
}
