/** An account of the user's that withdrawals are paid to. */
export interface PayoutAccount {
  id: number
  user_id: number
  /** "ALIPAY", "WECHAT" or the code of a bank. */
  bankCode: string
  bankName: string
  /** Number of a bank card, or name of the account. */
  cardCode: string
  /** Of a bank card: 0 debit, 1 credit. */
  cardType: number
  /** The holder's name. */
  username: string
  mobile: string
}

/** An account as its form gives it; one that is new has no id yet. */
export type FilledAccount = Omit<PayoutAccount, 'id' | 'user_id' | 'cardType'> & Partial<PayoutAccount>
