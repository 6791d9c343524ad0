// @vitest-environment node
import { expect, it } from 'vitest'
import { chenmo, logIn, send } from '../test-world'

// Covers ownership, unknown fields and the rule of one default address, with two users who each
// have their own book.
it('keeps an address book for each user, with one default address', async () => {
  const otherToken = await logIn(chenmo)
  const read = async (token?: string) =>
    (await send('GET', 'v1/vururada/address/getaddress', { page: 1 }, token)).data.data
  const change = (call: string, data: object, token?: string) =>
    send('POST', `v1/vururada/address/${call}`, data, token)
  const [first, second] = await read()

  // Carries the id of another user's address, a foreign `user_id` and a field that the server
  // doesn't know.
  const taken = { ...second, address_full: '翠苑', user_id: 1, name: '陈默' }
  const edit = { data: taken, type: 'edit' }
  expect(await change('address', edit, otherToken)).toMatchObject({ code: 0 })
  expect(await change('deladdress', { id: first.id }, otherToken)).toMatchObject({ code: 0 })
  // Adding ignores the sent id and owner, so the same data that failed as an edit creates a new
  // row.
  expect(await change('address', { data: taken, type: 'add' }, otherToken)).toMatchObject({ code: 1 })
  const [own] = await read(otherToken)
  // It is the default because the book was empty.
  expect(own).toMatchObject({ name: '陈默', address_name: second.address_name, default: 1 })
  expect(own).not.toHaveProperty('address_full')
  await change('address', { data: { ...taken, name: '外婆' }, type: 'add' }, otherToken)
  // The second address doesn't take over the default.
  expect(await read(otherToken)).toMatchObject([{ name: '陈默' }, { name: '外婆', default: 0 }])

  await change('address', { data: { ...second, default: 1 }, type: 'edit' })
  const rows: { id: number; default: number }[] = await read()
  // Making one address the default must clear the previous one.
  expect(rows.filter((row) => row.default === 1).map(({ id }) => id)).toEqual([second.id])
})

it('returns all regions, including cities without districts', async () => {
  const { data } = await send('GET', 'v1/vururada/common/area')
  const cityOf = (province: string, city: string) =>
    data
      .find(({ name }: { name: string }) => name === province)
      .city.find(({ name }: { name: string }) => name === city)
  expect(cityOf('浙江省', '杭州市').area).toContainEqual({ name: '西湖区' })
  // A city without districts has no `area` at all, not an empty list.
  expect(cityOf('湖北省', '仙桃市')).toEqual({ name: '仙桃市' })
})
