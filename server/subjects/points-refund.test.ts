// @vitest-environment node
import { expect, it } from 'vitest'
import { PointsOrderState } from '../../src/types/mall'
import { PointsRefundState, type PointsRefund } from '../../src/types/points-refund'
import { DAY } from '../base/time'
import { hurry } from '../base/world'
import { accounts } from '../records/account'
import { vuruRadaConfig } from '../records/config'
import { pointsOrders } from '../records/points-order'
import { here, send } from '../test-world'

/**
 * By default this asks for a refund that the shop accepts. `more` comes last, so a test can
 * replace any field.
 */
const ask = (order_id: number, more: object = {}) =>
  send('POST', 'v1/rededa.integral.refund/applyRefund', {
    order_id,
    expressType: 1,
    type: 1,
    reason: 4,
    goods_ids: order_id,
    images: [],
    refund_content: '边缘有裂纹',
    ...more,
  })

const order = async (id: number) => (await send('GET', 'v1/rededa.integral.order/detail', { id })).data
/**
 * The order leads to its current refund, so after a second application this returns the new one.
 * It throws if the order has no refund.
 */
const refundOf = async (orderId: number): Promise<PointsRefund> =>
  (await send('GET', 'v1/rededa.integral.refund/detail', { id: (await order(orderId)).refund.id })).data
const purse = () => here(() => accounts().find(({ id }) => id === 1)!)

it('refunds points and money after the goods were sent back', async () => {
  const { money, score } = { ...purse() }
  expect(await ask(2)).toMatchObject({ code: 1 })
  // A second application fails while the first is open. The order keeps its former state in
  // `oldstate`.
  expect(await ask(2)).toMatchObject({ code: 0 })
  expect(await order(2)).toMatchObject({ state: 6, oldstate: 4 })

  // Each `hurry` lets the simulated world take its next step. Here the shop has to agree before
  // the user can send the parcel.
  here(hurry)
  const parcel = { order_id: 2, express_name: '顺丰速运', express_no: 'SF1234567890', shipping_fee: '45' }
  expect(await send('POST', 'v1/rededa.integral.express/applyExpress', parcel)).toMatchObject({ code: 1 })
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Returning, signofftime: 0 })
  here(hurry)
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Returned, signofftime: expect.any(Number) })
  const shipments = await send('GET', 'v1/rededa.integral.express/index', { order_id: 2, express_no: '', page: '' })
  const { data } = await send('GET', 'v1/rededa.integral.express/detail', { id: shipments.data.data[0].id })
  // The shipment data must be pure ASCII, so the Chinese status has to be escaped within the JSON.
  // Parsing it on the next line brings the characters back.
  expect(data.data).toMatch(/^[\0-~]+$/)
  expect(JSON.parse(data.data)[0]).toMatchObject({ status: '已签收' })
  // The arrival of the parcel alone pays nothing. Money and points only come with the next step.
  expect(purse()).toMatchObject({ money, score })

  here(hurry)
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Done })
  // The balance was 268.50, and the refund adds 12.90. The 45 for shipping isn't paid back.
  expect(purse()).toMatchObject({ money: '281.40', score: score + 600 })
  const [bill] = (await send('POST', 'v1/vururada/pay/moneyLog', { page: 1 })).data.data
  expect(bill).toMatchObject({ money: '12.90', type: 'refund' })
  const behind = await send('GET', 'v1/rededa.store.order.pay/details', { type: 'refund', id: bill.service_ids })
  expect(behind.data).toMatchObject({ order_no: 'J202612180002', refund: { price: '12.90' } })
})

it('refunds returned goods when the user applies again after closing the refund', async () => {
  expect(await send('POST', 'v1/rededa.integral.refund/closeRefund', { id: 5 })).toMatchObject({ code: 1 })
  // Three steps would be enough to finish an open refund, so the unchanged balance shows that a
  // closed one pays nothing.
  for (let step = 0; step < 3; step++) here(hurry)
  expect(purse().money).toBe('268.50')
  expect(await ask(9)).toMatchObject({ code: 1 })
  // No parcel is sent this time, because the goods are already back. The new refund still runs
  // through and adds 45.00 to 268.50.
  for (let step = 0; step < 3; step++) here(hurry)
  expect(purse().money).toBe('313.50')
  expect(await ask(9)).toMatchObject({ code: 0 })
})

/** Sets an order back to the time before a carrier has collected it. */
const waitForCarrier = (id: number) => here(() => (pointsOrders()[id - 1]!.parcel = undefined))

