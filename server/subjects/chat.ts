/*
 * Serves the chat pages: sending, reading, recalling and listing messages, and tying a socket to a
 * logged-in device. Each path that sends ends in one function, which checks the body, stores the
 * message through the chat records, and then lets either an agent or the partner react. Messages
 * leave the server through `messageFor`, which adapts them to the host of the reader's request.
 * Newer and older pages use different paths and response shapes, but share the same handlers and
 * records.
 */
import type { ChatMessage, ChatOrder } from '../../src/types/chat'
import { paged, refuse } from '../base/call'
import { assignDevice, replyToClient } from '../base/socket'
import type { Call, Needs, Routes } from '../records/call'
import {
  countUnread,
  deleteSession,
  deliver,
  historyOf,
  checkPartner,
  messageFor,
  messages,
  readChat,
  readMessages,
  recallMessage,
  RECALL_MINUTES,
  sessionsOf,
  setRemark,
} from '../records/chat'
import { agentOf, autoReplies, remindAgent } from '../records/chat-agent'
import { isWritten, LONGEST_MESSAGE, readBody } from '../records/chat-body'
import { answerAsPartner } from '../records/chat-partner'
import { refuseFlood } from '../records/flood'
import { deviceOf, endedTokens } from '../records/login'
import { notices } from '../records/notice'
import { orderBetween, ordersOf, thumbOf, type Order } from '../records/order'
import { agents, isAgent } from '../records/people'
import type { Counter } from '../records/statistics'

const PAGE = 20
const PAGE_OF_HISTORY = 50

/**
 * Contributes the unread messages to the user's statistics. It is the same count that the session
 * list returns.
 */
export const counters: Counter = ({ id }) => ({ notice: { chat: countUnread(id) } })

/** Insults, and attempts to bypass the platform. */
const sensitiveWords = /傻[逼缺]|他妈的|去死|滚蛋|刷单|加(个|我|你|一下)*(微信|vx|qq)|私下(交易|转账|付款|付钱)/gi

/**
 * Stores a message from the user and triggers the reaction to it. Callers have to check `to_id`
 * first, since nothing here verifies that the recipient exists. Returns the stored message, not
 * the form meant for a reader.
 */
function send(call: Call, to_id: number) {
  const { input, user } = call
  refuseFlood(user)
  // `refuse` doesn't return, so `message` is set from here on.
  const message = readBody(call, 'message') ?? refuse('消息内容不能为空')
  // Other users could mistake such a card for a message of the platform.
  if ((message.type === 'goods' || message.type === 'order') && !isAgent(to_id)) refuse('商品和订单只能发给客服')
  // The order is named inside the nested `form`. It is looked up among the user's own orders
  // below, so an unknown id or somebody else's is dropped without refusing the message.
  const orderId = input.record('form')?.number('order_id')
  // The sender is taken from the login and not from the `form_uid` of the request. The original
  // body comes under one of two names, depending on the page; without either, the message itself
  // is used.
  const storedMessage = deliver({
    form_uid: user.id,
    to_id,
    message,
    oldmessage: readBody(call, 'oldmessage') ?? readBody(call, 'originalmessage') ?? message,
    order_id: ordersOf(user).find(({ id }) => id === orderId)?.id,
  })
  // The reaction follows storage, because the partner's answer is based on the stored message.
  // Agents are only told which user is waiting.
  if (isAgent(to_id)) remindAgent(user.id)
  else answerAsPartner(storedMessage)
  return storedMessage
}

const sendToPartner = (call: Call) => send(call, checkPartner(call.user, call.input.number('to_id')))

/**
 * Returns the messages between the user and one partner. Each agent, and the assistant, counts as a partner of its own.
 */
const messagesWith = ({ user, origin }: Call, partner: number) =>
  historyOf(user.id, partner)
    .filter(({ form_uid, to_id }) => [form_uid, to_id].includes(partner))
    .map((stored) => messageFor(stored, origin))

