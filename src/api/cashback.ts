import { $api } from '@/common/request/request'
import { CashbackOrderRow, OrderCashback } from '@/types/cashback'
import { paged } from '@/types/common'
import { amount } from '@/types/reader'

const urlOf = (call: string) => `/v1.rededa.operationaltools.sharecoupon/${call}`

/** Lets a paid order take part in the cashback activity. */
export const registerOrderCashback = (order_id: string) => $api.post({ url: urlOf('orderReturn'), data: { order_id } })

/** The whole cashback that hasn't reached the balance yet. */
export const getPendingCashback = () => $api.post({ url: urlOf('cashbackstay'), reads: amount })

export const getOrderCashback = (order_id: string) =>
  $api.get({
    url: urlOf('detail'),
    reads: OrderCashback,
    data: { id: '', order_id, platform: 0, env_version: 'release' },
  })

/** Takes the cashback, which reaches the balance when the order is done. */
export const takeCashback = (id: number) => $api.post({ url: urlOf('orderReturnReceive'), data: { id } })

export const getCashbackOrders = (page: number) =>
  $api.post({
    url: urlOf('getOrderCashback'),
    reads: paged(CashbackOrderRow),
    data: { sort: '', order: '', page, type: 1 },
  })
