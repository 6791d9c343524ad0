import { useEvent } from '@/common/events'
import type { PagedList } from '@/composables/use-paged-list'

/** Lists of posts drop those that are there no more. */
export function useGonePosts<Row extends { id?: number }>(...lists: PagedList<Row>[]) {
  useEvent('postgone', ({ id }) => {
    for (const list of lists) list.rows = list.rows.filter((post) => post.id !== id)
  })
}
