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
  /** Description; for payments the payment method. */
  memo: text,
  /** Negative if the balance decreased. */
  money: text,
  /** The balance before and after the change. */
  before: text,
  after: text,
  createtime: number,
  /** Ids of the orders, top-up, withdrawal or refund behind the bill. They are sent back to the server unchanged. */
  service_ids: anything,
})
export interface MoneyLogEntry extends Read<typeof MoneyLogEntry> {}

/** The initial data of the withdrawal page. */
export const WithdrawInit = record({
  /** The amount that can be withdrawn. */
  money: needed(text),
  /** The default account for the withdrawal. */
  bank: optional(PayoutAccount),
  /** The fee in per mille. */
  servicefee: number,
})
export interface WithdrawInit extends Read<typeof WithdrawInit> {}

export type WithdrawalStatus = 'created' | 'successed' | 'rejected'

/** The state of a withdrawal. */
export const Payout = record({
  status: text as Reader<WithdrawalStatus>,
  /** "ALIPAY", "WECHAT" or the code of a bank. */
  type: text,
  account: text,
  /** The amount without the fee. */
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
  /** The balance before and after the withdrawal, if known. */
  before: text,
  after: text,
  createtime: number,
})
export interface WithdrawalRecord extends Read<typeof WithdrawalRecord> {}

/* ---- details of a bill ---- */

/** A paid order. */
export const BillOrder = record({
  id: number,
  goods: list(record({ image: text, title: text, difference: text, number, price: text })),
  pay: record({
    order_no: text,
    pay_no: text,
    actual_payment: text,
    discount_price: text,
    total_amount: text,
    /** Only for goods that a team has bought. */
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
  /** The payment service's transaction number. */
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
    /** Ids of the kind and the reason of the refund. */
    type: optional(number),
    reason: optional(number),
    createtime: number,
    /** 0 until the money is refunded. */
    completetime: number,
  }),
})
export interface BillRefund extends Read<typeof BillRefund> {}
