import { $api } from '@/common/request/request'
import { networkTimeout } from '@/config'
import type { ApiEnvelope } from '@/types/common'
import { ChatHistory, ChatMessage, ChatOrder, type WechatReminder, type WrittenMessage } from '@/types/chat'
import { anything, list, needed, number, optional, orEmpty, record, text, type Reader } from '@/types/reader'

/** Gives a partner another name; without one the partner's own is back. Answers what to tell the user. */
export const setSessionNote = (to_user_id: number, name: string) =>
  $api.post({ url: '/v2/im/chat/setSessionNote', reads: text, orMessage: true, data: { to_user_id, name } })

/** Reminds a silent partner by a text message. What is beyond the free ones of a day costs money, as with calls. */
export const remindBySms = (userid: number, isold?: 1) =>
  $api.post({
    url: '/v1/vururada/chat/chatNoReplySmsNotice',
    data: { userid, event: 'courierremind', platform: 0, isold },
  })

/** Reminds a silent partner by an automatic call. */
export const remindByCall = (userid: number, isold?: 1) =>
  $api.post({ url: '/v1/common/voiceCall', data: { userid, platform: 0, isold } })

/** Answers the number that leads to the partner without showing the user's own, or why there is none. */
export const getPrivateNumber = (to_user_id: number) =>
  $api.post({
    url: '/v1.rededa.privatenumber/call',
    reads: needed(text),
    orMessage: true,
    data: { to_user_id, platform: 0 },
  })

/** The order that a partner has with the user now, if any. */
export const getChatOrder = (user_id: number) =>
  $api.get({
    url: '/v1/rededa.store.order.commonorder/chatOrder',
    reads: optional(ChatOrder),
    data: { platform: 0, user_id },
  })

/** Reminds a silent chat partner through WeChat. */
export const remindThroughWechat = (reminder: WechatReminder) =>
  $api.post({ url: '/v1/vururada/chat/chatNoReplyWechatNotice', data: { ...reminder } })

/** A page of the messages with another user, or with an agent of customer service. */
export async function getHistory(user_id: number, isService: boolean, page: number): Promise<ChatHistory> {
  const { chat } = await $api.post({
    url: '/v2/im/chat/history',
    reads: orEmpty(record({ chat: ChatHistory })),
    data: { user_id, type: isService ? 0 : 1, page, limit: 50 },
  })
  return chat
}

const post = <T>(url: string, message: WrittenMessage, reads?: Reader<T>) =>
  $api.post({ url, reads, data: { ...message }, timeout: networkTimeout.message })

/** Answers the message's id. */
export async function sendToUser(message: WrittenMessage) {
  const id = await post('/v2/im/chat/sendMessageToUser', message, number)
  if (!(id > 0)) throw new Error('The server has not kept the message')
  return id
}

const SentMessage = record({ ...ChatMessage.fields, chat_id: needed(number) })

/** Answers the message as the server keeps it. */
export const sendToService = (message: WrittenMessage) => post('/v2/im/chat/sendMessageToKefu', message, SentMessage)

/** Answers the text without forbidden words. Fails without the server's answer, so that no text goes out unchecked. */
export async function filterWords(content: string): Promise<string> {
  const url = '/v1/vururada/chat/chatFilterSensitiveWords'
  const timeout = networkTimeout.message
  const { data } = await $api.post<ApiEnvelope>({ url, business: '', timeout, data: { content } })
  if (typeof data !== 'string') throw new Error('The server has not read the text')
  return data
}

/** Marks what a partner has written read. */
export const readPartner = (id: number, isOlder = false) =>
  $api.post({
    url: `${isOlder ? '/v1/vururada' : '/v2/im'}/chat/setMsgIsRead`,
    data: { id, isKefuRead: 0 },
  })

/** Takes one of the user's own messages back; answers the notice that stands in its place. */
export const undoMessage = (id: number, isService: boolean) =>
  $api.post({
    url: '/v2/im/chat/undoMessage',
    reads: SentMessage,
    data: { id, kefu: isService ? 1 : 0, platform: 0, webtype: 1 },
  })

/* ---- customer service ---- */

/** The user has come to customer service, which may say hello. */
export const greetService = (form_id: number) =>
  $api.post({ url: '/v1/vururada/chat/hello', data: { id: 1, type: 'service', form_id } })

/** The id under which customer service knows who hasn't had an answer yet. */
export const getVisitorId = () => $api.get({ url: '/v1/vururada/chat/createtourists', reads: optional(anything) })

/** Tells the staff of something that nobody has answered. */
export const reportUnanswered = (content: string) =>
  $api.get({ url: '/v1/vururada/chat/noReplyUserNoticeAdmin', data: { content } })

/* ---- the older chats ---- */

/** All that was written with a partner, oldest first. */
export const getWholeHistory = async (id: number) =>
  (
    await $api.post({
      url: '/v1/vururada/chat/history',
      reads: orEmpty(record({ chat: list(ChatMessage) })),
      data: { id },
    })
  ).chat

export const sendToOldChat = (message: WrittenMessage) => post('/v1/vururada/chat/courierchat', message)

export const sendToOldService = (message: WrittenMessage) => post('/v1/vururada/chat/goodsservice', message)
