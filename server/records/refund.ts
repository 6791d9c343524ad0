import { OrderState, VisitStatus } from '../../src/models/order'
import { accounts } from './account'
import { release } from './holds'
import { orders, type Order } from './order'
import { changeBalance } from './wallet'

/** Ends an order that nobody has served: its money, that of what was added to it, and all it had taken come back. */
export function refundAll(order: Order) {
  const added = orders().filter(({ extra, paymenttime }) => extra?.order_id === order.id && paymenttime)
  for (const part of [order, ...added]) {
    part.state = OrderState.Refunded
    release(part)
    const payer = accounts().find(({ id }) => id === part.payer_id)
    const type = part.payer_id === part.user_id ? 'refund' : 'friendrefund'
    if (payer && Number(part.price)) changeBalance(payer, part.price, { type, memo: '订单退款', service_ids: '' })
  }
  for (const visit of order.visits) if (visit.status < VisitStatus.Served) visit.status = VisitStatus.Refunded
}
