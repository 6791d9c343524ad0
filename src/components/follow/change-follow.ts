import { toggleFollow } from '@/api/follow'
import { getHomepage } from '@/api/homepage'
import { events } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { withinSession } from '@/common/session'
import { useGetlocation } from '@/store/modules/getlocation'

/** Follows or unfollows a user, and notifies all open pages. Returns the new state: 1 if the user is followed. */
export async function changeFollow({ id, isFollow }: { id: number; isFollow: number }): Promise<number> {
  await withinSession(toggleFollow(id))
  // The request toggles the state, which another device of the user's may have changed before.
  const person = await unseen(withinSession(getHomepage(id, useGetlocation().position)))
  const newState = person?.id ? person.isFollow : isFollow === 1 ? 0 : 1
  events.emit('followed', { id, isFollow: newState })
  return newState
}
