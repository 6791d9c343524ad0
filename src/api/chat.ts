import { $api } from '@/common/request/request'
import { networkTimeout } from '@/config'
import type { ApiEnvelope } from '@/types/common'
import { ChatHistory, ChatMessage, ChatOrder, type MessageRequest, type WechatReminder } from '@/types/chat'
import { anything, list, needed, number, optional, orEmpty, record, text, type Reader } from '@/types/reader'

/** Sets the user's own name for a partner. An empty name removes it. Returns a message for the user. */
export const setSessionNote = (to_user_id: number, name: string) =>
  $api.post({ url: '/v2/im/chat/setSessionNote', reads: text, orMessage: true, data: { to_user_id, name } })

/** Reminds a partner who doesn't answer by a text message. Only some reminders per day are free, also for calls. */
export const remindBySms = (userid: number, isold?: 1) =>
  $api.post({
    url: '/v1/vururada/chat/chatNoReplySmsNotice',
    data: { userid, event: 'courierremind', platform: 0, isold },
  })

/** Reminds a partner who doesn't answer by an automatic phone call. */
export const remindByCall = (userid: number, isold?: 1) =>
  $api.post({ url: '/v1/common/voiceCall', data: { userid, platform: 0, isold } })

/** Returns a number that connects to the partner and hides the user's own number, or a message if there is none. */
export const getPrivateNumber = (to_user_id: number) =>
  $api.post({
    url: '/v1.rededa.privatenumber/call',
    reads: needed(text),
    orMessage: true,
    data: { to_user_id, platform: 0 },
  })

/** Returns the current order between the user and a chat partner, if any. */
export const getChatOrder = (user_id: number) =>
  $api.get({
    url: '/v1/rededa.store.order.commonorder/chatOrder',
    reads: optional(ChatOrder),
    data: { platform: 0, user_id },
  })

/** Reminds a partner who doesn't answer through WeChat. */
export const remindThroughWechat = (reminder: WechatReminder) =>
  $api.post({ url: '/v1/vururada/chat/chatNoReplyWechatNotice', data: { ...reminder } })

/** Returns a page of the messages with another user, or with a customer service agent. */
export async function getHistory(user_id: number, isService: boolean, page: number): Promise<ChatHistory> {
  const { chat } = await $api.post({
    url: '/v2/im/chat/history',
    reads: orEmpty(record({ chat: ChatHistory })),
    data: { user_id, type: isService ? 0 : 1, page, limit: 50 },
  })
  return chat
}

const post = <T>(url: string, message: MessageRequest, reads?: Reader<T>) =>
  $api.post({ url, reads, data: { ...message }, timeout: networkTimeout.message })

/** Sends a message to another user. Returns its id. */
export async function sendToUser(message: MessageRequest) {
  const id = await post('/v2/im/chat/sendMessageToUser', message, number)
  if (!(id > 0)) throw new Error('The server has not kept the message')
  return id
}

const SentMessage = record({ ...ChatMessage.fields, chat_id: needed(number) })

/** Sends a message to customer service. Returns the stored message. */
export const sendToService = (message: MessageRequest) => post('/v2/im/chat/sendMessageToKefu', message, SentMessage)

/** Returns the text without forbidden words. Throws if the server doesn't respond, so no text is sent unchecked. */
export async function filterWords(content: string): Promise<string> {
  const url = '/v1/vururada/chat/chatFilterSensitiveWords'
  const timeout = networkTimeout.message
  const { data } = await $api.post<ApiEnvelope>({ url, business: '', timeout, data: { content } })
  if (typeof data !== 'string') throw new Error('The server has not read the text')
  return data
}

/** Marks the partner's messages as read. */
export const markPartnerMessagesRead = (id: number, isOlder = false) =>
  $api.post({
    url: `${isOlder ? '/v1/vururada' : '/v2/im'}/chat/setMsgIsRead`,
    data: { id, isKefuRead: 0 },
  })

/** Recalls one of the user's messages. Returns the notice that replaces it. */
export const undoMessage = (id: number, isService: boolean) =>
  $api.post({
    url: '/v2/im/chat/undoMessage',
    reads: SentMessage,
    data: { id, kefu: isService ? 1 : 0, platform: 0, webtype: 1 },
  })

/* ---- customer service ---- */

/** Reports that the user has opened the chat with customer service, which may send a greeting. */
export const greetService = (form_id: number) =>
  $api.post({ url: '/v1/vururada/chat/hello', data: { id: 1, type: 'service', form_id } })

/** Returns the id that identifies the user until customer service has answered. */
export const getVisitorId = () => $api.get({ url: '/v1/vururada/chat/createtourists', reads: optional(anything) })

/** Reports an unanswered message to the staff. */
export const reportUnanswered = (content: string) =>
  $api.get({ url: '/v1/vururada/chat/noReplyUserNoticeAdmin', data: { content } })

/* ---- the older API ---- */

/** Returns all messages with a partner, oldest first. */
export const getWholeHistory = async (id: number) =>
  (
    await $api.post({
      url: '/v1/vururada/chat/history',
      reads: orEmpty(record({ chat: list(ChatMessage) })),
      data: { id },
    })
  ).chat

export const sendToOldChat = (message: MessageRequest) => post('/v1/vururada/chat/courierchat', message)

export const sendToOldService = (message: MessageRequest) => post('/v1/vururada/chat/goodsservice', message)
