import { ServiceRemarks } from './booking'
import type { CardKind } from './cards'
import { Negotiation } from './dispute'
import type { PetValue } from './pet'
import { anything, flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'
import { OrderVisit } from './visit'

/** What an order is for: a service of the platform, a demand of the user's own, transport, a sitter's own service. */
export const OrderType = { Platform: 0, Demand: 1, Transport: 2, Sitter: 3 } as const
export type OrderType = (typeof OrderType)[keyof typeof OrderType]

/** Where an order stands. The last two are only for orders that were placed with a chosen sitter. */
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

/** How the refund of a line stands. `Returning`: the goods are to be sent back. */
export const OrderLineRefundStatus = { None: 0, Asked: 1, Returning: 2, Done: 3, Closed: 4, Refused: 5 } as const
export type OrderLineRefundStatus = (typeof OrderLineRefundStatus)[keyof typeof OrderLineRefundStatus]

/** How the user's review of an order stands. `Changeable`: it can be changed, once. */
export const CommentState = { None: 0, Final: 1, Changeable: 2 } as const
export type CommentState = (typeof CommentState)[keyof typeof CommentState]

/** How the cashback of an order stands. Until it is `Claimed` the user can still do so. */
export const OrderCashbackState = { None: 0, Open: 1, Reached: 2, Claimed: 3, Paid: 4 } as const
export type OrderCashbackState = (typeof OrderCashbackState)[keyof typeof OrderCashbackState]

export const OrderLine = record({
  id: number,
  /** The platform's service, or the sitter's own one. */
  goods_id: number,
  image: text,
  title: text,
  /** The chosen variant in words. */
  difference: text,
  /** The price of one day or one piece. Lists show `cityprice`. */
  price: text,
  cityprice: text,
  number: number,
  refund_status: number as Reader<OrderLineRefundStatus>,
  /** 0 for none. */
  refund_id: number,
  yearcard: number as Reader<CardKind>,
  /** The count card that has paid for this line; 0 for none. Without this field one is taken to have paid. */
  usercardid: { ...number, none: () => -1 },
  category: number,
})
export interface OrderLine extends Read<typeof OrderLine> {}

const OrderLines = record({ ordergoods: list(OrderLine) })

/** Lists may send 1 in place of the record. */
const Report = record({ issend: optional(flag) })
const report: Reader<0 | Read<typeof Report>> = {
  read: (value) => Report.read(value) ?? (flag.read(value) ? { issend: 1 } : 0),
  none: () => 0,
}

/** An order as the list of all orders shows it. */
export const ListedOrder = record({
  id: needed(number),
  ordertype: number as Reader<OrderType>,
  state: needed(number as Reader<OrderState>),
  state_text: text,
  createtime_text: text,
  goods: list(OrderLine),
  /** Amounts as decimal texts; '' where there is nothing to pay yet. */
  pay: record({
    pay_no: text,
    /** The amount that was paid, or is to be paid. */
    price: text,
    discount_price: text,
    actual_payment: text,
    freight_price: text,
  }),
  address_id: number,
  /** 1 once another address was chosen for it. */
  isaddress: flag,
  /** The record of the sitter who holds it, which isn't the sitter's account; 0 for nobody. */
  peisongid: number,
  /** 0 without a report. */
  servicereport: report,
  cashback: number as Reader<OrderCashbackState>,
  iscomment: number as Reader<CommentState>,
  iscommentnum: number,
  /** For a transport: how many offers carriers have made, and the order that accepts one of them; 0 for none. */
  OrderOfferResNum: number,
  orderid: number,
  isaddtip: flag,
})
export interface ListedOrder extends Read<typeof ListedOrder> {}

/** Moments in seconds, 0 until they come, and the same as texts. */
export const OrderTimes = record({
  createtime: number,
  createtime_text: text,
  paymenttime: number,
  paymenttime_text: text,
  /** The sitter has accepted. */
  delivertime: number,
  delivertime_text: text,
  /** The sitter has set out. */
  taketime: number,
  taketime_text: text,
  /** Days after these two until the order is confirmed, and commented, by itself. */
  config: record({ receiving: number, comment: number }),
})
export interface OrderTimes extends Read<typeof OrderTimes> {}

/** Some servers write 0 for no keys. A door code of several zeros stays. */
const keys: Reader<string> = { ...text, read: (value) => (String(value) === '0' ? '' : text.read(value)) }

/** The remarks, with the words of what was chosen and the pictures one by one. */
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
  /** Holidays count for this order only when it isn't 0. */
  additionandsubtraction: flag,
  addtipprice: text,
  orderrefundtempprice: text,
  couponprice: text,
})

