import { $api } from '@/common/request/request'
import type { PayoutAccount } from '@/types/bank'
import type { PayWay } from '@/types/cashier'
import type { PagedResult } from '@/types/common'
import type { BillDetail, MoneyLogEntry, MoneyLogType, WithdrawalRecord, WithdrawInit } from '@/types/wallet'
import { isApp } from '@/models/bank'

/** The user's balance: what has changed it, and how it is paid out. */

export const getBills = (page: number) =>
  $api.post<PagedResult<MoneyLogEntry>>({ url: '/v1/vururada/pay/moneyLog', shape: 'page', data: { page } })

export const getBillDetail = ({ service_ids: id, type }: MoneyLogEntry) =>
  $api.get<BillDetail>({ url: '/v1/rededa.store.order.pay/details', data: { id, type } })

/** `bankCode` names the only kind of account that may be proposed. */
export const startWithdrawal = (bankCode?: string) =>
  $api.post<WithdrawInit>({
    url: '/v1/vururada/pay/initialWithdraw',
    shape: ['money', 'servicefee'],
    data: bankCode ? { bankCode } : undefined,
  })

/** Apps are paid in another way than banks. */
export const withdraw = (money: number, { id: account_id, bankCode }: PayoutAccount) =>
  $api.post<{ msg?: string }>(
    isApp(bankCode)
      ? { url: '/v1/rededa.store.order.pay/withdrawal', data: { money, account_id, method: '', code: '' } }
      : { url: '/v1/vururada/pay/withdraw', data: { money, account_id, code: '' } },
  )

export const getWithdrawals = (page: number) =>
  $api.post<PagedResult<WithdrawalRecord>>({ url: '/v1/vururada/pay/withdrawLog', data: { page } })

export const getWithdrawal = (id: string | undefined) =>
  $api.get<WithdrawalRecord>({ url: '/v1/rededa.user.withdraw/detail', shape: ['status', 'money'], data: { id } })

/** Answers what the payment service needs: an order text, or what a QR code is to say. */
export const topUp = ({ type, method }: PayWay, money: string) =>
  $api.post<string>({
    url: '/v1/rededa.store.order.pay/userRecharge',
    data: { type, method, code: null, money, platform: 0 },
  })

/** The number of the newest bill: any change of the balance after it has a higher one. */
export const getLastBill = async () => Math.max(0, ...(await getBills(1)).data.map(({ id }) => id))

/** Whether the balance has changed by this amount since that bill. */
export const hasBillSince = async (last: number, money: string | number, type?: MoneyLogType) =>
  (await getBills(1)).data.some(
    (bill) => bill.id > last && Number(bill.money) === Number(money) && (!type || bill.type === type),
  )
