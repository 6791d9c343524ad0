/*
 * Handles posts, drafts and comments for the home pages of users. Content for a new post, an edit
 * or a draft goes through one reader that checks it, and both direct posting and releasing a draft
 * end in the same publishing step. Comments form two levels: a root comment has `rootid` 0, and
 * replies at any depth carry the id of their root. New posts go to the front of their list and new
 * comments to the end of theirs. Routes that change a post or a draft by id first look it up as a
 * record of the calling user.
 */
import { LONGEST_TEXT, mostLetters } from '../../src/common/limits'
import { timeFormat } from '../../src/common/time'
import { LikeKind, type PagedResult } from '../../src/types/common'
import { DynamicVisibility, type DynamicComment, type DynamicContent, type DynamicDraft } from '../../src/types/dynamic'
import { Input, nextId, ownRecord, pageOf, refuse } from '../base/call'
import { now } from '../base/time'
import { ownPictures } from '../base/uploads'
import { state } from '../base/world'
import type { Call, Needs, Routes } from '../records/call'
import {
  comments,
  dynamicFor,
  dynamicPage,
  dynamics,
  dynamicsOf,
  likeFields,
  shownDynamic,
  type StoredComment,
} from '../records/dynamic'
import { refuseFlood } from '../records/flood'
import { notifyInteraction } from '../records/notice'
import { faceOf, personOf } from '../records/people'

/** Posts on the home pages of users, with drafts and comments. */

const isVisibility = (value: number): value is DynamicVisibility =>
  Object.values<number>(DynamicVisibility).includes(value)

/** Reads the content of a post. `keptPictures` are those that the post already contains. */
function readContent({ input, user }: Call, keptPictures?: string[]): DynamicContent {
  // The number is checked against the enum before it is returned, so callers can store the result
  // as it is.
  const visible = input.number('visible')
  return {
    content: input.text('content', mostLetters.dynamic),
    images: ownPictures(user, input.list('images'), { kept: keptPictures }),
    visible: isVisibility(visible) ? visible : refuse('请选择谁可以看'),
  }
}

function publish(user: { id: number }, { content, images, visible }: DynamicContent) {
  // The check comes before the insert, so a refused request leaves no post behind. Releasing a
  // draft passes through here as well.
  refuseFlood(user)
  dynamics().unshift({
    id: nextId(),
    user_id: user.id,
    createtime: now(),
    status: 0,
    status_text: '',
    up: 0,
    content,
    images,
    visible,
  })
}

/* ---- drafts ---- */

interface Draft extends DynamicDraft {
  user_id: number
  /** Whether the draft was published. It is kept, because another window may still have it open. */
  isReleased: boolean
}

/**
 * A user has at most one unreleased draft, since adding one first clears the previous one.
 * Released drafts can pile up beside it.
 */
const drafts = state((): Draft[] => [])

const draftOf = (user: { id: number }) => drafts().find(({ user_id, isReleased }) => user_id === user.id && !isReleased)

/**
 * Removes the unreleased draft and does nothing if there is none. Released ones stay, because
 * `draftOf` skips them.
 */
function clearDraft(user: { id: number }) {
  const draft = draftOf(user)
  if (draft) drafts().splice(drafts().indexOf(draft), 1)
}

/**
 * Finds released drafts too, so a caller has to look at `isReleased` before it changes the draft.
 */
const ownDraft = ({ input, user }: Call) =>
  ownRecord(drafts(), input.number('id'), user, '草稿已删除，再次提交会保存为新的内容')

/* ---- comments ---- */

/** How many replies to a comment are shown at first, and how many more each time. */
const REPLIES = 5

/**
 * Returns replies of any depth, because an answer to a reply also stores the id of the root
 * comment.
 */
const repliesTo = (root: number) => comments().filter(({ rootid }) => rootid === root)

function commentFor(visitor: Call['visitor'], comment: StoredComment): DynamicComment {
  const { rootid, parentid, content, updatetime } = comment
  // Only an answer to another reply needs a name in front. With `rootid` 10 and `parentid` 12,
  // comment 12 is looked up and its writer named; with both at 10 the text stands directly below
  // the root. If the answered comment cannot be found, `cname` stays empty.
  const answeredComment = parentid === rootid ? undefined : comments().find(({ id }) => id === parentid)
  return {
    ...likeFields(LikeKind.DynamicComment, comment, visitor),
    content,
    updatetime,
    user: faceOf(personOf(comment.user_id)),
    cname: answeredComment ? `回复 ${faceOf(personOf(answeredComment.user_id)).nickname}：` : '',
  }
}

function listComments({ input, visitor }: Call): PagedResult<DynamicComment> {
  const { id } = shownDynamic(input.number('aid'), visitor)
  const root = input.number('rootid')
  // A `rootid` of 0 selects the root comments, since that is what they store; another number
  // selects the replies in that thread.
  const rows = comments().filter(({ dynamic_id, rootid }) => dynamic_id === id && rootid === root)
  const show = (comment: StoredComment) => commentFor(visitor, comment)
  // Replies are sent flat. Only root comments get a nested `lower` page.
  if (root) return pageOf(rows, input, show, REPLIES)
  // The nested replies need their own page number. With the request's input, page 3 of the root
  // comments would also skip the first ten replies of each.
  const firstPage = new Input({ page: 1 })
  return pageOf(rows, input, (comment) => ({
    ...show(comment),
    lower: pageOf(repliesTo(comment.id), firstPage, show, REPLIES),
  }))
}

