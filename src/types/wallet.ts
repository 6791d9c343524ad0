import type { PayoutAccount } from './bank'
import { needed, number, record, text, type Read, type Reader } from './reader'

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

/** One change of the balance. */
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
  /** Names what is behind it, in the server's own way: orders, a top-up, a withdrawal, a refund. */
  service_ids: text,
})
export interface MoneyLogEntry extends Read<typeof MoneyLogEntry> {}

/** What a withdrawal starts from. */
export interface WithdrawInit {
  /** What can be withdrawn. */
  money: string
  /** The account that it goes to unless the user chooses another one. */
  bank: PayoutAccount | null
  /** In per mille. */
  servicefee: number
}

export interface WithdrawalRecord {
  id: number
  /** "ALIPAY", "WECHAT" or the code of a bank. */
  type: string
  account: string
  /** What is paid out, without the fee. */
  money: string
  handingfee: string
  status: 'created' | 'successed' | 'rejected'
  /** Why it was rejected. */
  memo: string
  /** In seconds; 0 until it is paid out. */
  transfertime: number
  orderid: string
  before: string
  after: string
  createtime: number
}

/** What was paid for, as a bill tells of it. */
export interface BillOrder {
  id: number
  goods: { image: string; title: string; difference: string; number: number; price: string }[]
  pay: {
    order_no: string
    pay_no: string
    actual_payment: string
    discount_price: string
    total_amount: string
    /** These three only for purchases in a group. */
    order_price?: string
    trade_no?: string
    freight_price?: string
  }
  paymenttime_text: string
  createtime_text: string
}

export interface BillTopUp {
  orderid: string
  paytype: string
  /** The payment service's number. */
  memo: string
}

export interface BillRefund {
  order_no: string
  createtime_text: string
  paymenttime_text: string
  refund: {
    id: number
    price: string
    type: number
    reason: number
    createtime: number
    completetime: number
  }
}

/** What is behind a bill: orders, a top-up, a withdrawal or a refund. */
export type BillDetail = BillOrder[] | BillTopUp | WithdrawalRecord | BillRefund
