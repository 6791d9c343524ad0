import type { ServiceGoods, ServiceSku } from './catalogue'

/** What is ordered: one group with one line for a booking, several for the cart. */
export interface OrderLines {
  lists: { products: { goods_id: number; number: number; sku_id: number | ''; petnum: number | '' }[] }[]
  address_id: number
}

/** The submission of a booking. Lists travel as texts joined by ",". */
export interface ServiceOrderRequest {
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
  numcard: number | ''
  orderrefundtempid: string
  couponid: string
  /** Door codes and where the key lies: only for the server, never for storage or an address. */
  keydetails: string
  priorityuserid: string | number[]
  dispatchuserid: string | number[]
  servicemode: number | ''
  usetools: number | ''
  isyearcard: 0 | 1
  /** The remarks bring keys of their own. */
  [remark: string]: unknown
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
