import { RefundState } from '../../src/types/refund'
import { ownRecord } from '../base/call'
import type { Routes } from '../records/call'
import { refundOf } from '../records/goods-refund'
import { groupOrders, type GroupLine } from '../records/groups'

const { Asked, Agreed, Refused, Judged, Done, Closed, Returned, Paying, Failed } = RefundState

/** What a line shows of its refund: 0 none, 1 asked for, 2 goods to be sent back, 3 refunded, 5 refused. */
const refundStatus = {
  [Asked]: 1,
  [Agreed]: 2,
  [Refused]: 5,
  [Judged]: 1,
  [Done]: 3,
  // The user can ask for another one.
  [Closed]: 0,
  [Returned]: 1,
  [Paying]: 1,
  [Failed]: 1,
}

function line(goods: GroupLine) {
  const refund = refundOf('groups', goods.id)
  return { ...goods, refund_status: refund ? refundStatus[refund.state] : 0, refund_id: refund?.id ?? 0 }
}

export const routes: Routes = {
  'GET /v1/vururada/groups/order/getOrderInfo': ({ user, input }) => {
    const order = ownRecord(groupOrders(), input.number('id'), user)
    return { ...order, goods: order.goods.map(line) }
  },
}
