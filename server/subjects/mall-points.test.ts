// @vitest-environment node
import { expect, it } from 'vitest'
import { PointsOrderState, type MallOrder } from '../../src/types/mall'
import { hurry } from '../base/world'
import { accounts } from '../records/account'
import { usableCoupons } from '../records/coupon'
import { pointsChanges } from '../records/points'
import { chenmo, here, logIn, send } from '../test-world'

const { Preparing, Sent, Received, Completed, Refunded, Cancelled } = PointsOrderState

/**
 * An undefined address falls back to 1, so a test that wants to send none has to pass 0.
 */
const exchange = (good_id: number, address_id: number | undefined = 1, user?: string) =>
  send('POST', 'v1/rededa.integral.order/addOrder', { good_id, address_id }, user)
const order = async (id: number): Promise<MallOrder> =>
  (await send('GET', 'v1/rededa.integral.order/detail', { id })).data
const change = (what: 'cancelOrder' | 'delOrder' | 'editOrderAddress', id: number, more: object = {}) =>
  send('POST', `v1/rededa.integral.order/${what}`, { id, ...more })

/**
 * Returns the first user's balance and points. Since the history is checked on each call, any
 * change of points without a matching entry fails the test that reads the purse.
 */
const purse = () =>
  here(() => {
    const { money, score } = accounts()[0]!
    // Whatever happens, the history adds up to the points.
    const sum = pointsChanges().reduce((sum, { user_id, score }) => sum + (user_id === 1 ? score : 0), 0)
    expect(sum).toBe(score)
    return { money, score }
  })

/**
 * Paying takes two calls, as the second needs the token from the first. If `getpay` is refused
 * there may be no data, so the token stays undefined and the caller sees how `pay` itself answers.
 */
async function pay(id: number, way: { type: string; method: string }) {
  const { data } = await send('POST', 'v1/rededa.store.order.pay/getpay', { id, moduleType: 'integral' })
  const due = { order_id: id, token: data?.token, ...way, moduleType: 'integral' }
  return send('POST', 'v1/rededa.store.order.pay/pay', due)
}
const byBalance = { type: 'balance', method: 'balance' }
const byWechat = { type: 'wechat', method: 'app' }

it('exchanges points for goods, and tracks their parcel', async () => {
  const { data } = await exchange(14)
  expect(data).toMatchObject({ type: 'good', integral: true })
  // Offer 14 costs 200 points and no money: 1260 - 200 = 1060.
  expect(purse()).toEqual({ money: '268.50', score: 1060 })
  const parcel = async () =>
    (await send('GET', 'v1/rededa.integral.kuaidi/getExpressByOrderId', { order_id: data.order_id })).data
  // Until the goods are sent there is no parcel, and the number is empty.
  expect(await parcel()).toEqual({ express_no: '' })

  // Sent appears twice because the parcel needs one more step on its way before it is received.
  for (const state of [Sent, Sent, Received, Completed]) {
    here(hurry)
    expect(await order(data.order_id)).toMatchObject({ state })
  }
  // The trace lists the newest event first.
  expect((await parcel()).data.map(({ status }: { status: string }) => status)).toEqual(['已签收', '运输中', '已揽收'])
  expect(await change('cancelOrder', data.order_id)).toMatchObject({ code: 0 })
})

it('issues a coupon at once, without an address', async () => {
  const coupons = () => here(() => usableCoupons({ id: 1 }).filter(({ type }) => type === 1).length)
  const before = coupons()
  expect((await exchange(12, 0)).data).toMatchObject({ type: 'coupon' })
  // Offer 12 costs 500 points: 1260 - 500 = 760.
  expect(purse().score).toBe(760)
  expect(coupons()).toBe(before + 1)
})

it.each([
  ['enough points', 5, 1, '积分不足'],
  ['an address', 14, undefined, '请选择收货地址'],
  ['the user’s own address', 14, 99, '请选择收货地址'],
  ['existing goods', 99, 1, '该商品已下架，请看看其他商品'],
])('charges nothing without %s', async (_, goods, address, msg) => {
  // `exchange` would replace an undefined address with its default, so the missing one is sent as
  // 0.
  expect(await exchange(goods, address ?? 0)).toMatchObject({ code: 0, msg: expect.stringContaining(msg) })
  expect(purse()).toEqual({ money: '268.50', score: 1260 })
  // The count of 11 is that of the seeded orders, so a refused exchange must not leave an order
  // behind.
  expect((await send('GET', 'v1/rededa.integral.order/index')).data.total).toBe(11)
})

