// @vitest-environment node
import { expect, it } from 'vitest'
import { dayFromNow } from '../base/time'
import { chenmo, logIn, send } from '../test-world'

/**
 * The last argument is the token of a login. Tests that leave it out act as the default user of
 * `send`.
 */
const post = (call: string, data: object, user?: string) => send('POST', `v1/rededa.store.order.${call}`, data, user)
const change = (data: object, user?: string) => post('cart/storage', data, user)
const checkOut = (data: object[], user?: string) => post('order/getordergoodslist', { cityid: 1, data }, user)

/**
 * An empty `sku_id` stands for a service without variants, the same form that the cart gives to a
 * missing or zero id.
 */
const line = { goods_id: 1, sku_id: '' }
const item = { ...line, title: '上门喂猫', number: 1, sum: '58.00', orderdata: {} }

/** Complete enough for an order. */
const bookedItem = (id = 0) => ({
  goods_id: 1,
  sku_id: 101,
  number: 1,
  petnum: 1,
  orderdata: {
    id,
    pet_id: '1',
    servicedate: dayFromNow(3),
    doortime: '10:00-12:00',
    servicemode: 1,
    usetools: 1,
  },
})

it('refuses items with invalid amounts, and shows the cart only to its user', async () => {
  // An empty sum fails the cart's pattern for decimal amounts, so nothing is added.
  expect(await change({ type: 'add', data: { ...item, sum: '' } })).toMatchObject({ msg: '服务信息不完整' })
  expect(await change({ type: 'add', data: item })).toMatchObject({ code: 1 })
  expect(await change({ type: 'bcadd', ...line, number: 1.5, sum: '87.00' })).toMatchObject({ msg: '服务天数不正确' })
  expect(await change({ type: 'bcadd', ...line, number: 2, sum: 'NaN' })).toMatchObject({ msg: '服务天数不正确' })
  // The cart validates the number and sum together before it assigns them. Both refused changes
  // must therefore leave 1 day at 58.00.
  const { data } = await post('cart/synchro', { cart: null })
  expect(data).toMatchObject([{ number: 1, sum: '58.00' }])
  expect((await post('cart/synchro', { cart: null }, await logIn(chenmo))).data).toEqual([])
})

it('limits a checkout to the size of a cart', async () => {
  // The limit is inclusive. Repeating one booking works because its id is 0, which is never
  // recorded as an ordered entry.
  expect(await checkOut(Array(100).fill(bookedItem()))).toMatchObject({ code: 1 })
  expect(await checkOut(Array(101).fill(bookedItem()))).toMatchObject({ code: 0, msg: '一次最多结算100项服务' })
})

it('keeps the last valid checkout after refused requests', async () => {
  const wantedItem = bookedItem()
  // 250 strings of 1000 characters make 250,000, which exceeds the 200,000 that a checkout may
  // take.
  const filler = Array(250).fill('满'.repeat(1000))
  const price = (more = {}) =>
    post('order/calculateCartPrice', { data: [wantedItem], address_id: 1, cityid: 1, ...more })

  expect(await checkOut([wantedItem])).toMatchObject({ code: 1 })
  // The unknown goods are refused while prices are worked out, which comes before the new checkout
  // is stored. The first one thus stays in place.
  expect(await checkOut([wantedItem, { ...wantedItem, goods_id: 999 }])).toMatchObject({
    msg: expect.stringContaining('已下架'),
  })
  expect(await checkOut([{ ...wantedItem, filler }])).toMatchObject({ code: 0, msg: '内容过长，请精简后再试' })
  expect(await price()).toMatchObject({ code: 1 })
  // A quote saves its choices after pricing succeeds. The refused coupon must not stick, or the
  // order at the end of this test would fail because of it.
  expect(await price({ couponid: 999 })).toMatchObject({ msg: '优惠券已使用或已过期，请重新选择' })
  expect(await price({ filler })).toMatchObject({ msg: '内容过长，请精简后再试' })
  expect(await post('order/addCartOrder', { data: [wantedItem], address_id: 1 })).toMatchObject({ code: 1 })
})

it('uses the prices of the booked city until the checkout has an address', async () => {
  // 杭州 has no overnight service.
  const { orderdata, ...line } = bookedItem()
  // The booking carries its own address, which takes part in choosing its city, while the requests
  // name city 3.
  const overnight = { ...line, goods_id: 14, sku_id: '', orderdata: { ...orderdata, order: { address_id: 1 } } }
  const price = (address_id: number) =>
    post('order/calculateCartPrice', { data: [overnight], address_id, cityid: 3 }).then(({ code }) => code)
  expect(await post('order/getordergoodslist', { data: [overnight], cityid: 3 })).toMatchObject({ code: 1 })
  // Address 0 means none is chosen yet, so the city comes from the booking. Address 1 is the
  // booked one and also works. Address 2 switches to its own city, where the service is refused
  // with code 0. Quotes don't use up the checkout, so all three can share it.
  expect(await Promise.all([0, 1, 2].map(price))).toEqual([1, 1, 0])
})

it('orders an entry of the cart once, without affecting the entries of other users', async () => {
  const otherToken = await logIn(chenmo)
  await change({ type: 'add', data: item }, otherToken)
  const [{ orderdata }] = (await post('cart/synchro', { cart: null }, otherToken)).data
  // The default user sends the entry id of another user here. Ordered entries are remembered by
  // user id and entry id together, so this marks the pair of the default user alone.
  const wantedItems = [bookedItem(orderdata.id)]

  expect(await checkOut(wantedItems)).toMatchObject({ code: 1 })
  expect(await post('order/addCartOrder', { data: wantedItems, address_id: 1 })).toMatchObject({ code: 1 })
  expect(await checkOut(wantedItems)).toMatchObject({ code: 0, msg: expect.stringContaining('该订单已提交') })
  // The owner of the entry can still check out, since the other order was recorded under a
  // different user id.
  expect(await checkOut(wantedItems, otherToken)).toMatchObject({ code: 1 })
})
