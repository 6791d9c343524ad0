import { AssistanceActivity } from './promote'
import { needed, number, optional, record, text, type Read } from './reader'
import { MoneyLogEntry } from './wallet'

/** The cashback for an order. The user gets it once enough friends have helped. */
export const OrderCashback = record({
  ...AssistanceActivity.fields,
  id: needed(number),
  /** 1 once the money has been paid to the balance. `moneylog` is that payment. */
  isturnrider: number,
  moneylog: optional(MoneyLogEntry),
})
export interface OrderCashback extends Read<typeof OrderCashback> {}

const { price, status, receive, isturnrider } = OrderCashback.fields

export const CashbackOrderRow = record({
  price,
  status,
  receive,
  isturnrider,
  good: record({
    order_id: needed(number),
    image: text,
    title: text,
    difference: text,
    price: text,
    number,
  }),
})
export interface CashbackOrderRow extends Read<typeof CashbackOrderRow> {}
