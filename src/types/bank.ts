import { needed, number, record, text, type Read } from './reader'

/** A bank or payment account that receives the user's withdrawals. */
export const PayoutAccount = record({
  id: needed(number),
  user_id: number,
  /** "ALIPAY", "WECHAT" or the code of a bank. */
  bankCode: text,
  bankName: text,
  /** Number of the bank card, or name of the payment account. */
  cardCode: text,
  /** The kind of bank card: 0 debit, 1 credit. */
  cardType: number,
  /** The holder's name. */
  username: text,
  mobile: text,
})
export interface PayoutAccount extends Read<typeof PayoutAccount> {}

/** The withdrawal page exposes this to the list of accounts, which sets it to the chosen account. */
export interface AccountReceiver {
  bankData: PayoutAccount
}

/** An account from the account form. A new account has no id. */
export type FilledAccount = Omit<PayoutAccount, 'id' | 'user_id' | 'cardType'> & Partial<PayoutAccount>
