import { paged } from './common'
import { list, needed, number, optional, record, text, type Read } from './reader'
import { MoneyLogEntry } from './wallet'

/** The user's link to invite friends. */
export const Invitation = record({
  /** The query parameter `s` of shared links. */
  encryptId: text,
  url: needed(text),
})
export interface Invitation extends Read<typeof Invitation> {}

/** Path of a picture with the link as a QR code. */
export const InviteCode = record({ url: needed(text) })
export interface InviteCode extends Read<typeof InviteCode> {}

/** The user's earnings from a friend's order. */
export const ReferralEarning = record({
  id: optional(number),
  title: text,
  price: text,
  ordertime_text: text,
  /** Description of the source of the money. */
  type_text: text,
  user: record({ avatar: text }),
  /** The payment to the balance. */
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
  /** `user` is missing if the account is closed. */
  list: list(record({ tprice: text, user: optional(record({ avatar: text, nickname: text })) })),
  /** The user's own rank. */
  rankNum: number,
})
export interface ReferralRanking extends Read<typeof ReferralRanking> {}
