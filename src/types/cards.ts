import { list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** A list of ids. The server may send a list, a text joined by "," or a single number. */
export const Ids: Reader<number[]> = {
  ...list(number),
  read: (given) => list(number).read(String(given ?? '').split(',')),
}

/** The `yearcard` of a service: a service to book, an annual card or a count card. */
export const CardKind = { None: 0, Annual: 1, Count: 2 } as const
export type CardKind = (typeof CardKind)[keyof typeof CardKind]

/** The free cancellations and free urgent bookings that are left on the annual card. */
const Allowance = { refundnum: number, urgentnum: number }

/** Id of the catalogue entry that sells the annual card. */
export const ANNUAL_CARD_GOODS = 32

/** The user's annual VIP card. */
export const AnnualCard = record({
  id: needed(number),
  /** Fraction of the price that the user pays, for example 0.9. */
  discount: number,
  endtime_text: text,
  /** Label of the card's allowance. */
  total_num_name: text,
  ...Allowance,
})
export interface AnnualCard extends Read<typeof AnnualCard> {}

/** A card with prepaid visits for certain services. */
export const CountCard = record({
  id: needed(number),
  title: text,
  goods_id: number,
  /** Ids of the variants that the card covers. */
  goods_sku_id: Ids,
  /** Pets served on each visit. */
  petnum: number,
  /** Visits left. */
  num: number,
  total_num_name: text,
  left_num_name: text,
  starttime_text: text,
  endtime_text: text,
  /** The card is valid in cities of this level. */
  level: number,
})
export interface CountCard extends Read<typeof CountCard> {}

/** A booking paid with a count card. */
export const CountCardUse = record({
  title: text,
  /** Number of visits used. */
  doorfrequency: number,
  /** 1 if some of the visits were refunded. */
  status: number,
  refunddoorfrequency: number,
  createtime_text: text,
})
export interface CountCardUse extends Read<typeof CountCardUse> {}

/** The state of a credit's refund. */
export const CreditRefund = { None: 0, Done: 1, Running: 2 } as const

/** A credit for one visit, from the refund of a paid visit. */
export const ServiceCredit = record({
  id: needed(number),
  /** 0 if the service is no longer sold. */
  goods_id: number,
  goods_sku_id: Ids,
  level: number,
  /** Credits without this record aren't listed. */
  goods: optional(record({ title: text, difference: text })),
  priceTotal: text,
  order: record({ pet_num: number }),
  createtime_text: text,
  expirationtime_text: text,
  /** A `CreditRefund`. Unknown values count as `None`. */
  successfailure: number,
})
export interface ServiceCredit extends Read<typeof ServiceCredit> {}

/** The annual card in the summary of the user's cards. */
export const AnnualCardSummary = record({ content: list(record(Allowance)) })
export interface AnnualCardSummary extends Read<typeof AnnualCardSummary> {}
