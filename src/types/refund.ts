import type { OrderLine, OrderState } from './order'
import { list, needed, number, optional, record, text, type Read, type Reader } from './reader'
import type { ServiceScheduleEntry } from './visit'

/** The state of a refund. For a sitter's own service, the sitter agrees or refuses. */
export const RefundState = {
  Asked: 0,
  /** Accepted. The buyer has to return goods. */
  Agreed: 1,
  Refused: 2,
  /** The platform's staff decide. */
  Judged: 3,
  Done: 4,
  Closed: 5,
  Returned: 6,
  /** The payment service is returning the money. */
  Paying: 7,
  Failed: 8,
  /** Only for a sitter's own service: the money is being paid back. */
  Settling: 9,
} as const
export type RefundState = (typeof RefundState)[keyof typeof RefundState]

/** Whether a sitter had accepted the order when the user applied for the refund. */
export const RefundKind = { NotAccepted: 0, Accepted: 1 } as const
export type RefundKind = (typeof RefundKind)[keyof typeof RefundKind]

/** The part of a refund that was paid to one destination. */
export const RefundPayout = record({
  /** Id of the friend who had paid; 0 if the user had. */
  friend_user_id: number,
  /** 0 the balance, 1 WeChat, 2 Alipay, 3 Douyin. */
  refund_pay_type: number as Reader<0 | 1 | 2 | 3>,
  /** `Done`, `Paying` or `Failed`. Failed payouts go to the balance. */
  state: number as Reader<RefundState>,
  price: text,
})
export interface RefundPayout extends Read<typeof RefundPayout> {}

/** The `autorefund` of a refund in service credits. Their value is `refundInfoPrice`. */
export const REFUNDED_IN_CREDITS = 5

/** The parts of a refund, for a whole order or for one visit. */
export const RefundBreakdown = record({
  createtime_text: text,
  agreetime_text: text,
  completetime_text: text,
  /** The total refund including coupons. */
  priceTotal: text,
  /** The part refunded as coupons. */
  couponrice: text,
  /** The part refunded as money, and its payouts. */
  price: text,
  newRefundInfo: list(RefundPayout),
  /** Number of visits returned to a count card. Only valid if `isautorefundcardnum` is 0. */
  autorefundcardnum: number,
  isautorefundcardnum: number,
  autorefund: number,
  refundInfoPrice: text,
  /** Value of the credits that had paid for the order and can be used again. */
  orderrefundtemrtotalprice: text,
})
export interface RefundBreakdown extends Read<typeof RefundBreakdown> {}

/** A refund of a service order. Its times are in seconds. */
export const ServiceRefund = record({
  ...RefundBreakdown.fields,
  id: needed(number),
  order_id: number,
  /** Name of the order's type; "groups" for goods that a team has bought. */
  order_type: text,
  state: needed(number as Reader<RefundState>),
  type: number as Reader<RefundKind>,
  type_text: text,
  /** Id in `refundReasons`. */
  reason: number,
  reason_text: text,
  /** The part that is refunded to the balance, regardless of the payment method. */
  pricetoamount: text,
  /** Full URLs. */
  images: list(text),
  refund_content: text,
  expressType: number,
  /** Whether the order was for a sitter ("courier") or a carrier ("business"). */
  refund_type: text as Reader<'courier' | 'business'>,
  /** The refunded service. */
  goods: optional(record({ image: text, title: text, difference: text })),
  shopConfig: optional(record({ returnAddr: text })),
  /** Only for a sitter's own service: the deadlines for the current step and for evidence, and the sitter's refusal. */
  overduetime: number,
  interventiontime: number,
  intervention: number,
  refusereason: text,
})
export interface ServiceRefund extends Read<typeof ServiceRefund> {}

/** The refund of one visit. If `state` is missing, see the status of the visit. */
export const VisitRefund = record({
  ...RefundBreakdown.fields,
  order_id: number,
  state: optional(number as Reader<RefundState>),
})

/** What the page of an order passes to the refund form. */
export interface RefundApplyInput {
  order_id: number
  order_type: string
  goods: OrderLine
  discount_price: string
  goods_number: number
  actual_payment: string
  /** 1 if the order has a single visit. Missing for transports. */
  isoneservicechedule?: 0 | 1
  state?: OrderState
}

/** The refund form's request. If it differs from the server's records, the server uses its own. */
export interface RefundApplication {
  order_id: number
  order_type: string
  expressType: 0
  type: number
  reason: number
  /** Id of the order line. */
  goods: number
  /** The amount as the user typed it, or -1. */
  money: string | number
  images: string[]
  refund_content: string
  /** 1 uses a free cancellation of the annual card. */
  isyearcard: 0 | 1
  oldtype: 2
  /** Ids of visits joined by ",". */
  servicecheduleid: string
  isoneservicechedule?: 0 | 1
  oldreturn: 1
  /** 1 if the sitter may see the reason. */
  isvisible?: 0 | 1
}

/** The expected result of a refund. */
export const RefundPreview = record({
  /** The maximum amount; 0 if no money is refunded. */
  pricetotal: needed(text),
  /** The amount that the sitter or the carrier keeps. */
  platformprice: text,
  /** The part that goes to the balance. */
  pricetoamount: text,
  /** Number of visits returned to the count card. */
  timecardnum: number,
  /** Number of chosen visits, for orders with several visits. */
  forServiceTimes: number,
})
export interface RefundPreview extends Read<typeof RefundPreview> {}

export type RefundEdit = Pick<
  ServiceRefund,
  'id' | 'expressType' | 'type' | 'reason' | 'price' | 'images' | 'refund_content'
>

/** The refund form exposes this to the page for choosing visits. */
export interface RefundOpener {
  /** `ids` are joined by ",". */
  getservicecheduleid: (chosen: { ids: string; datalist: (ServiceScheduleEntry & { ischecked: boolean })[] }) => void
}

/** A step of a refund with the person who took it. */
export const RefundLogEntry = record({
  id: needed(number),
  avatar: text,
  name: text,
  createtime_text: text,
  content: text,
})
export interface RefundLogEntry extends Read<typeof RefundLogEntry> {}
