/*
 * Seeds the payout accounts that users withdraw to, and picks out those of one user.
 */
import type { PayoutAccount } from '../../src/types/bank'
import { accountName } from '../../src/models/bank'
import { state } from '../base/world'

/**
 * `user_id` is fixed, so all seeded rows belong to user 1.
 */
const account = (id: number, bankCode: string, cardCode: string): PayoutAccount => ({
  id,
  user_id: 1,
  bankCode,
  bankName: accountName(bankCode),
  cardCode,
  cardType: 0,
  username: '林小满',
  mobile: '13800138000',
})

/** The users' accounts for withdrawals, newest first. */
export const payoutAccounts = state((): PayoutAccount[] => [
  account(3, 'ALIPAY', '13800138000'),
  account(2, 'CMB', '6225 8800 2026 0520'),
  account(1, 'WECHAT', 'xiaoman_0520'),
])

/**
 * Returns a new array in the same order, empty without matches; its rows are shared with the
 * state.
 */
export const payoutAccountsOf = (user: { id: number }) => payoutAccounts().filter(({ user_id }) => user_id === user.id)
