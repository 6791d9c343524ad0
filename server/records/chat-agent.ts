import type { ChatBody } from '../../src/types/chat'
import { groupOrderView } from '../../src/models/groups-order'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'
import { later, state } from '../base/world'
import { agentAsksBack, agentReplies, farewell, type Reply } from '../seeds/chat-replies'
import { findAnswer } from './assistant'
import { deliver, historyOf, pushMessage, type StoredMessage } from './chat'
import { replyText, respond, textMessage } from './chat-partner'
import { groupOrders } from './groups'
import { orders, ordersOf, stateText, thumbOf, type Order } from './order'
import { agents, personOf } from './people'

/** Simulates the agents of customer service, who take over chats from the assistant and hand them back. */

/** Ids of the agents who look after users, by user id. The assistant answers all other users. */
const attendingAgents = state(() => new Map<number, number>())

export const isAttended = (userId: number) => attendingAgents().has(userId)

/** Returns the id of the agent who looks after the user, or of the agent who did so last. */
export function agentOf(userId: number): number {
  const former = historyOf(userId).findLast(({ form_uid }) => agents.some(({ id }) => id === form_uid))
  return attendingAgents().get(userId) ?? former?.form_uid ?? agents[userId % agents.length]!.id
}

/** Returns for each agent whether the assistant answers. */
export const autoReplies = (userId: number) =>
  agents.map(({ id }) => ({
    form_uid: id,
    isautoreply: attendingAgents().get(userId) === id ? (0 as const) : (1 as const),
  }))

function setAutoReply(userId: number, isautoreply: 0 | 1) {
  const form_uid = agentOf(userId)
  if (isautoreply) attendingAgents().delete(userId)
  else attendingAgents().set(userId, form_uid)
  const message: ChatBody = { type: 'autoreply', content: { text: '' } }
  pushMessage(
    userId,
    { id: 0, type: 'service', form_uid, to_id: userId, message, createtime: now(), isautoreply },
    'service',
  )
}

/** Lets an agent take over from the assistant. */
export function handOverToAgent(userId: number) {
  if (isAttended(userId)) return
  later(3, () => {
    setAutoReply(userId, 0)
    const agent = agentOf(userId)
    const text = `您好，我是${personOf(agent)?.nickname}。您刚才的对话我看到了，请问具体是什么情况？`
    deliver({ form_uid: agent, to_id: userId, message: textMessage(text) })
  })
}

function orderCard(order: Order): ChatBody {
  const { id, order_no, title, price } = order
  return { type: 'order', content: { id, order_no, text: title, url: thumbOf(order), price } }
}

/** Order numbers begin with a date. Those of shops and malls have a letter before it. */
const orderNumber = /[JT]?20\d{10,}/i

/** Returns messages with the state of the order whose number the user has written. */
function lookUp(userId: number, text: string): ChatBody[] {
  const number = orderNumber.exec(text)?.[0].toUpperCase()
  if (!number) return []
  const isSelected = (order: Pick<Order, 'user_id' | 'order_no'>) =>
    order.user_id === userId && order.order_no === number
  const tell = (title: string, state: string) => textMessage(`订单 ${number}（${title}）目前是“${state}”。`)
  const order = orders().find(isSelected)
  if (order) return [tell(order.title, stateText(order)), orderCard(order)]
  const shopOrder = groupOrders().find(isSelected)
  if (shopOrder) return [tell(shopOrder.title, groupOrderView(shopOrder).title)]
  return [textMessage(`没有查到订单 ${number}，请核对订单号后再发给我。`)]
}

const coupon = (): ChatBody => ({
  type: 'fullreduction',
  content: { text: '' },
  message_id: nextId(),
  price: '10.00',
  limitprice: '80.00',
  effectivetime: now() + 30 * DAY,
  receive: 0,
})

const hasCoupon = (chat: StoredMessage[]) =>
  chat.some(({ message, createtime }) => message.type === 'fullreduction' && createtime > now() - DAY)

/**
 * Rewords an answer of the assistant for an agent. The assistant introduces itself and refers users to customer
 * service, which they have reached here.
 */
const rewordForAgent = (answer?: string) =>
  answer
    ?.replace(/我是小璞.*/, '这里是人工客服。请说说是什么情况，我来帮您处理。')
    .replace(/(回复|联系)“?(人工|在线)?客服”?/g, '告诉我')

function answer(userId: number, text: string): ChatBody[] {
  const chat = historyOf(userId)
  if (!isAttended(userId)) setAutoReply(userId, 0)
  if (farewell.test(text)) later(3, () => setAutoReply(userId, 1))
  const isNumbered = orderNumber.test(text)
  const ownOrders = isNumbered ? [] : ordersOf({ id: userId }).sort((one, other) => other.createtime - one.createtime)
  /** Returns the order that a reply is about: the one whose title the user has written, or the newest. */
  const orderFor = ({ states }: Reply) => {
    const suitingOrders = ownOrders.filter(({ state }) => !states || states.includes(state))
    return suitingOrders.find(({ title }) => text.includes(title)) ?? suitingOrders[0]
  }
  const foundReply = agentReplies.find(
    (reply) => reply.pattern.test(text) && (reply.attachment !== 'order' || orderFor(reply)),
  )
  if (!foundReply && isNumbered) return []
  if (!foundReply)
    return [textMessage(rewordForAgent(findAnswer(text)) ?? replyText(chat, text, { texts: agentAsksBack }))]
  if (foundReply.attachment === 'coupon' && hasCoupon(chat))
    return [textMessage('今天的优惠券已经发给您啦，领取后在“领券中心”里可以看到。')]
  const order = foundReply.attachment === 'order' ? orderFor(foundReply) : undefined
  const words = textMessage(replyText(chat, text, foundReply, order))
  if (foundReply.attachment === 'coupon') return [words, coupon()]
  return order ? [words, orderCard(order)] : [words]
}

/** Lets an agent answer the user's last messages, unless they have been answered. */
export const remindAgent = (userId: number) =>
  respond(agentOf(userId), userId, (text) => [...answer(userId, text), ...lookUp(userId, text)])
