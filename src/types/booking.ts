import type { AddressRecord } from './address'
import type { AddedUse } from './cart'
import type { ServiceGoods, ServiceSku } from './catalogue'

/** What is ordered: one group with one line for a booking, several for the cart. */
export interface OrderLines {
  lists: { products: { goods_id: number; number: number; sku_id: number | ''; petnum: number | '' }[] }[]
  address_id: number
}

/** How the sitter gets in, and what the pets get: an id is -1 where nothing is chosen, pictures are joined by ",". */
export interface ServiceRemarks {
  /** Door codes and where the key lies: only for the server, never for storage or an address. */
  keydetails: string
  keyhandovertype: number
  keyreturntype: number
  /** In words, where the choice is "其他". */
  otherkeyhandover?: string
  otherkeyreturn?: string
  pettype: number
  petfeeding: string
  petthumb: string
  watertype: number
  waterfeeding: string
  waterthumb: string
}

/** What the server offers for the remarks, by the name of their section. */
export type RemarkOptions = Partial<Record<'keyhandover' | 'keyreturn' | 'pettype' | 'watertype', RemarkOption[]>>
interface RemarkOption {
  id: number
  name: string
}

/** A service that can be added to each visit, at its price. */
export interface AddedService {
  id: number
  title: string
  price: string
  /** How many times it is wanted. */
  number: number
}

interface ServiceModeOption {
  id: number
  name: string
  tips?: string
  /** Why it is recommended. */
  rec?: string
}

/** How a service can be done, and with which tools. */
export interface ServiceModeOptions {
  servicemodeArr: ServiceModeOption[]
  usetoolsArr: ServiceModeOption[]
}

/** Ids of what is chosen of them; 0 for nothing. */
export interface ServiceMode {
  servicemode: number
  usetools: number
}

/** The submission of a booking. Lists travel as texts joined by ",". */
export interface ServiceOrderRequest extends Partial<ServiceRemarks> {
  cityid: number | ''
  token: string
  order: OrderLines
  servicedate: string
  doortime: string
  doordeliverytime: string
  deliverydoortime: string
  pet_id: string
  remarks: string
  goodsaddedidjson: string
  yearcard: number | ''
  /** Ids joined by ",". */
  numcard: string
  orderrefundtempid: string
  couponid: string
  /** Sitters to ask first, and those never to ask. */
  priorityuserid: string
  dispatchuserid: string
  servicemode: number | ''
  usetools: number | ''
  isyearcard: 0 | 1
}

/** The same for a sitter's own service, which has nothing to add and no discounts. */
export interface CourierOrderRequest
  extends
    Partial<ServiceRemarks>,
    Pick<ServiceOrderRequest, 'cityid' | 'pet_id' | 'servicedate' | 'doortime' | 'remarks'>,
    Record<'goodsaddedidjson' | 'yearcard' | 'isyearcard' | 'couponid' | 'servicemode' | 'usetools', ''> {
  goods_id: number
  address_id: number
  /** Days. */
  number: number
  petnum: number
}

/** What of it makes the price. */
export type QuoteRequest = Pick<
  ServiceOrderRequest,
  | 'cityid'
  | 'order'
  | 'servicedate'
  | 'doortime'
  | 'doordeliverytime'
  | 'deliverydoortime'
  | 'goodsaddedidjson'
  | 'yearcard'
  | 'numcard'
  | 'isyearcard'
  | 'orderrefundtempid'
  | 'couponid'
>

/** What one line of an order costs, and why. Amounts are decimal texts; 0 or nothing where one doesn't apply. */
export interface PriceDetail {
  /** To pay, and the same before cards and coupons. */
  price: string
  order_price: string
  serviceprice?: string
  serviceurgentprice?: string
  doorserviceprice?: string
  doorserviceurgentprice?: string
  goodsaddedprice?: string
  discount_price?: string
  orderrefundtempprice?: string
  holidayprice?: string
  additionandsubtraction?: string
}

export interface PriceQuote {
  /** One for each line of the order. */
  list: PriceDetail[]
  /** To pay in all, and the same before coupons. */
  priceList: { price_total: string; order_price_total: string }
}

/** A quote as pages show it, whichever of the server's forms the total stands in. */
export interface BookingPrice {
  total: string
  beforeCoupons: string
  details: PriceDetail[]
}

/** The server's leave to book a service, once. */
export interface Appointment {
  token: string
  orderData: {
    products?: { thumb: string; title: string; sku?: { difference?: string[] } }
    sub_price: string
  }
  /** The user's default address. */
  addressData?: AddressRecord
}

/** What the calendar hands over. Dates are texts such as "2026-10-01". */
export interface CalendarPick {
  /** Today is among them. */
  istoday: boolean
  /** From the first to the last. */
  list: { date: string }[]
  /** The first, for those who asked for one. */
  date: string
}

/** What the user fills in for the visits of a booking. */
export interface VisitForm {
  /** Days of service, or pieces of a card. */
  days: number
  /** How many pets are served, and the ids of those. */
  petnum: number
  pets: number[]
  /** Joined by ",". */
  dates: string
  /** A time for each visit of a day, '' where none is chosen. */
  times: string[]
  /** The visit that hands over the keys. */
  hasHandover: boolean
  handoverDate: string
  handoverTime: string
  remarks?: ServiceRemarks
  mode?: ServiceMode
  added: AddedService[]
  notes: string
}

/** What the user pays less with. */
export interface Discounts {
  /** Nothing said yet, no card, the annual card, or count cards. */
  card: 'open' | 'none' | 'annual' | 'count'
  countCards: number[]
  credits: number[]
  /** At most one of each kind. */
  coupons: number[]
  /** The annual card spares the urgent fee. */
  isUrgentFree: boolean
}

/** Ids of sitters joined by ",": whom to ask first, and whom never to ask. */
export interface SitterChoiceLists {
  dispatch: string
  notdispatch: string
}

/**
 * What a page with a booking offers with `defineExpose` to the pages that it opens for parts of it. They read it there
 * and hand it back there: door codes must not stand in an address.
 */
export interface BookingOpener {
  readonly remarks: Partial<ServiceRemarks> | undefined
  readonly added: AddedUse[]
  servicesremark: (remarks: ServiceRemarks) => void
  goodsadded: (chosen: AddedService[]) => void
  getservicemode: (mode: ServiceMode) => void
  /** `type` 1 for whom to ask first, 0 for whom never to ask. */
  chooseCourier: (chosen: { type: 0 | 1; list: string }) => void
}

/** A chosen service as the booking pages receive it. What has no value is left out. */
export interface BookingDraft extends Pick<
  ServiceGoods,
  | 'spec_type'
  | 'handover'
  | 'doorprice'
  | 'morepet'
  | 'yearcard'
  | 'discount'
  | 'category'
  | 'title'
  | 'doorfrequency'
  | 'petpopulation'
  | 'petpopulationlimit'
  | 'cleaningcare'
> {
  goods_id: number
  /** Of one day, and of all of them. The booking page asks the server again. */
  price: string | undefined
  sum: string
  /** 0 for a service with one price. */
  sku_id: number | undefined
  sku: Partial<ServiceSku>
  /** Days, or pieces of a card. */
  number: number
  image: string
  /** Visits a day. */
  doorfrequencyNum: number
  orderdata: object
}

/** The same for a service that is added to an order. */
export type AdditionalDraft = Omit<
  BookingDraft,
  'doorfrequency' | 'doorfrequencyNum' | 'petpopulation' | 'petpopulationlimit'
> &
  Pick<ServiceGoods, 'additionalservicesid'>
