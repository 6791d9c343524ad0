import type { GroupOrderGoods } from './groups'
import { needed, record, text, type Read } from './reader'
import type { RefundState } from './refund'

/** Nobody settles it after the seller. */
export type GoodsRefundState = Exclude<RefundState, typeof RefundState.Settling>

/** What is given back. */
export interface GoodsPurchase {
  order_id: number
  order_type: string
  goods: GroupOrderGoods
}

/** What the user says of goods that are given back. Each of the three is -1 until it is chosen. */
export interface GoodsRefundReasons {
  expressType: number
  type: number
  reason: number
  refund_content: string
}

/** The same with its pictures, as forms hold it. */
export interface SaidOfGoods extends GoodsRefundReasons {
  images: string[]
}

const CarrierName = record({ code: needed(text), name: text })

export const Carrier = record({ ...CarrierName.fields, logo: text })
export interface Carrier extends Read<typeof Carrier> {}

/** The refund of goods of a shop. Times are in seconds, or texts. */
export interface GoodsRefund extends SaidOfGoods {
  id: number
  state: GoodsRefundState
  type_text: string
  reason_text: string
  expressType_text: string
  price: string
  order_type: string
  goods: Pick<GroupOrderGoods, 'image' | 'title' | 'difference' | 'number'> & {
    /** Of one piece. */
    price: string
    /** Of all pieces, after a coupon and without the freight. */
    actual_payment?: string
    freight_price: string
  }
  /** How many lines the order has. */
  goods_number: number
  /** 2: the refund may include the freight. */
  freight_type: number
  shop: { id: number; shopname: string }
  createtime: number
  createtime_text: string
  agreetime: number
  /** When the parcel was reported. */
  returntime: number
  rejecttime_text: string
  completetime_text: string
  closingtime_text: string
  /** Days that the seller has to answer, the buyer to send the goods back, and the seller to take them in. */
  config: { autoagree: number; returntime: number; receivingtime: number }
  /** Where the goods go back to. */
  shopConfig: { returnName: string; returnPhoneNum: string; returnAddr: string }
  kuaidi: Pick<Carrier, 'code' | 'name'>[]
  express_name: string
  express_no: string
  refuse_content: string
}

/** Asks for the refund of a line of an order. */
export interface GoodsRefundApplication extends SaidOfGoods {
  order_id: number
  order_type: string
  /** The line's id. */
  goods: number
  /** As typed; 0 until then. */
  money: number | string
}
