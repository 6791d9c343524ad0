import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { FavouriteEntry, FavouriteKind, FootprintEntry, VisitAnswer } from '@/types/favourites'

export const getFavourites = (goods_type: FavouriteKind, page: number) =>
  $api.get<PagedResult<FavouriteEntry>>({
    url: '/v1/rededa/kejcrmuser/getfollow',
    data: { goods_type, page, sort: '', order: '', category: '' },
  })

interface Kept {
  goods_type: FavouriteKind
  goods_id: number
}

export const isFavourite = async (kept: Kept): Promise<boolean> =>
  Number(await $api.get<boolean | number>({ url: '/v1/rededa/kejcrmuser/isfollow', data: { ...kept } })) === 1

/** Takes it among the favourites, or out of them. */
export const toggleFavourite = (kept: Kept) =>
  $api.post<unknown>({ url: '/v1/rededa/kejcrmuser/follow', data: { ...kept } })

export const deleteFavourites = (ids: number[]) =>
  $api.post<unknown>({ url: '/v1/rededa/user/follow/del', data: { ids: ids.join(',') } })

/** Deletes every favourite that is off the shelf. */
export const clearFavourites = () => $api.post<unknown>({ url: '/v1/rededa/user/follow/clear' })

/** The user has opened a service's page. */
export const addFootprint = (goods_id: number) =>
  $api.post<VisitAnswer>({
    url: '/v1/rededa/kejcrmuser/addgoodsstorehistory',
    data: { type: 0, aid: goods_id },
  })

export const getFootprint = (page: number) =>
  $api.get<PagedResult<FootprintEntry>>({
    url: '/v1/rededa/kejcrmuser/getgoodsstorehistory',
    data: { type: 'goods', page },
  })

export const deleteFootprint = (ids: number[]) =>
  $api.post<unknown>({ url: '/v1/rededa/kejcrmuser/deletegoodsstorehistory', data: { id: ids.join(',') } })
