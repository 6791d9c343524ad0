import type { ChatBody } from '../../src/types/chat'
import { deliver, messages } from './chat'
import { notify } from './notice'
import { orderPageOf, thumbOf, type Order } from './order'
import { sitterOf } from './people'

/** Informs the user and the sitter about an order, by notices and by cards in their chat. */

/** Returns the sitter's name for news about the order. */
export const sitterName = ({ peisongid }: Order) => sitterOf(peisongid)?.nickname ?? '伴宠师'

/** `url` replaces the address of the order's page. */
type OwnerNews = { title: string; content: string; modules: string; url?: string }

/** Notifies the user. Open pages of the order reload on this notification. */
export const notifyOwner = (order: Order, news: OwnerNews) =>
  notify(order.user_id, 'order', {
    image: thumbOf(order),
    url: orderPageOf(order),
    ...news,
    modules_id: order.id,
  })

/** Informs the user that the service has ended. */
export function notifyServiceEnd(order: Order) {
  const text = `${order.title}已结束，请确认服务并留下评价。`
  sendCard(order, {
    type: 'serviceFinishToUser',
    content: { title: '服务已完成', tocontent: text },
    orderstate: order.state,
    isComment: 0,
    commentBtn: '去评价',
  })
  notifyOwner(order, { title: '服务已完成', content: text, modules: 'orderfinish' })
}

type OrderCard = Extract<ChatBody, { order_id: number }>
type CardOf<Type extends OrderCard['type']> = Extract<OrderCard, { type: Type }>
type Written<Card> = Card extends unknown ? Omit<Card, 'order_id'> : never

/**
 * Adds a card to the chat between the user and the order's sitter. Cards whose type ends with `ToCourier` go to the
 * sitter, all others to the user.
 */
export function sendCard(order: Order, card: Written<OrderCard>) {
  const sitter = sitterOf(order.peisongid)
  if (!sitter) return
  const [form_uid, to_id] = card.type.endsWith('ToCourier') ? [order.user_id, sitter.id] : [sitter.id, order.user_id]
  const message = { ...card, order_id: order.id } as OrderCard
  deliver({ form_uid, to_id, message, order_id: order.id })
}

/** Updates the cards of an order that the chat already contains. */
export function changeCards<Type extends OrderCard['type']>(
  { id }: Order,
  type: Type,
  change: Partial<Omit<CardOf<Type>, 'type'>>,
) {
  for (const { message } of messages())
    if (message.type === type && 'order_id' in message && message.order_id === id) Object.assign(message, change)
}
