/*
 * Lists, adds, changes and deletes the accounts for withdrawals. Only the list has a reader; the
 * other calls return no account, so the list has to be loaded again to see their effect.
 */
import { $api } from '@/common/request/request'
import { PayoutAccount, type FilledAccount } from '@/types/bank'
import { list } from '@/types/reader'

/** The bank and payment accounts that receive the user's withdrawals. */

export const getPayoutAccounts = () => $api.post({ url: '/v1/vururada/pay/getPayAccount', reads: list(PayoutAccount) })

export const addPayoutAccount = (account: FilledAccount) =>
  $api.post({ url: '/v1/vururada/pay/addPayAccount', data: { ...account } })

export const editPayoutAccount = (account: FilledAccount) =>
  $api.post({ url: '/v1/vururada/pay/editPayAccount', data: { ...account } })

/**
 * Takes a single id, although the request field is called `ids`.
 */
export const deletePayoutAccount = (ids: number) => $api.get({ url: '/v1/vururada/pay/delPayAccount', data: { ids } })
