import type { OrderState, OrderType } from './order'
import { anything, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** A payment by scanning a QR code. */
export interface CodePayment {
  price: string
  url: string
  /** Id of the newest bill before a top-up. A newer bill shows that the top-up was paid. */
  last?: number
}

/** A money transfer to the partner of a chat. */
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

/** The response of calls that create orders. The cashier uses the token to pay them. */
export const Payable = record({ token: needed(text), list: list(PayableOrder) })
export interface Payable extends Read<typeof Payable> {}

/** The price of an existing order, with a token to pay it. */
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

/** The payment method. "scan" shows a QR code for another phone. */
export interface PayWay {
  type: 'balance' | 'alipay' | 'wechat'
  method: 'balance' | 'app' | 'scan'
}

/** The response of a payment: the data for the phone's payment service, or the text of the QR code. */
export const paymentResponse = (method: PayWay['method']): Reader<unknown> =>
  method === 'balance' ? optional(anything) : needed(method === 'scan' ? text : anything)

/** The orders to pay at the cashier. */
export interface DueOrders {
  order_ids: (number | string)[]
  /** Empty if the orders can no longer be paid together. */
  token: string
  price: string
  order_type: string
  title: string
  pay_no: string
}

/** Orders that a friend is asked to pay. */
export const SharedOrder = record({
  user: record({ id: number, avatar: text, nickname: text }),
  /** The user's message to the friend. */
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

/** The query of a link that lets a friend pay the user's orders. */
export interface ShareLink {
  /** Ids of the user's orders, joined by ",". */
  id: string
  /** The server's id for the shared orders. */
  order_id: string
  token: string
  order_offer_id: string
  shippingway_id: string
}
