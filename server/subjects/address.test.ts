// @vitest-environment node
import { expect, it } from 'vitest'
import { fetch } from '../app'

const device = { deviceId: 'test' }

async function send(token: string, path: string, data?: Record<string, unknown>) {
  const headers = { cookie: 'world=address', 'content-type': 'application/json', token }
  const init = data ? { method: 'POST', headers, body: JSON.stringify(data) } : { headers }
  return (await fetch(new Request(`http://server/api/v1${path}`, init))).json()
}

async function logIn(account: string, password: string): Promise<string> {
  return (await send('', '/rededa/login/login', { account, password, device })).data.userinfo.token
}

it('keeps an address book for each user, with one default address', async () => {
  const xiaoman = await logIn('13800138000', 'maomao2026')
  const chenmo = await logIn('13900139000', 'wangwang2026')
  const read = async (token: string) => (await send(token, '/vururada/address/getaddress?page=1')).data.data
  const [first, second] = await read(xiaoman)

  const taken = { ...second, address_full: '翠苑', user_id: 1, name: '陈默' }
  const edit = { data: taken, type: 'edit' }
  expect(await send(chenmo, '/vururada/address/address', edit)).toMatchObject({ code: 0 })
  expect(await send(chenmo, '/vururada/address/deladdress', { id: first.id })).toMatchObject({ code: 0 })
  expect(await send(chenmo, '/vururada/address/address', { data: taken, type: 'add' })).toMatchObject({ code: 1 })
  const [own] = await read(chenmo)
  expect(own).toMatchObject({ name: '陈默', user_id: 2 })
  expect(own).not.toHaveProperty('address_full')

  await send(xiaoman, '/vururada/address/address', { data: { ...second, default: 1 }, type: 'edit' })
  const rows: { id: number; default: number }[] = await read(xiaoman)
  expect(rows.filter((row) => row.default === 1).map(({ id }) => id)).toEqual([second.id])
})

it('knows the regions of the country, of which some cities have no districts', async () => {
  const { data } = await send('', '/vururada/common/area')
  const cityOf = (province: string, city: string) =>
    data
      .find(({ name }: { name: string }) => name === province)
      .city.find(({ name }: { name: string }) => name === city)
  expect(cityOf('浙江省', '杭州市').area).toContainEqual({ name: '西湖区' })
  expect(cityOf('湖北省', '仙桃市')).toEqual({ name: '仙桃市' })
})
