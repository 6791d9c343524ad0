import { messagePreview } from '../../src/models/chat'
import type { ChatBody, ChatMessage, ChatSender, ChatSession } from '../../src/types/chat'
import { nextId } from '../base/call'
import { tell } from '../base/socket'
import { later, state } from '../base/world'
import { seededMessages } from '../seeds/chat'
import { personOf, serviceAgent, sitters } from './people'

/** Chats between users, and with customer service. */

/** How long a message can be recalled. */
export const RECALL_MINUTES = 2

type Kind = 'chat' | 'service'
type Stored = Omit<ChatMessage, 'form'> & { order_id?: number }

/** Oldest first. */
export const messages = state((): Stored[] => seededMessages())

/** The last message of each chat that a user has deleted from the list. */
const deleted = state(() => new Map<string, number>())
const remarks = state(() => new Map<string, string>())
const key = (userId: number, partner: number) => `${userId}:${partner}`

const now = () => Math.floor(Date.now() / 1000)
const partnerOf = ({ form_uid, to_id }: Stored, userId: number) => (form_uid === userId ? to_id : form_uid)

function senderOf({ form_uid, order_id }: Stored): ChatSender {
  const { id, nickname: name, avatar } = personOf(form_uid) ?? { id: form_uid, nickname: '', avatar: '' }
  return { id, name, avatar, order_id: order_id ?? 0 }
}

const withSender = (stored: Stored): ChatMessage => ({ ...stored, form: senderOf(stored) })

function show(userId: number, stored: Stored, type: 'chat' | 'service' | 'undoKeFuMessage') {
  const { id: chat_id, ...message } = withSender(stored)
  tell(userId, { ...message, type, chat_id })
}

const isUnread = (stored: Stored, userId: number) =>
  stored.to_id === userId && !stored.isread && !(stored.type === 'service' && stored.message.type === 'undomessage')

export const countUnread = (userId: number) => messages().filter((stored) => isUnread(stored, userId)).length

/** The user's chats of one kind, newest first. */
export function sessionsOf(userId: number, type: Kind): ChatSession[] {
  const chats = new Map<number, Stored[]>()
  for (const stored of messages()) {
    if (stored.type !== type || (stored.form_uid !== userId && stored.to_id !== userId)) continue
    const partner = partnerOf(stored, userId)
    if (stored.id <= (deleted().get(key(userId, partner)) ?? 0)) continue
    chats.set(partner, [...(chats.get(partner) ?? []), stored])
  }
  return [...chats]
    .map(([partner, chat]) => sessionOf(userId, partner, chat))
    .sort((one, other) => other.createtime - one.createtime)
}

function sessionOf(userId: number, partner: number, chat: Stored[]): ChatSession {
  const last = withSender(chat.at(-1)!)
  const { nickname, avatar } = personOf(partner) ?? { nickname: '已注销用户', avatar: '' }
  const name = remarks().get(key(userId, partner))
  return {
    user_id: partner,
    nickname,
    avatar,
    content: messagePreview(last, userId),
    count: chat.filter((stored) => isUnread(stored, userId)).length,
    createtime: last.createtime,
    sessionRemark: name ? { to_user_id: partner, name, user_id: userId } : undefined,
  }
}

export function setRemark(userId: number, partner: number, name: string) {
  if (name) remarks().set(key(userId, partner), name)
  else remarks().delete(key(userId, partner))
}

export function deleteSession(userId: number, partner: number) {
  readChat(userId, partner)
  deleted().set(key(userId, partner), messages().at(-1)?.id ?? 0)
}

/** The user has read what others have sent, all of it or some; the writers see that. */
export function readMessages(userId: number, isMeant: (stored: Stored) => boolean = () => true) {
  const unread = messages().filter((stored) => stored.to_id === userId && !stored.isread && isMeant(stored))
  for (const stored of unread) stored.isread = 1
  for (const writer of new Set(unread.map(({ form_uid }) => form_uid))) {
    tell(writer, { type: userId === serviceAgent.id ? 'isKefuRead' : 'isRead', form: { id: userId } })
  }
}

