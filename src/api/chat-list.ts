import { $api } from '@/common/request/request'
import { ChatSession, type ChatMessage } from '@/types/chat'
import { anything, list, number, optional, orEmpty, record } from '@/types/reader'

/** Chat calls that the app needs from its start: for the connection to the chat server and the list of chats. */

/** Assigns a socket connection to the user. Returns the client id that the next login has to send. */
export const registerConnection = async (client_id: string) =>
  (await $api.post({ url: '/v2/im/chat/shake', reads: optional(anything), data: { client_id } })) ?? client_id

/** Returns a page of the user's chats, and the total number of unread messages. */
export const getSessions = (page: number) =>
  $api.get({
    url: '/v2/im/chat/userlist',
    reads: orEmpty(record({ count: number, chat: list(ChatSession) })),
    data: { page },
  })

/** Returns the chat with customer service, or `undefined` if the user has never had one. */
export const getServiceSession = () => $api.get({ url: '/v2/im/chat/list', reads: optional(ChatSession) })

export const deleteSession = ({ user_id, type }: Pick<ChatSession, 'user_id' | 'type'>) =>
  $api.post({ url: '/v2/im/chat/delete', data: { user_id, type: type === 'service' ? 0 : 1 } })

/** Marks the messages of a chat as read. `isservice` is 1 for customer service, unlike `type` in `deleteSession`. */
export const markSessionRead = (id: number, isservice: 0 | 1) =>
  $api.post({ url: '/v2/im/chat/clear', data: { id, type: isservice } })

/** Marks all messages and notices as read. */
export const markAllSessionsRead = () => $api.post({ url: '/v2/im/chat/read' })

export const markMessageRead = (id: number | string) => $api.post({ url: '/v1/vururada/chat/detailRead', data: { id } })

export const sendChatMessage = (message: ChatMessage) =>
  $api.post({ url: '/v1/vururada/chat/send', data: { ...message } })
