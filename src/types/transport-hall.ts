import type { AddressRecord } from './address'
import type { TransportHallOrder, TransportQuotation } from './transport'

/** Whose price the hall is asked for. */
export interface PriceQuestion {
  /** Of the pet, in words. */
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
export interface HallOffer extends Pick<TransportQuotation, 'id'> {
  /** Why it can't be opened; empty for who has published the request. */
  visible?: string
  business?: { id?: number; name: string; score: number; tags?: string }
  businessname?: string
  score?: number
  shippingwayArr: { title: string }[]
}

/** What carriers ask between two places, on average. */
export interface TransportPriceResult {
  /** How many offers the average covers. */
  offerNum: number
  freight?: string
}

export interface TransportRouteOrders {
  saddress?: { province: string }
  eaddress?: { province: string }
  orders: TransportHallOrder[]
}
