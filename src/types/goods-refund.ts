import type { GroupOrderGoods } from './groups'
import { list, needed, number, record, text, type Read, type Reader } from './reader'
import type { RefundState } from './refund'

/** Only refunds of a sitter's own order can be `Settling`. */
export type GoodsRefundState = Exclude<RefundState, typeof RefundState.Settling>

/** The line of an order that a refund is asked for. */
export interface GoodsPurchase {
  order_id: number
  order_type: string
  goods: GroupOrderGoods
}

/** What the user says of goods that are given back. Each of the three is -1 until it is chosen. */
export const GoodsRefundReasons = record({ expressType: number, type: number, reason: number, refund_content: text })
export interface GoodsRefundReasons extends Read<typeof GoodsRefundReasons> {}

/** The reasons with their pictures, as forms hold them. */
export const SaidOfGoods = record({ ...GoodsRefundReasons.fields, images: list(text) })
export interface SaidOfGoods extends Read<typeof SaidOfGoods> {}

export const CarrierName = record({ code: needed(text), name: text })

export const Carrier = record({ ...CarrierName.fields, logo: text })
export interface Carrier extends Read<typeof Carrier> {}

/** The parcel in which goods go back. */
export interface ReturnedParcel {
  express_no: string
  /** The carrier's code. */
  express_name: string
}

/** The refund of goods of a shop. Times are in seconds, or texts. */
export const GoodsRefund = record({
  ...SaidOfGoods.fields,
  id: needed(number),
  state: needed(number as Reader<GoodsRefundState>),
  type_text: text,
  reason_text: text,
  expressType_text: text,
  price: text,
  order_type: text,
  /** `price` is that of one piece. */
  goods: record({ image: text, title: text, difference: text, number, price: text, freight_price: text }),
  /** How many lines the order has. */
  goods_number: number,
  /** 2: the refund may include the freight. */
  freight_type: number,
  shop: record({ id: number, shopname: text }),
  createtime: number,
  createtime_text: text,
  agreetime: number,
  /** When the parcel was reported. */
  returntime: number,
  rejecttime_text: text,
  completetime_text: text,
  closingtime_text: text,
  /** Days that the seller has to answer, the buyer to send the goods back, and the seller to take them in. */
  config: record({ autoagree: number, returntime: number, receivingtime: number }),
  /** The address that the goods go back to. */
  shopConfig: record({ returnName: text, returnPhoneNum: text, returnAddr: text }),
  kuaidi: list(CarrierName),
  express_name: text,
  express_no: text,
  refuse_content: text,
})
export interface GoodsRefund extends Read<typeof GoodsRefund> {}

/** Asks for the refund of a line of an order. */
export interface GoodsRefundApplication extends SaidOfGoods {
  order_id: number
  order_type: string
  /** The line's id. */
  goods: number
  /** The amount as the user typed it, or 0. */
  money: number | string
}
