/** An order that waits for its payment. */
export interface PayableOrder {
  order_id: number
  order_no: string
  pay_no: string
  price: string
  /** "groups" for a purchase in a group. */
  type: string
}

/** What an order-creating call answers: the cashier pays these orders with the token. */
export interface Payable {
  token: string
  list: PayableOrder[]
}

/** What an order costs that was made before, with a token to pay it. */
export interface PaySummary extends Omit<PayableOrder, 'type'> {
  token: string
  order_type: string
}

/** How the user pays, in the server's words. "scan" shows a code for another phone. */
export interface PayWay {
  type: 'balance' | 'alipay' | 'wechat'
  method: 'balance' | 'app' | 'scan'
}

/** What the cashier takes money for. */
export interface Due {
  order_ids: (number | string)[]
  /** Without one, which only several orders can lack, it can't be paid here any more. */
  token: string
  price: string
  order_type: string
  title: string
  pay_no: string
}
