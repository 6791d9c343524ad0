import { AssistanceActivity } from './promote'
import { needed, number, optional, record, text, type Read } from './reader'
import { MoneyLogEntry } from './wallet'

/** What an order brings back once friends have helped. */
export const OrderCashback = record({
  ...AssistanceActivity.fields,
  id: needed(number),
  /** 1 once it has reached the balance, by that bill. */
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
