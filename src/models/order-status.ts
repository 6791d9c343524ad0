import { DAY, HOUR, MINUTE } from '@/common/time'
import { serverTime } from '@/platform/clock'
import { CourierCancelState } from '@/types/dispute'
import { OrderState, OrderType, type OrderLineRefundStatus, type ServiceOrder } from '@/types/order'
import { RefundState } from '@/types/refund'
import { VisitStatus, type ServiceScheduleEntry } from '@/types/visit'
import { disputePages } from './dispute-pages'

/** Texts for the state of an order. `now` is in ms. */

function timeLeft(deadline: number, ending: string, now: number): string {
  const left = deadline - Math.floor(now / 1000)
  const [days, hours, minutes] = [left / DAY, (left % DAY) / HOUR, (left % HOUR) / MINUTE].map(Math.floor)
  if (days! > 0) return `还剩${days}天${hours}小时${minutes}分${ending}`
  if (hours! > 0) return `还剩${hours}时${minutes}分${ending}`
  return minutes! > 0 ? `还剩${minutes}分${ending}` : ''
}

/** Returns what will happen to the order automatically, and when. `hoursToPay` is 0 if unpaid orders stay open. */
export function deadlineText(order: ServiceOrder, hoursToPay: number, now = serverTime()): string {
  const { state, createtime, delivertime, taketime, config } = order
  if (!state) return '剩余时间0'
  switch (state) {
    case OrderState.Unpaid:
      return hoursToPay ? timeLeft(createtime + hoursToPay * HOUR, '自动关闭订单', now) : ''
    case OrderState.Paid:
      return '正在为您召唤伴宠师，若6小时内无人接单，将为您自动退款。'
    case OrderState.Accepted:
      return timeLeft(delivertime + config.receiving * DAY, '自动确认收货', now)
    case OrderState.OnTheWay:
      return timeLeft(taketime + config.comment * DAY, '自动评论', now)
    case OrderState.Cancelled:
      return '订单已取消'
    default:
      return ''
  }
}

const endedStates: VisitStatus[] = [VisitStatus.Served, VisitStatus.Refunded]

export const isRedispatched = ({ dispatchstate, state }: ServiceOrder) =>
  dispatchstate === 1 && state !== OrderState.Refunded && state !== OrderState.Refunding

/** Returns the name of the state on the page of the order. */
export function statusText(
  order: ServiceOrder,
  visits: ServiceScheduleEntry[] | undefined,
  now = serverTime(),
): string {
  const { state, state_text, isorderaddtips, ordercancel } = order
  if (isRedispatched(order)) return '重新派单中'
  if (state === OrderState.Paid) return `${state_text}派单中`
  if (isorderaddtips === 1) return state_text
  if (state === OrderState.Refunded && visits)
    return visits.every(({ status }) => endedStates.includes(status)) ? '已退款' : '申请退款'
  const isTimeUp = state === OrderState.SitterCancels && ordercancel && ordercancel.overduetime * 1000 <= now
  return isTimeUp ? '退款中' : state_text
}

/** Names for the `refund_status` of an order line. */
const refundStates = ['', '退款中', '待退货', '退款完成', '退款关闭', '退款被拒']

export const refundText = (refund_status: OrderLineRefundStatus, none = '') => refundStates[refund_status] || none

/** Returns whether the deadline for a response has passed. */
const isOverdue = ({ overduetime }: { overduetime: number }, now: number) => overduetime > 0 && overduetime * 1000 < now

/** The fields of an order that determine its page. */
export type OrderPlace = Pick<ServiceOrder, 'ordertype' | 'state' | 'ordercancel' | 'orderrefund'>

/** Returns the page for an order. Orders of a sitter's own service must be up to date. */
export function orderPage(order: OrderPlace, yearcard = 0, now = serverTime()): { path: string; yearcard?: number } {
  const { ordertype, state, ordercancel, orderrefund } = order
  if (ordertype === OrderType.Transport) return { path: '/pages/petservices/servicesorder/transport_details' }
  const isOpen = (dispute: typeof orderrefund, answered: number[]) =>
    dispute && (answered.includes(dispute.state) || (dispute.state === 0 && !isOverdue(dispute, now)))
  if (ordertype === OrderType.Sitter) {
    if (state === OrderState.SitterCancels && isOpen(ordercancel, [CourierCancelState.Intervention])) {
      return { path: disputePages.cancelorder }
    }
    if (state === OrderState.Refunding && isOpen(orderrefund, [RefundState.Refused, RefundState.Judged]))
      return { path: disputePages.refund }
  }
  return { path: '/pages/petservices/servicesorder/details', yearcard: ordertype === OrderType.Sitter ? 0 : yearcard }
}

export const tipAdvice = '已经有宠托师浏览，暂时无人接单，可能是因为价格低了，建议您适当提高价格，或继续等待'
