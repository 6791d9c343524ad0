import { paged } from './common'
import { list, needed, number, optional, record, text, type Read } from './reader'
import { MoneyLogEntry } from './wallet'

/** The link by which the user invites friends. */
export const Invitation = record({
  /** Stands in shared links as `s`. */
  encryptId: text,
  url: needed(text),
})
export interface Invitation extends Read<typeof Invitation> {}

/** Path of the picture of a QR code that holds the link. */
export const InviteCode = record({ url: needed(text) })
export interface InviteCode extends Read<typeof InviteCode> {}

/** What the user has earned by a friend's order. */
export const ReferralEarning = record({
  id: optional(number),
  title: text,
  price: text,
  ordertime_text: text,
  /** Where the money comes from, in words. */
  type_text: text,
  user: record({ avatar: text }),
  /** The bill by which it reached the balance. */
  moneylog: optional(MoneyLogEntry),
})
export interface ReferralEarning extends Read<typeof ReferralEarning> {}

export const ReferralIncome = record({
  /** The sum of all earnings. */
  income: optional(text),
  list: paged(ReferralEarning),
})
export interface ReferralIncome extends Read<typeof ReferralIncome> {}

export const ReferralRanking = record({
  /** `user` is missing for somebody who has left. */
  list: list(record({ tprice: text, user: optional(record({ avatar: text, nickname: text })) })),
  /** The user's own place. */
  rankNum: number,
})
export interface ReferralRanking extends Read<typeof ReferralRanking> {}
