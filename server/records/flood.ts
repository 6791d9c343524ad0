import { refuse } from '../base/call'
import { limit } from '../base/limit'

/** Nobody has that much to say. */
const deeds = limit(100, 1)

/**
 * Comes before whatever others get to see, so that nobody can bury what they say to each other. What comes by the dozen
 * has a count of its own.
 */
export function holdBackFlood({ id }: { id: number }, kind = '') {
  const name = id + kind
  if (deeds.isReached(name)) refuse('操作太频繁，请一分钟后再试')
  deeds.count(name)
}
