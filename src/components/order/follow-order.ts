import { useEvent } from '@/common/events'

/** Calls back each time that the order has moved on which the page shows. */
export const followOrder = (id: () => number | string | undefined, moved: () => unknown) =>
  useEvent('ordermoved', ({ modules_id }) => String(modules_id) === String(id()) && moved())
