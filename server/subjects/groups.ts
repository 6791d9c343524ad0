import { GoodsRefundState } from '../../src/models/goods-refund'
import { ownRecord } from '../base/call'
import type { Routes } from '../records/call'
import { refundOf } from '../records/goods-refund'
import { groupOrders, type GroupLine } from '../records/groups'

const { Applied, Returning, Refused, Disputed, Refunded, Closed, Returned, Paying, Failed } = GoodsRefundState

/** What a line shows of its refund: 0 none, 1 asked for, 2 goods to be sent back, 3 refunded, 5 refused. */
const refundStatus = {
  [Applied]: 1,
  [Returning]: 2,
  [Refused]: 5,
  [Disputed]: 1,
  [Refunded]: 3,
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
