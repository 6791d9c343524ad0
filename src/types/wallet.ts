import { PayoutAccount } from './bank'
import { anything, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

export type MoneyLogType =
  | 'pay'
  | 'groups'
  | 'recharge'
  | 'withdraw'
  | 'refund'
  | 'sys'
  | 'friendpay'
  | 'friendrefund'
  | 'couriercomment'
  | 'courierfine'

/** A change of the balance. */
export const MoneyLogEntry = record({
  id: needed(number),
  type: text as Reader<MoneyLogType>,
  /** What happened; for a payment, how it was paid. */
  memo: text,
  /** With a minus when money went out. */
  money: text,
  /** The balance before and after it. */
  before: text,
  after: text,
  createtime: number,
  /** Names the orders, top-up, withdrawal or refund behind the bill. The server gets it back as it came. */
  service_ids: anything,
})
export interface MoneyLogEntry extends Read<typeof MoneyLogEntry> {}

/** What the withdrawal page shows first. */
export const WithdrawInit = record({
  /** The amount that can be withdrawn. */
  money: needed(text),
  /** The account that it goes to unless the user chooses another one. */
  bank: optional(PayoutAccount),
  /** In per mille. */
  servicefee: number,
})
export interface WithdrawInit extends Read<typeof WithdrawInit> {}

export type WithdrawalStatus = 'created' | 'successed' | 'rejected'

/** How a withdrawal stands. */
export const Payout = record({
  status: text as Reader<WithdrawalStatus>,
  /** "ALIPAY", "WECHAT" or the code of a bank. */
  type: text,
  account: text,
  /** What is paid out, without the fee. */
  money: text,
  handingfee: text,
  /** Why it was rejected. */
  memo: text,
  /** In seconds; 0 until it is paid out. */
  transfertime: number,
  orderid: text,
})
export interface Payout extends Read<typeof Payout> {}

export const WithdrawalRecord = record({
  ...Payout.fields,
  id: needed(number),
  /** The balance before and after the withdrawal, as far as it is known. */
  before: text,
  after: text,
  createtime: number,
})
export interface WithdrawalRecord extends Read<typeof WithdrawalRecord> {}

/* ---- what is behind a bill ---- */

/** An order that was paid. */
export const BillOrder = record({
  id: number,
  goods: list(record({ image: text, title: text, difference: text, number, price: text })),
  pay: record({
    order_no: text,
    pay_no: text,
    actual_payment: text,
    discount_price: text,
    total_amount: text,
    /** Only purchases in a group have these three. */
    order_price: optional(text),
    trade_no: optional(text),
    freight_price: optional(text),
  }),
  paymenttime_text: text,
  createtime_text: text,
})
export interface BillOrder extends Read<typeof BillOrder> {}

export const BillTopUp = record({
  orderid: text,
  paytype: text,
  /** The payment service's number. */
  memo: text,
})
export interface BillTopUp extends Read<typeof BillTopUp> {}

export const BillRefund = record({
  order_no: text,
  createtime_text: text,
  paymenttime_text: text,
  refund: record({
    id: number,
    price: text,
    /** Indexes in the lists of refund kinds and reasons. */
    type: optional(number),
    reason: optional(number),
    createtime: number,
    /** 0 until the money is back. */
    completetime: number,
  }),
})
export interface BillRefund extends Read<typeof BillRefund> {}
