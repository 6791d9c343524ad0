import { randomUUID } from 'node:crypto'
import { refuse, type Input } from '../call'
import { state } from '../world'

/** WeChat Pay and Alipay: they take the money and tell the platform's server that they have it. */
export interface Trade {
  /** A decimal text, in yuan. */
  amount: string
  subject: string
  /** The notice to the platform: runs once, before the app hears of the payment. */
  paid: () => void
}

const trades = state(() => new Map<string, Trade>())

/** Opens a payment; answers the order text that the app hands to the phone's payment service. */
export function openTrade(trade: Trade): string {
  const prepayid = randomUUID()
  trades().set(prepayid, trade)
  return JSON.stringify({ prepayid, amount: trade.amount, subject: trade.subject })
}

/** Pays a trade by its order text; false when it is unknown or paid already. */
export function payTrade(order: string): boolean {
  const { prepayid } = JSON.parse(order) as { prepayid: string }
  const trade = trades().get(prepayid)
  if (!trade) return false
  trades().delete(prepayid)
  trade.paid()
  return true
}

export const paymentFunctions = {
  pay: (input: Input) => payTrade(input.text('order')) || refuse('订单已支付或已关闭'),
}
