import { $api } from '@/common/request/request'
import type { PayoutAccount } from '@/types/bank'
import { paymentResponse, type PayWay } from '@/types/cashier'
import { paged, pageOf } from '@/types/common'
import { list, optional, record, text, type Reader } from '@/types/reader'
import {
  BillOrder,
  BillRefund,
  BillTopUp,
  MoneyLogEntry,
  Payout,
  WithdrawalRecord,
  WithdrawInit,
  type MoneyLogType,
} from '@/types/wallet'
import { isPaymentApp } from '@/models/bank'

/** The user's balance: bills, top-ups and withdrawals. */

/** Returns a page of bills. An empty response is a failure, because the first page is used to check for payments. */
export const getBills = (page: number) =>
  $api.post({ url: '/v1/vururada/pay/moneyLog', reads: pageOf(MoneyLogEntry), data: { page } })

const readBillDetails =
  <Detail>(reads: Reader<Detail>) =>
  ({ service_ids: id, type }: MoneyLogEntry) =>
    $api.get({ url: '/v1/rededa.store.order.pay/details', reads, data: { id, type } })

/* Details of a bill. Each type of bill has its own record. */
export const getBillOrders = readBillDetails(list(BillOrder))
export const getBillTopUp = readBillDetails(BillTopUp)
export const getBillPayout = readBillDetails(Payout)
export const getBillRefund = readBillDetails(BillRefund)

/** Returns the initial data of a withdrawal. `bankCode` restricts the suggested account to one kind. */
export const startWithdrawal = (bankCode?: string) =>
  $api.post({
    url: '/v1/vururada/pay/initialWithdraw',
    reads: WithdrawInit,
    data: bankCode ? { bankCode } : undefined,
  })

/** Withdraws money to an account. Alipay and WeChat accounts have another call than bank accounts. */
export const withdraw = (money: number, { id: account_id, bankCode }: PayoutAccount) =>
  $api.post({
    // An empty response is a success, too.
    reads: optional(record({ msg: text })),
    ...(isPaymentApp(bankCode)
      ? { url: '/v1/rededa.store.order.pay/withdrawal', data: { money, account_id, method: '', code: '' } }
      : { url: '/v1/vururada/pay/withdraw', data: { money, account_id, code: '' } }),
  })

export const getWithdrawals = (page: number) =>
  $api.post({ url: '/v1/vururada/pay/withdrawLog', reads: paged(WithdrawalRecord), data: { page } })

export const getWithdrawal = (id: string | undefined) =>
  $api.get({ url: '/v1/rededa.user.withdraw/detail', reads: WithdrawalRecord, data: { id } })

export const topUp = ({ type, method }: PayWay, money: string) =>
  $api.post({
    url: '/v1/rededa.store.order.pay/userRecharge',
    reads: paymentResponse(method),
    data: { type, method, code: null, money, platform: 0 },
  })

/** Returns the id of the newest bill. Later bills have higher ids. */
export const getNewestBillId = async () => Math.max(0, ...(await getBills(1)).data.map(({ id }) => id))

/** Returns whether there is a bill with this amount that is newer than the bill `last`. */
export const hasBillSince = async (last: number, money: string | number, type?: MoneyLogType) =>
  (await getBills(1)).data.some(
    (bill) => bill.id > last && Number(bill.money) === Number(money) && (!type || bill.type === type),
  )
