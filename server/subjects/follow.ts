/*
 * Toggles follows and lists either side of them. The list takes the rows of the user in the
 * request, filters them by role and then describes the other person in each row from the viewer's
 * side, who may be someone else than the list's owner.
 */
import type { FollowEntry } from '../../src/types/follow'
import { pageOf } from '../base/call'
import type { Account } from '../records/account'
import type { Needs, Routes } from '../records/call'
import { remarkOf } from '../records/chat'
import { follows, followsOf, isFollowing, toggleFollow, type Follow } from '../records/follow'
import { divisionOf } from '../records/homepage'
import { personOf } from '../records/people'
import { ownShop } from '../records/shop'
import type { Counter } from '../records/statistics'

/** Lists of a user's followers, and of the people whom a user follows. */

/** Counts only the shops that a user follows. */
export const counters: Counter = ({ id }) => ({
  dynamic: { concern: follows().filter(({ user_id, to_id }) => user_id === id && ownShop(to_id)).length },
})

function followEntry({ id, user_id, to_id }: Follow, isFans: boolean, viewer: Account): FollowEntry {
  // The row holds both users. In a list of fans the other person is the one who follows, otherwise
  // the one who is followed.
  const otherId = isFans ? user_id : to_id
  const { nickname = '', avatar = '', bio = '' } = personOf(otherId) ?? {}
  const name = remarkOf(viewer.id, otherId)
  // Both directions are looked up for the viewer, not for the owner of the list. Which of the two
  // fields gets which answer depends on the type of list.
  const isMine = isFollowing(viewer, otherId)
  const isTheirs = isFollowing({ id: otherId }, viewer.id)
  return {
    id,
    user: { id: otherId, nickname, avatar, bio },
    remark: name ? { name } : undefined,
    [isFans ? 'fpetdivision' : 'tpetdivision']: divisionOf(otherId),
    isfollow: isFans ? isMine : isTheirs,
    isfollow1: isFans ? isTheirs : isMine,
  }
}

export const needs: Needs = { 'GET /v1/rededa/user/userfollow/index': 'user_id type page petdivision' }

export const routes: Routes = {
  'POST /v1/rededa/user/userfollow/followUser': ({ user, input }) => {
    toggleFollow(user, input.number('id'))
  },

  'GET /v1/rededa/user/userfollow/index': ({ user, input }) => {
    const isFans = input.text('type') === 'fans'
    // An empty list of roles means no filter, so all rows pass.
    const roles = input.list('petdivision').map(Number)
    const rows = followsOf(input.number('user_id'), isFans, user).filter(
      ({ user_id, to_id }) => !roles.length || roles.includes(divisionOf(isFans ? user_id : to_id)),
    )
    // `filter` has made a new array, so reversing it leaves the stored follows alone.
    return pageOf(rows.reverse(), input, (follow) => followEntry(follow, isFans, user))
  },
}
