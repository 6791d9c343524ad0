import { address } from '@/platform/pages'

/** What the cashier knows of an order and hands on once it is paid. */
export interface PaidOrderQuery {
  order_type: string
  /** Several joined by ",". */
  order_id: string
  /** The order that a paid one was added to. */
  additionalOrderId: string
  /** An `OrderType`. */
  ordertype: string
  isyearcard: string
  isIntegral: string
}

/** The page that tells of the payment. */
export function paidOrderAddress(query: Partial<PaidOrderQuery>): string {
  const { order_type = 'goods', order_id, additionalOrderId, ordertype = -1, isyearcard = 0, isIntegral = 0 } = query
  return address('/pages/page/success', {
    order_type,
    order_id: additionalOrderId ?? order_id,
    ordertype,
    isyearcard,
    isIntegral,
  })
}
