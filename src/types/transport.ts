import type { ServiceOrder } from './order'

/** Who has published a transport today. */
export interface RecentTransport {
  user: { avatar: string; nickname: string }
  /** In seconds. */
  createtime: number
}

/* ---- what can be asked for ---- */

export interface TransportOption {
  id: number
  title: string
}

export type TransportBasketSize = TransportOption
export type TransportShippingWay = TransportOption

export interface TransportAddedService extends TransportOption {
  ischarge: 'free' | (string & {})
  /** What it costs, in words. */
  ischarge_text: string
}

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

type Place = NonNullable<ServiceOrder['address']>

/** An order of a transport, with what was asked for and who was chosen. */
export interface TransportRecord extends ServiceOrder {
  startingpoint?: Place
  endpoint?: Place
  /** What the user is to do once the pet has arrived. */
  dealtime_text: string
  departuredate: string
  quarantinecertificatetext: string
  addedservices_id: string
  addedservices_idlist: TransportOption[]
  basketsize: string
  basketsizelist: TransportOption[]
  shippingway: string
  shippingwaylist: TransportOption[]
  /** Joined by ",", and the same as whole addresses. */
  images: string
  imageArr: string[]
  /** The chosen offer with its way; 0 for none. */
  orderofferid: number
  shippingwayid: number
  selcetBusiness?: { businessName: string; shippingwayTitle: string; payprice: string }
}

/** A way that a carrier offers. Without a price it isn't offered. */
export interface QuotedWay extends TransportOption {
  price: string
  /** 1 for the one that the carrier recommends. */
  rec: 0 | 1
}

/** What one carrier asks for a transport. */
export interface TransportQuotation {
  id: number
  /** The carrier, as orders name it, and its account, as chats do. */
  business_id: number
  business_user_id: number
  /** The carrier's name: of one offer alone, and in lists. */
  businessname?: string
  business?: { name: string }
  shippingwayArr: QuotedWay[]
  /** In the record of one offer alone: how the order stands, and the way that was chosen for it. */
  shippingwayid?: number
  order?: Pick<ServiceOrder, 'state' | 'peisongid'>
}

/** A published request as anybody sees it: the addresses end at the district. */
export interface TransportHallOrder {
  id: number
  /** 1 for a sample that no user has published. */
  fake?: 0 | 1 | boolean
  /** 1 while carriers can still make offers. */
  state: number
  startpoint: { fulladdress: string }
  endpoint: { fulladdress: string }
  petnum: number
  orderOfferNum: number
  /** When it was published: of samples in seconds, of all others as a text. */
  createtime_text?: string
  releasetime?: number
  /** In the record of one request alone. */
  pet?: { category: string; bodyweight: string }[]
}
