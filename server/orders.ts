import { state } from './world'

/** What every subject may know of a service order. */
export interface Order {
  id: number
  user_id: number
  isPaid: boolean
}

export const orders = state((): Order[] => [])
