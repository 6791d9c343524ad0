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
export interface MoneyLogEntry {
  id: number
  type: MoneyLogType
  /** What happened; for a payment, how it was paid. */
  memo: string
  /** With a minus when money went out. */
  money: string
  /** The balance before and after it. */
  before: string
  after: string
  createtime: number
  /** Ids of what is behind it, joined by ",": orders, a top-up, a withdrawal, a refund. */
  service_ids: string
}
