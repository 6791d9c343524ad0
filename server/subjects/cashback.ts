import { bcadd, money } from '../../src/common/number'
import { OrderState } from '../../src/models/order'
import { refuse } from '../base/call'
import { state } from '../base/world'
import type { Routes } from '../records/call'
import { isPaid, orders, type Order } from '../records/order'

/** Orders that take part in the cashback activity. */
export const cashbacks = state(() => new Set([3]))

const SHARE = 0.05
const MOST = 20

const cashbackOf = ({ price }: Order) => money(Math.min(Number(price) * SHARE, MOST))
/** It is credited a day after the service. */
const isPending = ({ state }: Order) => state < OrderState.Cancelled || state > OrderState.Refunding

export const routes: Routes = {
  'POST /v1.rededa.operationaltools.sharecoupon/orderReturn': ({ input, user }) => {
    const order = orders().find(({ id, user_id }) => id === input.number('order_id') && user_id === user.id)
    if (!order) refuse('订单不存在')
    if (!isPaid(order)) refuse('订单支付后才能参加返现')
    cashbacks().add(order.id)
  },

  'POST /v1.rededa.operationaltools.sharecoupon/cashbackstay': ({ user }) =>
    orders()
      .filter((order) => order.user_id === user.id && cashbacks().has(order.id) && isPending(order))
      .reduce((sum, order) => bcadd(sum, cashbackOf(order)), '0.00'),
}
