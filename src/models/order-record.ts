import type { ServiceOrder } from '@/types/order'

/** An order as the app reads it: the server may leave out remarks. */
export const readOrder = (order: ServiceOrder): ServiceOrder => ({ ...order, remarks: order.remarks ?? '' })