function addComment({ input, user }: Call) {
  const dynamic = shownDynamic(input.number('aid'), user)
  const content = input.text('content', LONGEST_TEXT)
  const parentid = input.number('commentid')
  // The answered comment must belong to the same post. An id from another post is refused just
  // like a deleted one, which keeps a thread within one post.
  const answeredComment = parentid
    ? (comments().find(({ id, dynamic_id }) => id === parentid && dynamic_id === dynamic.id) ?? refuse('该评论已删除'))
    : undefined
  refuseFlood(user)
  const id = nextId()
  // Answering root comment 7, whose `rootid` is 0, gives 7. Answering reply 9 in that thread gives
  // 7 again, while `parentid` becomes 9. This keeps the threads at two levels.
  const rootid = answeredComment ? answeredComment.rootid || answeredComment.id : 0
  comments().push({
    id,
    dynamic_id: dynamic.id,
    user_id: user.id,
    rootid,
    parentid,
    content,
    updatetime: now(),
    up: 0,
  })
  // An answer notifies the writer of the answered comment, and a root comment notifies the owner
  // of the post.
  const receiver = answeredComment?.user_id ?? dynamic.user_id
  notifyInteraction(receiver, user, answeredComment ? '回复了你的评论' : '评论了你的动态', {
    content,
    image: dynamic.images[0],
    url: dynamicPage(dynamic, receiver, id),
    modules: 'dynamiccomment',
    modules_id: id,
  })
}

export const needs: Needs = {
  'GET /v1/rededa/user/dynamic/index': 'user_id type visible page',
  'POST /v1/rededa/user/dynamic/add': 'images content visible',
  'POST /v1/rededa/user/dynamic/edit': 'id images content visible',
  'POST /v1/rededa/user/dynamic/addDraft': 'images content visible',
  'POST /v1/rededa/user/dynamic/editDraft': 'id images content visible',
  'POST /v1/rededa/user/dynamiccomment/add': 'aid content commentid',
  'GET /v1/rededa/user/dynamiccomment/index': 'u aid rootid parentid son page search sort order',
}

export const routes: Routes = {
  'GET /v1/rededa/user/dynamic/index': ({ input, visitor, origin }) =>
    pageOf(dynamicsOf(input.number('user_id'), visitor), input, (dynamic) => dynamicFor(visitor, origin, dynamic)),
  'GET /v1/rededa/user/dynamic/detail': ({ input, visitor, origin }) => {
    // The detail page gets the time as formatted text under another name, so the raw `createtime`
    // is taken out of the result.
    const { createtime, ...dynamic } = dynamicFor(visitor, origin, shownDynamic(input.number('id'), visitor))
    return { ...dynamic, newcreatetime: timeFormat(createtime, 'yyyy-mm-dd hh:MM') }
  },

  'POST /v1/rededa/user/dynamic/add': (call) => {
    publish(call.user, readContent(call))
  },
  'POST /v1/rededa/user/dynamic/edit': (call) => {
    const dynamic = ownRecord(dynamics(), call.input.number('id'), call.user, '动态不存在或已删除')
    // The post's present pictures are passed on, so they may stay. The status is reset with each
    // edit, while the id, time, likes and place in the list do not change.
    Object.assign(dynamic, readContent(call, dynamic.images), { status: 0, status_text: '' })
  },
  'POST /v1/rededa/user/dynamic/del': ({ input, user }) => {
    // `ids` is read as one number, so a request deletes one post.
    const dynamic = ownRecord(dynamics(), input.number('ids'), user, '动态不存在或已删除')
    dynamics().splice(dynamics().indexOf(dynamic), 1)
  },

  'GET /v1/rededa/user/dynamic/getDraft': ({ user }) => {
    // Without a draft all four values are undefined, and the route returns undefined instead of an
    // object. The pictures are joined with commas.
    const { id, content, images, visible } = draftOf(user) ?? {}
    return id && { id, content, images: images?.join(), visible }
  },
  'POST /v1/rededa/user/dynamic/addDraft': (call) => {
    // The new content is read before the old draft is cleared, so input that is refused leaves the
    // old draft in place.
    const draft = { ...readContent(call), id: nextId(), user_id: call.user.id, isReleased: false }
    clearDraft(call.user)
    drafts().push(draft)
  },
  'POST /v1/rededa/user/dynamic/editDraft': (call) => {
    const draft = ownDraft(call)
    // Without this check the edit would be written to a draft that `getDraft` no longer returns,
    // and the user would not see it again.
    if (draft.isReleased) refuse('草稿已经发布，再次提交会成为新的内容')
    Object.assign(draft, readContent(call, draft.images))
  },
  'POST /v1/rededa/user/dynamic/release': (call) => {
    const draft = ownDraft(call)
    // A repeated release ends quietly, so the same draft is not published twice.
    if (draft.isReleased) return
    // Publishing comes first: if it is refused, the draft stays unreleased and can be tried again.
    publish(call.user, draft)
    // The post holds the same picture array as the draft. Assigning a new empty array lets go of
    // the pictures here without emptying those of the post.
    Object.assign(draft, { isReleased: true, images: [] })
  },
  'POST /v1/rededa/user/dynamic/clearDraft': ({ user }) => clearDraft(user),

  'GET /v1/rededa/user/dynamiccomment/index': listComments,
  'POST /v1/rededa/user/dynamiccomment/add': addComment,
}
