import { OrderState } from '../../src/types/order'
import { bcadd, money } from '../../src/common/number'
import { refuse } from '../base/call'
import type { Routes } from '../records/call'
import { isPaid, orders, ownOrder, type Order } from '../records/order'

const SHARE = 0.05
const MOST = 20

const cashbackOf = ({ price }: Order) => money(Math.min(Number(price) * SHARE, MOST))
/** It is credited a day after the service. */
const isPending = ({ state }: Order) => state < OrderState.Cancelled || state > OrderState.Refunding

export const routes: Routes = {
  'POST /v1.rededa.operationaltools.sharecoupon/orderReturn': (call) => {
    const order = ownOrder(call, 'order_id')
    if (!isPaid(order)) refuse('订单支付后才能参加返现')
    order.cashback ||= 1
  },

  'POST /v1.rededa.operationaltools.sharecoupon/cashbackstay': ({ user }) =>
    orders()
      .filter((order) => order.user_id === user.id && order.cashback > 0 && isPending(order))
      .reduce((sum, order) => bcadd(sum, cashbackOf(order)), '0.00'),
}
