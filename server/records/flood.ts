import { refuse } from '../base/call'
import { limit } from '../base/limit'

/** So many messages, comments, likes … a minute are more than any person writes. */
const deeds = limit(100, 1)

/**
 * Is called before anything that other users get to see, so that nobody can flood them. A `kind` that naturally comes in
 * large numbers, such as hearts in a broadcast, has its own count; so has what nobody else sees, but the server keeps.
 */
export function holdBackFlood({ id }: { id: number }, kind = '') {
  const name = id + kind
  if (deeds.isReached(name)) refuse('操作太频繁，请一分钟后再试')
  deeds.count(name)
}
