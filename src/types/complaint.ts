export enum ComplaintTarget {
  User = 0,
  Goods = 1,
  Shop = 2,
  Group = 3,
  Agent = 4,
  Sitter = 5,
  Order = 6,
}

export interface ComplaintReason {
  id: number
  name: string
}

/** What the user complains about, and why. Of the four ids at most one is set; the others are 0. */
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

interface ComplaintGoods {
  id: number
  image: string
  title: string
  price: string
  /** 3: a sitter's own service. */
  type?: number
}

/** The same in the hands of the platform's staff. */
export interface ComplaintRecord {
  id: number
  type: ComplaintTarget
  type_text: string
  /** "hidden" once it is settled. */
  state: 'normal' | 'hidden'
  state_text: string
  content: string
  images: string[]
  /** What the staff have decided. */
  receipt: string
  reason_text: string
  /** In seconds. */
  createtime: number
  /** The customer service agent that it is about. */
  complaint_user_id: number
  complaint_order_id: number
  order_no?: string
  goods?: ComplaintGoods
  groups?: ComplaintGoods
  /** The sitter that it is about. */
  useravatar?: string
  realname?: string
}
