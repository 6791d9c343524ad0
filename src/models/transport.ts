import { OrderLineRefundStatus, OrderState, type ListedOrder, type ServiceOrder } from '@/types/order'
import type { TransportRecord } from '@/types/transport'
import { isDue } from './order'
import { button, type OrderButton } from './order-buttons'
import { deadlineText, refundText } from './order-status'

const open: OrderState[] = [OrderState.Unpaid, OrderState.Paid, OrderState.Assigned]

/** Returns whether the user can choose a carrier's offer. This is possible again if the carrier has cancelled. */
export const canChoose = ({ state, peisongid }: Pick<ServiceOrder, 'state' | 'peisongid'>) =>
  open.includes(state) && !peisongid

const refundWord = (refund_status: OrderLineRefundStatus, none: string) =>
  refund_status === OrderLineRefundStatus.Done ? '已退款' : refundText(refund_status, none)

export const transportStatus = ({ state, state_text, goods: [line] }: TransportRecord) =>
  state === OrderState.Refunded && line ? refundWord(line.refund_status, state_text) : state_text

const refundableStates: OrderState[] = [
  OrderState.Paid,
  OrderState.Accepted,
  OrderState.OnTheWay,
  OrderState.Serving,
  OrderState.Refunding,
]

/** Returns the text of the button that opens or requests a transport's refund; empty for no button. */
export function refundEntry({ state, goods: [line] }: Pick<ServiceOrder, 'state' | 'goods'>): string {
  const status = line?.refund_status ?? OrderLineRefundStatus.None
  if (state === OrderState.Served) return refundWord(status, '申请售后')
  if (!refundableStates.includes(state)) return ''
  return refundWord(status, status ? '退款' : '申请退款')
}

/** Returns what will happen to a transport automatically, and when. */
export function transportDeadline(order: TransportRecord, hoursToPay: number, now?: number): string {
  if (order.state === OrderState.Served) return order.dealtime_text
  // `deadlineText` would mention a search for sitters, but here the user chooses a carrier.
  return order.state === OrderState.Paid ? '' : deadlineText(order, hoursToPay, now)
}

const refundedStates: OrderState[] = [OrderState.Refunding, OrderState.Refunded]

/** Returns the price of a transport, or the state of the search for a carrier. */
export function offerText(
  order: Pick<ListedOrder, 'ordertype' | 'state' | 'peisongid' | 'orderid' | 'OrderOfferResNum' | 'pay'>,
) {
  const { state, orderid, OrderOfferResNum, pay } = order
  if ((orderid && canChoose(order)) || (OrderOfferResNum && isDue(order))) return '待支付'
  if (OrderOfferResNum) return Number(pay.price) ? pay.price : ''
  return refundedStates.includes(state) ? '' : '未报价'
}

/** Returns the name of the place, or the address if it has no name. */
const placeText = (place: ServiceOrder['address']) => place?.address_name || (place?.address.replaceAll('/', ' ') ?? '')

export const routeText = ({ startingpoint, endpoint }: Pick<TransportRecord, 'startingpoint' | 'endpoint'>) =>
  `${placeText(startingpoint)} -> ${placeText(endpoint)}`

const address = button('address', '修改地址')

/** Returns the buttons of an order in the list of transports. */
export function transportButtons({ state, orderofferid }: TransportRecord): OrderButton[] {
  switch (state) {
    case OrderState.Unpaid:
      // The user has to choose an offer before the payment.
      return [address, button('cancel', '取消订单'), button(orderofferid ? 'pay' : 'quotations', '立即支付')]
    case OrderState.Paid:
      return [address]
    case OrderState.Accepted:
      return [button('contact', '联系宠托师')]
    default:
      return []
  }
}