/** A pet as its orders tell of it. */
export const ServedPet = record({
  id: number,
  avatar: text,
  nickname: text,
  /** An empty text counts as 0, which is male. */
  sex: optional(anything as Reader<PetValue>),
  birth: optional(text),
  petprofiles: optional(text),
  /** These two come with transports. */
  category: optional(text),
  bodyweight: optional(text),
})

/** A sitter who gave the order back. */
export const SitterCancelLog = record({
  /** Id of the sitter's account. */
  id: number,
  /** A whole address. */
  avatar: text,
  nickname: text,
  reason: text,
})
export interface SitterCancelLog extends Read<typeof SitterCancelLog> {}

/** The days that a sitter had served before giving the order back. The user confirms them. */
export const SitterCancelRecord = record({
  id: needed(number),
  /** 0 until the user has confirmed the days. */
  status: number,
  courier_user_id: number,
})
export interface SitterCancelRecord extends Read<typeof SitterCancelRecord> {}

/** An order, whatever it is for. */
export const ServiceOrder = record({
  ...ListedOrder.fields,
  ...OrderTimes.fields,
  ...OrderNotes.fields,
  ...OrderPrices.fields,
  order_no: text,
  /** 1 while another sitter is looked for at the user's wish. */
  dispatchstate: number,
  cityid: number,
  /** 1 when nobody takes it, and a tip may help. */
  isorderaddtips: flag,

  /** `address` has its parts separated by "/". */
  address: optional(record({ name: text, mobile: text, address: text, address_name: text, buildingnumber: text })),
  /** What to tell the user when the address lacks building and room. */
  noaddressbuildingnumber: text,
  /** The address where a transport ends, and what to tell the user when it lacks building and room. */
  eaddress_id: number,
  endpointnoaddressbuildingnumber: text,
  /** Days and times as they were booked, each joined by ",". */
  servicedate: text,
  doortime: text,
  /** The single visits. While a refund is settled with the sitter they may say no more than when. */
  servicechedule: list(record({ ...OrderVisit.fields, status: optional(OrderVisit.fields.status) })),

  /** Id of the newest refund; 0 for none. */
  refundid: number,
  goodsadded: optional(list(record({ title: text, price: text, num: number }))),
  /** Orders that were added to this one. */
  additionalservices: list(OrderLines),
  selectedService: optional(OrderLines),
  servicemodetext: text,
  usetoolstext: text,
  /** For a demand: what the user asks for, in words and as a voice note. */
  needorder: optional(record({ voice: text, specific: text })),
  pet: list(ServedPet),

  /** Both are 1 for an order of a card that can be given back. */
  isyearcard: flag,
  isRefundCard: flag,
  serviceFinishText: record({ tocontent: text }),

  /** For a sitter's own service: the sitter's request to cancel, and the user's request for a refund. */
  ordercancel: optional(Negotiation),
  orderrefund: optional(record({ state: number, overduetime: number })),
  /** The amount that comes back when the sitter cancels. */
  transferRefund: optional(record({ refundprice: text })),
  ordercancelnum: number,
  orderrefundnum: number,

  OrderCourierCancelLog: list(SitterCancelLog),
  courierCancelOrderRecord: list(SitterCancelRecord),
})
export interface ServiceOrder extends Read<typeof ServiceOrder> {}

/** An order as short lists show it. */
export const OrderRow = record({
  id: needed(number),
  order_no: text,
  state: number as Reader<OrderState>,
  state_text: text,
  goods: list(record({ image: text, title: text, price: text })),
})
export interface OrderRow extends Read<typeof OrderRow> {}

/** Who holds an order: `id` is the record of the sitter or carrier, `user_id` the account. Both are 0 for nobody. */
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
