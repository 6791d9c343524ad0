/*
 * Answers the community's requests for posts, users, comments, likes and follows. Handlers find a
 * post or an author first, with the visitor passed along to the lookup, then read or change the
 * shared records and build the answer for that visitor. In the lists, only an author's own
 * 'myfind' contains posts in a state other than 'normal'. userRow is the common base: findUser
 * extends it for a profile, and the lists of users return it as it is.
 */
import { mostLetters } from '../../src/common/limits'
import type { PagedResult } from '../../src/types/common'
import type { FindUser, FindUserRow } from '../../src/types/post'
import { ownRecord, pageOf, refuse, MessageOnly } from '../base/call'
import { grouped } from '../base/rows'
import type { Call, Needs, Routes } from '../records/call'
import { countFans, follows, followsOf, isFollowing, toggleFollow } from '../records/follow'
import { likes, likesOf, toggleLike } from '../records/like'
import { notifyInteraction } from '../records/notice'
import type { Person } from '../records/people'
import {
  addComment,
  commentRecord,
  findPost,
  newsOf,
  plainText,
  postGoods,
  postRecord,
  posts,
  type Post,
} from '../records/post'
import { authorFace, authorOf, authors, findAuthor, themeOf, userNoOf } from '../records/post-author'
import { ownShop } from '../records/shop'

/** The community: its posts, and the accounts that publish them. */

const isShown = ({ state }: Post) => state === 'normal'
/**
 * Takes the person first and returns the test, so that it can be handed straight to filter.
 */
const isOf =
  ({ id }: { id: number }) =>
  ({ user_id }: Post) =>
    user_id === id

/**
 * Collects the liked ids once, so that testing a post is a lookup and not another pass over all
 * likes. The type matters because likes of other things may have the same target_id.
 */
function isLikedBy({ id }: { id: number }) {
  const ownLikes = likes().filter(({ user_id, type }) => user_id === id && type === 'find')
  const likedIds = new Set(ownLikes.map(({ target_id }) => target_id))
  return (post: Post) => likedIds.has(post.id)
}

/**
 * Ignores case. The texts are joined with spaces, so a search may run from the end of one into the
 * start of the next, and an empty word matches everything.
 */
const includesWord = (word: string, ...texts: string[]) => texts.join(' ').toLowerCase().includes(word.toLowerCase())

function userRow(person: Person, visitor?: { id: number }) {
  const { id, bio = '' } = person
  const { user_no, user, shop: face } = authorFace(id, visitor)
  const shop = ownShop(id)
  // Only shown posts add to praised, so likes of a refused or waiting post don't count. Without
  // posts the sum is 0.
  const ownPosts = posts().filter((post) => isOf(person)(post) && isShown(post))
  return {
    id,
    user_no,
    user: { ...user, bio },
    shop: face && shop && { ...face, bio: shop.bio, isself: shop.isself, state: shop.state },
    fans: countFans(id),
    praised: ownPosts.reduce((sum, post) => sum + likesOf('find', post.id, post.up).up, 0),
    isFollow: isFollowing(visitor, id),
  } satisfies FindUserRow
}

/**
 * follow counts the accounts that this person follows, the opposite direction of fans in userRow.
 * likes counts the posts that this person has liked, as long as they exist and are shown.
 */
function findUser(person: Person, visitor?: { id: number }): FindUser {
  const { id } = person
  const { color, image } = themeOf(id)
  return {
    ...userRow(person, visitor),
    user_id: id,
    follow: follows().filter(({ user_id }) => user_id === id).length,
    likes: posts().filter(isLikedBy(person)).filter(isShown).length,
    color,
    image,
    isVideo: 1,
    isLive: ownShop(id)?.islive ? 1 : 0,
  }
}

/** Returns whether the word appears in the post, in its author's name or in the titles of its goods. */
function matchesWord({ content, user_id, goods_ids }: Post, word: string, visitor?: { id: number }): boolean {
  const { user, shop } = authorFace(user_id, visitor)
  const goods = postGoods(goods_ids).map(({ title }) => title)
  // Searches the result of plainText because the stored content may include HTML tags. The shop's
  // name takes the place of the nickname, so the nickname of an author with a shop isn't searched.
  return includesWord(word, plainText(content), shop?.shopname ?? user.nickname, ...goods)
}

function listPosts(call: Call): Post[] {
  const { input, visitor } = call
  const [type, user_no] = [input.text('type'), input.text('user_no')]
  // Uses the signed-in user and ignores user_no, so that another user's number can't open
  // unpublished posts. It has to come before the filter that drops them.
  if (type === 'myfind') return posts().filter(isOf(call.user))
  const shownPosts = posts().filter(isShown)
  // Comes before the branch for user_no, because here that number names the person who likes and
  // not the author.
  if (type === 'likes') return shownPosts.filter(isLikedBy(findAuthor(user_no, visitor)))
  // find_id names a post to leave out, for showing other works of the author next to it.
  if (user_no)
    return shownPosts.filter(isOf(findAuthor(user_no, visitor))).filter(({ id }) => id !== input.number('find_id'))
  const word = input.text('search')
  return word ? shownPosts.filter((post) => matchesWord(post, word, visitor)) : shownPosts
}

