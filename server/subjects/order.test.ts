// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import type { ServiceOrder } from '../../src/types/order'
import { OrderState } from '../../src/models/order'
import { fetch } from '../app'
import { inWorld } from '../base/world'
import { orders } from '../records/order'

let world = 0
let token = ''

const here = <T>(run: () => T) => inWorld(`order-${world}`, run)

async function send(method: 'GET' | 'POST', path: string, data: Record<string, unknown> = {}) {
  const headers = { cookie: `world=order-${world}`, 'content-type': 'application/json', token }
  const query = method === 'GET' ? `?${new URLSearchParams(data as Record<string, string>)}` : ''
  const body = method === 'POST' ? JSON.stringify(data) : undefined
  const request = new Request(`http://server/api/${path}${query}`, { method, headers, body })
  return (await fetch(request)).json()
}
const get = (call: string, data?: object) => send('GET', `v1/rededa.store.order.order/${call}`, { ...data })
const post = (call: string, data?: object) => send('POST', `v1/rededa.store.order.order/${call}`, { ...data })
const list = async (data: object): Promise<ServiceOrder[]> =>
  (await send('GET', 'v2/rededa.store.order.order/getorderlist', { limit: 100, ...data })).data.data

beforeEach(async () => {
  world += 1
  token = ''
  const { data } = await send('POST', 'v1/rededa/login/login', { account: '13800138000', password: 'maomao2026' })
  token = data.userinfo.token
})

it('sorts the orders into the tabs of the two lists', async () => {
  const states = async (query: object) => new Set((await list(query)).map(({ state }) => state))
  const { Paid, Accepted, OnTheWay, Serving, Dispatching, Assigned, WaitingForSitter } = OrderState
  expect(await states({ ordertype: 'service', state: 'dispatch' })).toEqual(new Set([Paid, Dispatching, Assigned]))
  expect(await states({ ordertype: 'service', state: 'inservice' })).toEqual(new Set([OnTheWay, Serving]))
  expect(await states({ ordertype: 'courier', state: 'dispatch' })).toEqual(new Set([WaitingForSitter, Accepted]))
  const all = [...(await list({ ordertype: 'service', state: 0 })), ...(await list({ ordertype: 'courier', state: 0 }))]
  expect(all).toHaveLength(here(() => orders().filter(({ user_id }) => user_id === 1).length))
})

it.each([
  ['GET', 'getorderinfo', { id: 9 }],
  ['POST', 'cancelorder', { id: 9 }],
  ['POST', 'delorder', { id: 9 }],
  ['POST', 'confirmorder', { id: 9 }],
  ['POST', 'orderAddTip', { order_id: 9, price: 10 }],
  ['POST', 'editOrderServiceNote', { order_id: 9, remarks: '' }],
  ['POST', 'editorderaddress', { id: 9, address_id: 1 }],
] as const)('knows nothing of somebody else’s order: %s %s', async (method, call, data) => {
  expect(await (method === 'GET' ? get : post)(call, data)).toMatchObject({ code: 0, msg: '订单不存在' })
})

it('changes of the notes only what is sent, and the texts with it', async () => {
  await post('editOrderServiceNote', { order_id: 11, keyhandovertype: 3 })
  const { data } = await get('getorderinfo', { id: 11 })
  expect(data).toMatchObject({ keyhandovertypetxt: '当面交接', keydetails: expect.stringMatching(/2580/) })
})
