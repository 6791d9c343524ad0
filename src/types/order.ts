import { ServiceRemarks } from './booking'
import type { CardKind } from './cards'
import { Negotiation } from './dispute'
import type { PetValue } from './pet'
import { anything, flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'
import { OrderVisit } from './visit'

/** An order of a platform's service, a demand, a pet transport or a sitter's own service. */
export const OrderType = { Platform: 0, Demand: 1, Transport: 2, Sitter: 3 } as const
export type OrderType = (typeof OrderType)[keyof typeof OrderType]

/** The state of an order. The last two states only exist for orders of a sitter's own service. */
export const OrderState = {
  Unpaid: 1,
  Paid: 2,
  Accepted: 3,
  OnTheWay: 4,
  Serving: 5,
  Served: 6,
  Cancelled: 7,
  Completed: 8,
  Refunded: 9,
  Refunding: 10,
  Dispatching: 11,
  Assigned: 12,
  WaitingForSitter: 13,
  SitterCancels: 14,
} as const
export type OrderState = (typeof OrderState)[keyof typeof OrderState]

/** The refund status of an order line. `Returning` means that the user has to return the goods. */
export const OrderLineRefundStatus = { None: 0, Asked: 1, Returning: 2, Done: 3, Closed: 4, Refused: 5 } as const
export type OrderLineRefundStatus = (typeof OrderLineRefundStatus)[keyof typeof OrderLineRefundStatus]

/** Whether the user has reviewed an order. A `Changeable` review can be changed once. */
export const CommentState = { None: 0, Final: 1, Changeable: 2 } as const
export type CommentState = (typeof CommentState)[keyof typeof CommentState]

/** The state of an order's cashback. The user can claim it until it is `Claimed`. */
export const OrderCashbackState = { None: 0, Open: 1, Reached: 2, Claimed: 3, Paid: 4 } as const
export type OrderCashbackState = (typeof OrderCashbackState)[keyof typeof OrderCashbackState]

export const OrderLine = record({
  id: number,
  /** Id of the platform's service, or of the sitter's own service. */
  goods_id: number,
  image: text,
  title: text,
  /** Name of the chosen variant. */
  difference: text,
  /** The price of one day or one piece. Lists of orders show `cityprice` instead. */
  price: text,
  cityprice: text,
  number: number,
  refund_status: number as Reader<OrderLineRefundStatus>,
  /** 0 for none. */
  refund_id: number,
  yearcard: number as Reader<CardKind>,
  /** Id of the count card that paid for this line; 0 for none. If it is missing, a card is assumed. */
  usercardid: { ...number, none: () => -1 },
  category: number,
})
export interface OrderLine extends Read<typeof OrderLine> {}

const OrderLines = record({ ordergoods: list(OrderLine) })

/** In lists the server may send 1 instead of the record. */
const Report = record({ issend: optional(flag) })
const report: Reader<0 | Read<typeof Report>> = {
  read: (value) => Report.read(value) ?? (flag.read(value) ? { issend: 1 } : 0),
  none: () => 0,
}

/** An order in the list of all orders. */
export const ListedOrder = record({
  id: needed(number),
  ordertype: number as Reader<OrderType>,
  state: needed(number as Reader<OrderState>),
  state_text: text,
  createtime_text: text,
  goods: list(OrderLine),
  /** Amounts as decimal texts; '' while there is nothing to pay. */
  pay: record({
    pay_no: text,
    /** The amount that is paid or due. */
    price: text,
    discount_price: text,
    actual_payment: text,
    freight_price: text,
  }),
  address_id: number,
  /** 1 once the user has changed the address. */
  isaddress: flag,
  /** Id of the assigned sitter's record (not of the account); 0 for nobody. */
  peisongid: number,
  /** 0 if there is no report. */
  servicereport: report,
  cashback: number as Reader<OrderCashbackState>,
  iscomment: number as Reader<CommentState>,
  iscommentnum: number,
  /** For a transport: the number of carriers' offers, and the id of the order that accepted one; 0 for none. */
  OrderOfferResNum: number,
  orderid: number,
  isaddtip: flag,
})
export interface ListedOrder extends Read<typeof ListedOrder> {}

/** Times in seconds, 0 if the event hasn't happened yet, and the same times as texts. */
export const OrderTimes = record({
  createtime: number,
  createtime_text: text,
  paymenttime: number,
  paymenttime_text: text,
  /** When the sitter accepted the order. */
  delivertime: number,
  delivertime_text: text,
  /** When the sitter set out. */
  taketime: number,
  taketime_text: text,
  /** Number of days until the order is confirmed automatically, and until it is reviewed automatically. */
  config: record({ receiving: number, comment: number }),
})
export interface OrderTimes extends Read<typeof OrderTimes> {}

/** Some servers send 0 for missing key details. Door codes such as "0000" are kept. */
const keys: Reader<string> = { ...text, read: (value) => (String(value) === '0' ? '' : text.read(value)) }

/** The remarks with the names of the chosen options and lists of the pictures. */
const OrderNotes = record({
  ...ServiceRemarks.fields,
  remarks: text,
  keydetails: keys,
  keyhandovertypetxt: text,
  keyreturntypetxt: text,
  pettypetxt: text,
  petthumbArr: list(text),
  watertypetxt: text,
  waterthumbArr: list(text),
})

/** The parts of the price, as decimal texts. */
const OrderPrices = record({
  serviceprice: text,
  serviceurgentprice: text,
  doorserviceprice: text,
  doorserviceurgentprice: text,
  goodsaddedprice: text,
  holidayprice: text,
  /** 0 if the holiday surcharge doesn't apply to this order. */
  additionandsubtraction: flag,
  addtipprice: text,
  orderrefundtempprice: text,
  couponprice: text,
})

/** A pet in an order. */
export const ServedPet = record({
  id: number,
  avatar: text,
  nickname: text,
  /** See `PetRecord`. An empty text counts as 0, which is male. */
  sex: optional(anything as Reader<PetValue>),
  birth: optional(text),
  petprofiles: optional(text),
  /** `category` and `bodyweight` are only sent for transports. */
  category: optional(text),
  bodyweight: optional(text),
})

/** A sitter who cancelled after accepting the order. */
export const SitterCancelLog = record({
  /** Id of the sitter's account. */
  id: number,
  /** A full URL. */
  avatar: text,
  nickname: text,
  reason: text,
})
export interface SitterCancelLog extends Read<typeof SitterCancelLog> {}

/** The confirmation of the days that a sitter served before cancelling. */
export const SitterCancelRecord = record({
  id: needed(number),
  /** 0 until the user has confirmed the days. */
  status: number,
  courier_user_id: number,
})
export interface SitterCancelRecord extends Read<typeof SitterCancelRecord> {}

/** An order of any type. */
export const ServiceOrder = record({
  ...ListedOrder.fields,
  ...OrderTimes.fields,
  ...OrderNotes.fields,
  ...OrderPrices.fields,
  order_no: text,
  /** 1 while the platform looks for another sitter at the user's request. */
  dispatchstate: number,
  cityid: number,
  /** 1 if no sitter has accepted the order yet and the user can add a tip. */
  isorderaddtips: flag,

  /** The parts of `address` are separated by "/". */
  address: optional(record({ name: text, mobile: text, address: text, address_name: text, buildingnumber: text })),
  /** The hint to show if the address has no building and room number. */
  noaddressbuildingnumber: text,
  /** The destination of a transport, and the hint to show if it has no building and room number. */
  eaddress_id: number,
  endpointnoaddressbuildingnumber: text,
  /** The booked days, and the booked times, each joined by ",". */
  servicedate: text,
  doortime: text,
  /** The visits. They may only have a date and time while user and sitter settle a refund. */
  servicechedule: list(record({ ...OrderVisit.fields, status: optional(OrderVisit.fields.status) })),

  /** Id of the newest refund; 0 for none. */
  refundid: number,
  goodsadded: optional(list(record({ title: text, price: text, num: number }))),
  /** Orders that were added to this one. */
  additionalservices: list(OrderLines),
  selectedService: optional(OrderLines),
  servicemodetext: text,
  usetoolstext: text,
  /** For a demand: the user's description as a voice note and as a text. */
  needorder: optional(record({ voice: text, specific: text })),
  pet: list(ServedPet),

  /** Both are 1 if the order is for a card that can be refunded. */
  isyearcard: flag,
  isRefundCard: flag,
  serviceFinishText: record({ tocontent: text }),

  /** For a sitter's own service: the sitter's request to cancel, and the user's request for a refund. */
  ordercancel: optional(Negotiation),
  orderrefund: optional(record({ state: number, overduetime: number })),
  /** The refund if the sitter cancels. */
  transferRefund: optional(record({ refundprice: text })),
  ordercancelnum: number,
  orderrefundnum: number,

  OrderCourierCancelLog: list(SitterCancelLog),
  courierCancelOrderRecord: list(SitterCancelRecord),
})
export interface ServiceOrder extends Read<typeof ServiceOrder> {}

/** An order in a short list. */
export const OrderRow = record({
  id: needed(number),
  order_no: text,
  state: number as Reader<OrderState>,
  state_text: text,
  goods: list(record({ image: text, title: text, price: text })),
})
export interface OrderRow extends Read<typeof OrderRow> {}

/** The assigned sitter or carrier: `id` is the sitter's or carrier's record, `user_id` the account. 0 for nobody. */
export const OrderHolder = record({
  id: number,
  user_id: number,
  user: optional(record({ avatar: text, nickname: text })),
})

/** A sitter who has served the user before. */
export const FormerSitter = record({
  /** Id of the sitter's account. */
  id: needed(number),
  avatar: text,
  nickname: text,
  bio: text,
})
export interface FormerSitter extends Read<typeof FormerSitter> {}
