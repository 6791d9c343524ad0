import type { ChatBody } from '../../src/types/chat'
import { deliver, messages } from './chat'
import { notify } from './notice'
import { orderPageOf, thumbOf, type Order } from './order'
import { sitterOf } from './people'

/** How the two sides of an order hear of it: by notices, and by cards in their chat. */

/** The sitter, as news about the order name him or her. */
export const sitterName = ({ peisongid }: Order) => sitterOf(peisongid)?.nickname ?? '伴宠师'

/** `url` where it isn't about the order as a whole. */
type OwnerNews = { title: string; content: string; modules: string; url?: string }

/** Tells the user, whose open pages follow. */
export const tellOwner = (order: Order, news: OwnerNews) =>
  notify(order.user_id, 'order', {
    image: thumbOf(order),
    url: orderPageOf(order),
    ...news,
    modules_id: order.id,
  })

/** All is served that will be. */
export function tellServed(order: Order) {
  const text = `${order.title}已结束，请确认服务并留下评价。`
  sendCard(order, {
    type: 'serviceFinishToUser',
    content: { title: '服务已完成', tocontent: text },
    orderstate: order.state,
    isComment: 0,
    commentBtn: '去评价',
  })
  tellOwner(order, { title: '服务已完成', content: text, modules: 'orderfinish' })
}

type OrderCard = Extract<ChatBody, { order_id: number }>
type CardOf<Type extends OrderCard['type']> = Extract<OrderCard, { type: Type }>
type Written<Card> = Card extends unknown ? Omit<Card, 'order_id'> : never

/** Writes a card into the chat with the sitter who holds the order; the name of its kind says whom it is for. */
export function sendCard(order: Order, card: Written<OrderCard>) {
  const sitter = sitterOf(order.peisongid)
  if (!sitter) return
  const [form_uid, to_id] = card.type.endsWith('ToCourier') ? [order.user_id, sitter.id] : [sitter.id, order.user_id]
  const message = { ...card, order_id: order.id } as OrderCard
  deliver({ form_uid, to_id, message, order_id: order.id })
}

/** Brings the cards of an order up to date that the chat has already. */
export function changeCards<Type extends OrderCard['type']>(
  { id }: Order,
  type: Type,
  change: Partial<Omit<CardOf<Type>, 'type'>>,
) {
  for (const { message } of messages())
    if (message.type === type && 'order_id' in message && message.order_id === id) Object.assign(message, change)
}
