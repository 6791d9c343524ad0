import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { GoodsRefund, GoodsRefundApplication, SaidOfGoods } from '@/types/goods-refund'
import type { RefundLogEntry } from '@/types/refund'

/** Refunds of shops' goods that were bought in a group. */

type Id = number | string

/** The most that the line can bring back. */
export const getGoodsRefundLimit = async (application: GoodsRefundApplication) =>
  Number(
    await $api.post<string>({
      url: '/v1/rededa.store.order.refund/calculatePriceBeforeRefund',
      data: { ...application },
    }),
  )

export const applyForGoodsRefund = (application: GoodsRefundApplication) =>
  $api.post({ url: '/v1/rededa.store.order.refund/addapply', data: { ...application } })

export const getGoodsRefunds = (page: number) =>
  $api.post<PagedResult<GoodsRefund>>({ url: '/v1/vururada/refund/refundList', shape: 'page', data: { page } })

export const getGoodsRefund = (id: Id | undefined) =>
  $api.get<GoodsRefund>({
    url: '/v1/vururada/refund/getRefundInfo',
    shape: ['id', 'state', 'goods', 'images[]', 'kuaidi[]'],
    data: { id },
  })

/** These two GETs change the refund, and are never repeated by themselves. */
export const closeGoodsRefund = (id: Id) => $api.get({ url: '/v1/vururada/refund/closeRefund', data: { id } })
export const askPlatform = (id: Id) => $api.get({ url: '/v1/vururada/refund/arbitrationRefund', data: { id } })

/** `express_name` is the carrier's code. */
export const returnGoods = (parcel: { id: Id; express_no: string; express_name: string }) =>
  $api.post<number>({ url: '/v1/vururada/refund/toExpress', data: { ...parcel } })

export const editGoodsRefund = (refund: SaidOfGoods & { id: number; price: string }) =>
  $api.post<number>({ url: '/v1/vururada/refund/editRefund', data: { ...refund } })

export const getGoodsRefundLog = (id: Id) =>
  $api.get<RefundLogEntry[]>({ url: '/v1/vururada/refund/getRefundLog', shape: 'list', data: { id } })
