import type { Routes } from '../records/call'
import { payOrders, summarise } from '../records/cashier'

export const routes: Routes = {
  'POST /v1/rededa.store.order.pay/getpay': (call) =>
    summarise(call, call.input.text('moduleType') === 'integral' ? 'integral' : 'goods'),
  'POST /v1/rededa.store.order.pay/pay': (call) => payOrders(call, 'pay'),
}