it('refunds an order at once if no carrier has collected it', async () => {
  const { score } = { ...purse() }
  waitForCarrier(3)
  await ask(3)
  // There is no `hurry` before this line: the refund has to be done within the request itself.
  expect(await refundOf(3)).toMatchObject({ state: PointsRefundState.Done })
  expect(purse().score).toBeGreaterThan(score)
  expect(await send('POST', 'v1/rededa.integral.refund/closeRefund', { id: (await refundOf(3)).id })).toMatchObject({
    code: 0,
  })
})

it.each([
  [
    'claims that they haven’t arrived',
    { expressType: 0, type: 0, reason: 2 },
    0,
    '物流显示包裹已签收，没有收到请联系客服',
  ],
  ['has had them for more than a week', {}, 8, '签收已超过7天'],
])('refuses to refund goods to a user who %s', async (_, said, days, refusereason) => {
  // A fresh order keeps the cases independent of the other records. It needs the three steps to be
  // delivered before `taketime` can be moved back, by 8 days in the second case, which is just
  // beyond the limit of 7.
  const { order_id } = (await send('POST', 'v1/rededa.integral.order/addOrder', { good_id: 14, address_id: 1 })).data
  for (let step = 0; step < 3; step++) here(hurry)
  here(() => {
    pointsOrders().at(-1)!.taketime -= days * DAY
    // Cheaper goods are refunded at once.
    vuruRadaConfig().config.integral_order_lessmoney_autorefund = '0.01'
  })
  // The points are read after the purchase has been paid, so the last comparison sees only what
  // the refund does.
  const { score } = { ...purse() }
  expect(await ask(order_id, said)).toMatchObject({ code: 1 })
  here(hurry)
  const refusal = { state: PointsRefundState.Refused, refusereason }
  expect(await refundOf(order_id)).toMatchObject(refusal)
  // The platform has to reach the same verdict as the shop, with the same reason.
  await send('GET', 'v1/rededa.store.order.refund/arbitrationrefund', { id: (await refundOf(order_id)).id })
  here(hurry)
  expect(await refundOf(order_id)).toMatchObject(refusal)
  expect(purse().score).toBe(score)
})

it('lets the user change a refused refund, close it and apply again', async () => {
  await ask(2, { refund_content: '驳回' })
  const { id } = await refundOf(2)
  here(hurry)
  expect(await refundOf(2)).toMatchObject({
    state: PointsRefundState.Refused,
    refusereason: expect.stringContaining('拆封'),
  })
  const better = { id, expressType: 1, type: 0, reason: 5, images: [], refund_content: '少了底座' }
  expect(await send('POST', 'v1/rededa.integral.refund/editRefund', better)).toMatchObject({ code: 1 })
  here(hurry)
  // The change asked for type 0, but the accepted refund has type 1 and waits for the goods.
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Returning, type: 1 })
  await send('POST', 'v1/rededa.integral.refund/closeRefund', { id })
  // Closing the refund frees the order at once, and the step after it must not revive the refund.
  expect(await order(2)).toMatchObject({ state: PointsOrderState.Kept })
  here(hurry)
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Closed })
  expect(await ask(2)).toMatchObject({ code: 1 })
  // Applying again creates a new refund and doesn't reopen the closed one.
  expect((await refundOf(2)).id).not.toBe(id)
})

it('asks the platform once the shop has refused', async () => {
  await ask(2, { refund_content: '驳回' })
  const { id } = await refundOf(2)
  const judge = () => send('GET', 'v1/rededa.store.order.refund/arbitrationrefund', { id })
  // The shop hasn't answered yet, so the platform can't be asked. The same call succeeds one step
  // later, after the refusal.
  expect(await judge()).toMatchObject({ code: 0 })
  here(hurry)
  expect(await judge()).toMatchObject({ code: 1 })
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Judged })
  here(hurry)
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Returning })
  const [verdict] = (await send('GET', 'v1/rededa.integral.refundrecord/list', { id })).data
  expect(verdict.user.nickname).toBe('Tovimo')
})

it('refunds by the original payment service', async () => {
  const { money, score } = { ...purse() }
  waitForCarrier(3)
  // Order 3 is at index 2. With this way of payment the refund passes through Paying and needs one
  // more step, instead of being done at once.
  here(() => (pointsOrders()[2]!.payway = 1))
  await ask(3)
  expect(await refundOf(3)).toMatchObject({ state: PointsRefundState.Paying })
  here(hurry)
  expect(await refundOf(3)).toMatchObject({ state: PointsRefundState.Done })
  // The money goes back through the payment service and leaves the balance as it was, while the
  // 500 points return to the account.
  expect(purse()).toMatchObject({ money, score: score + 500 })
})
