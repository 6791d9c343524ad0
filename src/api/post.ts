import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { FindComment, FindPost, FindUser, FindUserRow } from '@/types/post'

/** The community's calls. Its accounts go by their `user_no`. */

const FIND = '/v1/vururada/find'

type PostQuery =
  | { search: string; type: 'works' }
  /** An account's other posts, beside the one on the screen. */
  | { user_no: string; find_id?: number }
  /** "myfind" lists the user's own posts in every state, "likes" those that an account likes. */
  | { type: 'myfind' | 'works' | 'likes'; user_no: string }

export const getPosts = (query: PostQuery, page: number) =>
  $api.get<PagedResult<FindPost>>({ url: `${FIND}/find/getList`, shape: 'page', data: { ...query, page } })

export const searchFindUsers = (search: string, page: number) =>
  $api.get<PagedResult<FindUserRow>>({
    url: `${FIND}/find/getList`,
    shape: 'page',
    data: { search, type: 'user', page },
  })

export const getPost = (id: number | string) =>
  $api.get<FindPost>({ url: `${FIND}/find/getDetails`, shape: ['id', 'user_no', 'images[]', 'goods[]'], data: { id } })

export const deletePost = (id: number) =>
  $api.post<unknown>({ url: `${FIND}/find/delData`, data: { id }, loadingTip: '删除作品中' })

async function toggle(type: 'likes' | 'follow', id: number | string) {
  const { data } = await $api.post<{ data: 0 | 1 }>({
    url: `${FIND}/user/setFindUser`,
    shape: ['data'],
    data: { id, type },
  })
  return data
}

/** Likes the post, or takes the like back. Answers whether the user likes it now. */
export const togglePostLike = (id: number) => toggle('likes', id)

/** The same for following an account. */
export const toggleFindFollow = (user_no: string) => toggle('follow', user_no)

export const getPostComments = (id: number) =>
  $api.get<{ count: number; list: FindComment[] }>({
    url: `${FIND}/comments/getList`,
    shape: ['count', 'list[]'],
    data: { id },
  })

export const sendPostComment = (id: number, content: string) =>
  $api.post<unknown>({ url: `${FIND}/comments/addData`, data: { id, content } })

/** The user's own account without a number. */
export async function getFindUser(user_no?: string): Promise<FindUser> {
  const account = await $api.post<FindUser>({
    url: `${FIND}/user/userInfo`,
    shape: ['user_no', 'user'],
    data: { id: user_no ?? null },
  })
  return { ...account, user: { ...account.user, id: account.user_id } }
}

/** Whom the account follows, or who follows it. */
export const getFollowList = (user_no: string, type: 'follow' | 'fans', page: number) =>
  $api.post<PagedResult<FindUserRow>>({
    url: `${FIND}/user/getList`,
    shape: 'page',
    data: { id: user_no, type, page },
  })
