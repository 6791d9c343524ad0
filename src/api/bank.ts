import { $api } from '@/common/request/request'
import type { FilledAccount, PayoutAccount } from '@/types/bank'

/** The accounts that the user's withdrawals are paid to. */

export const getPayoutAccounts = () =>
  $api.post<PayoutAccount[]>({ url: '/v1/vururada/pay/getPayAccount', shape: 'list' })

export const addPayoutAccount = (account: FilledAccount) =>
  $api.post<unknown>({ url: '/v1/vururada/pay/addPayAccount', data: { ...account } })

export const editPayoutAccount = (account: FilledAccount) =>
  $api.post<unknown>({ url: '/v1/vururada/pay/editPayAccount', data: { ...account } })

export const deletePayoutAccount = (ids: number) =>
  $api.get<unknown>({ url: '/v1/vururada/pay/delPayAccount', data: { ids } })