it('sends goods that also cost money only after the payment', async () => {
  const { data } = await exchange(2)
  expect(data).toMatchObject({ type: 'good', integral: false })
  // Time passes without a payment, and the order must still wait.
  here(hurry)
  expect(await order(data.order_id)).toMatchObject({ state: Preparing, state_text: '待付款' })
  expect(await pay(data.order_id, byBalance)).toMatchObject({ code: 1 })
  // The exchange took 600 points, and the payment took 12.90 from the balance: 268.50 - 12.90 =
  // 255.60.
  expect(purse()).toEqual({ money: '255.60', score: 660 })
  here(hurry)
  expect(await order(data.order_id)).toMatchObject({ state: Sent })
})

// The last column is the balance after the cancellation. It is the same in each row: the balance
// was never touched, or it got its 12.90 back.
it.each([
  ['unpaid', undefined, '268.50'],
  ['paid from the balance', byBalance, '268.50'],
  ['paid by WeChat', byWechat, '268.50'],
])('refunds a cancelled order once, %s', async (_, way, money) => {
  const { order_id } = (await exchange(2)).data
  if (way) {
    const { data: text } = await pay(order_id, way)
    // A balance payment is finished within `pay`. A WeChat payment counts only after this second
    // call, which takes the text that `pay` returned.
    if (way === byWechat) await send('POST', '/cloud/pay', { order: text })
  }
  expect((await order(order_id)).paymenttime > 0).toBe(Boolean(way))
  const refund = { order_id, expressType: 0, type: 0, reason: 0, refund_content: '不要了' }
  const giveBack = () => send('POST', 'v1/rededa.integral.refund/applyRefund', refund)
  // An unpaid order is refused here, yet it can be cancelled below, which returns its points.
  if (!way) expect(await giveBack()).toMatchObject({ code: 0 })
  // Two requests at the same time must not return the points or the money twice.
  const answers = await Promise.all([change('cancelOrder', order_id), change('cancelOrder', order_id)])
  expect(answers.map(({ code }) => code)).toEqual([1, 0])
  expect(purse()).toEqual({ money, score: 1260 })
  // Neither a late payment, nor passing time, nor a refund request may change the purse or revive
  // the order.
  expect(await pay(order_id, byBalance)).toMatchObject({ code: 0 })
  here(hurry)
  expect(await order(order_id)).toMatchObject({ state: Cancelled })
  expect(await giveBack()).toMatchObject({ code: 0 })
  expect(purse()).toEqual({ money, score: 1260 })
  expect(await change('delOrder', order_id)).toMatchObject({ code: 1 })
  // A deleted order reads as null.
  expect(await order(order_id)).toBeNull()
})

it('returns the points of an order even after others were spent in the meantime', async () => {
  const { order_id } = (await exchange(14)).data
  here(hurry)
  await exchange(12)
  await exchange(12)
  // 1260 - 200 for the goods - 2 × 500 for the coupons = 60.
  expect(purse().score).toBe(60)
  const refund = { expressType: 0, type: 0, reason: 2, images: [], refund_content: '不要了' }
  await send('POST', 'v1/rededa.integral.refund/applyRefund', { order_id, ...refund })
  // The 200 points come back on top of what is left: 60 + 200 = 260.
  expect(purse().score).toBe(260)
  // `oldstate` keeps the state that the order had before the refund.
  expect(await order(order_id)).toMatchObject({ state: Refunded, oldstate: Sent })
})

it('accepts a new address until the carrier has the goods, and stops the parcel of a refunded order', async () => {
  const { order_id } = (await exchange(14)).data
  // After this step the carrier hasn't collected the parcel, so the address can still change;
  // after the next one it has.
  here(hurry)
  expect(await change('editOrderAddress', order_id, { address_id: 2 })).toMatchObject({ code: 1 })
  // The order carries the address itself besides its id, and both must follow the change.
  expect(await order(order_id)).toMatchObject({ address_id: 2, address: { name: '林阿姨' } })
  here(hurry)
  expect(await change('editOrderAddress', order_id, { address_id: 1 })).toMatchObject({
    code: 0,
    msg: expect.stringContaining('快递已取件'),
  })
  const refund = { order_id, expressType: 0, type: 0, reason: 2, refund_content: '一直没有送到' }
  expect(await send('POST', 'v1/rededa.integral.refund/applyRefund', refund)).toMatchObject({ code: 1 })
  // The points return at once, while the parcel is still on its way.
  expect(purse().score).toBe(1260)
  // The user can't keep both the goods and the points.
  here(hurry)
  // A time of 0 means that the goods were never received.
  expect(await order(order_id)).toMatchObject({ state: Refunded, taketime: 0 })
  const { data: parcel } = await send('GET', 'v1/rededa.integral.kuaidi/getExpressByOrderId', { order_id })
  expect(parcel.data[0]).toMatchObject({ status: '退回' })
  const other = await logIn(chenmo)
  // Order 1 belongs to the default user, so another one can't cancel it.
  expect(await send('POST', 'v1/rededa.integral.order/cancelOrder', { id: 1 }, other)).toMatchObject({ code: 0 })
})
