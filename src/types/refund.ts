import type { OrderLine, OrderState } from './order'
import { list, needed, number, optional, record, text, type Read, type Reader } from './reader'
import type { ServiceScheduleEntry } from './visit'

/** Where a refund stands. With a sitter's own order it is the sitter who agrees or refuses. */
export const RefundState = {
  Asked: 0,
  /** Agreed to; goods are to be sent back. */
  Agreed: 1,
  Refused: 2,
  /** The platform decides. */
  Judged: 3,
  Done: 4,
  Closed: 5,
  Returned: 6,
  /** On its way through a payment service. */
  Paying: 7,
  Failed: 8,
  /** Only with a sitter's own order: the money is being paid back. */
  Settling: 9,
} as const
export type RefundState = (typeof RefundState)[keyof typeof RefundState]

/** Whether a sitter had taken the order when the refund was asked for. */
export const RefundKind = { NotAccepted: 0, Accepted: 1 } as const
export type RefundKind = (typeof RefundKind)[keyof typeof RefundKind]

/** Money that went back to one place. */
export const RefundPayout = record({
  /** The friend who had paid; 0 for the user. */
  friend_user_id: number,
  /** 0 the balance, 1 WeChat, 2 Alipay, 3 Douyin. */
  refund_pay_type: number as Reader<0 | 1 | 2 | 3>,
  /** Done, on its way, or failed: then it went to the balance instead. */
  state: number as Reader<RefundState>,
  price: text,
})
export interface RefundPayout extends Read<typeof RefundPayout> {}

/** The `autorefund` of what came back as credits for services, worth `refundInfoPrice`. */
export const IN_CREDITS = 5

/** Where the money went, for a whole refund or for one visit of it. */
export const RefundBreakdown = record({
  createtime_text: text,
  agreetime_text: text,
  completetime_text: text,
  /** All that came back, coupons included. */
  priceTotal: text,
  /** The part that came back as coupons. */
  couponrice: text,
  /** The money's part, and where it went. */
  price: text,
  newRefundInfo: list(RefundPayout),
  /** Visits that went back to a count card; they count while `isautorefundcardnum` is 0. */
  autorefundcardnum: number,
  isautorefundcardnum: number,
  autorefund: number,
  refundInfoPrice: text,
  /** Worth of the credits that had paid for the order, and are free again. */
  orderrefundtemrtotalprice: text,
})
export interface RefundBreakdown extends Read<typeof RefundBreakdown> {}

/** A refund of a service order. Its times are in seconds. */
export const ServiceRefund = record({
  ...RefundBreakdown.fields,
  id: needed(number),
  order_id: number,
  /** The name of the order's type; "groups" for what was bought in a group. */
  order_type: text,
  state: needed(number as Reader<RefundState>),
  type: number as Reader<RefundKind>,
  type_text: text,
  /** Id of one of `refundReasons`. */
  reason: number,
  reason_text: text,
  /** The part of the price that goes to the balance, whichever way was paid. */
  pricetoamount: text,
  /** Whole addresses. */
  images: list(text),
  refund_content: text,
  expressType: number,
  /** Who is on the other side: a sitter, or a carrier. */
  refund_type: text as Reader<'courier' | 'business'>,
  /** The service that is refunded, as the pages of the refund show it. */
  goods: optional(record({ image: text, title: text, difference: text })),
  shopConfig: optional(record({ returnAddr: text })),
  /** Only for a sitter's own order: when the present step and the time for evidence end, and why the sitter refuses. */
  overduetime: number,
  interventiontime: number,
  intervention: number,
  refusereason: text,
})
export interface ServiceRefund extends Read<typeof ServiceRefund> {}

/** The refund of one visit. Without a `state` the visit's own status tells how it stands. */
export const VisitRefund = record({
  ...RefundBreakdown.fields,
  order_id: number,
  state: optional(number as Reader<RefundState>),
})

/** What the page of an order hands to the form that asks for a refund. */
export interface RefundApplyInput {
  order_id: number
  order_type: string
  goods: OrderLine
  discount_price: string
  goods_number: number
  actual_payment: string
  /** 1 for a single visit; a transport says nothing of it. */
  isoneservicechedule?: 0 | 1
  state?: OrderState
}

/** What the form asks for. The server goes by its own records where they say otherwise. */
export interface RefundApplication {
  order_id: number
  order_type: string
  expressType: 0
  type: number
  reason: number
  /** Id of the order's line. */
  goods: number
  /** The amount as the user typed it, or -1. */
  money: string | number
  images: string[]
  refund_content: string
  /** 1 uses a free cancellation of the annual card. */
  isyearcard: 0 | 1
  oldtype: 2
  /** Visits, joined by ",". */
  servicecheduleid: string
  isoneservicechedule?: 0 | 1
  oldreturn: 1
  /** 1 when the sitter may read the reason. */
  isvisible?: 0 | 1
}

/** What the user would get back by a refund. */
export const RefundPreview = record({
  /** The most that can be asked for; 0 where it isn't about money. */
  pricetotal: needed(text),
  /** The amount that the sitter or the carrier keeps. */
  platformprice: text,
  /** The part that goes to the balance. */
  pricetoamount: text,
  /** Visits that go back to the count card. */
  timecardnum: number,
  /** The chosen visits, of an order that has several. */
  forServiceTimes: number,
})
export interface RefundPreview extends Read<typeof RefundPreview> {}

export type RefundEdit = Pick<
  ServiceRefund,
  'id' | 'expressType' | 'type' | 'reason' | 'price' | 'images' | 'refund_content'
>

/** What the form offers with `defineExpose` to the page on which visits are chosen. */
export interface RefundOpener {
  /** `ids` are joined by ",". */
  getservicecheduleid: (chosen: { ids: string; datalist: (ServiceScheduleEntry & { ischecked: boolean })[] }) => void
}

/** A step of a refund, and who has made it. */
export const RefundLogEntry = record({
  id: needed(number),
  avatar: text,
  name: text,
  createtime_text: text,
  content: text,
})
export interface RefundLogEntry extends Read<typeof RefundLogEntry> {}
