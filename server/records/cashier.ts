import { randomUUID } from 'node:crypto'
import type { Payable } from '../../src/types/cashier'
import { state } from '../base/world'
import type { Order } from './order'

/** Orders that wait for their payment, by the token that the cashier brings for them. */
export const payables = state(() => new Map<string, { user_id: number; order_ids: number[] }>())

/** What every call answers that creates orders. */
export function payable(user: { id: number }, orders: Order[], type = ''): Payable {
  const token = randomUUID()
  payables().set(token, { user_id: user.id, order_ids: orders.map(({ id }) => id) })
  return {
    token,
    list: orders.map(({ id, order_no, price }) => ({ order_id: id, order_no, pay_no: `P${order_no}`, price, type })),
  }
}
