/*
 * Lists, adds and deletes entries of the search history, which the server keeps by type and
 * platform.
 */
import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { SearchHistoryItem, type SearchType } from '@/types/search'

interface Kind {
  type: SearchType
  platform: number
}

export const getSearches = (kind: Kind) =>
  $api.get({
    url: '/v1/search/index',
    reads: paged(SearchHistoryItem),
    data: { ...kind, page: 1, sort: 'id', order: 'decs' },
  })

export const addSearch = (search: SearchHistoryItem) => $api.get({ url: '/v1/search/searchAdd', data: { ...search } })

/**
 * The titles "cat" and "dog" are sent as "cat,dog" in one request, with one `kind` for both.
 */
export const addSearches = (titles: string[], kind: Kind) =>
  $api.get({ url: '/v1/search/searchHistoryAdd', data: { title: titles.join(','), ...kind } })

/**
 * An undefined id becomes an empty slot: 3 and undefined give "3,".
 */
export const deleteSearches = (ids: (number | undefined)[], platform: number) =>
  $api.get({ url: '/v1/search/searchDel', data: { id: ids.join(','), platform } })