export const readChat = (userId: number, partner: number) =>
  readMessages(userId, ({ form_uid }) => form_uid === partner)

export type Letter = Pick<Stored, 'form_uid' | 'to_id' | 'message'> &
  Partial<Pick<Stored, 'oldmessage' | 'order_id' | 'isread' | 'price'>>

/** Keeps a message and shows it to its receiver. */
export function deliver(letter: Letter): Stored {
  const isService = [letter.form_uid, letter.to_id].includes(serviceAgent.id)
  const stored: Stored = {
    id: nextId(),
    type: isService ? 'service' : 'chat',
    oldmessage: letter.message,
    createtime: now(),
    isread: 0,
    ...letter,
  }
  messages().push(stored)
  show(stored.to_id, stored, isService ? 'service' : 'chat')
  playPartner(stored)
  return stored
}

/** Money that went from one to the other: each side keeps a card of its own, which the other one doesn't see. */
export function deliverTransfer(payer: number, receiver: number, price: string) {
  const card = (text: string, platform: 0 | 1): ChatBody => ({ type: 'transfer', content: { text }, platform })
  deliver({ form_uid: payer, to_id: receiver, message: card('转账给对方', 0), price })
  deliver({ form_uid: receiver, to_id: payer, message: card('对方转账给您', 1), price, isread: 1 })
}

/** Puts a notice in the place of a message, on both sides. */
export function recall(stored: Stored): ChatMessage {
  const { nickname } = personOf(stored.form_uid)!
  const content = { text: '你撤回了一条消息', to_text: `${nickname}撤回了一条消息` }
  stored.message = stored.oldmessage = { type: 'undomessage', content }
  const isService = stored.type === 'service'
  show(stored.to_id, stored, isService ? 'undoKeFuMessage' : 'chat')
  return { ...withSender(stored), chat_id: stored.id, type: isService ? 'undoKeFuMessage' : 'undoMessage' }
}

/* ---- what the other side does ---- */

const answers: [RegExp, string][] = [
  [/钥匙|密码|门锁|门禁/, '钥匙面交或者密码锁都行。密码请填在订单里，只有服务当天我才能看到，别直接发在聊天里哦。'],
  [/照片|视频|拍/, '没问题，每次上门我都会拍照片和小视频发给您。'],
  [/几点|时间|什么时候|多久/, '我会按订单约的时段上门，出发前跟您说一声；需要改时间的话，在订单里点修改预约就行。'],
  [/药|生病|吐|拉肚子|不吃/, '好的，我会多留意它的状态，有不对劲马上联系您，需要的话先送最近的医院。'],
  [/谢|辛苦|好的|收到/, '不客气，照顾好毛孩子是应该的～'],
]

function answerTo({ message }: Stored): string {
  if (message.type === 'img' || message.type === 'video') return '看到啦，好可爱！'
  const text = message.type === 'text' ? message.content.text : ''
  return answers.find(([asked]) => asked.test(text))?.[1] ?? '收到，我记下了。还有什么需要注意的，随时告诉我。'
}

const say = (text: string): ChatBody => ({ type: 'text', content: { text } })

/** Two of the sitters read what they are sent and answer it, and so does customer service. */
function playPartner(stored: Stored) {
  const { form_uid: userId, to_id: partner } = stored
  const isService = partner === serviceAgent.id
  if (!isService && !sitters.slice(0, 2).some(({ id }) => id === partner)) return
  if (stored.message.type === 'transfer' || 'order_id' in stored.message) return
  const text = isService ? '您的问题已经收到，客服正在为您查询，请稍等片刻。' : answerTo(stored)
  later(2, () => readChat(partner, userId))
  later(4, () => deliver({ form_uid: partner, to_id: userId, message: say(text) }))
}
