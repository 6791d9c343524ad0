import { cdnPath } from '@/common/images'
import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { Dynamic, DynamicComment, DynamicContent, DynamicDraft } from '@/types/dynamic'

const at = (name: string) => `/v1/rededa/user/dynamic/${name}`

const read = (dynamic: Dynamic): Dynamic => ({ ...dynamic, images: dynamic.images.map(cdnPath) })

const written = ({ images, content, visible }: DynamicContent) => ({
  images: images.map(cdnPath).join(),
  content,
  visible,
})

/** The posts of somebody's home page. */
export async function getDynamics(user_id: number, page: number): Promise<PagedResult<Dynamic>> {
  const { data, ...rest } = await $api.get<PagedResult<Dynamic>>({
    url: at('index'),
    shape: 'page',
    data: { user_id, type: 'follow', visible: '', page },
  })
  return { ...rest, data: data.map(read) }
}

export const getDynamic = async (id: number) =>
  read(await $api.get<Dynamic>({ url: at('detail'), shape: ['id', 'images[]'], data: { id } }))

export const addDynamic = (dynamic: DynamicContent) => $api.post<unknown>({ url: at('add'), data: written(dynamic) })

export const editDynamic = (id: number, dynamic: DynamicContent) =>
  $api.post<unknown>({ url: at('edit'), data: { id, ...written(dynamic) } })

export const deleteDynamic = (ids: number) => $api.post<unknown>({ url: at('del'), data: { ids } })

/* ---- the one draft of a user ---- */

export async function getDraft(): Promise<DynamicDraft | undefined> {
  const draft = await $api.get<Omit<DynamicDraft, 'images'> & { images: string }>({ url: at('getDraft') })
  return draft.id ? { ...draft, images: draft.images.split(',').filter(Boolean) } : undefined
}

/** Saves it; without an id as a new one. */
export const saveDraft = (id: number | undefined, draft: DynamicContent) =>
  $api.post<unknown>(
    id ? { url: at('editDraft'), data: { id, ...written(draft) } } : { url: at('addDraft'), data: written(draft) },
  )

/** Makes it a post. */
export const releaseDraft = (id: number) => $api.post<unknown>({ url: at('release'), data: { id } })

export const clearDraft = () => $api.post<unknown>({ url: at('clearDraft') })

/* ---- comments ---- */

/** `rootid` is the comment whose replies are asked for, 0 for the comments themselves. */
export const getComments = (aid: number, rootid: number, page: number) =>
  $api.get<PagedResult<DynamicComment>>({
    url: '/v1/rededa/user/dynamiccomment/index',
    shape: 'page',
    data: { u: 0, aid, rootid, parentid: 0, son: 1, page, search: '', sort: '', order: 'asc' },
  })

/** Comments on a post, or answers the comment or reply that is named. */
export const addComment = (aid: number, content: string, commentid = 0) =>
  $api.post<unknown>({
    url: '/v1/rededa/user/dynamiccomment/add',
    data: { aid, content, commentid: commentid || '' },
  })
