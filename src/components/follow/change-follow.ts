import { toggleFollow } from '@/api/follow'
import { getHomepage } from '@/api/homepage'
import { events } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { withinSession } from '@/common/session'
import { useGetlocation } from '@/store/modules/getlocation'

/** Follows somebody, or no longer, and tells all open pages. Answers how it stands then. */
export async function changeFollow({ id, isFollow }: { id: number; isFollow: number }): Promise<number> {
  await withinSession(toggleFollow(id))
  // Another phone of the user's may have done the same before.
  const person = await unseen(withinSession(getHomepage(id, useGetlocation().position)))
  const now = person?.id ? person.isFollow : isFollow === 1 ? 0 : 1
  events.emit('followed', { id, isFollow: now })
  return now
}
