import type { AddressRecord } from './address'
import { list, needed, number, optional, record, text, type Read } from './reader'
import { TransportHallOrder } from './transport'

/** The transport whose usual price the user asks for. */
export interface PriceQuestion {
  /** The kind of pet, in words. */
  kind: string
  /** In kilograms. */
  weight: string
  start: AddressRecord
  end: AddressRecord
}

/** What a page of the publishing form hands back: the ids joined by ",", and when the pet is picked up at the door. */
interface ChosenServices {
  ids: string
  details: TransportFormField[]
}

/** A field of the publishing form, as the page above it reads it. */
export interface TransportFormField {
  name: string
  /** -1 while nothing was chosen. */
  currentValue: string | -1
}

/** What the publishing form offers to the pages that choose for it. */
export interface TransportRequestOpener {
  changeShippingway: (ids: string) => void
  changeAddedservices: (chosen: ChosenServices) => void
}

/** An offer on somebody's request. Samples name their carrier by `businessname`. */
export const HallOffer = record({
  id: needed(number),
  /** Why the viewer can't open the offer; empty for the user who has published the request. */
  visible: optional(text),
  /** An offer whose carrier has no id can't be opened. `tags` are joined by ",". */
  business: optional(record({ id: number, name: text, score: number, tags: text })),
  businessname: optional(text),
  score: optional(number),
  shippingwayArr: list(record({ title: text })),
})
export interface HallOffer extends Read<typeof HallOffer> {}

/** What carriers ask between two places, on average. */
export const TransportPriceResult = record({
  /** How many offers the average covers. */
  offerNum: number,
  freight: text,
})
export interface TransportPriceResult extends Read<typeof TransportPriceResult> {}

const RoutePlace = record({ province: text })

export const TransportRouteOrders = record({
  saddress: optional(RoutePlace),
  eaddress: optional(RoutePlace),
  /** These orders can't be opened, so that they need no id. */
  orders: list(record({ ...TransportHallOrder.fields, id: number })),
})
export interface TransportRouteOrders extends Read<typeof TransportRouteOrders> {}
