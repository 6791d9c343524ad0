import { cdnPath } from '@/common/images'
import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { Dynamic, DynamicComment, StoredDraft, type DynamicContent, type DynamicDraft } from '@/types/dynamic'
import { optional } from '@/types/reader'

const urlOf = (name: string) => `/v1/rededa/user/dynamic/${name}`

const withPaths = (dynamic: Dynamic): Dynamic => ({ ...dynamic, images: dynamic.images.map(cdnPath) })

const contentFields = ({ images, content, visible }: DynamicContent) => ({
  images: images.map(cdnPath).join(),
  content,
  visible,
})

/** Returns the posts on a user's home page. */
export async function getDynamics(user_id: number, page: number) {
  const { data, ...rest } = await $api.get({
    url: urlOf('index'),
    reads: paged(Dynamic),
    data: { user_id, type: 'follow', visible: '', page },
  })
  return { ...rest, data: data.map(withPaths) }
}

export const getDynamic = async (id: number) =>
  withPaths(await $api.get({ url: urlOf('detail'), reads: Dynamic, data: { id } }))

export const addDynamic = (dynamic: DynamicContent) => $api.post({ url: urlOf('add'), data: contentFields(dynamic) })

export const editDynamic = (id: number, dynamic: DynamicContent) =>
  $api.post({ url: urlOf('edit'), data: { id, ...contentFields(dynamic) } })

export const deleteDynamic = (ids: number) => $api.post({ url: urlOf('del'), data: { ids } })

/* ---- the user's draft ---- */

export async function getDraft(): Promise<DynamicDraft | undefined> {
  const draft = await $api.get({ url: urlOf('getDraft'), reads: optional(StoredDraft) })
  return draft && { ...draft, images: draft.images.split(',').filter(Boolean) }
}

/** Saves the draft. Creates it if there is no id. */
export const saveDraft = (id: number | undefined, draft: DynamicContent) =>
  $api.post(
    id
      ? { url: urlOf('editDraft'), data: { id, ...contentFields(draft) } }
      : { url: urlOf('addDraft'), data: contentFields(draft) },
  )

/** Publishes the draft. */
export const releaseDraft = (id: number) => $api.post({ url: urlOf('release'), data: { id } })

export const clearDraft = () => $api.post({ url: urlOf('clearDraft') })

/* ---- comments ---- */

/** Returns the replies to the comment `rootid`, or the comments on the post if it is 0. */
export const getComments = (aid: number, rootid: number, page: number) =>
  $api.get({
    url: '/v1/rededa/user/dynamiccomment/index',
    reads: paged(DynamicComment),
    data: { u: 0, aid, rootid, parentid: 0, son: 1, page, search: '', sort: '', order: 'asc' },
  })

/** Comments on a post, or replies to the comment or reply `commentid`. */
export const addComment = (aid: number, content: string, commentid = 0) =>
  $api.post({
    url: '/v1/rededa/user/dynamiccomment/add',
    data: { aid, content, commentid: commentid || '' },
  })
