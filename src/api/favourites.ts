import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { FavouriteEntry, FavouriteKind, FootprintEntry } from '@/types/favourites'

export const getFavourites = (goods_type: FavouriteKind, page: number) =>
  $api.get<PagedResult<FavouriteEntry>>({
    url: '/v1/rededa/kejcrmuser/getfollow',
    data: { goods_type, page, sort: '', order: '', category: '' },
  })

export const deleteFavourites = (ids: number[]) =>
  $api.post<unknown>({ url: '/v1/rededa/user/follow/del', data: { ids: ids.join(',') } })

/** Deletes every favourite that is off the shelf. */
export const clearFavourites = () => $api.post<unknown>({ url: '/v1/rededa/user/follow/clear' })

export const getFootprint = (page: number) =>
  $api.get<PagedResult<FootprintEntry>>({
    url: '/v1/rededa/kejcrmuser/getgoodsstorehistory',
    data: { type: 'goods', page },
  })

export const deleteFootprint = (ids: number[]) =>
  $api.post<unknown>({ url: '/v1/rededa/kejcrmuser/deletegoodsstorehistory', data: { id: ids.join(',') } })
