import type { ChatBody } from '../../src/types/chat'
import { OrderState } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { timeFormat } from '../../src/common/time'
import { messagePreview } from '../../src/models/chat'
import { dayFromNow } from '../base/time'
import { later, state } from '../base/world'
import { scenes } from '../seeds/catalogue'
import { carrierReplies, sitterReplies, type Phase, type Reply } from '../seeds/chat-replies'
import { listedGoods } from './catalogue'
import { deliver, historyOf, readChat, withSender, type StoredMessage } from './chat'
import { categoryOf, orderBetween, stateText, type Order } from './order'
import { carriers, sitters } from './people'
import { pets } from './pet'
import { driveVideo } from './video'

/** Simulates the other side of a chat: sitters and carriers, who use apps of their own. */

const phases: Partial<Record<OrderState, Phase>> = {
  [OrderState.Serving]: 'home',
  [OrderState.OnTheWay]: 'coming',
  [OrderState.Served]: 'none',
  [OrderState.Refunding]: 'none',
  [OrderState.SitterCancels]: 'none',
}

function phaseOf(order: Order | undefined): Phase {
  if (!order) return 'none'
  return order.hasPet ? 'home' : (phases[order.state] ?? 'planned')
}

function dayText(day: string): string {
  if (day === timeFormat()) return '今天'
  if (day === dayFromNow(1)) return '明天'
  return `${Number(day.slice(5, 7))}月${Number(day.slice(8))}日`
}

function wordsFor(text: string, order?: Order): Record<string, string> {
  const visit = order?.visits.find(({ status }) => status === VisitStatus.Planned)
  const names = pets()
    .filter(({ id }) => order?.pet_ids.includes(id))
    .map(({ nickname }) => String(nickname ?? ''))
    .filter(Boolean)
  const named = names.filter((name) => text.includes(name))
  return {
    pet: (named.length ? named : names).join('和') || '毛孩子',
    when: visit ? `${dayText(visit.servicedate)} ${visit.doortime}` : '订单上的时间',
    order: order?.title.split('｜')[0] ?? '',
    state: order ? stateText(order) : '',
  }
}

export const textMessage = (text: string): ChatBody => ({ type: 'text', content: { text } })

const textOf = ({ message }: StoredMessage) => (message.type === 'text' ? message.content.text : '')

/** Returns the text of a reply, in a wording that hasn't been used recently. */
export function replyText(
  chat: StoredMessage[],
  text: string,
  { texts: wordings }: Pick<Reply, 'texts'>,
  order?: Order,
): string {
  const recentTexts = chat.slice(-20).map(textOf)
  const words = wordsFor(text, order)
  const texts = wordings.map((wording) => wording.replace(/\{(\w+)\}/g, (_, name: string) => words[name] ?? ''))
  return texts.find((text) => !recentTexts.includes(text)) ?? texts[0]!
}

/** Returns the chat without order cards, which nobody has written. */
const writtenMessages = (partner: number, userId: number) =>
  historyOf(userId, partner).filter(({ message }) => !('order_id' in message))

/** Joins the messages into one text. */
const questionText = (questions: StoredMessage[], userId: number) =>
  questions
    .filter(({ message }) => message.type !== 'undomessage' && message.type !== 'transfer')
    .map((stored) => {
      const preview = messagePreview(withSender(stored), userId)
      return stored.message.type === 'order' ? `${preview} ${stored.message.content.order_no}` : preview
    })
    .join('\n')

const DOGS = [1102, 1201]

/** Returns a new picture of the visit, or a video if the user has asked for one. */
function visitPicture(chat: StoredMessage[], text: string, order?: Order): ChatBody {
  const category = order ? categoryOf(order) : 0
  if (text.includes('视频'))
    return { type: 'video', content: driveVideo(DOGS.includes(category) ? 'walk-dog' : 'feed-cat') }
  const urls = (scenes[category] ?? [8, 30]).map((number) => `/uploads/scene/${number}.png`)
  const shownPictures = chat.slice(-20).flatMap(({ message }) => (message.type === 'img' ? message.content.url : []))
  const url = urls.find((url) => !shownPictures.includes(url)) ?? urls[0]!
  return { type: 'img', content: { url, w: 800, h: 600 } }
}

const WALK = 11
const FEED = 1

function goodsCard(text: string): ChatBody {
  const id = /狗|遛/.test(text) ? WALK : FEED
  const { title = '', thumb = '', goods_price_min: price = '' } = listedGoods(id) ?? {}
  return { type: 'goods', content: { id, text: title, url: thumb, price } }
}

function answer(partner: number, userId: number, text: string): ChatBody[] {
  const chat = historyOf(userId, partner)
  const order = orderBetween({ id: userId }, partner)
  const phase = phaseOf(order)
  const replies = carriers.some(({ id }) => id === partner) ? carrierReplies : sitterReplies
  const suits = ({ pattern, phase: only, states }: Reply) =>
    pattern.test(text) && (!only || only.includes(phase)) && (!states || (order && states.includes(order.state)))
  const foundReply = replies.find(suits)!
  const words = textMessage(replyText(chat, text, foundReply, order))
  if (foundReply.attachment === 'moment') return [visitPicture(chat, text, order), words]
  return foundReply.attachment === 'goods' ? [goodsCard(text), words] : [words]
}

/** Replies that are being written, each with the id of the last message before the user's questions. */
const pendingReplies = state(() => new Map<string, { before: number; callOff: () => void }>())

/**
 * Lets the partner read the user's messages and reply after some seconds. Further messages restart the delay, and one
 * reply answers them all.
 */
export function respond(partner: number, userId: number, think: (text: string) => ChatBody[]) {
  const name = `${partner}:${userId}`
  const current = pendingReplies().get(name)
  current?.callOff()
  // Read now, because the partner may send a greeting before the reply.
  const before =
    current?.before ?? writtenMessages(partner, userId).findLast(({ form_uid }) => form_uid !== userId)?.id ?? 0
  later(1.5, () => readChat(partner, userId))
  const write = () => {
    pendingReplies().delete(name)
    const questions = writtenMessages(partner, userId).filter(({ id, form_uid }) => id > before && form_uid === userId)
    const text = questionText(questions, userId)
    if (!text) return
    const order_id = orderBetween({ id: userId }, partner)?.id
    for (const message of think(text)) deliver({ form_uid: partner, to_id: userId, message, order_id })
  }
  pendingReplies().set(name, { before, callOff: later(4, write) })
}

/** 白露 is often out with dogs, and answers only when she is reminded. */
const BUSY_SITTER = 1008

const isSimulated = (id: number) => [...sitters, ...carriers].some((person) => person.id === id)

export function remindPartner(partner: number, userId: number) {
  if (isSimulated(partner)) respond(partner, userId, (text) => answer(partner, userId, text))
}

export function answerAsPartner({ form_uid: userId, to_id: partner }: StoredMessage) {
  if (partner !== BUSY_SITTER) remindPartner(partner, userId)
}
