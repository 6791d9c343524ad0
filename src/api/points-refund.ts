import { $api } from '@/common/request/request'
import type { Carrier, SaidOfGoods } from '@/types/goods-refund'
import type { PagedResult } from '@/types/common'
import type { TrackedParcel, TrackingNode } from '@/types/logistics'
import type {
  PointsRefund,
  PointsRefundApplication,
  PointsRefundForm,
  ReturnShipment,
  ReturnShipmentInfo,
} from '@/types/points-refund'
import type { RefundLogEntry } from '@/types/refund'

/** Refunds of the points shop. */

type Id = number | string

export const getPointsRefundForm = () =>
  $api.get<PointsRefundForm>({
    url: '/v1/rededa.integral.refund/getRefundFormData',
    shape: ['expressType[]', 'shipType[]', 'noShipType[]', 'ship[]', 'noship[]'],
  })

export const applyForPointsRefund = (application: PointsRefundApplication) =>
  $api.post({ url: '/v1/rededa.integral.refund/applyRefund', data: { ...application } })

export const getPointsRefund = (id: Id | undefined) =>
  $api.get<PointsRefund>({ url: '/v1/rededa.integral.refund/detail', shape: ['id', 'state', 'order_id'], data: { id } })

export const closePointsRefund = (id: Id) => $api.post({ url: '/v1/rededa.integral.refund/closeRefund', data: { id } })

/** The shop has refused: the platform decides. */
export const judgePointsRefund = (id: Id) =>
  $api.get({ url: '/v1/rededa.store.order.refund/arbitrationrefund', data: { id } })

export const editPointsRefund = (refund: SaidOfGoods & { id: number }) =>
  $api.post({ url: '/v1/rededa.integral.refund/editRefund', data: { ...refund } })

export const getPointsRefundLog = async (id: Id): Promise<RefundLogEntry[]> => {
  const steps = await $api.get<
    (Omit<RefundLogEntry, 'name' | 'avatar'> & { user?: { nickname: string; chatavatar: string } })[]
  >({
    url: '/v1/rededa.integral.refundrecord/list',
    shape: 'list',
    data: { id },
  })
  return steps.map(({ user, ...step }) => ({ ...step, name: user?.nickname ?? '', avatar: user?.chatavatar ?? '' }))
}

function nodesOf(trace: string): TrackingNode[] {
  try {
    const nodes: unknown = JSON.parse(trace || '[]')
    return Array.isArray(nodes) ? nodes : []
  } catch {
    return []
  }
}

/** The parcel in which the goods of an order go back; none before it is reported. */
export async function getReturnShipment(order_id: Id): Promise<TrackedParcel | undefined> {
  const { data } = await $api.get<PagedResult<{ id: number }>>({
    url: '/v1/rededa.integral.express/index',
    shape: 'page',
    data: { order_id, express_no: '', page: '' },
  })
  const [first] = data
  if (!first) return undefined
  const {
    mobile: tel,
    data: trace,
    ...parcel
  } = await $api.get<ReturnShipmentInfo>({
    url: '/v1/rededa.integral.express/detail',
    shape: ['express_no'],
    data: { id: first.id },
  })
  return { ...parcel, tel, trace: nodesOf(trace) }
}

export const reportReturnShipment = (shipment: ReturnShipment) =>
  $api.post({ url: '/v1/rededa.integral.express/applyExpress', data: { ...shipment, istest: 1 } })

export const getCarriers = () =>
  $api.get<Carrier[]>({
    url: '/v1/rededa.logistics/list',
    shape: 'list',
    data: { limit: 400, sort: 'weigh', order: 'desc' },
  })
