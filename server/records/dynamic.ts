import { isForOthers } from '../../src/models/dynamic'
import { LikeKind } from '../../src/types/common'
import type { Dynamic, DynamicContent } from '../../src/types/dynamic'
import { refuse } from '../base/call'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import { seededComments, seededDynamics } from '../seeds/dynamic'
import { isFollowing } from './follow'
import { factsOf } from './homepage'
import { likesOf } from './like'

/** A post on a user's home page. */
export interface StoredDynamic extends DynamicContent {
  id: number
  user_id: number
  createtime: number
  /** 0 if others may see the post. Otherwise only its writer sees it, and `status_text` contains the reason. */
  status: number
  status_text: string
  /** The number of likes without a record in `likes`. */
  up: number
}

const REFUSED = 2

/** Newest first. */
export const dynamics = state((): StoredDynamic[] =>
  seededDynamics
    .map(({ daysAgo, pictures, refused = '', ...dynamic }, at) => ({
      ...dynamic,
      id: at + 1,
      createtime: now() - Math.round(daysAgo * DAY),
      images: pictures.map((number) => `/uploads/scene/${number}.png`),
      status: refused ? REFUSED : 0,
      status_text: refused,
    }))
    .sort((one, other) => other.createtime - one.createtime),
)

/** A comment, or a reply to one. */
export interface StoredComment {
  id: number
  dynamic_id: number
  user_id: number
  /** For a reply, the top comment of the thread and the comment that it answers; 0 for a top comment. */
  rootid: number
  parentid: number
  content: string
  updatetime: number
  up: number
}

/** Oldest first within each post. */
export const comments = state((): StoredComment[] => {
  const allComments: StoredComment[] = []
  function add({ dynamic_id, ...comment }: Omit<StoredComment, 'id' | 'updatetime'>): number {
    const nth = 1 + allComments.filter((other) => other.dynamic_id === dynamic_id).length
    // The post itself may be deleted by now.
    const age = seededDynamics[dynamic_id - 1]!.daysAgo * DAY
    // Spreads the comments over the time since the post. Most of them come early.
    const updatetime = Math.round(now() - age + (age * nth) / (nth + 20))
    allComments.push({ id: allComments.length + 1, dynamic_id, updatetime, ...comment })
    return allComments.length
  }
  for (const { dynamic: dynamic_id, replies, ...comment } of seededComments) {
    const rootid = add({ dynamic_id, rootid: 0, parentid: 0, ...comment })
    let parentid = rootid
    for (const reply of replies) parentid = add({ dynamic_id, rootid, parentid, ...reply })
  }
  return allComments
})

type Visitor = { id: number } | undefined

/** Returns whether the visitor may see the post. Its writer always may. */
export function isShownTo(dynamic: StoredDynamic, visitor: Visitor) {
  const { user_id, status } = dynamic
  if (user_id === visitor?.id) return true
  if (status || !factsOf(user_id).switches.ispersonaldynamic) return false
  return isForOthers(dynamic, isFollowing(visitor, user_id) === 1)
}

export const dynamicsOf = (userId: number, visitor: Visitor) =>
  dynamics().filter((dynamic) => dynamic.user_id === userId && isShownTo(dynamic, visitor))

/** Returns the post, and refuses it if the visitor may not see it. */
export function shownDynamic(id: number, visitor: Visitor): StoredDynamic {
  const foundDynamic = dynamics().find((dynamic) => dynamic.id === id)
  return foundDynamic && isShownTo(foundDynamic, visitor) ? foundDynamic : refuse('该动态已删除或不可查看')
}

/** Returns the likes of a post or comment. The flag is called `isUp` there instead of `isDiaryUp`. */
export function likeFields(type: LikeKind, { id, up: others }: { id: number; up: number }, visitor: Visitor) {
  const { up, isDiaryUp: isUp } = likesOf(type, id, others, visitor)
  return { id, up, isUp }
}

export function dynamicFor(visitor: Visitor, origin: string, dynamic: StoredDynamic): Dynamic {
  const { content, images, visible, status, status_text, createtime } = dynamic
  return {
    ...likeFields(LikeKind.Dynamic, dynamic, visitor),
    content,
    images: images.map((path) => `${origin}/cdn${path}`),
    visible,
    status,
    status_text,
    createtime,
  }
}

/** Returns the address of a post's page for this user. The writer gets a page with controls for changing the post. */
export function dynamicPage({ id, user_id }: StoredDynamic, userId: number, comment?: number) {
  const own = comment ? `&aid=${comment}` : '&isown=1'
  return `/pages/user/homepage/user/dynamicDetail?id=${id}${user_id === userId ? own : ''}`
}
