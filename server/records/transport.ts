import { OrderState, OrderType } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { canChoose } from '../../src/models/transport'
import { nextId, refuse, type Input } from '../base/call'
import { later } from '../base/world'
import type { transportReport } from '../seeds/report'
import { businesses } from '../seeds/transport'
import type { SavedAddress } from './address'
import { quote, type Offer } from './transport-carriers'
import { cancel, closeInTime, createOrder, orders, type Order } from './order'
import { tellOwner } from './order-news'
import { carriers } from './people'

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
  /** The stages that the carrier has reported. */
  log: { time: number; stage: keyof typeof transportReport }[]
}

/** An offer with one of its ways. */
export interface Choice {
  orderofferid: number
  shippingwayid: number
  price: string
}

/* ---- publishing ---- */

/** Carriers make their offers one after the other. The time to pay begins with the last one. */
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

type Request = Omit<Transport, 'log'> &
  Pick<Order, 'goods_id' | 'title' | 'cityid' | 'pet_ids' | 'servicedate' | 'doortime'> & {
    start: SavedAddress
    end: SavedAddress
    remarks: string
  }

/** An order without a price, on which carriers make their offers. */
export function publish(user: { id: number }, request: Request): Order {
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

/** The offer and the way that the user has chosen. */
export function readChoice({ offers }: Order, input: Input): Choice {
  const offer = offers.find(({ id }) => id === input.number('order_offer_id'))
  const way = offer?.ways.find(({ id }) => id === input.number('shippingway_id'))
  if (!offer || !way) refuse('请先选择报价')
  return { orderofferid: offer.id, shippingwayid: way.id, price: way.price }
}

/** The order that pays what another offer costs more, until it is paid. */
export const supplementOf = ({ id }: { id: number }) =>
  orders().find(
    ({ extra, state }) => extra?.kind === 'supplement' && extra.order_id === id && state === OrderState.Unpaid,
  )

/** Answers the order that pays the difference to this offer. */
export function addSupplement(order: Order, choice: Choice, price: string): Order {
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
