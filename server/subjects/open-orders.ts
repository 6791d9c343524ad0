import type { Routes } from '../call'
import type { Account } from '../session'
import { countFor } from '../statistics'

/** Orders that aren't finished yet: an account that has some can't be closed. */
export function openOrders(user: Account): number {
  const { pay, dispatch, inservice, serviceOrderRefund, courierdispatch, courierinservice, courierOrderRefund } =
    countFor(user).order
  const open = [pay, dispatch, inservice, serviceOrderRefund, courierdispatch, courierinservice, courierOrderRefund]
  return open.reduce((sum, count = 0) => sum + count, 0)
}

export const routes: Routes = {
  'GET /v1/rededa.store.order.courier/getcourierthingnum': ({ user }) => ({ OrderServiceNum: openOrders(user) }),
}
