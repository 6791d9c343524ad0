// @vitest-environment node
import { expect, it } from 'vitest'
import { fetch } from '../app'

let token = ''

async function post(path: string, data: Record<string, unknown>) {
  const headers = { cookie: 'world=cart', 'content-type': 'application/json', token }
  const request = new Request(`http://server/api/v1/${path}`, { method: 'POST', headers, body: JSON.stringify(data) })
  return (await fetch(request)).json()
}

it('keeps what it could not add up out of the cart', async () => {
  const login = await post('rededa/login/login', { account: '13800138000', password: 'maomao2026' })
  token = login.data.userinfo.token
  const line = { goods_id: 1, sku_id: '' }
  const booking = { ...line, title: '上门喂猫', number: 1, sum: '58.00', orderdata: {} }
  const change = (data: Record<string, unknown>) => post('rededa.store.order.cart/storage', data)

  expect(await change({ type: 'add', data: { ...booking, sum: '' } })).toMatchObject({ code: 0 })
  expect(await change({ type: 'add', data: booking })).toMatchObject({ code: 1 })
  expect(await change({ type: 'bcadd', ...line, number: 1.5, sum: '87.00' })).toMatchObject({ code: 0 })
  expect(await change({ type: 'bcadd', ...line, number: 2, sum: 'NaN' })).toMatchObject({ code: 0 })
  const { data } = await post('rededa.store.order.cart/synchro', { cart: null })
  expect(data).toMatchObject([{ number: 1, sum: '58.00' }])
})
