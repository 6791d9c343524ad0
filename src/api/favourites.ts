/*
 * Lists, checks, toggles and deletes the user's favourites, and does the same for the history of
 * viewed services, except for checking and toggling. List calls return one page at a time, so the
 * caller advances `page` itself. Viewing is recorded separately from favouring: `addFootprint`
 * touches no favourite.
 */
import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { CompletedTask, FavouriteEntry, FootprintEntry, type FavouriteKind } from '@/types/favourites'
import { anything, number, optional, read } from '@/types/reader'

export const getFavourites = (goods_type: FavouriteKind, page: number) =>
  $api.get({
    url: '/v1/rededa/kejcrmuser/getfollow',
    reads: paged(FavouriteEntry),
    data: { goods_type, page, sort: '', order: '', category: '' },
  })

interface FavouriteTarget {
  goods_type: FavouriteKind
  goods_id: number
}

/**
 * Only the number 1 counts as a favourite; 0 or an absent value gives `false`. A failed request
 * still rejects.
 */
export const isFavourite = async (target: FavouriteTarget): Promise<boolean> =>
  (await $api.get({ url: '/v1/rededa/kejcrmuser/isfollow', reads: optional(number), data: { ...target } })) === 1

/** Adds the service to the favourites, or removes it. */
export const toggleFavourite = (target: FavouriteTarget) =>
  $api.post({ url: '/v1/rededa/kejcrmuser/follow', data: { ...target } })

/**
 * The ids travel as one string: [3, 7] is sent as "3,7".
 */
export const deleteFavourites = (ids: number[]) =>
  $api.post({ url: '/v1/rededa/user/follow/del', data: { ids: ids.join(',') } })

/** Deletes all favourites that are no longer sold. */
export const clearFavourites = () => $api.post({ url: '/v1/rededa/user/follow/clear' })

/** Records that the user has viewed a service. Returns whether it was viewed before, and the completed points task. */
export async function addFootprint(goods_id: number) {
  const url = '/v1/rededa/kejcrmuser/addgoodsstorehistory'
  const response = await $api.post({
    url,
    reads: optional(anything),
    orMessage: true,
    data: { type: 0, aid: goods_id },
  })
  // One response answers both questions: the exact text "已存在" (already exists) marks a repeat
  // view, and the same value is tried as a task.
  return { isKnown: response === '已存在', task: read(CompletedTask, response) }
}

export const getFootprint = (page: number) =>
  $api.get({
    url: '/v1/rededa/kejcrmuser/getgoodsstorehistory',
    reads: paged(FootprintEntry),
    data: { type: 'goods', page },
  })

/**
 * The joined list goes under `id` here, not `ids` as in `deleteFavourites`.
 */
export const deleteFootprint = (ids: number[]) =>
  $api.post({ url: '/v1/rededa/kejcrmuser/deletegoodsstorehistory', data: { id: ids.join(',') } })
