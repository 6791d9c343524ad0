import { OrderType } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { canChoose } from '../../src/models/transport'
import { nextId, refuse, type Input } from '../base/call'
import { later } from '../base/world'
import { businesses } from '../seeds/transport'
import type { SavedAddress } from './address'
import { quote, type Offer } from './carriers'
import { closeInTime, createOrder, type Order } from './order'
import { tellOwner } from './order-news'
import { carriers, courierIdOf } from './people'

/** Transports: what users publish, what carriers ask for it, and whom the user chooses. */

/** What an order says to carriers besides its addresses and pets. */
export interface Transport {
  departuredate: string
  quarantinecertificate: 0 | 1
  basketsize: number
  /** The ways that the user accepts, and the services that are to be added. */
  shippingway: number[]
  addedservices: number[]
  images: string[]
}

/** An offer with one of its ways. */
export interface Choice {
  orderofferid: number
  shippingwayid: number
  price: string
}

/* ---- publishing ---- */

/** Each carrier takes its time. */
function awaitOffers(order: Order, start: SavedAddress, end: SavedAddress, ways: number[]) {
  const last = businesses.length - 1
  businesses.forEach((business, at) =>
    later(5 + at * 10, () => {
      const offer = quote(business, { start, end, ways, pets: order.pet_ids.length }, nextId())
      if (offer && canChoose(order)) receive(order, offer)
      if (at === last) closeInTime(order)
    }),
  )
}

function receive(order: Order, offer: Offer) {
  order.offers.push(offer)
  tellOwner(order, {
    title: '收到新的报价',
    content: `${carrierName(offer.carrier)}为您的${order.title}报价 ${offer.ways[0]!.price} 元起。`,
    url: `/pages/petservices/servicesorder/transport_quotation?id=${order.id}`,
    modules: 'orderoffer',
  })
}

type Request = Transport &
  Pick<Order, 'goods_id' | 'title' | 'cityid' | 'pet_ids' | 'servicedate' | 'doortime'> & {
    start: SavedAddress
    end: SavedAddress
    remarks: string
  }

/** An order without a price, on which carriers make their offers. */
export function publish(user: { id: number }, request: Request): Order {
  const { goods_id, title, cityid, pet_ids, servicedate, doortime, start, end, remarks, ...transport } = request
  const day = servicedate || transport.departuredate
  const order = createOrder({
    ...{ goods_id, title, cityid, pet_ids, servicedate, doortime, transport },
    user_id: user.id,
    ordertype: OrderType.Transport,
    number: 1,
    price: '0.00',
    visits: [{ id: nextId(), servicedate: day, doortime, status: VisitStatus.Planned }],
    booking: { address: start, remarks },
    destination: end,
  })
  awaitOffers(order, start, end, transport.shippingway)
  return order
}

/* ---- choosing ---- */

export const carrierName = (carrier: number) => carriers.find(({ id }) => id === carrier)?.nickname ?? ''

/** What the user chooses for this transport. */
export function readChoice({ offers }: Order, input: Input): Choice {
  const offer = offers.find(({ id }) => id === input.number('order_offer_id'))
  const way = offer?.ways.find(({ id }) => id === input.number('shippingway_id'))
  if (!offer || !way) refuse('请先选择报价')
  return { orderofferid: offer.id, shippingwayid: way.id, price: way.price }
}

/** The user has paid for one of the offers: the order is its carrier's. */
export function choose(order: Order, choice: Choice) {
  const offer = order.offers.find(({ id }) => id === choice.orderofferid)
  order.choice = choice
  order.peisongid = courierIdOf(offer?.carrier ?? 0)
}
