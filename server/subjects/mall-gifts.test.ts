// @vitest-environment node
import { expect, it } from 'vitest'
import { PointsOrderState } from '../../src/types/mall'
import { hurry } from '../base/world'
import { chenmo, here, logIn, send } from '../test-world'

/**
 * A voucher that the default user holds and can spend when a test starts.
 */
const VOUCHER = 13

const call = (name: string, data: object, user?: string) =>
  send('POST', `v1/rededa.welfaremall.order/${name}`, data, user)
const exchange = (more: object = {}, user?: string) =>
  call('addOrder', { addressid: 1, goods_id: 1, coupon_id: VOUCHER, ...more }, user)
/**
 * State 0 also lists cancelled orders, which the first test relies on.
 */
const orders = async (state = 0) =>
  (await send('GET', 'v1/rededa.welfaremall.order/getOrderList', { state, page: 1 })).data.data
/**
 * Status 0 means usable; a voucher that is absent from the list gives false.
 */
const isUsable = async () =>
  (await send('GET', 'v1/rededa.coupon/index', { type: 0 })).data.data.some(
    ({ id, status }: { id: number; status: number }) => id === VOUCHER && !status,
  )

it('accepts a voucher once, and returns it when the order is cancelled', async () => {
  // Both requests name the same voucher for different gifts, and only the first may get it.
  const answers = await Promise.all([exchange(), exchange({ goods_id: 2 })])
  expect(answers.map(({ code }) => code)).toEqual([1, 0])
  expect(await isUsable()).toBe(false)
  const [{ id }] = await orders()
  expect(await call('cancelOrder', { id })).toMatchObject({ code: 1 })
  expect(await isUsable()).toBe(true)
  // Moving time on must not send the cancelled order after all.
  here(hurry)
  expect((await orders())[0]).toMatchObject({ id, state: PointsOrderState.Cancelled })
})

it('keeps the voucher usable after a refused exchange', async () => {
  // Each entry spoils one field of an otherwise valid request.
  const missing = [{ addressid: 0 }, { goods_id: 99 }, { coupon_id: 0 }, { coupon_id: 1 }, { coupon_id: 14 }]
  for (const more of missing) expect(await exchange(more)).toMatchObject({ code: 0 })
  // Another user can't spend this voucher, although it is still unused.
  expect(await exchange({}, await logIn(chenmo))).toMatchObject({ code: 0 })
  expect(await isUsable()).toBe(true)
})

it('completes an order once the user confirms its receipt', async () => {
  await exchange()
  const [{ id }] = await orders()
  // Goods that haven't been sent yet can't be confirmed as received.
  expect(await call('confirmOrder', { id })).toMatchObject({ code: 0 })
  here(hurry)
  // Cancelling ignores the address id, so one request body serves both calls.
  for (const change of ['editOrderAddress', 'cancelOrder'])
    expect((await call(change, { id, address_id: 2 })).msg).toBe('商品已寄出，不能再修改地址或取消')
  expect(await call('confirmOrder', { id })).toMatchObject({ code: 1 })
  // The confirmed order has to stay completed when time moves on.
  here(hurry)
  expect((await orders(PointsOrderState.Completed))[0]).toMatchObject({ id, taketime_text: expect.stringMatching(/./) })
})
