import type { Negotiation } from './dispute'
import type { PetRecord } from './pet'
import type { ServiceScheduleEntry } from './visit'

/** What an order is for: a service of the platform, a demand of the user's own, transport, a sitter's own service. */
export const OrderType = { Platform: 0, Demand: 1, Transport: 2, Sitter: 3 } as const
export type OrderType = (typeof OrderType)[keyof typeof OrderType]

/** Where an order stands. Only an order placed with one sitter waits for that sitter, or for an answer to the sitter. */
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

/** What was ordered. */
export interface OrderLine {
  id: number
  /** The platform's service, or the sitter's own one. */
  goods_id: number
  image: string
  title: string
  /** The chosen specification in words. */
  difference: string
  /** Of one day, or of one piece; `cityprice` is the same for lists. */
  price: string
  cityprice: string
  number: number
  /** 0 none, 1 asked for, 2 goods to be sent back, 3 refunded, 4 closed, 5 refused. */
  refund_status: number
  /** 0 for none. */
  refund_id: number
  /** 0 a service that is booked, 1 an annual card, 2 a count card. */
  yearcard: number
  /** The count card that has paid for it; 0 for none. */
  usercardid: number
  category: number
}

/** The words and pictures of the remarks; what they are made of stands in `ServiceRemarks`. */
interface OrderNotes {
  remarks: string
  /** Door codes and where the key lies: never for storage or an address. */
  keydetails: string
  keyhandovertype: number
  keyhandovertypetxt: string
  otherkeyhandover: string
  keyreturntype: number
  keyreturntypetxt: string
  otherkeyreturn: string
  pettype: number
  pettypetxt: string
  petfeeding: string
  /** Joined by ",". */
  petthumb: string
  petthumbArr: string[]
  watertype: number
  watertypetxt: string
  waterfeeding: string
  waterthumb: string
  waterthumbArr: string[]
}

/** A price and what it is made of, as decimal texts. */
interface OrderPrices {
  serviceprice: string
  serviceurgentprice: string
  doorserviceprice: string
  doorserviceurgentprice: string
  goodsaddedprice: string
  holidayprice: string
  /** Holidays count for this order only when it isn't empty. */
  additionandsubtraction: string
  addtipprice: string
  orderrefundtempprice: string
  couponprice: string
  pay: {
    pay_no: string
    /** What was paid, or is to be paid. */
    price: string
    discount_price: string
    actual_payment: string
    freight_price: string
  }
}

/** Moments in seconds, 0 until they come, and the same as texts. */
export interface OrderTimes {
  createtime: number
  createtime_text: string
  paymenttime: number
  paymenttime_text: string
  /** The sitter has accepted. */
  delivertime: number
  delivertime_text: string
  /** The sitter has set out. */
  taketime: number
  taketime_text: string
  /** Days after these two until the order is confirmed, and commented, by itself. */
  config: { receiving: number; comment: number }
}

/** A sitter who gave the order back. */
export interface SitterCancelLog {
  /** Of the sitter's account. */
  id: number
  /** A whole address. */
  avatar: string
  nickname: string
  reason: string
}

/** The days such a sitter had served; the user settles them. */
export interface SitterCancelRecord {
  id: number
  /** 0 until the user has confirmed the days. */
  status: number
  courier_user_id: number
}

/** An order, whatever it is for. */
export interface ServiceOrder extends OrderNotes, OrderPrices, OrderTimes {
  id: number
  order_no: string
  ordertype: OrderType
  state: OrderState
  state_text: string
  /** 1 while another sitter is looked for at the user's wish. */
  dispatchstate: 0 | 1
  /** The record of the sitter who holds it, which isn't the sitter's account; 0 for nobody. */
  peisongid: number
  cityid: number
  /** 1 when nobody takes it, and a tip may help. */
  isorderaddtips: 0 | 1

  address_id: number
  /** `address` has its parts separated by "/". */
  address?: { name: string; mobile: string; address: string; address_name: string; buildingnumber: string }
  /** What to tell the user when the address lacks building and room. */
  noaddressbuildingnumber: string
  /** The same for where a transport ends; 0 for other orders. */
  eaddress_id: number
  endpointnoaddressbuildingnumber: string
  /** 1 once another address was chosen for it. */
  isaddress: 0 | 1
  /** Days and times as they were booked, each joined by ",". */
  servicedate: string
  doortime: string
  /** The single visits, in the record of one order alone. */
  servicechedule?: Pick<ServiceScheduleEntry, 'servicedate' | 'doortime' | 'status'>[]

  goods: OrderLine[]
  /** The newest one; 0 for none. */
  refundid: number
  goodsadded?: { title: string; price: string; num: number }[]
  /** Orders that were added to this one. */
  additionalservices?: { ordergoods: OrderLine[] }[]
  selectedService?: { ordergoods: OrderLine[] }
  servicemodetext: string
  usetoolstext: string
  /** What the user has asked for in words, with a voice note. */
  needorder?: { voice: string; specific: string }
  pet?: PetRecord[]

  /** Both are 1 for a card that can be given back. */
  isyearcard: 0 | 1
  isRefundCard: 0 | 1
  /** 0 not yet, 1 commented, 2 commented and open to one change. */
  iscomment: 0 | 1 | 2
  iscommentnum: number
  /** 0 without a report. */
  servicereport: 0 | { issend: 0 | 1 }
  serviceFinishText?: { tocontent: string }
  /** 0 to 2 can be claimed, 3 on its way, 4 paid out. */
  cashback: number

  /** The sitter of an order of his or her own asks to cancel, or the user asks the sitter for a refund. */
  ordercancel?: Negotiation
  orderrefund?: Pick<Negotiation, 'state' | 'overduetime'>
  /** What a cancellation by the sitter gives back. */
  transferRefund?: { refundprice: string }
  ordercancelnum: number
  orderrefundnum: number

  OrderCourierCancelLog: SitterCancelLog[]
  courierCancelOrderRecord: SitterCancelRecord[]

  /** Of transport: the offers of carriers, and the order that accepts one of them; 0 for none. */
  OrderOfferResNum: number
  orderid: number
  isaddtip: 0 | 1
}

/** An order as the list of all has it. */
export type ListedOrder = Pick<
  ServiceOrder,
  | 'id'
  | 'ordertype'
  | 'state'
  | 'state_text'
  | 'createtime_text'
  | 'goods'
  | 'pay'
  | 'address_id'
  | 'isaddress'
  | 'peisongid'
  | 'servicereport'
  | 'cashback'
  | 'iscomment'
  | 'iscommentnum'
  | 'OrderOfferResNum'
  | 'orderid'
  | 'isaddtip'
>

/** An order as short lists show it. */
export interface OrderRow extends Pick<ServiceOrder, 'id' | 'order_no' | 'state' | 'state_text'> {
  goods: Pick<OrderLine, 'image' | 'title' | 'price'>[]
}

/** A sitter who has served the user before. */
export interface FormerSitter {
  /** Of the sitter's account. */
  id: number
  avatar: string
  nickname: string
  bio: string
}
