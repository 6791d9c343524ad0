import { $api } from '@/common/request/request'
import { paged, type Id } from '@/types/common'
import { boolean, list, number, orDefault, record } from '@/types/reader'
import {
  RefundLogEntry,
  RefundPreview,
  ServiceRefund,
  VisitRefund,
  type RefundApplication,
  type RefundEdit,
} from '@/types/refund'

const urlOf = (name: string) => `/v1/rededa.store.order.refund/${name}`

/** Returns the user's refunds. `order_type` has the types of the orders, joined by ",". */
export const getRefunds = (order_type: string, page: number) =>
  $api.get({ url: urlOf('refundlist'), reads: paged(ServiceRefund), data: { page, order_type } })

export const getRefund = (id: Id) =>
  $api.get({ url: '/v2/rededa.store.order.refund/getrefundinfo', reads: ServiceRefund, data: { id } })

export const getVisitRefund = (servicechedule_id: Id) =>
  $api.get({
    url: '/v2/rededa.store.order.refund/getRefundDetailByServicecheduleId',
    reads: VisitRefund,
    data: { servicechedule_id },
  })

export const getRefundLog = (id: Id) =>
  $api.get({ url: urlOf('getrefundlog'), reads: list(RefundLogEntry), data: { id } })

/** Returns the expected result of an application. */
export const previewRefund = (application: RefundApplication) =>
  $api.post({ url: urlOf('calculatePriceBeforeRefund'), reads: RefundPreview, data: { ...application } })

/** Returns whether a free cancellation of the annual card can be used for the refund. */
export const canUseAnnualCard = async ({ order_id, goods, isyearcard, servicecheduleid }: RefundApplication) =>
  (
    await $api.post({
      url: urlOf('getOrderRefundNum'),
      reads: record({ isUserCard: boolean }),
      data: { order_id, goods, isyearcard, oldtype: 1, servicecheduleid },
    })
  ).isUserCard

/** Applies for a refund. An empty response is a success, too: only pages of a single visit need the `refund_id`. */
export const applyForRefund = (application: RefundApplication) =>
  $api.post({ url: urlOf('addapply'), reads: orDefault(record({ refund_id: number })), data: { ...application } })

export const editRefund = (refund: RefundEdit) => $api.post({ url: urlOf('editrefund'), data: { ...refund } })

export const closeRefund = (id: Id) => $api.get({ url: urlOf('closerefund'), data: { id } })
