import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { FindComment, FindPost, FindUser, FindUserRow } from '@/types/post'
import { flag, list, needed, number, orEmpty, record } from '@/types/reader'

/** The community's calls. */

const FIND = '/v1/vururada/find'

type PostQuery =
  | { search: string; type: 'works' }
  /** An account's other posts, beside the one on the screen. */
  | { user_no: string; find_id?: number }
  /** "myfind" lists the user's own posts in every state, "likes" those that an account likes. */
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

/** Likes the post, or takes the like back. Answers whether the user likes it now. */
export const togglePostLike = (id: number) => toggle('likes', id)

/** Follows an account, or stops doing so. Answers whether the user follows it now. */
export const toggleFindFollow = (user_no: string) => toggle('follow', user_no)

export const getPostComments = (id: number) =>
  $api.get({
    url: `${FIND}/comments/getList`,
    reads: orEmpty(record({ count: number, list: list(FindComment) })),
    data: { id },
  })

export const sendPostComment = (id: number, content: string) =>
  $api.post({ url: `${FIND}/comments/addData`, data: { id, content } })

/** Without a number it is the user's own account. */
export async function getFindUser(user_no?: string): Promise<FindUser> {
  const account = await $api.post({ url: `${FIND}/user/userInfo`, reads: FindUser, data: { id: user_no ?? null } })
  return { ...account, user: { ...account.user, id: account.user_id } }
}

/** Whom the account follows, or who follows it. */
export const getFollowList = (user_no: string, type: 'follow' | 'fans', page: number) =>
  $api.post({
    url: `${FIND}/user/getList`,
    reads: paged(FindUserRow),
    data: { id: user_no, type, page },
  })
