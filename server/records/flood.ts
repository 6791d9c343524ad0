import { refuse } from '../base/call'
import { limit } from '../base/limit'

/** More messages, comments, likes … a minute than any person writes. */
const actionLimit = limit(100, 1)

/**
 * Refuses users who write or act too often. Must be called before storing anything that other users see. A `kind` that
 * naturally comes in large numbers, such as hearts in a broadcast, has its own limit. So has data that only the server
 * stores.
 */
export function refuseFlood({ id }: { id: number }, kind = '') {
  const name = id + kind
  if (actionLimit.isReached(name)) refuse('操作太频繁，请一分钟后再试')
  actionLimit.count(name)
}
