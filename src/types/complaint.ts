import { list, needed, number, optional, record, text, type Read, type Reader } from './reader'

export enum ComplaintTarget {
  User = 0,
  Goods = 1,
  Shop = 2,
  Group = 3,
  Agent = 4,
  Sitter = 5,
  Order = 6,
}

export const ComplaintReason = record({ id: needed(number), name: text })
export interface ComplaintReason extends Read<typeof ComplaintReason> {}

/** A new complaint. At most one of the four ids is set, the others are 0. */
export interface ComplaintRequest {
  type: number | string
  complaint_user_id: number | string
  complaint_shop_id: number | string
  complaint_goods_id: number | string
  complaint_order_id: number | string
  images: string[]
  content: string
  reason: number
}

const ComplaintGoods = record({ id: needed(number), image: text, title: text, price: text })

/** A submitted complaint. */
export const ComplaintRecord = record({
  id: needed(number),
  type: number as Reader<ComplaintTarget>,
  type_text: text,
  /** "hidden" once the complaint is settled. */
  state: text as Reader<'normal' | 'hidden'>,
  state_text: text,
  content: text,
  images: list(text),
  /** The staff's decision. */
  receipt: text,
  reason_text: text,
  /** In seconds. */
  createtime: number,
  /** Id of the customer service agent that the complaint is about. */
  complaint_user_id: number,
  complaint_order_id: number,
  order_no: optional(text),
  goods: optional(ComplaintGoods),
  groups: optional(ComplaintGoods),
  /** The sitter that the complaint is about. */
  useravatar: optional(text),
  realname: optional(text),
})
export interface ComplaintRecord extends Read<typeof ComplaintRecord> {}
