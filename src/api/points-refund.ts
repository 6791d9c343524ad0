/*
 * Covers a points shop refund from the form and application to the log and the return parcel. Most
 * calls pass their input straight on, while the log and the parcel are reshaped into
 * `RefundLogEntry` and `TrackedParcel`, types that don't belong to the points shop. The parcel
 * takes two requests in a fixed order, because the second needs the id found by the first.
 */
import { $api } from '@/common/request/request'
import { paged, type Id } from '@/types/common'
import { ParcelCarrier, type GoodsRefundInput } from '@/types/goods-refund'
import { TrackingNode, type TrackedParcel } from '@/types/logistics'
import {
  PointsRefund,
  PointsRefundForm,
  PointsRefundStep,
  ReturnShipmentInfo,
  type PointsRefundApplication,
  type ReturnShipment,
} from '@/types/points-refund'
import { list, needed, number, read, record } from '@/types/reader'
import type { RefundLogEntry } from '@/types/refund'

/** Refunds of the points shop. */

export const getPointsRefundForm = () =>
  $api.get({ url: '/v1/rededa.integral.refund/getRefundFormData', reads: PointsRefundForm })

export const applyForPointsRefund = (application: PointsRefundApplication) =>
  $api.post({ url: '/v1/rededa.integral.refund/applyRefund', data: { ...application } })

export const getPointsRefund = (id: Id | undefined) =>
  $api.get({ url: '/v1/rededa.integral.refund/detail', reads: PointsRefund, data: { id } })

export const closePointsRefund = (id: Id) => $api.post({ url: '/v1/rededa.integral.refund/closeRefund', data: { id } })

/** Asks the platform to decide after the shop has refused a refund. */
export const escalatePointsRefund = (id: Id) =>
  $api.get({ url: '/v1/rededa.store.order.refund/arbitrationrefund', data: { id } })

export const editPointsRefund = (refund: GoodsRefundInput & { id: number }) =>
  $api.post({ url: '/v1/rededa.integral.refund/editRefund', data: { ...refund } })

export const getPointsRefundLog = async (id: Id): Promise<RefundLogEntry[]> => {
  const steps = await $api.get({
    url: '/v1/rededa.integral.refundrecord/list',
    reads: list(PointsRefundStep),
    data: { id },
  })
  // `user` is taken out of the step and replaced by two flat fields. They come after the spread,
  // so they win over fields of the same name in the step.
  return steps.map(({ user, ...step }) => ({ ...step, name: user.nickname, avatar: user.chatavatar }))
}

/**
 * The trace arrives as JSON text inside the response, so it needs its own parsing and reading.
 */
function nodesOf(trace: string): TrackingNode[] {
  try {
    // An empty trace is parsed as "[]", which gives no nodes.
    return read(list(TrackingNode), JSON.parse(trace || '[]')) ?? []
  } catch {
    // Malformed JSON costs only the nodes: the caller still gets the parcel, with an empty trace.
    return []
  }
}

/** Returns the parcel with the returned goods of an order, or `undefined` until the user has submitted its number. */
export async function getReturnShipment(order_id: Id): Promise<TrackedParcel | undefined> {
  const { data } = await $api.get({
    url: '/v1/rededa.integral.express/index',
    reads: paged(record({ id: needed(number) })),
    data: { order_id, express_no: '', page: '' },
  })
  const [first] = data
  // An empty list means there is no id to ask for, so the second request is skipped.
  if (!first) return undefined
  // `mobile` and `data` are renamed here and thereby kept out of `parcel`, so the result has them
  // only as `tel` and `trace`.
  const {
    mobile: tel,
    data: trace,
    ...parcel
  } = await $api.get({
    url: '/v1/rededa.integral.express/detail',
    reads: ReturnShipmentInfo,
    data: { id: first.id },
  })
  return { ...parcel, tel, trace: nodesOf(trace) }
}

export const reportReturnShipment = (shipment: ReturnShipment) =>
  $api.post({ url: '/v1/rededa.integral.express/applyExpress', data: { ...shipment, istest: 1 } })

/**
 * Asks for up to 400 carriers at once, without a page number.
 */
export const getParcelCarriers = () =>
  $api.get({
    url: '/v1/rededa.logistics/list',
    reads: list(ParcelCarrier),
    data: { limit: 400, sort: 'weigh', order: 'desc' },
  })
