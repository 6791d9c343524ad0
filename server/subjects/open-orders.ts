import type { Routes } from '../call'
import { countFor } from '../statistics'

export const routes: Routes = {
  /** Orders that aren't finished yet: an account that has some can't be closed. */
  'GET /v1/rededa.store.order.courier/getcourierthingnum': ({ user }) => {
    const { pay, dispatch, inservice, serviceOrderRefund, courierdispatch, courierinservice, courierOrderRefund } =
      countFor(user).order
    const open = [pay, dispatch, inservice, serviceOrderRefund, courierdispatch, courierinservice, courierOrderRefund]
    return { OrderServiceNum: open.reduce((sum, count = 0) => sum + count, 0) }
  },
}
