import { $api } from '@/common/request/request'

/** Lets a paid order take part in the cashback activity. */
export const registerOrderCashback = (order_id: string) =>
  $api.post<unknown>({ url: '/v1.rededa.operationaltools.sharecoupon/orderReturn', data: { order_id } })

/** What orders will bring back once they are done. */
export const getPendingCashback = () =>
  $api.post<string>({ url: '/v1.rededa.operationaltools.sharecoupon/cashbackstay' })
