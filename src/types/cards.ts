import { list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** Ids, which may come as a list, as a text joined by "," or as a single number. */
export const Ids: Reader<number[]> = {
  ...list(number),
  read: (given) => list(number).read(String(given ?? '').split(',')),
}

/** The `yearcard` of a service, which says whether it is booked, or bought as a card. */
export const CardKind = { None: 0, Annual: 1, Count: 2 } as const
export type CardKind = (typeof CardKind)[keyof typeof CardKind]

/** What the annual card leaves free in its year: cancellations and urgent bookings. */
const Allowance = { refundnum: number, urgentnum: number }

/** Id of the service that is bought to get an annual card. */
export const ANNUAL_CARD_GOODS = 32

/** The user's annual VIP card. */
export const AnnualCard = record({
  id: needed(number),
  /** Fraction of the price that is still paid, for example 0.9. */
  discount: number,
  endtime_text: text,
  /** Label of the card's allowance. */
  total_num_name: text,
  ...Allowance,
})
export interface AnnualCard extends Read<typeof AnnualCard> {}

/** Visits of given services, paid in advance. */
export const CountCard = record({
  id: needed(number),
  title: text,
  goods_id: number,
  /** Variants that the card covers. */
  goods_sku_id: Ids,
  /** Pets served on each visit. */
  petnum: number,
  /** Visits left. */
  num: number,
  total_num_name: text,
  left_num_name: text,
  starttime_text: text,
  endtime_text: text,
  /** Level of the cities where it can be used. */
  level: number,
})
export interface CountCard extends Read<typeof CountCard> {}

/** A booking that a count card has paid. */
export const CountCardUse = record({
  title: text,
  /** Visits taken. */
  doorfrequency: number,
  /** 1: some of them were given back. */
  status: number,
  refunddoorfrequency: number,
  createtime_text: text,
})
export interface CountCardUse extends Read<typeof CountCardUse> {}

/** How the refund of a credit stands. */
export const CreditRefund = { None: 0, Done: 1, Running: 2 } as const

/** A paid visit that a refund gave back as a credit. */
export const ServiceCredit = record({
  id: needed(number),
  /** 0 when the service is no longer sold. */
  goods_id: number,
  goods_sku_id: Ids,
  level: number,
  /** A credit without it isn't listed. */
  goods: optional(record({ title: text, difference: text })),
  priceTotal: text,
  order: record({ pet_num: number }),
  createtime_text: text,
  expirationtime_text: text,
  /** `CreditRefund`. An unknown value is taken for `None`. */
  successfailure: number,
})
export interface ServiceCredit extends Read<typeof ServiceCredit> {}

/** The annual card's part of the card summary. */
export const AnnualCardSummary = record({ content: list(record(Allowance)) })
export interface AnnualCardSummary extends Read<typeof AnnualCardSummary> {}
