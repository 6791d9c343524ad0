import { $api } from '@/common/request/request'
import { CashbackOrderRow, OrderCashback } from '@/types/cashback'
import { paged } from '@/types/common'
import { amount } from '@/types/reader'

const urlOf = (call: string) => `/v1.rededa.operationaltools.sharecoupon/${call}`

/** Registers a paid order for the cashback activity. */
export const registerOrderCashback = (order_id: string) => $api.post({ url: urlOf('orderReturn'), data: { order_id } })

/** Returns the total cashback that hasn't been paid to the balance yet. */
export const getPendingCashback = () => $api.post({ url: urlOf('cashbackstay'), reads: amount })

export const getOrderCashback = (order_id: string) =>
  $api.get({
    url: urlOf('detail'),
    reads: OrderCashback,
    data: { id: '', order_id, platform: 0, env_version: 'release' },
  })

/** Claims the cashback. It is paid to the balance once the order is completed. */
export const claimCashback = (id: number) => $api.post({ url: urlOf('orderReturnReceive'), data: { id } })

export const getCashbackOrders = (page: number) =>
  $api.post({
    url: urlOf('getOrderCashback'),
    reads: paged(CashbackOrderRow),
    data: { sort: '', order: '', page, type: 1 },
  })
