import { getOrder } from '@/api/order'
import { getAllVisits } from '@/api/visit'
import { disputePages } from '@/models/dispute-pages'
import { useLoad } from '@/composables/use-load'
import { orderTypeTexts } from '@/models/order'
import { isUnsettled } from '@/models/refund'
import { address, open } from '@/platform/pages'
import { modal } from '@/platform/ui'
import { OrderLineRefundStatus, OrderState, OrderType, type ServiceOrder } from '@/types/order'
import type { RefundApplyInput } from '@/types/refund'
import { followOrders } from './follow-order'

/** Loads an order and its visits, and reloads them when the order changes. */
export function useOrderDetail(id: string) {
  const detail = useLoad(() => getOrder(id), { onShow: true })
  const visits = useLoad(() => getAllVisits(id), { onShow: true })

  function reload() {
    void detail.reload()
    void visits.reload()
  }
  followOrders(reload)
  return { detail, visits, reload }
}

/** Returns the data of an order that the refund forms need. */
export const applyInput = ({
  id,
  ordertype,
  goods,
  pay,
  servicedate,
  doortime,
  state,
}: ServiceOrder): RefundApplyInput | undefined =>
  goods[0] && {
    order_id: id,
    order_type: orderTypeTexts[ordertype],
    goods: goods[0],
    discount_price: pay.discount_price,
    goods_number: goods.length,
    actual_payment: pay.actual_payment,
    ...(ordertype !== OrderType.Transport && {
      isoneservicechedule: `${servicedate}${doortime}`.includes(',') ? 0 : 1,
    }),
    state,
  }

const searchingStates: OrderState[] = [OrderState.Paid, OrderState.Assigned]
/** While the platform looks for a sitter, a refund can be requested with these values of `refund_status`. */
const formStates: OrderLineRefundStatus[] = [OrderLineRefundStatus.None, OrderLineRefundStatus.Done]

/**
 * Opens the existing refund, or the form for a new one. While the platform looks for a sitter, the user is first asked
 * to wait.
 */
export async function openRefund(order: ServiceOrder) {
  const { state, goods } = order
  const isSearching = searchingStates.includes(state)
  const keepsWaiting =
    isSearching &&
    (await modal({
      title: '提示',
      content: '平台正在为您派单，一般需要2-3个小时，请您耐心等待一下',
      confirmText: '再等等',
      cancelText: '仍要退款',
    }))
  if (keepsWaiting !== false) return
  // An order of a sitter's own service has one refund at a time, which the user negotiates with the sitter.
  if (order.orderrefund && isUnsettled(order.orderrefund))
    return void open(address(disputePages.refund, { id: order.id }))
  // While a sitter does some of the visits, others can still be refunded.
  const hasRefund =
    state === OrderState.Refunding || (isSearching && !formStates.includes(goods[0]?.refund_status ?? 0))
  if (hasRefund) open(address('/pages/petservices/refund/details', { id: goods[0]?.refund_id }))
  else open('/pages/petservices/refund/apply', { refundOf: applyInput(order) })
}
