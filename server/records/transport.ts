import type { Input } from '../base/call'
import { refuse } from '../base/call'
import { state } from '../base/world'

/** What carriers ask for a transport. */
export interface Offer {
  id: number
  order_id: number
  business_id: number
  businessname: string
  shippingwayArr: { id: number; title: string; price: string; rec: 0 | 1 }[]
}

export const offers = state((): Offer[] => [
  {
    id: 1,
    order_id: 201,
    business_id: 3001,
    businessname: '安途宠运',
    shippingwayArr: [
      { id: 1, title: '空运', price: '680.00', rec: 0 },
      { id: 2, title: '专车', price: '1280.00', rec: 1 },
    ],
  },
])

/** An offer with one of its ways. */
export interface Choice {
  orderofferid: number
  shippingwayid: number
  price: string
}

/** What the user chooses for this transport. */
export function readChoice(order_id: number, input: Input): Choice {
  const offer = offers().find((offer) => offer.order_id === order_id && offer.id === input.number('order_offer_id'))
  const way = offer?.shippingwayArr.find(({ id }) => id === input.number('shippingway_id'))
  if (!offer || !way) refuse('请先选择报价')
  return { orderofferid: offer.id, shippingwayid: way.id, price: way.price }
}

export const carrierOf = ({ orderofferid }: Choice) => offers().find(({ id }) => id === orderofferid)?.business_id ?? 0
