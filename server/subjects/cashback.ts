import { refuse } from '../base/call'
import { state } from '../base/world'
import type { Routes } from '../records/call'
import { isPaid, orders } from '../records/order'

/** Orders that take part in the cashback activity. */
export const cashbacks = state(() => new Set<number>())

export const routes: Routes = {
  'POST /v1.rededa.operationaltools.sharecoupon/orderReturn': ({ input, user }) => {
    const order = orders().find(({ id, user_id }) => id === input.number('order_id') && user_id === user.id)
    if (!order) refuse('订单不存在')
    if (!isPaid(order)) refuse('订单支付后才能参加返现')
    cashbacks().add(order.id)
  },
}
