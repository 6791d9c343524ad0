/*
 * Answers with the service reports of one order, 50 to a page unless the request sets a limit.
 */
import { paged } from '../base/call'
import type { Routes } from '../records/call'
import { ownOrder } from '../records/order'
import { reportsOf } from '../records/report'

export const routes: Routes = {
  'GET /v1/rededa.store.order.order/serviceReport': (call) =>
    paged(reportsOf(ownOrder(call, 'order_id')), call.input, call.input.count('limit', 50)),
}
