import type { GoodsRefundReasons, SaidOfGoods } from './goods-refund'
import type { PointsOrderGoods } from './mall'
import { RefundState } from './refund'

/** As with any refund; only goods that are to be sent back have a state of their own. */
export const PointsRefundState = { ...RefundState, Returning: 10 } as const
export type PointsRefundState = (typeof PointsRefundState)[keyof typeof PointsRefundState]

interface Option {
  id: number
  name: string
}

/** What can be said of a refund: the kinds and reasons depend on whether the goods have arrived. */
export type PointsRefundForm = Record<'expressType' | 'shipType' | 'noShipType' | 'ship' | 'noship', Option[]>

/** What is given back. */
export interface PointsPurchase {
  order_id: number
  goods: PointsOrderGoods
  actual_payment: string
  /** Of the order. */
  state: number
}

export interface PointsRefundApplication extends SaidOfGoods {
  order_id: number
  /** The line of the order. */
  goods_ids: number
}

/** The refund of an order of the points shop. Times are in seconds, 0 or missing for none. */
export interface PointsRefund extends GoodsRefundReasons {
  id: number
  order_id: number
  state: PointsRefundState
  type_text: string
  reason_text: string
  expressType_text: string
  price: string
  integral: number
  createtime_text: string
  agreetime_text: string
  /** Why the merchant has refused. */
  refusereason: string
  /** The times from which the merchant's answer, the parcel and the look at it are waited for. */
  integrationtime: number
  treatreturnime: number
  signofftime: number
  /** Joined by ",". */
  images: string
}

/** The parcel in which goods go back. */
export interface ReturnShipment {
  order_id: number | string
  express_name: string
  express_no: string
  shipping_fee: string
  remarks: string
  /** Joined by ",". */
  images: string
  mobile: string
}

/** What the carrier says of it. */
export interface ReturnShipmentInfo {
  com_text: string
  express_no: string
  mobile: string
  /** The trace, as JSON text. */
  data: string
}
