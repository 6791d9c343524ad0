import { useEvent } from '@/common/events'

/** Calls back each time that some order has moved on, or may have done so unheard. */
export function followOrders(moved: () => unknown) {
  useEvent('ordermoved', moved)
  useEvent('linked', moved)
}

/** Calls back each time that the order of the page has moved on, or may have done so unheard. */
export function followOrder(id: () => number | string | undefined, moved: () => unknown) {
  useEvent('ordermoved', ({ modules_id }) => String(modules_id) === String(id()) && moved())
  useEvent('linked', moved)
}