/** Returns a page of messages. The first page contains the newest ones, and each page is sorted from old to new. */
function history(call: Call) {
  // `messagesWith` builds a new array, so reversing it in place leaves the stored order alone.
  const talk = messagesWith(call, call.input.number('user_id')).reverse()
  // Pages are cut from the newest end. With 60 messages, page 1 covers 60 down to 11, and the
  // second reversal turns that into 11 to 60.
  const { data, last_page: lastpage } = paged(talk, call.input, PAGE_OF_HISTORY)
  return { chat: { data: data.reverse(), lastpage } }
}

/**
 * Shared by three paths that all name the partner as `id`.
 */
const readPartner = ({ input, user }: Call) => readChat(user.id, input.number('id'))

function undo({ input, user }: Call): ChatMessage {
  // Both the id and the sender have to match. Somebody else's message therefore gets the same
  // refusal as an id that doesn't exist.
  const storedMessage = messages().find(({ id, form_uid }) => id === input.number('id') && form_uid === user.id)
  const type = storedMessage?.message.type ?? ''
  // Only messages that a user can write may be recalled. One that is already recalled passes as
  // well, so a repeated request isn't refused as missing.
  if (!storedMessage || !(isWritten(type) || type === 'undomessage')) refuse('消息不存在')
  // `createtime` is in seconds while `Date.now()` is in milliseconds. A message exactly as old as
  // the limit can still be recalled.
  if (storedMessage.createtime + RECALL_MINUTES * 60 < Date.now() / 1000)
    refuse(`超过${RECALL_MINUTES}分钟的消息不能撤回`)
  return recallMessage(storedMessage)
}

/**
 * Returns the first and the last day of an order. The dates come from its visits, or from the
 * comma-separated `servicedate` if there are none.
 */
const spanOf = ({ visits, servicedate }: Order) => {
  // `map` and `split` create a new array, so sorting doesn't reorder the visits of the order. The
  // dates are compared as text.
  const days = (visits.length ? visits.map((visit) => visit.servicedate) : servicedate.split(',')).sort()
  // The set merges equal days: a single date gives just that date, while 2027-09-22,2027-09-20
  // gives 2027-09-20 至 2027-09-22.
  return [...new Set([days[0], days.at(-1)])].join(' 至 ')
}

/**
 * Reduces an order to what its card in a chat shows. The whole order counts as a single entry of
 * `ordergoods`.
 */
function commonOrder(order: Order): ChatOrder {
  const { id, ordertype, state, title } = order
  return { id, ordertype, state, ordergoods: [{ image: thumbOf(order), title }], serviceDateRang: spanOf(order) }
}

/**
 * The fields shared by the paths that send a message. Names are separated by spaces, so each use
 * below appends its own.
 */
const MESSAGE = 'type to_id form message createtime'

/**
 * The keys have to match those of `routes` exactly. A route without an entry here, such as the one
 * that marks everything as read, names no fields.
 */
export const needs: Needs = {
  'POST /v2/im/chat/shake': 'client_id',
  'GET /v2/im/chat/userlist': 'page',
  'POST /v2/im/chat/delete': 'user_id type',
  'POST /v2/im/chat/clear': 'id type',
  'POST /v2/im/chat/setSessionNote': 'to_user_id name',
  'POST /v2/im/chat/history': 'user_id type page limit',
  'POST /v2/im/chat/setMsgIsRead': 'id isKefuRead',
  'POST /v2/im/chat/sendMessageToUser': `${MESSAGE} form_uid oldmessage`,
  'POST /v2/im/chat/sendMessageToKefu': `${MESSAGE} form_uid oldmessage id`,
  'POST /v2/im/chat/undoMessage': 'id kefu platform webtype',
  'GET /v1/rededa.store.order.commonorder/chatOrder': 'platform user_id',
  'POST /v1/vururada/chat/history': 'id',
  'POST /v1/vururada/chat/setMsgIsRead': 'id isKefuRead',
  'POST /v1/vururada/chat/courierchat': `${MESSAGE} id originalmessage platform`,
  'POST /v1/vururada/chat/goodsservice': `${MESSAGE} id touristsid`,
}

