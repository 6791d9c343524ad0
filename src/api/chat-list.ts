import { $api } from '@/common/request/request'
import { ChatSession, type ChatMessage } from '@/types/chat'
import { anything, list, number, optional, orEmpty, record } from '@/types/reader'

/** What the whole app needs of the chats, from its start: the link to their server, and the list of them. */

/** Tells whose connection this is. The next login sends the answer back as it came. */
export const shake = async (client_id: string) =>
  (await $api.post({ url: '/v2/im/chat/shake', reads: optional(anything), data: { client_id } })) ?? client_id

/** A page of the user's chats, and the number of all unread messages. */
export const getSessions = (page: number) =>
  $api.get({
    url: '/v2/im/chat/userlist',
    reads: orEmpty(record({ count: number, chat: list(ChatSession) })),
    data: { page },
  })

/** The chat with customer service; none for a user who has never had one. */
export const getServiceSession = () => $api.get({ url: '/v2/im/chat/list', reads: optional(ChatSession) })

export const deleteSession = ({ user_id, type }: Pick<ChatSession, 'user_id' | 'type'>) =>
  $api.post({ url: '/v2/im/chat/delete', data: { user_id, type: type === 'service' ? 0 : 1 } })

/** Marks the messages of one chat read. Customer service has the other number here than in `deleteSession`. */
export const clearSession = (id: number, isservice: 0 | 1) =>
  $api.post({ url: '/v2/im/chat/clear', data: { id, type: isservice } })

/** Marks every message and every notice read. */
export const readAllSessions = () => $api.post({ url: '/v2/im/chat/read' })

export const markMessageRead = (id: number | string) => $api.post({ url: '/v1/vururada/chat/detailRead', data: { id } })

export const sendChatMessage = (message: ChatMessage) =>
  $api.post({ url: '/v1/vururada/chat/send', data: { ...message } })
