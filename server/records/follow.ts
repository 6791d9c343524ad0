import { nextId, refuse } from '../base/call'
import { state } from '../base/world'
import type { Account } from './account'
import { refuseFlood } from './flood'
import { factsOf } from './homepage'
import { notifyInteraction } from './notice'
import { carriers, members, merchants, personOf, sitters } from './people'
import { ownShop } from './shop'

/** A user who follows another user or a sitter. Both ids are ids of accounts. */
export interface Follow {
  id: number
  user_id: number
  to_id: number
}

type Seed = Omit<Follow, 'id'>

/** Returns follows for `percent` of all pairs. The selection is always the same. */
const followsBetween = (followers: { id: number }[], others: { id: number }[], percent: number): Seed[] =>
  followers.flatMap(({ id: user_id }) =>
    others
      .filter(({ id: to_id }) => to_id !== user_id && (user_id * 37 + to_id * 61) % 100 < percent)
      .map(({ id: to_id }) => ({ user_id, to_id })),
  )

const CLOSED_ACCOUNT = 2999
const followedBy = (user_id: number, ids: number[]): Seed[] => ids.map((to_id) => ({ user_id, to_id }))
const followersOf = (to_id: number, ids: number[]): Seed[] => ids.map((user_id) => ({ user_id, to_id }))

/** Oldest first. */
export const follows = state((): Follow[] =>
  [
    ...followsBetween(members, sitters, 45),
    ...followsBetween(members, members, 8),
    ...followsBetween(members, carriers, 12),
    ...followsBetween(members, [{ id: 4 }, ...merchants], 60),
    ...followsBetween(sitters, sitters, 40),
    ...followedBy(1, [CLOSED_ACCOUNT, 2016, 2012, 2005, 2003, 3004, 1004, 4, 2, 1001, 1003]),
    ...followersOf(1, [2014, 2009, 2005, 2002, 2021, 2030, 2033, 2038, 2040, 2026, 2018, 1001, 2]),
    ...followedBy(2, [1002, 2012]),
  ].map((follow, at) => ({ id: at + 1, ...follow })),
)

const findFollow = (user_id: number, to_id: number) =>
  follows().find((follow) => follow.user_id === user_id && follow.to_id === to_id)

export const isFollowing = (user: { id: number } | undefined, to_id: number) =>
  user && findFollow(user.id, to_id) ? (1 as const) : (0 as const)

/** Returns whom the owner follows, or the owner's followers. Other viewers are refused unless the owner allows them. */
export function followsOf(owner: number, isFans: boolean, viewer?: { id: number }): Follow[] {
  if (owner !== viewer?.id && !factsOf(owner).switches.isfocusfan) refuse('由于用户隐私设置，不可查看')
  return follows().filter(({ user_id, to_id }) => (isFans ? to_id : user_id) === owner)
}

/** Returns the number of followers, including those of a shop that have no record. */
export const countFans = (id: number, followers = follows().filter(({ to_id }) => to_id === id)) =>
  (ownShop(id)?.fans ?? 0) + followers.length

/** Follows a user, or stops following. Returns whether the user is followed afterwards. */
export function toggleFollow(user: Account, to_id: number): boolean {
  refuseFlood(user)
  const knownFollow = findFollow(user.id, to_id)
  if (knownFollow) {
    follows().splice(follows().indexOf(knownFollow), 1)
    return false
  }
  if (to_id === user.id) refuse('不能关注自己')
  if (!personOf(to_id)) refuse('用户不存在或已注销')
  follows().push({ id: nextId(), user_id: user.id, to_id })
  const url = `/pages/user/homepage/user/index?id=${user.id}`
  notifyInteraction(to_id, user, '关注了你', { content: '', url, modules: 'follow', modules_id: 0 })
  return true
}
