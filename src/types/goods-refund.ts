import type { GroupOrderGoods } from './groups'
import { list, needed, number, record, text, type Read, type Reader } from './reader'
import type { RefundState } from './refund'

/** The state of a refund of goods. Only refunds of a sitter's own service can be `Settling`. */
export type GoodsRefundState = Exclude<RefundState, typeof RefundState.Settling>

/** The order line to refund. */
export interface GoodsPurchase {
  order_id: number
  order_type: string
  goods: GroupOrderGoods
}

/** The reasons for the refund of goods. Each number is -1 until the user has chosen. */
export const GoodsRefundReasons = record({ expressType: number, type: number, reason: number, refund_content: text })
export interface GoodsRefundReasons extends Read<typeof GoodsRefundReasons> {}

/** The input of a refund form: the reasons and pictures. */
export const GoodsRefundInput = record({ ...GoodsRefundReasons.fields, images: list(text) })
export interface GoodsRefundInput extends Read<typeof GoodsRefundInput> {}

export const ParcelCarrierName = record({ code: needed(text), name: text })

export const ParcelCarrier = record({ ...ParcelCarrierName.fields, logo: text })
export interface ParcelCarrier extends Read<typeof ParcelCarrier> {}

/** The parcel with the returned goods. */
export interface ReturnedParcel {
  express_no: string
  /** The carrier's code. */
  express_name: string
}

/** The refund of a shop's goods. Times are in seconds, or texts. */
export const GoodsRefund = record({
  ...GoodsRefundInput.fields,
  id: needed(number),
  state: needed(number as Reader<GoodsRefundState>),
  type_text: text,
  reason_text: text,
  expressType_text: text,
  price: text,
  order_type: text,
  /** `price` is the price of one piece. */
  goods: record({ image: text, title: text, difference: text, number, price: text, freight_price: text }),
  /** Number of lines of the order. */
  goods_number: number,
  /** 2 if the refund can include the freight. */
  freight_type: number,
  shop: record({ id: number, shopname: text }),
  createtime: number,
  createtime_text: text,
  agreetime: number,
  /** When the user submitted the number of the parcel. */
  returntime: number,
  rejecttime_text: text,
  completetime_text: text,
  closingtime_text: text,
  /** Days for the seller to respond, for the buyer to return the goods, and for the seller to confirm their arrival. */
  config: record({ autoagree: number, returntime: number, receivingtime: number }),
  /** The return address. */
  shopConfig: record({ returnName: text, returnPhoneNum: text, returnAddr: text }),
  kuaidi: list(ParcelCarrierName),
  express_name: text,
  express_no: text,
  refuse_content: text,
})
export interface GoodsRefund extends Read<typeof GoodsRefund> {}

/** A request to refund an order line. */
export interface GoodsRefundApplication extends GoodsRefundInput {
  order_id: number
  order_type: string
  /** Id of the order line. */
  goods: number
  /** The amount as the user typed it, or 0. */
  money: number | string
}
