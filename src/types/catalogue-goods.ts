import type { CardKind } from './cards'
import { ServiceGoodsRow } from './catalogue'
import { list, needed, number, openRecord, record, text, type Read, type Reader } from './reader'

/** A combination of choices that can be booked. The cart keeps the whole record. */
export const ServiceSku = openRecord({
  id: needed(number),
  /** The chosen item of each group, in the order of the groups. */
  difference: list(text),
  price: text,
  thumbnail: text,
  stock: number,
})
export interface ServiceSku extends Read<typeof ServiceSku> {}

const { id, icon, title, goods_price_min } = ServiceGoodsRow.fields

/** A service with everything that its own page and a booking need. */
export const ServiceGoods = record({
  ...ServiceGoodsRow.fields,
  /** Text of the share card. */
  description: text,
  album: list(text),
  /** Pictures of the share card; without any the album serves. */
  sharethumb: list(text),
  /** HTML. */
  servicecontent: text,
  /** HTML for a first order; may be empty. */
  firstorderinfo: text,
  /** 1: each variant has its price; 0: one price. */
  spec_type: number,
  price: text,
  /** What the user chooses before booking, for example how many visits a day. */
  spu: list(record({ id: number, name: text, item: list(record({ name: text })) })),
  sku: list(ServiceSku),
  goods_price_max: text,
  line_price_max: text,
  yearcard: number as Reader<CardKind>,
  /** 1: booked onto an order that the user already has. */
  additionalservices: number,
  additionalservicesid: number,
  /** 1: pet transport. */
  istow: number,
  /** 1: a visit to hand over the key can be booked, at `doorprice`. */
  handover: number,
  doorprice: text,
  /** 0: one pet only. */
  morepet: number,
  /** 1: the price depends on the number of pets, up to `petpopulationlimit` (0 for no limit). */
  petpopulation: number,
  petpopulationlimit: number,
  /** 1: several visits a day. */
  doorfrequency: number,
  cleaningcare: number,
  discount: number,
  similargoods: list(record({ id, icon, title, goods_price_min })),
})
export interface ServiceGoods extends Read<typeof ServiceGoods> {}

/** How a sitter's own service stands. Services of the platform have `ServiceStatus`. */
export const CourierServiceStatus = { Refused: 0, Bookable: 1, InReview: 2, OffShelf: 3 } as const
export type CourierServiceStatus = (typeof CourierServiceStatus)[keyof typeof CourierServiceStatus]

/** Without a status a service can be booked. */
const Status = { ...number, none: () => CourierServiceStatus.Bookable } as Reader<CourierServiceStatus>

/** A service that a sitter offers in his or her own name. */
export const SitterGoods = record({
  ...ServiceGoods.fields,
  user_id: number,
  user: record({ avatar: text }),
  /** The area served, in words. */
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
