import { randomBytes, randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import { html } from 'hono/html'
import { Refusal, refuse, type Input } from '../base/call'
import { proofs } from '../base/proofs'
import { scannedPage } from './scanned-page'

/** WeChat Pay and Alipay: they take the money and tell the platform's server that they have it. */

interface Trade {
  /** A decimal text, in yuan. */
  amount: string
  subject: string
  /** The notice to the platform: runs once, before the app hears of the payment. If it refuses, nothing is taken. */
  paid: () => void
}

const MINUTES = 24 * 60

/** Open trades by their order texts. */
const trades = proofs<Trade>(MINUTES)
/** Order texts by the codes that stand for them. */
const codes = proofs<string>(MINUTES)

/** Opens a payment; answers the order text that the app hands to the phone's payment service. */
export function openTrade(trade: Trade): string {
  const order = JSON.stringify({ prepayid: randomUUID(), amount: trade.amount, subject: trade.subject })
  return trades.keep(trade, order)
}

/** Opens a payment that is made with another phone; answers the text of the QR code to scan. */
export function openCode(trade: Trade, origin: string): string {
  const code = randomBytes(9).toString('base64url')
  return `${origin}/alipay/${codes.keep(openTrade(trade), code)}`
}

/** Pays a trade by its order text; false when it is unknown or paid already. */
export function payTrade(order: string): boolean {
  const trade = trades.take(order)
  trade?.paid()
  return trade !== undefined
}

export const paymentFunctions = {
  /** WeChat's order comes as a record, Alipay's as a text. */
  pay({ all: { order } }: Input) {
    return payTrade(typeof order === 'string' ? order : JSON.stringify(order)) || refuse('订单已支付或已关闭')
  },
}

/** The pages that a phone shows after it has scanned a payment code. */
export const alipay = new Hono()

const page = (title: string, content: unknown) => scannedPage('支付宝', '#1677ff', title, content)

alipay.get('/:code', ({ req, html: answer }) => {
  const trade = trades.look(codes.look(req.param('code')) ?? '')
  if (!trade) return answer(page('付款码已失效', html`<p>订单已支付或已关闭</p>`), 410)
  return answer(
    page(
      `¥${trade.amount}`,
      html`<p>${trade.subject}<br />收款方：Tovimo</p>
        <form method="post"><button>确认付款</button></form>`,
    ),
  )
})

alipay.post('/:code', ({ req, html: answer }) => {
  try {
    if (payTrade(codes.look(req.param('code')) ?? '')) return answer(page('付款成功', html`<p>请返回 Tovimo 查看</p>`))
    return answer(page('付款未成功', html`<p>订单已支付或已关闭</p>`), 410)
  } catch (error) {
    if (error instanceof Refusal) return answer(page('付款未成功', html`<p>${error.message}</p>`), 410)
    throw error
  }
})
