import type { ServiceOrder } from '@/types/order'

/** An order as the app reads it: the server may leave out remarks. */
export const readOrder = <Order extends ServiceOrder>(order: Order): Order => ({
  ...order,
  remarks: order.remarks ?? '',
})
