import { belongsToUser } from '@/common/session'
import { address, type QueryValue } from '@/platform/pages'
import type { Payable, PayableOrder } from '@/types/cashier'

/** Tokens of orders that were just made, by the orders. No address tells them; after a reload the cashier asks for a new one. */
const tokens = new Map<string, string>()
belongsToUser({ end: () => tokens.clear() })

const keyOf = (orders: PayableOrder[]) => orders.map(({ order_id }) => order_id).join()

/** The address at which the cashier takes the money for new orders. */
export function cashierAddress(
  { token, list }: Payable,
  query: Record<string, QueryValue> = {},
  path = '/pages/petservices/money/pay',
): string {
  tokens.set(keyOf(list), token)
  return address(path, { data: JSON.stringify(list), ...query })
}

export const payTokenOf = (orders: PayableOrder[]) => tokens.get(keyOf(orders)) ?? ''
