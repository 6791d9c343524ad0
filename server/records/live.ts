import type { LiveComment, LiveFrame, LiveReady } from '../../src/types/live'
import { nextId } from '../base/call'
import { retainOnly } from '../base/rows'
import { onUserOffline, sendToUser } from '../base/socket'
import { later, state } from '../base/world'
import { closeStream, openStream } from '../outside/streams'
import { liveComments, seededLive } from '../seeds/live'
import type { Account } from './account'
import { members } from './people'
import { addPost, posts } from './post'

/** Broadcasts of shops. */

export interface Live extends LiveReady {
  id: number
  liveid: string
  user_id: number
  like: number
  /** A film that is shown instead of a stream. */
  film?: string
  stream?: ReturnType<typeof openStream>
  /** Whether sound and picture arrive. */
  isUp: boolean
  /** The ids of the users who watch, each with the windows in which they do. */
  viewers: Map<number, Set<string>>
  /** The number of further viewers, who have no account. */
  others: number
  /** Newest last. */
  comments: LiveComment[]
  /** Cancels the next simulated comment. */
  cancelNextComment?: () => void
}

/** For how many seconds an interrupted broadcast can be resumed. */
const RESUME_SECONDS = 60

const strangerComment = (at: number): LiveComment => ({
  id: nextId(),
  nickname: members[(at * 7) % members.length]!.nickname,
  content: liveComments[at % liveComments.length]!,
})

export const lives = state((): Live[] => [
  { ...seededLive, liveid: 'live1', isUp: true, viewers: new Map(), comments: [0, 1, 2].map(strangerComment) },
])

export const onlineOf = ({ viewers, others }: Live) => viewers.size + others

/** Sends a message to the owner and all viewers. */
export function sendToViewers(live: Live, message: LiveFrame['message']) {
  const frame: LiveFrame = { type: 'live', group: live.liveid, message, like: live.like, online: onlineOf(live) }
  for (const id of new Set([live.user_id, ...live.viewers.keys()])) sendToUser(id, frame)
}

export function addLiveComment(live: Live, comment: LiveComment) {
  live.comments.push(comment)
  sendToViewers(live, { type: 'comment', comment })
}

/** Simulates comments of other viewers while somebody watches. */
function simulateComments(live: Live) {
  live.cancelNextComment?.()
  live.cancelNextComment = later(6, () => {
    if (!live.viewers.size) return
    live.like += 3
    addLiveComment(live, strangerComment(live.comments.length))
    simulateComments(live)
  })
}

export function enterLive(live: Live, { id }: { id: number }, window: string) {
  if (live.film) simulateComments(live)
  const windows = live.viewers.get(id) ?? new Set()
  if (id !== live.user_id) live.viewers.set(id, windows.add(window))
  sendToViewers(live, { type: 'count' })
}

/** Removes a viewer's window, or all of them. */
export function leaveLive(live: Live, userId: number, window?: string) {
  const windows = live.viewers.get(userId)
  if (!windows) return
  if (window === undefined) windows.clear()
  else windows.delete(window)
  if (windows.size) return
  live.viewers.delete(userId)
  sendToViewers(live, { type: 'count' })
}

onUserOffline((userId) => lives().forEach((live) => leaveLive(live, userId)))

/** Ends the broadcast after a while, unless its stream is back by then. */
const endUnlessResumed = (live: Live) => later(RESUME_SECONDS, () => live.isUp || endLive(live))

/** Starts a broadcast and publishes a post about it. Other users see the post once the stream has started. */
export function startLive({ id: user_id }: Account, preparation: LiveReady): Live {
  const id = nextId()
  const { content, image, goods_ids } = preparation
  const post = addPost({ user_id, type: 'live', state: 'publish', content, images: [image], goods_ids, live_id: id })
  const stream = openStream((isUp) => {
    live.isUp = isUp
    if (isUp) post.state = 'normal'
    else endUnlessResumed(live)
    sendToViewers(live, { type: isUp ? 'publish' : 'publish_done' })
  })
  const live = {
    ...preparation,
    id,
    liveid: `live${id}`,
    user_id,
    like: 0,
    stream,
    isUp: false,
    viewers: new Map<number, Set<string>>(),
    others: 0,
    comments: [],
  }
  lives().push(live)
  endUnlessResumed(live)
  return live
}

export function endLive(live: Live) {
  const at = lives().indexOf(live)
  if (at < 0) return
  lives().splice(at, 1)
  if (live.stream) closeStream(live.stream)
  retainOnly(posts(), ({ live_id }) => live_id !== live.id)
  sendToViewers(live, { type: 'end' })
}
