import { $api } from '@/common/request/request'
import type { CashbackOrderRow, OrderCashback } from '@/types/cashback'
import type { PagedResult } from '@/types/common'

const of = (call: string) => `/v1.rededa.operationaltools.sharecoupon/${call}`

/** Lets a paid order take part in the cashback activity. */
export const registerOrderCashback = (order_id: string) =>
  $api.post<unknown>({ url: of('orderReturn'), data: { order_id } })

/** What orders will bring back once they are done. */
export const getPendingCashback = () => $api.post<string>({ url: of('cashbackstay') })

export const getOrderCashback = (order_id: string) =>
  $api.get<OrderCashback>({
    url: of('detail'),
    shape: ['id', 'userlist[]'],
    data: { id: '', order_id, platform: 0, env_version: 'release' },
  })

/** It reaches the balance when the order is done. */
export const takeCashback = (id: number) => $api.post<unknown>({ url: of('orderReturnReceive'), data: { id } })

export const getCashbackOrders = (page: number) =>
  $api.post<PagedResult<CashbackOrderRow>>({
    url: of('getOrderCashback'),
    shape: 'page',
    data: { sort: '', order: '', page, type: 1 },
  })
