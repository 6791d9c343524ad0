import type { ChatMessage, ChatMessageType, ChatRow, ChatSession, SessionMessage } from '@/types/chat'

/** How messages change the list of chats and the number of unread messages. */

const labels: Partial<Record<ChatMessageType, string>> = {
  img: '[图片消息]',
  voice: '[语音消息]',
  goods: '[商品消息]',
  order: '[订单消息]',
  video: '[视频消息]',
  position: '[位置消息]',
  notice: '[提醒]',
  transfer: '[转账]',
  fullreduction: '[优惠券提醒]',
  usersystemprompt: '[系统提醒]',
  couriersystemprompt: '[系统提醒]',
}

/** Returns the key of a chat. Customer service is one chat for all agents. */
export const chatKey = (isService: boolean, partner: number) => (isService ? 'service' : `user-${partner}`)

/** Returns the preview of a message for the list of chats. A recalled message has a different text for each side. */
export function messagePreview({ form, message }: Pick<ChatMessage, 'form' | 'message'>, userId: number): string {
  if (message.type === 'text') return message.content.text
  if (message.type === 'undomessage') return form.id === userId ? message.content.text : message.content.to_text
  if ('order_id' in message) return '[订单消息]'
  return labels[message.type] ?? '[未知类型消息]'
}

interface SessionChange {
  list: ChatSession[]
  /** The change in the count of all unread messages. */
  unread: number
}

/** Returns whether a message is only for the sitter: a reminder or transfer card from the sitter's app. */
const isForSitter = ({ type, data: { message } }: SessionMessage) =>
  type === 'chat' && message.platform === 1 && (message.type === 'notice' || message.type === 'transfer')

/** Returns the change in unread messages. Only messages of others count, until customer service recalls them. */
function unreadChange({ type, data }: SessionMessage, userId: number, count: number): number {
  if (data.form.id === userId) return 0
  if (type === 'undoKeFuMessage') return count > 0 ? -1 : 0
  return data.message.type === 'undomessage' ? 0 : 1
}

/** Updates the chat of a sent, received or recalled message. The chat of a new partner is added at the front. */
export function updateSessions(list: ChatSession[], update: SessionMessage, userId: number): SessionChange {
  if (isForSitter(update)) return { list, unread: 0 }
  const { type, data, shop } = update
  const isService = type === 'service' || type === 'undoKeFuMessage'
  const partner = data.form.id === userId ? data.to_id : data.form.id
  const session = list.find((row) => row.user_id === partner || (isService && row.type === 'service'))
  const isRecall = data.message.type === 'undomessage'
  if (!session && isRecall) return { list, unread: 0 }

  const count = session?.count ?? 0
  const unread = unreadChange(update, userId, count)
  const latest = { content: messagePreview(data, userId), createtime: data.createtime, count: count + unread }
  if (session) return { list: list.map((row) => (row === session ? { ...row, ...latest } : row)), unread }

  const { user_id, name: nickname, avatar } = shop
  const opened: ChatSession = { user_id, nickname, avatar, ...latest, ...(isService && { type: 'service' }) }
  return { list: [opened, ...list], unread }
}

/** Returns the list of chats with the user's unsent messages. */
export const withUnsentMessages = (
  list: ChatSession[],
  unsentMessages: readonly (Pick<SessionMessage, 'shop'> & { row: ChatRow })[],
  userId: number,
): ChatSession[] =>
  unsentMessages.reduce((sessions, { row, shop }) => {
    const type = row.type === 'service' ? 'service' : 'send'
    const filed = updateSessions(sessions, { type, data: row, shop }, userId).list
    return filed.map((session) => {
      if (sessions.includes(session)) return session
      const { createtime = 0, hasFailed } = sessions.find(({ user_id }) => user_id === session.user_id) ?? {}
      return {
        ...session,
        createtime: Math.max(createtime, session.createtime),
        hasFailed: hasFailed || row.state === 'failed',
      }
    })
  }, list)

/** Returns whether the list already includes this message, or a later one. */
export function hasMessage(list: ChatSession[], { data }: SessionMessage, userId: number): boolean {
  const partner = data.form.id === userId ? data.to_id : data.form.id
  const session = list.find(({ user_id }) => user_id === partner)
  if (!session || session.createtime !== data.createtime) return (session?.createtime ?? 0) > data.createtime
  return session.content === messagePreview(data, userId)
}

/** Appends the next page without duplicates, because new messages can move chats from one page to the next. */
export const appendPage = (list: ChatSession[], page: ChatSession[]) => [
  ...list,
  ...page.filter((row) => !list.some(({ user_id }) => user_id === row.user_id)),
]
