/*
 * Keeps the search history of each user, separately for two types of search. New rows go to the
 * front, so the lists are already in order when they are read. Adding and deleting both replace
 * the shared `rows` array and don't change it in place.
 */
import type { SearchHistoryItem, SearchType } from '../../src/types/search'
import { nextId, pageOf } from '../base/call'
import { state } from '../base/world'
import type { Call, Routes } from '../records/call'

interface Search extends Required<SearchHistoryItem> {
  user_id: number
}

/** How many searches are stored for each user and type: one page, since the app shows and clears no more. */
const MOST_SEARCHES = 10

const searches = state(() => ({ rows: [] as Search[] }))

/**
 * Any number other than 0 counts as type 1.
 */
const typeOf = ({ input }: Call): SearchType => (input.number('type') === 0 ? 0 : 1)

const ownRows = ({ user }: Call, type: SearchType) =>
  searches().rows.filter((row) => row.user_id === user.id && row.type === type)

/** Stores a search as the newest one. A repeated search moves to the front. */
function addSearch(call: Call, title: string) {
  const type = typeOf(call)
  const ownSearches = ownRows(call, type)
  if (!title) return
  const id = nextId()
  const row: Search = { id, user_id: call.user.id, title, platform: call.input.number('platform'), type }
  // Searching for b with the history a, b, c gives b, a, c. A new title beyond the limit pushes
  // out the oldest one.
  const keptSearches = [row, ...ownSearches.filter((search) => search.title !== title)].slice(0, MOST_SEARCHES)
  // `ownSearches` holds all former rows of this user and type, including the repeated and the
  // surplus ones, so none of them remains. Other rows keep their order.
  searches().rows = [...keptSearches, ...searches().rows.filter((other) => !ownSearches.includes(other))]
}

export const routes: Routes = {
  'GET /v1/search/index': (call) =>
    pageOf(
      ownRows(call, typeOf(call)),
      call.input,
      ({ user_id: _, ...search }): SearchHistoryItem => search,
      MOST_SEARCHES,
    ),
  'GET /v1/search/searchAdd': (call) => addSearch(call, call.input.text('title')),
  'GET /v1/search/searchHistoryAdd': (call) => call.input.list('title').forEach((title) => addSearch(call, title)),
  'GET /v1/search/searchDel': ({ user, input }) => {
    // A row must match both the user and an id, so ids of other users' searches have no effect.
    const ids = input.list('id').map(Number)
    searches().rows = searches().rows.filter((row) => row.user_id !== user.id || !ids.includes(row.id))
  },
}
