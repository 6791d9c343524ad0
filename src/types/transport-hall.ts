import type { AddressRecord } from './address'
import { list, needed, number, optional, record, text, type Read } from './reader'
import { TransportHallOrder } from './transport'

/** The transport for an estimate of the price. */
export interface PriceQuestion {
  /** Name of the kind of pet. */
  kind: string
  /** In kilograms. */
  weight: string
  start: AddressRecord
  end: AddressRecord
}

/** The result of a page that the request form opens: ids joined by ",", and the time of the pick-up at the door. */
interface ChosenServices {
  ids: string
  details: TransportFormField[]
}

/** A field of the request form, as passed to the pages that choose options for it. */
export interface TransportFormField {
  name: string
  /** -1 until the user has chosen a value. */
  currentValue: string | -1
}

/** The request form exposes this to the pages for choosing options. */
export interface TransportRequestOpener {
  changeShippingway: (ids: string) => void
  changeAddedservices: (chosen: ChosenServices) => void
}

/** A carrier's offer for a published request. Samples have the carrier's name in `businessname`. */
export const HallOffer = record({
  id: needed(number),
  /** Why the viewer can't open the offer; empty for the author of the request. */
  visible: optional(text),
  /** The carrier. Offers without the carrier's id can't be opened. `tags` are joined by ",". */
  business: optional(record({ id: number, name: text, score: number, tags: text })),
  businessname: optional(text),
  score: optional(number),
  shippingwayArr: list(record({ title: text })),
})
export interface HallOffer extends Read<typeof HallOffer> {}

/** The average price between two places. */
export const TransportPriceResult = record({
  /** Number of offers in the average. */
  offerNum: number,
  freight: text,
})
export interface TransportPriceResult extends Read<typeof TransportPriceResult> {}

const RoutePlace = record({ province: text })

export const TransportRouteOrders = record({
  saddress: optional(RoutePlace),
  eaddress: optional(RoutePlace),
  /** These orders can't be opened, so the id may be missing. */
  orders: list(record({ ...TransportHallOrder.fields, id: number })),
})
export interface TransportRouteOrders extends Read<typeof TransportRouteOrders> {}
