import {
  filterWords,
  getHistory,
  getVisitorId,
  getWholeHistory,
  sendToOldChat,
  sendToOldService,
  sendToService,
  sendToUser,
} from '@/api/chat'
import { unseen } from '@/common/request/failure'
import { ofSession } from '@/common/session'
import type { ChatHistory, ChatMessage, ChatRow } from '@/types/chat'

/** How a chat reads and sends its messages. */
export interface ChatKind {
  type: 'chat' | 'service'
  history: (partner: number, page: number) => Promise<ChatHistory>
  /** Answers the message as the server has it. */
  post: (message: ChatMessage) => Promise<ChatRow>
  /** The older chat of two users takes no message back. */
  isOlder?: boolean
}

/** The server says what of a text may be sent; what was typed goes with it. */
async function withoutBadWords(message: ChatMessage): Promise<ChatMessage> {
  if (message.message.type !== 'text') return message
  const text = await ofSession(filterWords(message.message.content.text))
  return { ...message, message: { ...message.message, content: { text } } }
}

/** With a sitter, a carrier or any other user. */
export const userChat: ChatKind = {
  type: 'chat',
  history: (partner, page) => getHistory(partner, false, page),
  async post(message) {
    const filtered = await withoutBadWords(message)
    return { ...filtered, id: await sendToUser(filtered) }
  },
}

/** The same before there were pages of history, and tools for an order. */
export const olderUserChat: ChatKind = {
  type: 'chat',
  isOlder: true,
  history: async (partner) => ({ data: await getWholeHistory(partner), lastpage: 1 }),
  async post(message) {
    const filtered = await withoutBadWords(message)
    return { ...filtered, id: await sendToOldChat(filtered) }
  },
}

export const serviceChat: ChatKind = {
  type: 'service',
  history: (agent, page) => getHistory(agent, true, page),
  async post(message) {
    const stored = await sendToService(message)
    return { ...stored, id: stored.chat_id ?? stored.id }
  },
}

/** The same without pages and an assistant. Until somebody answers, the user is a visitor with an id. */
export function olderServiceChat(): ChatKind {
  const visitor = unseen(getVisitorId())
  return {
    type: 'service',
    history: async (agent) => ({ data: await getWholeHistory(agent), lastpage: 1 }),
    async post(message) {
      const stored = await sendToOldService(message, message.to_id ? '' : ((await ofSession(visitor)) ?? 0))
      return { ...message, id: stored.chat_id ?? message.id }
    },
  }
}
