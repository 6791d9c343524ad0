import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { FindComment, FindPost, FindUser, FindUserRow } from '@/types/post'
import { flag, list, needed, number, orEmpty, record } from '@/types/reader'

/** Calls for posts and accounts of the community. */

const FIND = '/v1/vururada/find'

type PostQuery =
  | { search: string; type: 'works' }
  /** The posts of an account, except `find_id`. */
  | { user_no: string; find_id?: number }
  /** "myfind" for the user's own posts in all states, "works" for an account's posts, "likes" for its liked posts. */
  | { type: 'myfind' | 'works' | 'likes'; user_no: string }

export const getPosts = (query: PostQuery, page: number) =>
  $api.get({ url: `${FIND}/find/getList`, reads: paged(FindPost), data: { ...query, page } })

export const searchFindUsers = (search: string, page: number) =>
  $api.get({
    url: `${FIND}/find/getList`,
    reads: paged(FindUserRow),
    data: { search, type: 'user', page },
  })

export const getPost = (id: number | string) =>
  $api.get({ url: `${FIND}/find/getDetails`, reads: FindPost, data: { id } })

export const deletePost = (id: number) =>
  $api.post({ url: `${FIND}/find/delData`, data: { id }, loadingTip: '删除作品中' })

async function toggle(type: 'likes' | 'follow', id: number | string) {
  const { data } = await $api.post({
    url: `${FIND}/user/setFindUser`,
    reads: record({ data: needed(flag) }),
    data: { id, type },
  })
  return data
}

/** Likes or unlikes the post. Returns whether the user likes it after that. */
export const togglePostLike = (id: number) => toggle('likes', id)

/** Follows or unfollows the account. Returns whether the user follows it after that. */
export const toggleFindFollow = (user_no: string) => toggle('follow', user_no)

export const getPostComments = (id: number) =>
  $api.get({
    url: `${FIND}/comments/getList`,
    reads: orEmpty(record({ count: number, list: list(FindComment) })),
    data: { id },
  })

export const sendPostComment = (id: number, content: string) =>
  $api.post({ url: `${FIND}/comments/addData`, data: { id, content } })

/** Returns an account, or the user's own account if there is no number. */
export async function getFindUser(user_no?: string): Promise<FindUser> {
  const account = await $api.post({ url: `${FIND}/user/userInfo`, reads: FindUser, data: { id: user_no ?? null } })
  return { ...account, user: { ...account.user, id: account.user_id } }
}

/** Returns a page of the account's followed accounts or followers. */
export const getFollowList = (user_no: string, type: 'follow' | 'fans', page: number) =>
  $api.post({
    url: `${FIND}/user/getList`,
    reads: paged(FindUserRow),
    data: { id: user_no, type, page },
  })
