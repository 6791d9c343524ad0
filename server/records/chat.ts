import { messagePreview } from '../../src/models/chat'
import type { ChatBody, ChatMessage, ChatSender, ChatSession } from '../../src/types/chat'
import { nextId, refuse } from '../base/call'
import { sendToUser } from '../base/socket'
import { now } from '../base/time'
import { state } from '../base/world'
import { seededMessages } from '../seeds/chat'
import { faceOf, isAgent, personOf } from './people'

/** Chats between users, and with customer service. */

/** How long a message can be recalled. */
export const RECALL_MINUTES = 2

type Kind = 'chat' | 'service'
export type StoredMessage = Omit<ChatMessage, 'form'> & { order_id?: number }

/** Oldest first. */
export const messages = state((): StoredMessage[] => seededMessages())

/** A user's setting for the chat with one partner. */
interface ChatSetting<Value> {
  user_id: number
  to_id: number
  value: Value
}

/**
 * The id of the last message of each chat that a user has deleted from the list. Newer messages bring the chat back.
 */
const deletionMarks = state((): ChatSetting<number>[] => [])
const remarks = state((): ChatSetting<string>[] => [])

const settingOf = <Value>(marks: ChatSetting<Value>[], userId: number, partner: number) =>
  marks.find(({ user_id, to_id }) => user_id === userId && to_id === partner)

function saveSetting<Value>(marks: ChatSetting<Value>[], user_id: number, to_id: number, value: Value) {
  const knownMark = settingOf(marks, user_id, to_id)
  if (knownMark) knownMark.value = value
  else marks.push({ user_id, to_id, value })
}

const partnerOf = ({ form_uid, to_id }: StoredMessage, userId: number) => (form_uid === userId ? to_id : form_uid)

/** Stands for all agents of customer service, who share one chat. */
const SERVICE = 0
const chatWith = (partner: number) => (isAgent(partner) ? SERVICE : partner)

function senderOf(form_uid: number, order_id = 0): ChatSender {
  const { id, nickname: name, avatar } = personOf(form_uid) ?? { id: form_uid, nickname: '', avatar: '' }
  return { id, name, avatar, order_id }
}

export const withSender = ({ order_id, ...stored }: StoredMessage): ChatMessage => ({
  ...stored,
  form: senderOf(stored.form_uid, order_id),
})

/**
 * Returns a message in the form that the app gets. Players need the full URL of a voice message, with the host under
 * which this phone reaches the server.
 */
export function messageFor(storedMessage: StoredMessage, origin: string): ChatMessage {
  const message = withSender(storedMessage)
  const { message: body } = message
  if (body.type !== 'voice') return message
  return { ...message, message: { ...body, content: { ...body.content, url: `${origin}/cdn${body.content.url}` } } }
}

export const pushMessage = (
  userId: number,
  storedMessage: StoredMessage,
  type: 'chat' | 'service' | 'undoKeFuMessage',
) =>
  sendToUser(userId, (origin) => {
    const { id: chat_id, ...message } = messageFor(storedMessage, origin)
    return { ...message, type, chat_id }
  })

const isUnread = (storedMessage: StoredMessage, userId: number) =>
  storedMessage.to_id === userId &&
  !storedMessage.isread &&
  !(storedMessage.type === 'service' && storedMessage.message.type === 'undomessage')

export const countUnread = (userId: number) => messages().filter((stored) => isUnread(stored, userId)).length

/** Returns the id if the user can write to this partner, and refuses it otherwise. */
export const checkPartner = (user: { id: number }, id: number): number =>
  id !== user.id && personOf(id) ? id : refuse('用户不存在')

const isOfUser = ({ form_uid, to_id }: StoredMessage, userId: number) => form_uid === userId || to_id === userId

/** Returns the user's chats of one kind, newest first. */
export function sessionsOf(userId: number, type: Kind): ChatSession[] {
  const chats = new Map<number, StoredMessage[]>()
  for (const storedMessage of messages()) {
    if (storedMessage.type !== type || !isOfUser(storedMessage, userId)) continue
    const partner = chatWith(partnerOf(storedMessage, userId))
    if (storedMessage.id <= (settingOf(deletionMarks(), userId, partner)?.value ?? 0)) continue
    const chat = chats.get(partner)
    if (chat) chat.push(storedMessage)
    else chats.set(partner, [storedMessage])
  }
  return [...chats.values()]
    .map((chat) => sessionOf(userId, partnerOf(chat.at(-1)!, userId), chat))
    .sort((one, other) => other.createtime - one.createtime)
}

