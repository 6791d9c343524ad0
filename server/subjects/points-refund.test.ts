// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { PointsOrderState } from '../../src/types/mall'
import { PointsRefundState, type PointsRefund } from '../../src/types/points-refund'
import { DAY } from '../base/time'
import { uploads } from '../base/uploads'
import { hurry } from '../base/world'
import { accounts } from '../records/account'
import { pointsOrders } from '../records/points-order'
import { here, send } from '../test-world'

beforeEach(() => {
  here(() =>
    uploads().set('/uploads/user/1/receipt.png', { user_id: 1, file: new File([], 'a', { type: 'image/png' }) }),
  )
})

const ask = (order_id: number, more: object = {}, call = 'v1/rededa.integral.refund/applyRefund') =>
  send('POST', call, {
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
const refundOf = async (orderId: number): Promise<PointsRefund> =>
  (await send('GET', 'v1/rededa.integral.refund/detail', { id: (await order(orderId)).refund.id })).data
const purse = () => here(() => accounts().find(({ id }) => id === 1)!)

it('follows goods that are sent back to the points and the money', async () => {
  const { money, score } = { ...purse() }
  expect(await ask(2)).toMatchObject({ code: 1 })
  expect(await ask(2)).toMatchObject({ code: 0 })
  expect(await order(2)).toMatchObject({ state: 6, oldstate: 4 })

  here(hurry)
  const parcel = { order_id: 2, express_name: '顺丰速运', express_no: 'SF1234567890', shipping_fee: '45' }
  expect(await send('POST', 'v1/rededa.integral.express/applyExpress', parcel)).toMatchObject({ msg: '请上传运费凭证' })
  const images = 'http://server/cdn/uploads/user/1/receipt.png'
  expect(await send('POST', 'v1/rededa.integral.express/applyExpress', { ...parcel, images })).toMatchObject({
    code: 1,
  })
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Returning, signofftime: 0 })
  here(hurry)
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Returned, signofftime: expect.any(Number) })
  const shipments = await send('GET', 'v1/rededa.integral.express/index', { order_id: 2, express_no: '', page: '' })
  const { data } = await send('GET', 'v1/rededa.integral.express/detail', { id: shipments.data.data[0].id })
  expect(data.data).toMatch(/^[\0-~]+$/)
  expect(JSON.parse(data.data)[0]).toMatchObject({ status: '已签收' })
  expect(purse()).toMatchObject({ money, score })

  here(hurry)
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Done })
  // The goods were at fault, so their way back is paid as well, as far as parcels cost that.
  expect(purse()).toMatchObject({ money: '311.40', score: score + 600 })
  const bills = (await send('POST', 'v1/vururada/pay/moneyLog', { page: 1 })).data.data
  for (const [at, price] of ['12.90', '30.00'].entries()) {
    expect(bills[at]).toMatchObject({ money: price, type: 'refund' })
    const behind = await send('GET', 'v1/rededa.store.order.pay/details', { type: 'refund', id: bills[at].service_ids })
    expect(behind.data).toMatchObject({ order_no: 'J202612180002', refund: { price } })
  }
})

const shopGoods = { order_id: 11, order_type: 'groups', goods: 12, money: '140' }

it.each([
  ['the points shop', 'v1/rededa.integral.refund/closeRefund', 5, () => ask(9), '313.50'],
  [
    'other shops',
    'v1/vururada/refund/closeRefund',
    14,
    () => ask(0, shopGoods, 'v1/rededa.store.order.refund/addapply'),
    '408.50',
  ],
])('pays for goods that are back at %s, though the user had closed the refund', async (_, close, id, again, money) => {
  expect(await send('GET', close, { id })).toMatchObject({ code: 1 })
  for (let step = 0; step < 3; step++) here(hurry)
  expect(purse().money).toBe('268.50')
  expect(await again()).toMatchObject({ code: 1 })
  for (let step = 0; step < 3; step++) here(hurry)
  expect(purse().money).toBe(money)
  expect(await again()).toMatchObject({ code: 0 })
})

