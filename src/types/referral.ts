import { paged } from './common'
import { list, needed, number, optional, record, text, type Read } from './reader'
import { MoneyLogEntry } from './wallet'

/** What the user brings friends with. */
export const Invitation = record({
  /** Stands in shared links as `s`. */
  encryptId: text,
  /** The link. */
  url: needed(text),
})
export interface Invitation extends Read<typeof Invitation> {}

/** The path of the picture of a code that holds the link. */
export const InviteCode = record({ url: needed(text) })
export interface InviteCode extends Read<typeof InviteCode> {}

/** What a friend's order has brought. */
export const ReferralEarning = record({
  id: optional(number),
  title: text,
  price: text,
  ordertime_text: text,
  /** Where it comes from, in words. */
  type_text: text,
  user: record({ avatar: text }),
  /** The bill by which it reached the balance. */
  moneylog: optional(MoneyLogEntry),
})
export interface ReferralEarning extends Read<typeof ReferralEarning> {}

export const ReferralIncome = record({
  /** All of it so far. */
  income: optional(text),
  list: paged(ReferralEarning),
})
export interface ReferralIncome extends Read<typeof ReferralIncome> {}

export const ReferralRanking = record({
  /** Nobody stands in the place of a user who has left. */
  list: list(record({ tprice: text, user: optional(record({ avatar: text, nickname: text })) })),
  /** The user's own place. */
  rankNum: number,
})
export interface ReferralRanking extends Read<typeof ReferralRanking> {}
