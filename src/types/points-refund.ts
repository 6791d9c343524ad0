import { ParcelCarrierName, type GoodsRefundInput } from './goods-refund'
import type { MallOrderGoods } from './mall'
import { list, needed, number, record, text, type Read, type Reader } from './reader'
import { RefundState } from './refund'

/** `RefundState` with an additional state for goods that the user has to return. */
export const PointsRefundState = { ...RefundState, Returning: 10 } as const
export type PointsRefundState = (typeof PointsRefundState)[keyof typeof PointsRefundState]

const Options = list(record({ id: needed(number), name: text }))

/** The options of the refund form. `ship…` is for goods that have arrived, `noship…` for goods that haven't. */
export const PointsRefundForm = record({
  expressType: Options,
  shipType: Options,
  noShipType: Options,
  ship: Options,
  noship: Options,
})
export interface PointsRefundForm extends Read<typeof PointsRefundForm> {}

/** The purchase to refund. */
export interface PointsPurchase {
  order_id: number
  goods: MallOrderGoods
  actual_payment: string
  /** The order's state. */
  state: number
}

export interface PointsRefundApplication extends GoodsRefundInput {
  order_id: number
  /** Id of the order line. */
  goods_ids: number
}

/** The refund of an order in the points shop. Times are in seconds, 0 for none. */
export const PointsRefund = record({
  id: needed(number),
  order_id: needed(number),
  state: needed(number as Reader<PointsRefundState>),
  /** The user's choices as ids and as texts. */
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
  /** The available carriers for the return, followed by the chosen carrier and the parcel number. */
  kuaidi: list(ParcelCarrierName),
  express_name: text,
  express_no: text,
  /** Why the merchant refused. The server uses two names for this field. */
  refusereason: text,
  refuse_content: text,
  /** When each period began: for the merchant's response, for returning the goods, and for confirming their arrival. */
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

/** The page of a refund exposes this to the form for the parcel number. */
export interface ParcelReceiver {
  updateInfo: () => unknown
}

/** The parcel with the returned goods. */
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

/** The carrier's tracking information of a returned parcel. */
export const ReturnShipmentInfo = record({
  com_text: text,
  express_no: text,
  mobile: text,
  /** The tracking events as JSON. */
  data: text,
})
export interface ReturnShipmentInfo extends Read<typeof ReturnShipmentInfo> {}
