// @vitest-environment node
import { expect, it } from 'vitest'
import { OrderState, OrderType } from '../../src/types/order'
import { timeFormat } from '../../src/common/time'
import { hurry } from '../base/world'
import { addresses, seededAddresses } from '../records/address'
import { orders } from '../records/order'
import { here, send } from '../test-world'

const day = (days: number) => timeFormat(Date.now() + days * 86_400_000)

const wish = {
  quarantinecertificate: 1,
  departuredate: day(3),
  servicedate: day(2),
  doortime: '08:00-10:00',
  shippingway: '1,2',
  basketsize: 2,
  addedservices_id: '9,7',
  images: '',
  startingpoint: 1,
  endpoint: 2,
  goods_id: 31,
  pet_id: '1',
  remarks: '',
  cityid: 1,
}
const publish = (changes: object = {}) => send('POST', 'v1/rededa/pet/toworder/addOrder', { ...wish, ...changes })
const newest = () => here(() => orders().at(-1)!)

it('publishes a transport, on which carriers make offers for the ways that were asked for', async () => {
  expect(await publish()).toMatchObject({ code: 1 })
  expect(newest()).toMatchObject({ ordertype: OrderType.Transport, state: OrderState.Unpaid, peisongid: 0, offers: [] })
  here(hurry)
  const { offers } = newest()
  expect(offers.length).toBeGreaterThan(2)
  expect(offers.flatMap(({ ways }) => ways).every(({ id, price }) => [1, 2].includes(id) && Number(price))).toBe(true)
})

it('gets no offers for a place where no carrier goes', async () => {
  here(() =>
    addresses().push({ ...seededAddresses()[1]!, id: 77, province: '西藏自治区', city: '拉萨市', district: '' }),
  )
  expect(await publish({ endpoint: 77 })).toMatchObject({ code: 1 })
  here(hurry)
  expect(newest()).toMatchObject({ destination: { id: 77 }, offers: [] })
})

it.each([
  ['a pet of somebody else', { pet_id: '4' }],
  ['an address of somebody else', { endpoint: 999 }],
  ['one address for both ends', { endpoint: 1 }],
  ['another service', { goods_id: 1 }],
  ['no way', { shippingway: '' }],
  ['an unknown way', { shippingway: '1,8' }],
  ['a day that has passed', { departuredate: day(-1) }],
  ['a pick-up after the departure', { servicedate: day(4) }],
  ['a pick-up without a time', { doortime: '' }],
])('refuses a transport with %s', async (_, changes) => {
  const count = here(() => orders().length)
  expect(await publish(changes)).toMatchObject({ code: 0, msg: expect.stringMatching(/[请已在是]/) })
  expect(here(() => orders().length)).toBe(count)
})
