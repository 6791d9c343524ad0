import type { CardKind } from './cards'
import { ServiceGoodsRow } from './catalogue'
import { list, needed, number, openRecord, record, text, type Read, type Reader } from './reader'

/** A bookable variant of a service. The cart stores the record with all its fields. */
export const ServiceSku = openRecord({
  id: needed(number),
  /** The chosen item of each group in `spu`, in the same order. */
  difference: list(text),
  price: text,
  thumbnail: text,
  stock: number,
})
export interface ServiceSku extends Read<typeof ServiceSku> {}

const { id, icon, title, goods_price_min } = ServiceGoodsRow.fields

/** A service with all details for its page and for bookings. */
export const ServiceGoods = record({
  ...ServiceGoodsRow.fields,
  /** Text of the share card. */
  description: text,
  album: list(text),
  /** Pictures of the share card. If there are none, the album is used. */
  sharethumb: list(text),
  /** HTML. */
  servicecontent: text,
  /** Information for a first order as HTML; may be empty. */
  firstorderinfo: text,
  /** 1 if each variant has its own price, 0 if there is one price. */
  spec_type: number,
  price: text,
  /** The choices of the user before a booking, for example the number of visits per day. */
  spu: list(record({ id: number, name: text, item: list(record({ name: text })) })),
  sku: list(ServiceSku),
  goods_price_max: text,
  line_price_max: text,
  yearcard: number as Reader<CardKind>,
  /** 1 if the service is added to an existing order. */
  additionalservices: number,
  additionalservicesid: number,
  /** 1 for a pet transport. */
  istow: number,
  /** 1 if an extra visit to hand over the key can be booked for `doorprice`. */
  handover: number,
  doorprice: text,
  /** 0 if only one pet can be booked. */
  morepet: number,
  /** 1 if the price depends on the number of pets. `petpopulationlimit` is the maximum, 0 for no limit. */
  petpopulation: number,
  petpopulationlimit: number,
  /** 1 if several visits per day can be booked. */
  doorfrequency: number,
  cleaningcare: number,
  discount: number,
  similargoods: list(record({ id, icon, title, goods_price_min })),
})
export interface ServiceGoods extends Read<typeof ServiceGoods> {}

/** The status of a sitter's own service. Services of the platform use `ServiceStatus`. */
export const CourierServiceStatus = { Refused: 0, Bookable: 1, InReview: 2, OffShelf: 3 } as const
export type CourierServiceStatus = (typeof CourierServiceStatus)[keyof typeof CourierServiceStatus]

/** Services without a status are bookable. */
const Status = { ...number, none: () => CourierServiceStatus.Bookable } as Reader<CourierServiceStatus>

/** A service that a sitter offers independently of the platform's services. */
export const SitterGoods = record({
  ...ServiceGoods.fields,
  user_id: number,
  user: record({ avatar: text }),
  /** Description of the service area. */
  address: text,
  status: Status,
})
export interface SitterGoods extends Read<typeof SitterGoods> {}

/** A sitter's own service as lists show it. */
export const SitterGoodsRow = record({
  id,
  title,
  thumb: text,
  goods_price_min,
  status: Status,
})
export interface SitterGoodsRow extends Read<typeof SitterGoodsRow> {}
