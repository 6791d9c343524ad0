import { OrderState } from '../../src/types/order'
import { later } from '../base/world'
import { urgent } from '../seeds/chat-replies'
import { deliver, historyOf } from './chat'
import { say } from './chat-partner'
import { ordersOf } from './order'

/** Invoices, which customer service sends by e-mail to whoever tells it where. */

const MAILBOX = /[\w.+-]+@[\w-]+(?:\.[\w-]+)+/
const detail = /抬头|税号|[\dA-Z]{15,20}/
const SECONDS = 20

/** Details count for the invoice if the user has asked for one within so many messages. */
const REACH = 6

const wasAsked = (userId: number) =>
  historyOf(userId)
    .filter(({ form_uid }) => form_uid === userId)
    .slice(-REACH)
    .some(({ message }) => message.type === 'text' && message.content.text.includes('发票'))

/** The answer to somebody who tells the details, in one message or in several; nothing for other messages. */
export function arrangeInvoice(userId: number, text: string, writer: number): string | undefined {
  const [mailbox] = MAILBOX.exec(text) ?? []
  if ((!mailbox && !detail.test(text)) || urgent.test(text) || !wasAsked(userId)) return undefined
  if (!mailbox) return '收到。请再告诉我收件邮箱，电子发票会发到那里。'
  const completed = ordersOf({ id: userId }).filter(({ state }) => state === OrderState.Completed)
  const order =
    completed.find(({ order_no, title }) => text.includes(order_no) || text.includes(title)) ??
    completed.sort((one, other) => other.createtime - one.createtime)[0]
  if (!order) return '发票要等订单完成后才能开。完成以后，请把抬头、税号和收件邮箱再发给我。'
  const invoice = `“${order.title}”（订单号 ${order.order_no}）的电子发票`
  later(SECONDS, () => {
    console.info(`[邮件] ${mailbox}：${invoice}`)
    deliver({ form_uid: writer, to_id: userId, message: say(`${invoice}已发到 ${mailbox}，请查收。`) })
  })
  return `好的，${invoice}会在 3 个工作日内发到 ${mailbox}。抬头和税号以您写的为准，没有写的开给个人。`
}