/**
 * Returns the messages between the user and the partner, oldest first. Without a partner, those with customer service.
 */
export const historyOf = (userId: number, partner = SERVICE): StoredMessage[] =>
  messages().filter((stored) => isOfUser(stored, userId) && chatWith(partnerOf(stored, userId)) === chatWith(partner))

function sessionOf(userId: number, partner: number, chat: StoredMessage[]): ChatSession {
  const lastMessage = withSender(chat.at(-1)!)
  const { nickname, avatar } = faceOf(personOf(partner))
  const name = remarkOf(userId, partner)
  return {
    user_id: partner,
    nickname,
    avatar,
    content: messagePreview(lastMessage, userId),
    count: chat.filter((stored) => isUnread(stored, userId)).length,
    createtime: lastMessage.createtime,
    sessionRemark: name ? { to_user_id: partner, name, user_id: userId } : undefined,
  }
}

/** Returns the name that the user has given to the partner. */
export const remarkOf = (userId: number, partner: number) => settingOf(remarks(), userId, partner)?.value ?? ''
export const setRemark = (userId: number, partner: number, remark: string) =>
  saveSetting(remarks(), userId, partner, remark)

export function deleteSession(userId: number, partner: number) {
  readChat(userId, partner)
  saveSetting(deletionMarks(), userId, chatWith(partner), messages().at(-1)?.id ?? 0)
}

/** Marks messages to the user as read, either all or the selected ones, and informs their senders. */
export function readMessages(userId: number, isSelected: (stored: StoredMessage) => boolean = () => true) {
  const unread = messages().filter((stored) => stored.to_id === userId && !stored.isread && isSelected(stored))
  for (const stored of unread) stored.isread = 1
  for (const writer of new Set(unread.map(({ form_uid }) => form_uid))) {
    sendToUser(writer, { type: isAgent(userId) ? 'isKefuRead' : 'isRead', form: { id: userId } })
  }
}

export const readChat = (userId: number, partner: number) =>
  readMessages(userId, ({ form_uid }) => chatWith(form_uid) === chatWith(partner))

type NewMessage = Pick<StoredMessage, 'form_uid' | 'to_id' | 'message'> &
  Partial<Pick<StoredMessage, 'oldmessage' | 'order_id' | 'isread' | 'price'>>

export function storeMessage(letter: NewMessage): StoredMessage {
  const isService = [letter.form_uid, letter.to_id].some(isAgent)
  const storedMessage: StoredMessage = {
    id: nextId(),
    type: isService ? 'service' : 'chat',
    oldmessage: letter.message,
    createtime: now(),
    isread: 0,
    ...letter,
  }
  messages().push(storedMessage)
  return storedMessage
}

/** Stores a message and sends it to its receiver. */
export function deliver(letter: NewMessage): StoredMessage {
  const storedMessage = storeMessage(letter)
  pushMessage(storedMessage.to_id, storedMessage, storedMessage.type === 'service' ? 'service' : 'chat')
  return storedMessage
}

/**
 * Stores a transfer of money. The payer and the receiver each get a card of their own, which the other one doesn't see.
 */
export function deliverTransfer(payer: number, receiver: number, price: string) {
  const card = (text: string, platform: 0 | 1): ChatBody => ({ type: 'transfer', content: { text }, platform })
  deliver({ form_uid: payer, to_id: receiver, message: card('转账给对方', 0), price })
  const received = storeMessage({
    form_uid: receiver,
    to_id: payer,
    message: card('对方转账给您', 1),
    price,
    isread: 1,
  })
  pushMessage(receiver, received, 'chat')
}

/** Replaces a message by a notice, on both sides. */
export function recallMessage(storedMessage: StoredMessage): ChatMessage {
  const { nickname } = personOf(storedMessage.form_uid)!
  const content = { text: '你撤回了一条消息', to_text: `${nickname}撤回了一条消息` }
  storedMessage.message = storedMessage.oldmessage = { type: 'undomessage', content }
  const isService = storedMessage.type === 'service'
  pushMessage(storedMessage.to_id, storedMessage, isService ? 'undoKeFuMessage' : 'chat')
  return {
    ...withSender(storedMessage),
    chat_id: storedMessage.id,
    type: isService ? 'undoKeFuMessage' : 'undoMessage',
  }
}
