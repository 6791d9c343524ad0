import { OrderType, ServiceOrder, type OrderState } from './order'
import { flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** A user who has published a transport today. */
export const RecentTransport = record({
  user: record({ avatar: text, nickname: text }),
  /** In seconds. */
  createtime: number,
})
export interface RecentTransport extends Read<typeof RecentTransport> {}

/* ---- what can be asked for ---- */

/** A size of cage, or a way of shipping. */
export const TransportOption = record({ id: needed(number), title: text })
export interface TransportOption extends Read<typeof TransportOption> {}

export const TransportAddedService = record({
  ...TransportOption.fields,
  /** "free", or anything else. */
  ischarge: text,
  /** What it costs, in words. */
  ischarge_text: text,
})
export interface TransportAddedService extends Read<typeof TransportAddedService> {}

/** The added service for which the user says when the pet is picked up. */
export const DOOR_PICKUP = 9

/** What a user publishes for carriers to quote on. Lists of ids and pictures are joined by ",". */
export interface TransportOrder {
  quarantinecertificate: '' | 0 | 1
  departuredate: string
  /** Day and time of the pick-up at the door; empty without it. */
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

/* ---- what becomes of it ---- */

const place = ServiceOrder.fields.address
const transport: Reader<OrderType> = { read: () => OrderType.Transport, none: () => OrderType.Transport }

/** A chosen option, as orders name it. */
const ChosenOption = record({ title: text })

/** An order of a transport, with what was asked for and who was chosen. */
export const TransportRecord = record({
  ...ServiceOrder.fields,
  /** Lists that hold transports alone leave it out. */
  ordertype: transport,
  startingpoint: place,
  endpoint: place,
  /** What the user is to do once the pet has arrived. */
  dealtime_text: text,
  departuredate: text,
  quarantinecertificatetext: text,
  addedservices_id: text,
  addedservices_idlist: list(ChosenOption),
  basketsize: text,
  basketsizelist: list(ChosenOption),
  shippingway: text,
  shippingwaylist: list(ChosenOption),
  /** Paths joined by ",", and the same pictures as whole addresses. */
  images: text,
  imageArr: list(text),
  /** The chosen offer with its way; 0 for none. */
  orderofferid: number,
  shippingwayid: number,
  selcetBusiness: optional(record({ businessName: text, shippingwayTitle: text, payprice: text })),
})
export interface TransportRecord extends Read<typeof TransportRecord> {}

/** The record of one order, whatever it is for: that of a transport has more to say. */
export const AnyOrder: Reader<ServiceOrder> = {
  read: (value) => {
    const order = ServiceOrder.read(value)
    return order?.ordertype === OrderType.Transport ? TransportRecord.read(value) : order
  },
  none: ServiceOrder.none,
}

/** A way that a carrier offers. Without a price it isn't offered. */
export const QuotedWay = record({
  ...TransportOption.fields,
  price: text,
  /** 1 for the one that the carrier recommends. */
  rec: flag,
})
export interface QuotedWay extends Read<typeof QuotedWay> {}

/** What a carrier offers for a transport. */
export const TransportQuotation = record({
  id: needed(number),
  /** Id of the carrier, as orders name it, and of the carrier's account, as chats do. */
  business_id: number,
  business_user_id: number,
  /** The carrier's name: a single offer has the first field, lists have the second. */
  businessname: optional(text),
  business: optional(record({ name: text })),
  shippingwayArr: list(QuotedWay),
  /** Only a single offer has these: the way that was chosen for the order, and how the order stands. */
  shippingwayid: optional(number),
  order: optional(record({ state: number as Reader<OrderState>, peisongid: number })),
})
export interface TransportQuotation extends Read<typeof TransportQuotation> {}

const HallPlace = record({ fulladdress: text })

/** A published request as anybody sees it: the addresses end at the district. */
export const TransportHallOrder = record({
  id: needed(number),
  /** 1 for a sample that no user has published. */
  fake: flag,
  /** 1 while carriers can still make offers. */
  state: number,
  startpoint: HallPlace,
  endpoint: HallPlace,
  petnum: number,
  orderOfferNum: number,
  /** When it was published: of samples in seconds, of all others as a text. */
  createtime_text: optional(text),
  releasetime: optional(number),
  /** Missing in lists. */
  pet: optional(list(record({ category: text, bodyweight: text }))),
})
export interface TransportHallOrder extends Read<typeof TransportHallOrder> {}
