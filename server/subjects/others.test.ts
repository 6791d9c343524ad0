// @vitest-environment node
import { expect, it } from 'vitest'
import { refunds } from '../records/refund'
import { chenmo, here, logIn, send, token } from '../test-world'

/**
 * The getter puts the search off until the property is read, so the table of cases can be built
 * without touching the records. If no refund has a visit, the search throws instead of sending an
 * empty id.
 */
const aRefundedVisit = {
  get servicechedule_id() {
    return here(() => refunds().find(({ visits }) => visits.length)!.visits[0])
  },
}

// 林小满 has records of all these kinds. 陈默 has one bill and one login, so that there is something to find.
it.each<[what: string, method: 'GET' | 'POST', call: string, data?: object, own?: number]>([
  ['private calls', 'GET', 'v1.rededa.privatenumber/index'],
  ['a bill', 'GET', 'v1/rededa.store.order.pay/details', { type: 'pay', id: 5 }],
  ['withdrawals', 'POST', 'v1/vururada/pay/withdrawLog'],
  ['accounts for withdrawals', 'POST', 'v1/vururada/pay/getPayAccount'],
  ['orders of shops', 'GET', 'v1/vururada/groups/order/getOrderList', { state: 0 }],
  ['orders of the points shop', 'GET', 'v1/rededa.integral.order/index'],
  ['refunds of goods', 'POST', 'v1/vururada/refund/refundList'],
  ['refunds of services', 'GET', 'v1/rededa.store.order.refund/refundlist', { order_type: 'rededa_order' }],
  ['the refund of a visit', 'GET', 'v2/rededa.store.order.refund/getRefundDetailByServicecheduleId', aRefundedVisit],
  ['count cards', 'GET', 'v1/rededa/kejcrmuser/getusercard', { type: 1 }],
  ['visits to be booked again', 'GET', 'v1/rededa.store.order.kejcrmorderrefundtemp/stayServiceList'],
  ['logins', 'GET', 'v1/rededa/user/userloginhistory/index', {}, 1],
  ['earnings by friends', 'GET', 'v1/rededa/promoteorder/index'],
])('keeps %s from other users', async (_, method, call, data, own = 0) => {
  // The endpoints answer in different shapes, and this turns each into a list of rows. A page
  // gives its `data`, a single bill becomes a list of one, and a missing answer counts as no rows.
  const rows = async (user: string) => {
    const { data: response } = await send(method, call, data, user)
    return [response?.list?.data ?? response?.data ?? response ?? []].flat()
  }
  // The owner must see more rows than the other user is allowed. Otherwise an endpoint that is
  // always empty would pass. For logins that means at least two against exactly one.
  expect((await rows(token)).length).toBeGreaterThan(own)
  expect(await rows(await logIn(chenmo))).toHaveLength(own)
})
