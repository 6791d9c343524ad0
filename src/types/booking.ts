import { SavedAddress } from './address'
import type { AddedServiceCount } from './cart'
import { list, needed, number, optional, orDefault, record, text, type Read, type Reader } from './reader'
import type { ServiceGoods, ServiceSku } from './catalogue-goods'

/** What is ordered. A booking has one group with one line, the cart can have several. */
export interface OrderLines {
  lists: { products: { goods_id: number; number: number; sku_id: number | ''; petnum: number | '' }[] }[]
  address_id: number
}

/** Id of the chosen option; -1 if none is chosen. */
const ChosenOption: Reader<number> = { ...number, none: () => -1 }

/** How the sitter gets the key, and what the pets eat and drink. Pictures are joined by ",". */
export const ServiceRemarks = record({
  /** Door codes and the place of the key. They are sent to the server only, never stored or put into an address. */
  keydetails: text,
  keyhandovertype: ChosenOption,
  keyreturntype: ChosenOption,
  /** The user's own words if the chosen option is "其他". */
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

/** The options for each section of the remarks. */
export const RemarkOptions = record({ keyhandover: Options, keyreturn: Options, pettype: Options, watertype: Options })
export interface RemarkOptions extends Read<typeof RemarkOptions> {}

/** An additional service for each visit, with its price. */
export const AddedOffer = record({ id: needed(number), title: text, price: text })
export interface AddedOffer extends Read<typeof AddedOffer> {}

export interface AddedService extends AddedOffer {
  /** The chosen quantity. */
  number: number
}

const Modes = list(
  record({
    id: needed(number),
    name: text,
    tips: optional(text),
    /** Why this mode is recommended. */
    rec: optional(text),
  }),
)

/** The ways to carry out a service, and the tools for it. */
export const ServiceModeOptions = record({ servicemodeArr: Modes, usetoolsArr: Modes })
export interface ServiceModeOptions extends Read<typeof ServiceModeOptions> {}

/** Ids of the chosen options; 0 for none. */
export interface ServiceMode {
  servicemode: number
  usetools: number
}

/** The request that submits a booking. Lists are sent as texts joined by ",". */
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
  /** Ids of the preferred sitters, and of the excluded ones. */
  priorityuserid: string
  dispatchuserid: string
  servicemode: number | ''
  usetools: number | ''
  isyearcard: 0 | 1
}

/** The request that books a sitter's own service. It has no additional services and no discounts. */
export interface CourierOrderRequest
  extends
    Partial<ServiceRemarks>,
    Pick<ServiceOrderRequest, 'cityid' | 'pet_id' | 'servicedate' | 'doortime' | 'remarks'>,
    Record<'goodsaddedidjson' | 'yearcard' | 'isyearcard' | 'couponid' | 'servicemode' | 'usetools', ''> {
  goods_id: number
  address_id: number
  /** Number of days. */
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

/** The price of an order's line and its parts. Amounts that don't apply are 0 or empty. */
export const PriceDetail = record({
  /** The amount to pay, and the amount before cards and coupons. */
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
  /** One entry for each line of the order, in the same order. */
  list: list(orDefault(PriceDetail)),
  /** The total to pay, and the total before coupons. */
  priceList: record({ price_total: text, order_price_total: text }),
})
export interface PriceQuote extends Read<typeof PriceQuote> {}

/** A price quote for the pages, the same for all kinds of bookings. */
export interface BookingPrice {
  total: string
  beforeCoupons: string
  details: PriceDetail[]
}

/** The start of a booking. The token is valid for one order. */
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

/** The days chosen in the calendar. Dates are texts such as "2026-10-01". */
export interface CalendarPick {
  /** Whether today is one of the days. */
  istoday: boolean
  /** The chosen days in chronological order. */
  list: { date: string }[]
  /** The first chosen day, for pages that need only one. */
  date: string
}

/** What the user fills in for the visits of a booking. */
export interface VisitForm {
  /** Days of service, or the number of cards to buy. */
  days: number
  /** Number of pets, and their ids. */
  petnum: number
  pets: number[]
  /** Joined by ",". */
  dates: string
  /** The time of each visit of a day; '' until one is chosen. */
  times: string[]
  /** Whether an extra visit hands over the keys, and when. */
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
  /** Whether the user pays with a card: "open" until the user decides, then no card, the annual card or count cards. */
  card: 'open' | 'none' | 'annual' | 'count'
  countCards: number[]
  credits: number[]
  /** At most one amount coupon and one full-reduction coupon. */
  coupons: number[]
  /** Whether the annual card waives the urgent fee. */
  isUrgentFree: boolean
}

/** Ids of the preferred sitters, and of the excluded ones, each joined by ",". */
export interface SitterChoiceLists {
  dispatch: string
  notdispatch: string
}

/**
 * What a booking page exposes to the pages that edit a part of the booking. They read and return the values this way,
 * because door codes must not be part of an address.
 */
export interface BookingOpener {
  readonly remarks: Partial<ServiceRemarks> | undefined
  readonly added: AddedServiceCount[]
  servicesremark: (remarks: ServiceRemarks) => void
  goodsadded: (chosen: AddedService[]) => void
  getservicemode: (mode: ServiceMode) => void
  /** `type` is 1 for the preferred sitters, 0 for the excluded ones. */
  chooseCourier: (chosen: { type: 0 | 1; list: string }) => void
}

/** A chosen service for the booking pages. Fields without a value are left out. */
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
  /** The price of one day, and of all days. The booking page requests the current price. */
  price: string | undefined
  sum: string
  /** 0 for a service with one price. */
  sku_id: number | undefined
  sku: Partial<ServiceSku>
  /** Number of days, or of cards. */
  number: number
  image: string
  /** Visits per day. */
  doorfrequencyNum: number
  orderdata: object
}

/** A chosen service that is added to an existing order. */
export type AdditionalDraft = Omit<
  BookingDraft,
  'doorfrequency' | 'doorfrequencyNum' | 'petpopulation' | 'petpopulationlimit'
> &
  Pick<ServiceGoods, 'additionalservicesid'>