it('leaves the way back to who simply dislikes the goods', async () => {
  await ask(2, { reason: 0 })
  here(hurry)
  const images = 'http://server/cdn/uploads/user/1/receipt.png'
  const parcel = { order_id: 2, express_name: '顺丰速运', express_no: 'SF1234567890', shipping_fee: '12', images }
  expect(await send('POST', 'v1/rededa.integral.express/applyExpress', parcel)).toMatchObject({ code: 1 })
  here(hurry)
  here(hurry)
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Done })
  expect(purse().money).toBe('281.40')
})

/** The seller has sent it, and nobody has fetched it yet. */
const waitForCarrier = (id: number) => here(() => (pointsOrders()[id - 1]!.parcel = undefined))

it('refunds an order that no carrier has fetched at once', async () => {
  const { score } = { ...purse() }
  waitForCarrier(3)
  await ask(3)
  expect(await refundOf(3)).toMatchObject({ state: PointsRefundState.Done })
  expect(purse().score).toBeGreaterThan(score)
  expect(await send('POST', 'v1/rededa.integral.refund/closeRefund', { id: (await refundOf(3)).id })).toMatchObject({
    code: 0,
  })
})

it('gives nothing back for goods without a price that the user keeps, or has had for more than a week', async () => {
  const exchanged = await send('POST', 'v1/rededa.integral.order/addOrder', { good_id: 14, address_id: 1 })
  const { order_id } = exchanged.data
  for (let step = 0; step < 3; step++) here(hurry)
  const { score } = { ...purse() }
  for (const said of [{ type: 0 }, { expressType: 0, type: 0, reason: 2 }])
    expect(await ask(order_id, said)).toMatchObject({ code: 0, msg: expect.stringContaining('已签收') })
  const kept = here(() => pointsOrders().at(-1)!)
  kept.taketime -= 8 * DAY
  expect(await ask(order_id)).toMatchObject({ code: 0, msg: expect.stringContaining('签收已超过7天') })
  kept.taketime += 2 * DAY
  expect(await ask(order_id)).toMatchObject({ code: 1 })
  expect(await refundOf(order_id)).toMatchObject({ state: PointsRefundState.Asked })
  here(hurry)
  expect(await refundOf(order_id)).toMatchObject({ state: PointsRefundState.Returning })
  expect(purse().score).toBe(score)
})

it('takes back a refund, and refuses one until it is told better', async () => {
  await ask(2, { refund_content: '驳回' })
  const { id } = await refundOf(2)
  here(hurry)
  expect(await refundOf(2)).toMatchObject({
    state: PointsRefundState.Refused,
    refusereason: expect.stringContaining('拆封'),
  })
  const better = { id, expressType: 1, type: 0, images: [], refund_content: '少了底座' }
  const edit = (reason: number) => send('POST', 'v1/rededa.integral.refund/editRefund', { ...better, reason })
  expect(await edit(4)).toMatchObject({ code: 0, msg: expect.stringContaining('已签收') })
  expect(await edit(5)).toMatchObject({ code: 1 })
  await send('POST', 'v1/rededa.integral.refund/closeRefund', { id })
  expect(await order(2)).toMatchObject({ state: PointsOrderState.Kept })
  here(hurry)
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Closed })
  expect(await ask(2)).toMatchObject({ code: 1 })
  expect((await refundOf(2)).id).not.toBe(id)
})

it('asks the platform once the shop has refused', async () => {
  await ask(2, { refund_content: '驳回' })
  const { id } = await refundOf(2)
  const judge = () => send('GET', 'v1/rededa.store.order.refund/arbitrationrefund', { id })
  expect(await judge()).toMatchObject({ code: 0 })
  here(hurry)
  expect(await judge()).toMatchObject({ code: 1 })
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Judged })
  here(hurry)
  expect(await refundOf(2)).toMatchObject({ state: PointsRefundState.Returning })
  const [verdict] = (await send('GET', 'v1/rededa.integral.refundrecord/list', { id })).data
  expect(verdict.user.nickname).toBe('Tovimo')
})

it('gives back by a payment service what has come through one', async () => {
  const { money, score } = { ...purse() }
  waitForCarrier(3)
  here(() => (pointsOrders()[2]!.payway = 1))
  await ask(3)
  expect(await refundOf(3)).toMatchObject({ state: PointsRefundState.Paying })
  here(hurry)
  expect(await refundOf(3)).toMatchObject({ state: PointsRefundState.Done })
  expect(purse()).toMatchObject({ money, score: score + 500 })
})
