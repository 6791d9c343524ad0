import { needed, number, record, text, type Read } from './reader'

/** An account of the user's that withdrawals are paid to. */
export const PayoutAccount = record({
  id: needed(number),
  user_id: number,
  /** "ALIPAY", "WECHAT" or the code of a bank. */
  bankCode: text,
  bankName: text,
  /** Number of a bank card, or name of the account. */
  cardCode: text,
  /** The kind of bank card: 0 debit, 1 credit. */
  cardType: number,
  /** The holder's name. */
  username: text,
  mobile: text,
})
export interface PayoutAccount extends Read<typeof PayoutAccount> {}

/** The withdrawal page offers this to the list of accounts, which sets the chosen one. */
export interface AccountReceiver {
  bankData: PayoutAccount
}

/** An account as its form gives it; one that is new has no id yet. */
export type FilledAccount = Omit<PayoutAccount, 'id' | 'user_id' | 'cardType'> & Partial<PayoutAccount>
