// @vitest-environment node
import { expect, it } from 'vitest'
import { send } from '../test-world'

const post = (call: string, data: object) => send('POST', `v1/rededa.store.order.cart/${call}`, data)

it('keeps what it could not add up out of the cart', async () => {
  const line = { goods_id: 1, sku_id: '' }
  const booking = { ...line, title: '上门喂猫', number: 1, sum: '58.00', orderdata: {} }
  const change = (data: object) => post('storage', data)

  expect(await change({ type: 'add', data: { ...booking, sum: '' } })).toMatchObject({ code: 0 })
  expect(await change({ type: 'add', data: booking })).toMatchObject({ code: 1 })
  expect(await change({ type: 'bcadd', ...line, number: 1.5, sum: '87.00' })).toMatchObject({ code: 0 })
  expect(await change({ type: 'bcadd', ...line, number: 2, sum: 'NaN' })).toMatchObject({ code: 0 })
  const { data } = await post('synchro', { cart: null })
  expect(data).toMatchObject([{ number: 1, sum: '58.00' }])
})

it('takes no more to the checkout than the cart holds', async () => {
  const product = { goods_id: 1, sku_id: 101, number: 1, petnum: 1, orderdata: {} }
  const open = (rows: number) =>
    send('POST', 'v1/rededa.store.order.order/getordergoodslist', { cityid: 1, data: Array(rows).fill(product) })
  expect(await open(100)).toMatchObject({ code: 1 })
  expect(await open(101)).toMatchObject({ code: 0, msg: '一次最多结算100项服务' })
})
