import type { OrderState, OrderType } from './order'
import { anything, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** A code that is paid by scanning it. */
export interface CodePayment {
  price: string
  url: string
  /** Id of the newest bill before a top-up. A newer one shows that the top-up was paid. */
  last?: number
}

/** Money for the partner of a chat. */
export interface Transfer {
  money: string
  to_user_id: number
}

/** An order that waits for its payment. */
export const PayableOrder = record({
  order_id: needed(number),
  order_no: text,
  pay_no: text,
  price: needed(text),
  /** "groups" for a purchase in a group. */
  type: text,
})
export interface PayableOrder extends Read<typeof PayableOrder> {}

/** What an order-creating call answers: the cashier pays these orders with the token. */
export const Payable = record({ token: needed(text), list: list(PayableOrder) })
export interface Payable extends Read<typeof Payable> {}

/** The price of an order that was made before, with a token to pay it. */
export const PaySummary = record({
  token: needed(text),
  order_id: needed(number),
  order_no: text,
  pay_no: text,
  price: needed(text),
  /** "groups" for a purchase in a group. */
  order_type: text,
})
export interface PaySummary extends Read<typeof PaySummary> {}

/** How the user pays, in the server's words. "scan" shows a code for another phone. */
export interface PayWay {
  type: 'balance' | 'alipay' | 'wechat'
  method: 'balance' | 'app' | 'scan'
}

/** What the phone's payment service needs, or the text of the QR code. Paying from the balance needs neither. */
export const payReply = (method: PayWay['method']): Reader<unknown> =>
  method === 'balance' ? optional(anything) : needed(method === 'scan' ? text : anything)

/** The orders that the cashier takes money for. */
export interface Due {
  order_ids: (number | string)[]
  /** Empty when several orders can't be paid together any more. */
  token: string
  price: string
  order_type: string
  title: string
  pay_no: string
}

/** Orders that a friend is asked to pay. */
export const SharedOrder = record({
  user: record({ id: number, avatar: text, nickname: text }),
  /** What the user says to the friend. */
  tip: text,
  /** Hints for the user and for the friend. */
  tip1: text,
  tip2: text,
  totalPrice: needed(text),
  order: list(
    record({
      ordertype: number as Reader<OrderType>,
      state: needed(number as Reader<OrderState>),
      state_text: text,
    }),
  ),
  orderGoods: list(record({ image: text, title: text, price: text, number })),
})
export interface SharedOrder extends Read<typeof SharedOrder> {}

/** The query of a link by which a friend pays for the user. */
export interface ShareLink {
  /** The user's own orders, joined by ",". */
  id: string
  /** The id under which the server has shared these orders. */
  order_id: string
  token: string
  order_offer_id: string
  shippingway_id: string
}
