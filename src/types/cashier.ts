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
