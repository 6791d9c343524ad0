import { randomUUID } from 'node:crypto'
import { refuse, type Input } from '../base/call'
import { state } from '../base/world'

/** WeChat Pay and Alipay: they take the money and tell the platform's server that they have it. */
export interface Trade {
  /** A decimal text, in yuan. */
  amount: string
  subject: string
  /** The notice to the platform: runs once, before the app hears of the payment. */
  paid: () => void
}

/** Open trades by their order texts. */
const trades = state(() => new Map<string, Trade>())

/** Opens a payment; answers the order text that the app hands to the phone's payment service. */
export function openTrade(trade: Trade): string {
  const order = JSON.stringify({ prepayid: randomUUID(), amount: trade.amount, subject: trade.subject })
  trades().set(order, trade)
  return order
}

/** Pays a trade by its order text; false when it is unknown or paid already. */
export function payTrade(order: string): boolean {
  const trade = trades().get(order)
  trades().delete(order)
  trade?.paid()
  return trade !== undefined
}

export const paymentFunctions = {
  pay: (input: Input) => payTrade(input.text('order')) || refuse('订单已支付或已关闭'),
}
