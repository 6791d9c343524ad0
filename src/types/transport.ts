import { OrderType, ServiceOrder, type OrderState } from './order'
import { flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** A user who has published a transport request today. */
export const RecentTransport = record({
  user: record({ avatar: text, nickname: text }),
  /** In seconds. */
  createtime: number,
})
export interface RecentTransport extends Read<typeof RecentTransport> {}

/* ---- requests ---- */

/** A size of a cage, or a way of shipping. */
export const TransportOption = record({ id: needed(number), title: text })
export interface TransportOption extends Read<typeof TransportOption> {}

export const TransportAddedService = record({
  ...TransportOption.fields,
  /** "free" for free services, anything else for paid ones. */
  ischarge: text,
  /** The price as a text. */
  ischarge_text: text,
})
export interface TransportAddedService extends Read<typeof TransportAddedService> {}

/** Id of the additional service that picks up the pet at the door. It requires a date and time. */
export const DOOR_PICKUP = 9

/** A transport request, for which carriers make offers. Lists of ids and pictures are joined by ",". */
export interface TransportOrder {
  quarantinecertificate: '' | 0 | 1
  departuredate: string
  /** Day and time of the pick-up at the door; empty if it isn't booked. */
  servicedate: string
  doortime: string
  shippingway: string
  basketsize: number | string
  addedservices_id: string
  images: string
  /** Ids of the user's addresses. */
  startingpoint: number
  endpoint: number
  goods_id: number
  pet_id: string
  remarks: string
  cityid: number | ''
}

/* ---- orders and offers ---- */

const place = ServiceOrder.fields.address
const transport: Reader<OrderType> = { read: () => OrderType.Transport, none: () => OrderType.Transport }

/** A chosen option in an order. */
const ChosenOption = record({ title: text })

/** The order of a transport, with the request and the chosen carrier. */
export const TransportRecord = record({
  ...ServiceOrder.fields,
  /** Missing in lists that only contain transports. */
  ordertype: transport,
  startingpoint: place,
  endpoint: place,
  /** Instructions for the user after the pet's arrival. */
  dealtime_text: text,
  departuredate: text,
  quarantinecertificatetext: text,
  addedservices_id: text,
  addedservices_idlist: list(ChosenOption),
  basketsize: text,
  basketsizelist: list(ChosenOption),
  shippingway: text,
  shippingwaylist: list(ChosenOption),
  /** Paths joined by ",", and the same pictures as full URLs. */
  images: text,
  imageArr: list(text),
  /** Ids of the chosen offer and its way of shipping; 0 for none. */
  orderofferid: number,
  shippingwayid: number,
  selcetBusiness: optional(record({ businessName: text, shippingwayTitle: text, payprice: text })),
})
export interface TransportRecord extends Read<typeof TransportRecord> {}

/** An order of any type. Transports are read as a `TransportRecord`, which has more fields. */
export const AnyOrder: Reader<ServiceOrder> = {
  read: (value) => {
    const order = ServiceOrder.read(value)
    return order?.ordertype === OrderType.Transport ? TransportRecord.read(value) : order
  },
  none: ServiceOrder.none,
}

/** A way of shipping in a carrier's offer. It isn't available if the price is empty. */
export const OfferedShippingWay = record({
  ...TransportOption.fields,
  price: text,
  /** 1 if the carrier recommends it. */
  rec: flag,
})
export interface OfferedShippingWay extends Read<typeof OfferedShippingWay> {}

/** A carrier's offer for a transport. */
export const TransportQuotation = record({
  id: needed(number),
  /** Id of the carrier's record for orders, and id of the carrier's account for chats. */
  business_id: number,
  business_user_id: number,
  /** The carrier's name: `businessname` for a single offer, `business` in lists. */
  businessname: optional(text),
  business: optional(record({ name: text })),
  shippingwayArr: list(OfferedShippingWay),
  /** Only for a single offer: id of the chosen way of shipping, and the state of the order. */
  shippingwayid: optional(number),
  order: optional(record({ state: number as Reader<OrderState>, peisongid: number })),
})
export interface TransportQuotation extends Read<typeof TransportQuotation> {}

const HallPlace = record({ fulladdress: text })

/** A published request in the public list. Its addresses end with the district. */
export const TransportHallOrder = record({
  id: needed(number),
  /** 1 for a sample. */
  fake: flag,
  /** 1 while carriers can still make offers. */
  state: number,
  startpoint: HallPlace,
  endpoint: HallPlace,
  petnum: number,
  orderOfferNum: number,
  /** When the request was published: `releasetime` in seconds for samples, otherwise `createtime_text`. */
  createtime_text: optional(text),
  releasetime: optional(number),
  /** Missing in lists. */
  pet: optional(list(record({ category: text, bodyweight: text }))),
})
export interface TransportHallOrder extends Read<typeof TransportHallOrder> {}