export const routes: Routes = {
  'POST /v2/im/chat/shake': ({ input, token }) => {
    const clientId = input.text('client_id')
    const device = deviceOf(token)
    // An unknown token has no device, and its socket stays unassigned.
    if (device) assignDevice(clientId, device.user_id, device.deviceId)
    // The device was offline when it was logged out, so it is informed now.
    const loggedOut = device?.isReplaced ? device.user_id : endedTokens.get(token)
    // A device that was replaced by another login takes precedence over a token that has ended.
    // Either way the message goes directly to this client.
    if (loggedOut) replyToClient(clientId, { type: 'offline', to_id: loggedOut })
    return clientId
  },

  'GET /v2/im/chat/userlist': ({ input, user }) => {
    // The count covers all sessions, while the list holds just the requested page.
    return { count: countUnread(user.id), chat: paged(sessionsOf(user.id, 'chat'), input, PAGE).data }
  },
  'GET /v2/im/chat/list': ({ user }) => {
    const session = sessionsOf(user.id, 'service')[0]
    // Stays undefined without a service session. `user_id` comes after the spread, so it replaces
    // the session's own value with the agent responsible for this user.
    return session && { ...session, user_id: agentOf(user.id), autoReplyList: autoReplies(user.id) }
  },

  'POST /v2/im/chat/delete': ({ input, user }) => deleteSession(user.id, input.number('user_id')),
  'POST /v2/im/chat/clear': readPartner,
  'POST /v2/im/chat/read': ({ user }) => {
    // Marks messages and notices together, since the two are kept in separate records.
    readMessages(user.id)
    for (const notice of notices()) if (notice.user_id === user.id) notice.isRead = true
  },
  'POST /v1/vururada/chat/detailRead': ({ input, user }) =>
    readMessages(user.id, ({ id }) => id === input.number('id')),

  'POST /v2/im/chat/setSessionNote': ({ input, user }) => {
    // An empty name is allowed and removes the remark, which is why the response has two wordings.
    const name = input.text('name', 20, '备注名')
    setRemark(user.id, checkPartner(user, input.number('to_user_id')), name)
    return name ? '备注已保存' : '备注已清空'
  },

  'POST /v2/im/chat/history': history,
  'POST /v2/im/chat/setMsgIsRead': readPartner,
  'POST /v1/vururada/chat/chatFilterSensitiveWords': ({ input }) =>
    input.text('content', LONGEST_MESSAGE).replace(sensitiveWords, (word) => '*'.repeat(word.length)),
  'POST /v2/im/chat/sendMessageToUser': (call) => sendToPartner(call).id,
  'POST /v2/im/chat/sendMessageToKefu': (call) => {
    const to_id = call.input.number('to_id')
    // Only a known agent is accepted here, so this path can't reach other users. It returns the
    // whole message for the reader's host, where `sendMessageToUser` returns nothing but the id.
    const storedMessage = send(call, agents.some(({ id }) => id === to_id) ? to_id : refuse('客服不存在'))
    return { ...messageFor(storedMessage, call.origin), chat_id: storedMessage.id }
  },
  'POST /v2/im/chat/undoMessage': undo,
  'GET /v1/rededa.store.order.commonorder/chatOrder': ({ input, user }) => {
    // Without an order between the two, the result is empty rather than a refusal, as a chat may
    // well start before any booking.
    const order = orderBetween(user, input.number('user_id'))
    return order && commonOrder(order)
  },

  // Older chat pages load all messages at once, and get no data in response to a new message.
  'POST /v1/vururada/chat/history': (call) => ({ chat: messagesWith(call, call.input.number('id')) }),
  'POST /v1/vururada/chat/setMsgIsRead': readPartner,
  'POST /v1/vururada/chat/send': (call) => void sendToPartner(call),
  'POST /v1/vururada/chat/courierchat': (call) => void sendToPartner(call),
  'POST /v1/vururada/chat/goodsservice': (call) => void send(call, agentOf(call.user.id)),
}
