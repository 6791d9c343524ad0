/*
 * Filters the row with the id of a 'postgone' event out of each given list; other rows keep their
 * order.
 */
import { useEvent } from '@/common/events'
import type { PagedList } from '@/composables/use-paged-list'

/** Removes deleted posts from the lists. */
export function useGonePosts<Row extends { id?: number }>(...lists: PagedList<Row>[]) {
  useEvent('postgone', ({ id }) => {
    for (const list of lists) list.rows = list.rows.filter((post) => post.id !== id)
  })
}
