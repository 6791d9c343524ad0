import { useEvent } from '@/common/events'

/**
 * Runs the callback when any order changes, and after a reconnect, because changes may have been missed. The pages of
 * orders use this, because tips, added services and price differences have ids of their own.
 */
export function followOrders(moved: () => unknown) {
  useEvent('ordermoved', moved)
  useEvent('linked', moved)
}

/** Runs the callback when the order changes, and after a reconnect, because changes may have been missed. */
export function followOrder(id: () => number | string | undefined, moved: () => unknown) {
  useEvent('ordermoved', ({ modules_id }) => String(modules_id) === String(id()) && moved())
  useEvent('linked', moved)
}
