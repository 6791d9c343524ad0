import { ownRecord } from '../base/call'
import type { Routes } from '../records/call'
import { groupOrders } from '../records/groups'

export const routes: Routes = {
  'GET /v1/vururada/groups/order/getOrderInfo': ({ user, input }) => ownRecord(groupOrders(), input.number('id'), user),
}
