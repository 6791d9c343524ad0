import type { Routes } from '../call'
import { refuse } from '../call'
import { isPaid, orders } from '../orders'
import { state } from '../world'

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
