/*
 * Covers a refund from the price limit and the application, through listing, editing and returning
 * the parcel, to closing or escalating it. The limit and the application take the same data, while
 * the later calls that act on one refund find it by its `id`.
 */
import { $api } from '@/common/request/request'
import { paged, type Id } from '@/types/common'
import {
  GoodsRefund,
  type GoodsRefundApplication,
  type GoodsRefundInput,
  type ReturnedParcel,
} from '@/types/goods-refund'
import { list, needed, number } from '@/types/reader'
import { RefundLogEntry } from '@/types/refund'

/** Refunds of shops' goods that were bought in a group. */

/** Returns the maximum refund for the order line. */
export const getGoodsRefundLimit = (application: GoodsRefundApplication) =>
  $api.post({
    url: '/v1/rededa.store.order.refund/calculatePriceBeforeRefund',
    reads: needed(number),
    data: { ...application },
  })

/**
 * Takes the same object as `getGoodsRefundLimit`, so a limit stays valid only while the
 * application it was calculated from is unchanged.
 */
export const applyForGoodsRefund = (application: GoodsRefundApplication) =>
  $api.post({ url: '/v1/rededa.store.order.refund/addapply', data: { ...application } })

export const getGoodsRefunds = (page: number) =>
  $api.post({ url: '/v1/vururada/refund/refundList', reads: paged(GoodsRefund), data: { page } })

export const getGoodsRefund = (id: Id | undefined) =>
  $api.get({ url: '/v1/vururada/refund/getRefundInfo', reads: GoodsRefund, data: { id } })

/* These two GET requests change the refund. They must not be retried automatically. */
export const closeGoodsRefund = (id: Id) => $api.get({ url: '/v1/vururada/refund/closeRefund', data: { id } })
export const escalateGoodsRefund = (id: Id) => $api.get({ url: '/v1/vururada/refund/arbitrationRefund', data: { id } })

/**
 * The `id` is merged with the parcel's fields into one flat object, so the parcel must not have an
 * `id` of its own.
 */
export const returnGoods = (parcel: ReturnedParcel & { id: Id }) =>
  $api.post({ url: '/v1/vururada/refund/toExpress', data: { ...parcel } })

/**
 * Unlike the other calls that change a refund, this one parses the answer, as a number.
 */
export const editGoodsRefund = (refund: GoodsRefundInput & { id: number; price: string }) =>
  $api.post({ url: '/v1/vururada/refund/editRefund', reads: number, data: { ...refund } })

export const getGoodsRefundLog = (id: Id) =>
  $api.get({ url: '/v1/vururada/refund/getRefundLog', reads: list(RefundLogEntry), data: { id } })
