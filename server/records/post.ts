/*
 * Stores the community's posts, each with its comments inside it, and turns them into the records
 * that the app gets. A stored post holds just the ids of its author and goods; names, shops, goods
 * and likes are looked up whenever a record is built, partly depending on the visitor. New posts
 * go to the front of the list and new comments to the end of their post, which keeps both orders
 * without sorting.
 */
import { timeFormat } from '../../src/common/time'
import type { FindComment, FindPost, FindPostType, PostGoods } from '../../src/types/post'
import { nextId, refuse } from '../base/call'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import { seededPosts, type SeededPost } from '../seeds/post'
import type { Account } from './account'
import { refuseFlood } from './flood'
import { likesOf } from './like'
import { notifyInteraction } from './notice'
import { members, merchants } from './people'
import { authorFace } from './post-author'
import { shopGoods } from './shop-goods'

/** The posts of the community, with their comments. */

interface Comment {
  id: number
  user_id: number
  content: string
  createtime: number
}

export interface Post extends Omit<SeededPost, 'daysAgo' | 'film' | 'comments'> {
  createtime: number
  video?: { cover_url: string; url?: string }
  /** Oldest first. */
  comments: Comment[]
}

/**
 * Ages may be fractions of a day, so the product is rounded to keep whole seconds.
 */
const momentOf = ({ daysAgo }: { daysAgo: number }) => now() - Math.round(daysAgo * DAY)

/** Newest first. */
export const posts = state((): Post[] => {
  // Counts on across all posts, so that no two seeded comments share an id: if the first post has
  // two comments, the next post's begin at 3.
  let comment = 0
  // `film` and `comments` are taken out because they are rebuilt below. A post with a film needs
  // at least one image, as the first becomes the video's cover.
  return seededPosts(members, merchants).map(({ film, comments, ...post }) => ({
    ...post,
    createtime: momentOf(post),
    video: film ? { cover_url: post.images[0]!, url: `/uploads/video/${film}.mp4` } : undefined,
    comments: comments.map((row) => ({ ...row, id: ++comment, createtime: momentOf(row) })),
  }))
})

export function addPost(post: Pick<Post, 'user_id' | 'type' | 'state'> & Partial<Post>): Post {
  // `post` is spread last, so its fields replace the defaults. A field passed explicitly as
  // undefined replaces its default too.
  const record = {
    id: nextId(),
    createtime: now(),
    content: '',
    images: [],
    goods_ids: [],
    up: 0,
    views: 0,
    comments: [],
    ...post,
  }
  posts().unshift(record)
  return record
}

/** Returns the post if the visitor may open it. Until it is published, only its author may. */
export const findPost = (id: number, visitor?: { id: number }): Post =>
  posts().find((post) => post.id === id && (post.state === 'normal' || post.user_id === visitor?.id)) ??
  refuse('该作品不存在或已删除')

/** Returns the text of a post without its HTML tags. */
export const plainText = (html: string) => html.replaceAll(/<[^<>]*>/g, '')

/** Returns the fields of a notice that describe the post which was liked or commented on. */
export const newsOf = ({ id, type, content, images }: Post) => ({
  content: plainText(content),
  image: images[0],
  modules_id: id,
  url: `/pages/apps/find/details/${type === 'video' ? 'video' : 'details'}?id=${id}`,
})

export function addComment(post: Post, user: Account, content: string) {
  // Runs before anything is stored, so a refusal leaves neither a comment nor a notice.
  refuseFlood(user)
  const id = nextId()
  post.comments.push({ id, user_id: user.id, content, createtime: now() })
  // The comment's text and id replace those of the post, while `image` and `url` still lead to the
  // post.
  const news = { ...newsOf(post), content, modules: 'dynamiccomment', modules_id: id }
  notifyInteraction(post.user_id, user, '评论了你的作品', news)
}

const types: Record<FindPostType, string> = {
  new: '今日上新',
  want: '种草',
  show: '晒单',
  activity: '活动',
  video: '短视频',
  live: '直播',
}

/**
 * The result follows the order of the shop's goods, not that of `ids`. Ids without goods are
 * dropped, and a repeated id yields one entry.
 */
export const postGoods = (ids: readonly number[]): PostGoods[] =>
  shopGoods()
    .filter(({ id }) => ids.includes(id))
    .map(({ id, image, title, price }) => ({ id, image, title, price }))

/** Returns a post in the form that the app gets. */
export function postRecord(post: Post, visitor?: { id: number }): FindPost {
  const { id, type, state, content, images, video, goods_ids, views, createtime, live_id = 0 } = post
  const { up: likes, isDiaryUp: isLike } = likesOf('find', id, post.up, visitor)
  return {
    id,
    type,
    type_text: types[type],
    state,
    ...authorFace(post.user_id, visitor),
    content,
    images,
    video,
    goods: postGoods(goods_ids),
    likes,
    isLike,
    comments: post.comments.length,
    views,
    createtime,
    createtime_date: timeFormat(createtime, 'mm-dd'),
    live_id,
  }
}

/**
 * A banned user's comment stays listed, but other visitors see the face of a closed account, since
 * `authorFace` depends on who is looking.
 */
export const commentRecord = (
  { id, user_id, content, createtime }: Comment,
  visitor?: { id: number },
): FindComment => ({
  id,
  ...authorFace(user_id, visitor),
  content,
  createtime,
})
