import type { PagedResult } from './common'
import type { MoneyLogEntry } from './wallet'

/** What the user brings friends with. */
export interface Invitation {
  /** Stands in shared links as `s`. */
  encryptId: number | string
  /** The link. */
  url: string
}

/** What a friend's order has brought. */
export interface ReferralEarning {
  id: number
  title: string
  price: string
  ordertime_text: string
  /** Where it comes from, in words. */
  type_text: string
  user: { avatar: string } | null
  /** The bill by which it reached the balance. */
  moneylog: MoneyLogEntry | null
}

export interface ReferralIncome {
  /** All of it so far. */
  income: string
  list: PagedResult<ReferralEarning>
}

export interface ReferralRanking {
  /** Nobody stands in the place of a user who has left. */
  list: { tprice: string; user: { avatar: string; nickname: string } | null }[]
  /** The user's own place. */
  rankNum: number
}
