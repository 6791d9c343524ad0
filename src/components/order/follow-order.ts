import { useEvent } from '@/common/events'

/** Calls back each time that the order has moved on which the page shows, or may have done so unheard. */
export function followOrder(id: () => number | string | undefined, moved: () => unknown) {
  useEvent('ordermoved', ({ modules_id }) => String(modules_id) === String(id()) && moved())
  useEvent('linked', moved)
}
