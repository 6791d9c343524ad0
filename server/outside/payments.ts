import { randomBytes, randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import { html } from 'hono/html'
import { Refusal, refuse, type Input } from '../base/call'
import { proofs } from '../base/proofs'
import { scannedPage } from './scanned-page'

/** The payment services, WeChat Pay and Alipay. They take the money and notify the platform's server. */

interface Trade {
  /** In yuan, as a decimal text. */
  amount: string
  subject: string
  /**
   * Notifies the platform. It is called once, before the app gets the result. If it throws a refusal, no money is
   * taken.
   */
  paid: () => void
}

const MINUTES = 24 * 60

/** The open payments by their order text. */
const trades = proofs<Trade>(MINUTES)
/** The texts for the payment app, by the code in the QR code. */
const codes = proofs<string>(MINUTES)

/** Opens a payment. Returns the order text that the app passes to the phone's payment service. */
export function openTrade(trade: Trade): string {
  const order = JSON.stringify({ prepayid: randomUUID(), amount: trade.amount, subject: trade.subject })
  return trades.add(trade, order)
}

/** Opens a payment with another phone. Returns the text of the QR code to scan. */
export function openCodePayment(trade: Trade, origin: string): string {
  const code = randomBytes(9).toString('base64url')
  return `${origin}/alipay/${codes.add(openTrade(trade), code)}`
}

/** Pays an order by its text. Returns false if the order is unknown or already paid. */
export function payTrade(order: string): boolean {
  const trade = trades.take(order)
  trade?.paid()
  return trade !== undefined
}

export const paymentFunctions = {
  /** The app sends WeChat's order as an object, and Alipay's as a text. */
  pay({ all: { order } }: Input) {
    return payTrade(typeof order === 'string' ? order : JSON.stringify(order)) || refuse('订单已支付或已关闭')
  },
}

/** The pages that a phone shows after scanning a payment code. */
export const alipay = new Hono()

const page = (title: string, content: unknown) => scannedPage('支付宝', '#1677ff', title, content)

alipay.get('/:code', ({ req, html: respond }) => {
  const trade = trades.get(codes.get(req.param('code')) ?? '')
  if (!trade) return respond(page('付款码已失效', html`<p>订单已支付或已关闭</p>`), 410)
  return respond(
    page(
      `¥${trade.amount}`,
      html`<p>${trade.subject}<br />收款方：Tovimo</p>
        <form method="post"><button>确认付款</button></form>`,
    ),
  )
})

alipay.post('/:code', ({ req, html: respond }) => {
  try {
    if (payTrade(codes.get(req.param('code')) ?? '')) return respond(page('付款成功', html`<p>请返回 Tovimo 查看</p>`))
    return respond(page('付款未成功', html`<p>订单已支付或已关闭</p>`), 410)
  } catch (error) {
    if (error instanceof Refusal) return respond(page('付款未成功', html`<p>${error.message}</p>`), 410)
    throw error
  }
})
