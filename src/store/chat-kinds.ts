import { askAssistant, bindAgent, getAgent, getAssistant } from '@/api/assistant'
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
import { registerUserData, withinSession } from '@/common/session'
import type { ChatHistory, ChatRow, MessageRequest } from '@/types/chat'

/** How a kind of chat loads and sends messages. */
interface ChatKind {
  type: 'chat' | 'service'
  history: (partner: number, page: number) => Promise<ChatHistory>
  /** Sends a message. Returns it with the server's id, or with `isCopy` if the server returns no id. */
  post: (row: ChatRow) => Promise<ChatRow>
  /** A chat between users over the older API, whose messages can't be recalled. */
  isOlder?: boolean
  /** The assistant answers the messages. */
  isQuestion?: boolean
}

/** Caches a response until the session ends. */
function oncePerSession<T>(ask: () => Promise<T>) {
  let promise: Promise<T> | undefined
  const forget = () => (promise = undefined)
  registerUserData({ begin: forget, end: forget })
  return () => {
    promise ??= withinSession(ask())
    promise.catch(forget)
    return promise
  }
}

const assistantId = oncePerSession(async () => (await getAssistant()).new_admin_id)
const visitorId = oncePerSession(getVisitorId)

/** Returns a guess of the message's id. The server assigns ids itself, but some calls require one. */
const nextId = ({ after }: ChatRow) => (after || 1) + 1

const recordOf = ({ type, form_uid, to_id, form, message, createtime }: ChatRow): MessageRequest => ({
  type,
  form_uid,
  to_id,
  form,
  message,
  oldmessage: message,
  createtime,
})

/** Returns the message in the format of the older API. */
const olderRecordOf = (row: ChatRow): MessageRequest => ({
  id: nextId(row),
  type: row.type,
  to_id: row.to_id,
  form: { ...row.form, identity: 1 },
  message: row.message,
  createtime: row.createtime,
})

/** Returns the message without forbidden words. */
async function filterText({ message }: ChatRow): Promise<Pick<ChatRow, 'message'>> {
  if (message.type !== 'text') return { message }
  return { message: { ...message, content: { text: await withinSession(filterWords(message.content.text)) } } }
}

/** The chat with a sitter, a carrier or any other user. */
const user: ChatKind = {
  type: 'chat',
  history: (partner, page) => getHistory(partner, false, page),
  async post(row) {
    const filteredFields = await filterText(row)
    return { ...row, ...filteredFields, id: await sendToUser({ ...recordOf(row), ...filteredFields }) }
  },
}

/** The chat with a user over the older API, which returns the whole history at once. */
const olderUser: ChatKind = {
  type: 'chat',
  isOlder: true,
  history: async (partner) => ({ data: await getWholeHistory(partner), lastpage: 1 }),
  async post(row) {
    const filteredFields = await filterText(row)
    await sendToOldChat({ ...olderRecordOf(row), ...filteredFields, originalmessage: row.message, platform: 0 })
    return { ...row, ...filteredFields, isCopy: true }
  },
}

/** Questions to the assistant of customer service, which have their own history. */
const assistant: ChatKind = {
  type: 'service',
  isQuestion: true,
  history: async (_, page) => getHistory(await assistantId(), true, page),
  async post(row) {
    const { id, avatar, name } = row.form
    const content = row.message.type === 'text' ? row.message.content.text : ''
    void unseen(bindAgent(row.to_id))
    await askAssistant({ to_id: await assistantId(), webtype: 1, platform: 0, content, form: { id, avatar, name } })
    return { ...row, isread: 1, isCopy: true }
  },
}

/** The chat with the agents of customer service. It also shows the questions to the assistant. */
const service: ChatKind = {
  type: 'service',
  async history(agent, page) {
    const [ownHistory, assistantHistory] = await Promise.all([
      getHistory(agent, true, page),
      unseen(assistant.history(agent, page)),
    ])
    const others =
      assistantHistory?.data.filter(({ id }) => !ownHistory.data.some((message) => message.id === id)) ?? []
    return {
      data: [...ownHistory.data, ...others],
      lastpage: Math.max(ownHistory.lastpage, assistantHistory?.lastpage ?? 0),
    }
  },
  async post(row) {
    // The first message may be sent before the user's agent is known.
    const to_id = row.to_id || (await withinSession(getAgent())).keFuId
    const stored = await sendToService({ ...recordOf(row), id: nextId(row), to_id })
    return { ...stored, id: stored.chat_id ?? stored.id }
  },
}

/** Customer service over the older API, without an assistant. The user counts as a visitor until an agent answers. */
const olderService: ChatKind = {
  type: 'service',
  history: async (agent) => ({ data: await getWholeHistory(agent), lastpage: 1 }),
  async post(row) {
    await sendToOldService({ ...olderRecordOf(row), touristsid: row.to_id ? '' : ((await unseen(visitorId())) ?? 0) })
    return { ...row, isCopy: true }
  },
}

export const chatKinds = { user, olderUser, service, olderService, assistant }
export type KindName = keyof typeof chatKinds
