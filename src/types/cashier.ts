/** An order that waits for its payment. */
/** A code that is paid by scanning it. */
export interface CodePayment {
  price: string
  url: string
  /** The newest bill before a top-up. */
  last?: number
}

/** Money for the partner of a chat. */
export interface Transfer {
  money: string
  to_user_id: number
}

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

/** Orders that a friend is asked to pay. */
export interface SharedOrder {
  user: { id: number; avatar: string; nickname: string }
  /** What the user says to the friend. */
  tip: string
  /** Hints for the user and for the friend. */
  tip1: string
  tip2: string
  totalPrice: string
  order: { ordertype: number; state: number; state_text: string }[]
  orderGoods: { image: string; title: string; price: string; number: number }[]
}

/** What the link to such orders says. */
export interface ShareLink {
  /** The user's own orders, joined by ",". */
  id: string
  /** What they are called together. */
  order_id: string
  token: string
  order_offer_id: string
  shippingway_id: string
}
