import { OrderState, OrderType } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { canChoose } from '../../src/models/transport'
import { nextId, refuse, type Input } from '../base/call'
import { later } from '../base/world'
import type { transportReport } from '../seeds/report'
import { businesses } from '../seeds/transport'
import type { SavedAddress } from './address'
import { quote, type Offer } from './transport-carriers'
import { cancel, closeIfUnpaid, createOrder, orders, type Order } from './order'
import { notifyOwner } from './order-news'
import { carriers } from './people'

/** Transports: users publish a request, carriers make offers, and the user chooses one of them. */

/** The details of a transport besides its addresses and pets. */
export interface Transport {
  departuredate: string
  quarantinecertificate: 0 | 1
  basketsize: number
  /** Ids of the shipping ways that the user accepts, and of the extra services. */
  shippingway: number[]
  addedservices: number[]
  images: string[]
  /** The stages that the carrier has reported. */
  log: { time: number; stage: keyof typeof transportReport }[]
}

/** The chosen offer, and the chosen one of its shipping ways. */
export interface OfferChoice {
  orderofferid: number
  shippingwayid: number
  price: string
}

/* ---- publishing ---- */

/**
 * Lets the carriers make their offers one after the other. The time limit for the payment starts after the last one.
 */
function awaitOffers(order: Order, start: SavedAddress, end: SavedAddress, ways: number[]) {
  const last = businesses.length - 1
  businesses.forEach((business, at) =>
    later(5 + at * 10, () => {
      const offer = quote(business, { start, end, ways, pets: order.pet_ids.length }, nextId())
      if (offer && canChoose(order)) addOffer(order, offer)
      if (at === last) closeIfUnpaid(order)
    }),
  )
}

function addOffer(order: Order, offer: Offer) {
  order.offers.push(offer)
  notifyOwner(order, {
    title: '收到新的报价',
    content: `${carrierName(offer.carrier)}为您的${order.title}报价 ${offer.ways[0]!.price} 元起。`,
    url: `/pages/petservices/servicesorder/transport_quotation?id=${order.id}`,
    modules: 'orderoffer',
  })
}

type Request = Omit<Transport, 'log'> &
  Pick<Order, 'goods_id' | 'title' | 'cityid' | 'pet_ids' | 'servicedate' | 'doortime'> & {
    start: SavedAddress
    end: SavedAddress
    remarks: string
  }

/** Creates an order without a price, for which carriers make offers. */
export function publishTransport(user: { id: number }, request: Request): Order {
  const { goods_id, title, cityid, pet_ids, servicedate, doortime, start, end, remarks, ...transportFields } = request
  const day = servicedate || transportFields.departuredate
  const order = createOrder({
    ...{ goods_id, title, cityid, pet_ids, servicedate, doortime },
    transport: { ...transportFields, log: [] },
    user_id: user.id,
    ordertype: OrderType.Transport,
    number: 1,
    price: '0.00',
    visits: [{ id: nextId(), servicedate: day, doortime, status: VisitStatus.Planned }],
    booking: { address: start, remarks },
    destination: end,
  })
  awaitOffers(order, start, end, transportFields.shippingway)
  return order
}

/* ---- choosing ---- */

export const carrierName = (carrier: number) => carriers.find(({ id }) => id === carrier)?.nickname ?? ''

/** Reads the offer and the shipping way that the user has chosen. */
export function readChoice({ offers }: Order, input: Input): OfferChoice {
  const offer = offers.find(({ id }) => id === input.number('order_offer_id'))
  const way = offer?.ways.find(({ id }) => id === input.number('shippingway_id'))
  if (!offer || !way) refuse('请先选择报价')
  return { orderofferid: offer.id, shippingwayid: way.id, price: way.price }
}

/** Returns the unpaid order for the extra cost of another offer. */
export const supplementOf = ({ id }: { id: number }) =>
  orders().find(
    ({ extra, state }) => extra?.kind === 'supplement' && extra.order_id === id && state === OrderState.Unpaid,
  )

/** Creates the order that pays the difference to this offer. It replaces an earlier one that is still unpaid. */
export function addSupplement(order: Order, choice: OfferChoice, price: string): Order {
  const { user_id, ordertype, goods_id, title, cityid } = order
  const former = supplementOf(order)
  if (former) cancel(former)
  return createOrder({
    ...{ user_id, ordertype, goods_id, cityid, price },
    title: `补差价：${title}`,
    number: 1,
    servicedate: '',
    doortime: '',
    extra: { order_id: order.id, kind: 'supplement', choice },
  })
}
