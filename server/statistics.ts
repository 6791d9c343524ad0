import type { UserStatistics } from '../src/types/account'
import type { Account } from './session'

type Counters = { [Group in keyof UserStatistics]?: Partial<UserStatistics[Group]> }

/** A subject that keeps something to count exports `counters`. */
export type Count = (user: Account) => Counters

// Read when they count: subjects and sessions import each other.
const subjects = import.meta.glob<{ counters?: Count }>(['./subjects/*.ts', '!**/*.test.ts'], { eager: true })

export function countFor(user: Account): UserStatistics {
  const all = { notice: {}, order: {}, dynamic: {} } as UserStatistics
  for (const subject of Object.values(subjects)) {
    for (const [group, counters] of Object.entries(subject.counters?.(user) ?? {})) {
      Object.assign(all[group as keyof UserStatistics], counters)
    }
  }
  return all
}