function listUsers({ input, visitor }: Call): PagedResult<FindUserRow> {
  const search = input.text('search')
  // An empty search matches every author.
  const foundAuthors = authors(visitor).filter(({ id, nickname }) =>
    includesWord(search, userNoOf(id), ownShop(id)?.shopname ?? nickname),
  )
  // Groups the follows by the followed account once, so that counting the fans of many authors
  // doesn't go through all follows for each of them.
  const followersOf = grouped(follows(), ({ to_id }) => to_id)
  const fans = new Map(foundAuthors.map(({ id }) => [id, countFans(id, followersOf(id))]))
  // Most fans first: with 5 for one and 2 for other the result is 2 - 5 = -3, which puts one in
  // front. The map has an entry for each author that is sorted, so the lookups can't come back
  // empty.
  const byFans = (one: Person, other: Person) => fans.get(other.id)! - fans.get(one.id)!
  return pageOf(foundAuthors.sort(byFans), input, (person) => userRow(person, visitor))
}

export const needs: Needs = {
  'GET /v1/vururada/find/find/getList': 'page',
  'POST /v1/vururada/find/user/getList': 'id type page',
}

export const routes: Routes = {
  'GET /v1/vururada/find/find/getList': (call) =>
    call.input.text('type') === 'user'
      ? listUsers(call)
      : pageOf(listPosts(call), call.input, (post) => postRecord(post, call.visitor)),

  'GET /v1/vururada/find/find/getDetails': ({ input, visitor }) => {
    const post = findPost(input.number('id'), visitor)
    // Counted before the record is built, so the answer already includes this view. Repeated views
    // by the same visitor count again.
    post.views += 1
    return { ...postRecord(post, visitor), isFollow: isFollowing(visitor, post.user_id) }
  },

  'POST /v1/vururada/find/find/delData': ({ input, user }) => {
    const post = ownRecord(posts(), input.number('id'), user, '该作品不存在或已删除')
    // Changes the shared array in place, so later calls of posts() no longer contain the post.
    posts().splice(posts().indexOf(post), 1)
    return new MessageOnly('已删除')
  },

  'GET /v1/vururada/find/comments/getList': ({ input, visitor }) => {
    const { comments } = findPost(input.number('id'), visitor)
    // Newest first. map has made a new array, so reverse leaves the stored order alone.
    return { count: comments.length, list: comments.map((comment) => commentRecord(comment, visitor)).reverse() }
  },

  'POST /v1/vururada/find/comments/addData': ({ input, user }) => {
    const content = input.text('content', mostLetters.comment, '评论') || refuse('请输入评论内容')
    // findPost runs before addComment, so a post that the user can't open gets no comment.
    addComment(findPost(input.number('id'), user), user, content)
    return new MessageOnly('评论成功')
  },

  'POST /v1/vururada/find/user/setFindUser': ({ input, user }) => {
    if (input.text('type') === 'follow') {
      // The answer is the new state: 1 if the user follows the author now, 0 if the follow has
      // just ended.
      return { data: toggleFollow(user, findAuthor(input.text('id'), user).id) ? 1 : 0 }
    }
    if (input.text('type') !== 'likes') refuse('参数不正确')
    const post = findPost(input.number('id'), user)
    const isLiked = toggleLike('find', post.id, user)
    // Taking a like back notifies nobody. modules stands after the spread so that it replaces a
    // value of the same name from newsOf.
    if (isLiked) notifyInteraction(post.user_id, user, '赞了你的作品', { ...newsOf(post), modules: 'updynamicuser' })
    return { data: isLiked ? 1 : 0 }
  },

  'POST /v1/vururada/find/user/userInfo': (call) => {
    const user_no = call.input.text('id')
    // Without a number the user asks for their own profile, which skips the lookup of an author.
    return findUser(user_no ? findAuthor(user_no, call.visitor) : call.user, call.visitor)
  },

  'POST /v1/vururada/find/user/getList': ({ input, visitor }) => {
    const isFans = input.text('type') === 'fans'
    // The type sets the direction. For fans, the person wanted in each row is the one who follows,
    // user_id; otherwise it is the one who is followed, to_id.
    const rows = followsOf(findAuthor(input.text('id'), visitor).id, isFans, visitor)
    // Leaves out people who have closed their accounts.
    const people = rows.flatMap(({ user_id, to_id }) => authorOf(isFans ? user_id : to_id, visitor) ?? [])
    return pageOf(people, input, (person) => userRow(person, visitor))
  },
}
