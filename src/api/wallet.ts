import { $api } from '@/common/request/request'
import { $validate } from '@/common/validate'
import type { PagedResult } from '@/types/common'
import type { MoneyLogEntry } from '@/types/wallet'

/** The user's balance, and what has changed it. */

export async function getBalance(): Promise<string> {
  const balance = await $api.post<string>({ url: '/v1/vururada/pay/getBalance' })
  return $validate.isNumber(balance) ? balance : Promise.reject(new Error('The answer is no balance'))
}

export const getBills = (page: number) =>
  $api.post<PagedResult<MoneyLogEntry>>({ url: '/v1/vururada/pay/moneyLog', data: { page } })
