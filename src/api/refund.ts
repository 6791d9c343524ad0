import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type {
  RefundApplication,
  RefundBreakdown,
  RefundEdit,
  RefundPreview,
  ServiceRefund,
  RefundLogEntry,
} from '@/types/refund'

type Id = number | string

const call = (name: string) => `/v1/rededa.store.order.refund/${name}`

/** `order_type` names the types of the refunded orders, joined by ",". */
export const getRefunds = (order_type: string, page: number) =>
  $api.get<PagedResult<ServiceRefund>>({ url: call('refundlist'), shape: 'page', data: { page, order_type } })

export const getRefund = (id: Id) =>
  $api.get<ServiceRefund>({
    url: '/v2/rededa.store.order.refund/getrefundinfo',
    shape: ['id', 'state', 'images[]', 'newRefundInfo[]'],
    data: { id },
  })

/** The refund of one visit, with what that has brought of it. */
export const getVisitRefund = (servicechedule_id: Id) =>
  $api.get<RefundBreakdown & Partial<ServiceRefund>>({
    url: '/v2/rededa.store.order.refund/getRefundDetailByServicecheduleId',
    shape: ['newRefundInfo[]'],
    data: { servicechedule_id },
  })

export const getRefundLog = (id: Id) =>
  $api.get<RefundLogEntry[]>({ url: call('getrefundlog'), shape: 'list', data: { id } })

/** What the refund would bring that is asked for. */
export const previewRefund = (application: RefundApplication) =>
  $api.post<RefundPreview>({
    url: call('calculatePriceBeforeRefund'),
    shape: ['pricetotal'],
    data: { ...application },
  })

/** Whether the order can be given back with a free cancellation of the annual card. */
export const canUseAnnualCard = async ({ order_id, goods, isyearcard, servicecheduleid }: RefundApplication) =>
  (
    await $api.post<{ isUserCard: boolean }>({
      url: call('getOrderRefundNum'),
      data: { order_id, goods, isyearcard, oldtype: 1, servicecheduleid },
    })
  ).isUserCard

export const applyForRefund = (application: RefundApplication) =>
  $api.post<{ refund_id: number }>({ url: call('addapply'), shape: ['refund_id'], data: { ...application } })

/** Answers the refund's id. */
export const editRefund = (refund: RefundEdit) => $api.post<Id>({ url: call('editrefund'), data: { ...refund } })

export const closeRefund = (id: Id) => $api.get<unknown>({ url: call('closerefund'), data: { id } })
