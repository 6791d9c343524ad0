import { address } from '@/platform/pages'

/** The query of the page that follows a payment. */
export interface PaidOrderQuery {
  order_type: string
  /** One or more ids, joined by ",". */
  order_id: string
  /** The existing order that the paid one extends. */
  additionalOrderId: string
  /** An `OrderType`. */
  ordertype: string
  isyearcard: string
  isIntegral: string
}

/** Returns the address of the page that confirms a payment. */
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
