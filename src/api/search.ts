import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { SearchHistoryItem, SearchType } from '@/types/search'

interface Kind {
  type: SearchType
  platform: number
}

export const getSearches = (kind: Kind) =>
  $api.get<PagedResult<SearchHistoryItem>>({
    url: '/v1/search/index',
    shape: 'page',
    data: { ...kind, page: 1, sort: 'id', order: 'decs' },
  })

export const addSearch = (search: SearchHistoryItem) =>
  $api.get<unknown>({ url: '/v1/search/searchAdd', data: { ...search } })

export const addSearches = (titles: string[], kind: Kind) =>
  $api.get<unknown>({ url: '/v1/search/searchHistoryAdd', data: { title: titles.join(','), ...kind } })

export const deleteSearches = (ids: (number | undefined)[], platform: number) =>
  $api.get<unknown>({ url: '/v1/search/searchDel', data: { id: ids.join(','), platform } })
