import { CarrierName, type SaidOfGoods } from './goods-refund'
import type { MallOrderGoods } from './mall'
import { list, needed, number, record, text, type Read, type Reader } from './reader'
import { RefundState } from './refund'

/** The states of every refund, and one more for goods that are to be sent back. */
export const PointsRefundState = { ...RefundState, Returning: 10 } as const
export type PointsRefundState = (typeof PointsRefundState)[keyof typeof PointsRefundState]

const Options = list(record({ id: needed(number), name: text }))

/** What can be said of a refund: the kinds and reasons depend on whether the goods have arrived. */
export const PointsRefundForm = record({
  expressType: Options,
  shipType: Options,
  noShipType: Options,
  ship: Options,
  noship: Options,
})
export interface PointsRefundForm extends Read<typeof PointsRefundForm> {}

/** The purchase that a refund is asked for. */
export interface PointsPurchase {
  order_id: number
  goods: MallOrderGoods
  actual_payment: string
  /** The order's state. */
  state: number
}

export interface PointsRefundApplication extends SaidOfGoods {
  order_id: number
  /** The line of the order. */
  goods_ids: number
}

/** The refund of an order of the points shop. Times are in seconds, 0 for none. */
export const PointsRefund = record({
  id: needed(number),
  order_id: needed(number),
  state: needed(number as Reader<PointsRefundState>),
  /** What the user has chosen, as numbers and in words. */
  expressType: number,
  type: number,
  reason: number,
  expressType_text: text,
  type_text: text,
  reason_text: text,
  refund_content: text,
  /** Joined by ",". */
  images: text,
  price: text,
  integral: number,
  createtime_text: text,
  agreetime_text: text,
  goods: record({ image: text, title: text, difference: text }),
  /** The carriers that can take the goods back, then the chosen one and the number of the parcel. */
  kuaidi: list(CarrierName),
  express_name: text,
  express_no: text,
  /** Why the merchant has refused. The server has two names for it. */
  refusereason: text,
  refuse_content: text,
  /** When each period began: for the merchant's answer, for sending the goods back, and for taking them in. */
  integrationtime: number,
  treatreturnime: number,
  signofftime: number,
})
export interface PointsRefund extends Read<typeof PointsRefund> {}

export const PointsRefundStep = record({
  id: number,
  user: record({ nickname: text, chatavatar: text }),
  createtime_text: text,
  content: text,
})

/** The page of a refund offers this to the form that reports the parcel. */
export interface ParcelReceiver {
  updateInfo: () => unknown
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

/** What the carrier tells about a returned parcel. */
export const ReturnShipmentInfo = record({
  com_text: text,
  express_no: text,
  mobile: text,
  /** The trace, as JSON text. */
  data: text,
})
export interface ReturnShipmentInfo extends Read<typeof ReturnShipmentInfo> {}
