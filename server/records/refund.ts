import { OrderState, VisitStatus } from '../../src/models/order'
import { nextId } from '../base/call'
import { state } from '../base/world'
import { accounts } from './account'
import { release } from './holds'
import { cancel, orders, type Order } from './order'
import { changeBalance } from './wallet'

export interface Refund {
  id: number
  order_id: number
  price: string
  /** 0: nothing is sent back. */
  type: number
  /** What the user has said, by its number; -1 when the platform refunds by itself. */
  reason: number
  createtime: number
  completetime: number
}

const DAY = 86_400
const now = () => Math.floor(Date.now() / 1000)

/** The first one is of a service whose last visit was cut short. */
export const refunds = state((): Refund[] => [
  {
    id: 1,
    order_id: 4,
    price: '28.00',
    type: 0,
    reason: 4,
    createtime: now() - 6 * DAY,
    completetime: now() - 5 * DAY,
  },
])

/** Who has paid gets the money back, with a bill that names the refund. */
function payBack({ id: order_id, user_id, payer_id, price }: Order) {
  const payer = accounts().find(({ id }) => id === payer_id)
  if (!payer || !Number(price)) return
  const id = nextId()
  refunds().push({ id, order_id, price, type: 0, reason: -1, createtime: now(), completetime: now() })
  if (payer_id === user_id) changeBalance(payer, price, { type: 'refund', memo: '订单退款', service_ids: String(id) })
  else changeBalance(payer, price, { type: 'friendrefund', memo: '好友订单退款', service_ids: '' })
}

/** Ends an order that nobody has served: its money, that of what was added to it, and all it had taken come back. */
export function refundAll(order: Order) {
  const added = orders().filter(({ extra }) => extra?.order_id === order.id)
  for (const part of [order, ...added]) {
    // A tip may still be waiting in the cashier.
    if (!part.paymenttime) {
      cancel(part)
      continue
    }
    part.state = OrderState.Refunded
    release(part)
    payBack(part)
  }
  for (const visit of order.visits) if (visit.status < VisitStatus.Served) visit.status = VisitStatus.Refunded
}
