import { SavedAddress } from './address'
import type { AddedUse } from './cart'
import { list, needed, number, optional, record, text, whole, type Read, type Reader } from './reader'
import type { ServiceGoods, ServiceSku } from './catalogue-goods'

/** What is ordered: one group with one line for a booking, several for the cart. */
export interface OrderLines {
  lists: { products: { goods_id: number; number: number; sku_id: number | ''; petnum: number | '' }[] }[]
  address_id: number
}

/** Id of a chosen option; -1 where nothing is chosen. */
const ChosenOption: Reader<number> = { ...number, none: () => -1 }

/** How the sitter gets in, and what the pets get. Pictures are joined by ",". */
export const ServiceRemarks = record({
  /** Door codes and where the key lies: only for the server, never for storage or an address. */
  keydetails: text,
  keyhandovertype: ChosenOption,
  keyreturntype: ChosenOption,
  /** In words, where the choice is "其他". */
  otherkeyhandover: optional(text),
  otherkeyreturn: optional(text),
  pettype: ChosenOption,
  petfeeding: text,
  petthumb: text,
  watertype: ChosenOption,
  waterfeeding: text,
  waterthumb: text,
})
export interface ServiceRemarks extends Read<typeof ServiceRemarks> {}

const Options = list(record({ id: needed(number), name: text }))

/** What the server offers for the remarks, by the name of their section. */
export const RemarkOptions = record({ keyhandover: Options, keyreturn: Options, pettype: Options, watertype: Options })
export interface RemarkOptions extends Read<typeof RemarkOptions> {}

/** A service that can be added to each visit, at its price. */
export const AddedOffer = record({ id: needed(number), title: text, price: text })
export interface AddedOffer extends Read<typeof AddedOffer> {}

export interface AddedService extends AddedOffer {
  /** How many times it is wanted. */
  number: number
}

const Modes = list(
  record({
    id: needed(number),
    name: text,
    tips: optional(text),
    /** Why it is recommended. */
    rec: optional(text),
  }),
)

/** How a service can be done, and with which tools. */
export const ServiceModeOptions = record({ servicemodeArr: Modes, usetoolsArr: Modes })
export interface ServiceModeOptions extends Read<typeof ServiceModeOptions> {}

/** Ids of the chosen options; 0 for nothing. */
export interface ServiceMode {
  servicemode: number
  usetools: number
}

/** The submission of a booking. Lists travel as texts joined by ",". */
export interface ServiceOrderRequest extends Partial<ServiceRemarks> {
  keydetails: string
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

/** The submission of a booking of a sitter's own service, which has no added services and no discounts. */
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

/** The part of a booking that its price depends on. */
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

/** What one line of an order costs, and why. An amount that doesn't apply is 0 or empty. */
export const PriceDetail = record({
  /** The amount to pay, and that amount before cards and coupons. */
  price: text,
  order_price: text,
  serviceprice: text,
  serviceurgentprice: text,
  doorserviceprice: text,
  doorserviceurgentprice: text,
  goodsaddedprice: text,
  discount_price: text,
  orderrefundtempprice: text,
  holidayprice: text,
})
export interface PriceDetail extends Read<typeof PriceDetail> {}

export const PriceQuote = record({
  /** An entry for each line of the order, in the same sequence. */
  list: list(whole(PriceDetail)),
  /** The whole amount to pay, and that amount before coupons. */
  priceList: record({ price_total: text, order_price_total: text }),
})
export interface PriceQuote extends Read<typeof PriceQuote> {}

/** A quote as pages show it, whichever of the server's forms the total stands in. */
export interface BookingPrice {
  total: string
  beforeCoupons: string
  details: PriceDetail[]
}

/** The server's permission to book a service once. */
export const Appointment = record({
  token: needed(text),
  orderData: record({
    products: optional(record({ thumb: text, title: text, sku: optional(record({ difference: list(text) })) })),
    sub_price: text,
  }),
  /** The user's default address. */
  addressData: optional(SavedAddress),
})
export interface Appointment extends Read<typeof Appointment> {}

/** What the calendar hands over. Dates are texts such as "2026-10-01". */
export interface CalendarPick {
  /** Today is among them. */
  istoday: boolean
  /** The chosen days, the first one first. */
  list: { date: string }[]
  /** The first of these days, for pages that ask for a single one. */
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

/** Cards, credits and coupons that lower the price. */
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
  /** The price of one day, and of all days. The booking page asks the server for it again. */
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

/** A chosen service that is added to an order of the user's. */
export type AdditionalDraft = Omit<
  BookingDraft,
  'doorfrequency' | 'doorfrequencyNum' | 'petpopulation' | 'petpopulationlimit'
> &
  Pick<ServiceGoods, 'additionalservicesid'>
