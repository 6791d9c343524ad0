// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { bcadd } from '../../src/common/decimal'
import { priceLines } from '../../src/models/booking'
import { dayFromNow } from '../base/time'
import { hurry } from '../base/world'
import { annualCards, cardUses, countCards, creditsOf, moneySaved } from '../records/cards'
import { coupons, CouponStatus } from '../records/coupon'
import { releaseMeans } from '../records/payment-means'
import { cancel, orders } from '../records/order'
import { markPaid } from '../records/order-life'
import { here, send } from '../test-world'

// A Monday in the morning, two weeks before the National Day.
vi.useFakeTimers({ now: new Date('2027-09-20T09:10:00'), toFake: ['Date'] })

/**
 * Joins consecutive days with commas: days(0, 2) is today and tomorrow, days(-1, 2) is yesterday
 * and today.
 */
const days = (from: number, count: number) => Array.from({ length: count }, (_, at) => dayFromNow(from + at)).join(',')

const post = (path: string, data: object) => send('POST', `v1/${path}`, data)
const call = (name: string, data: object) => post(`rededa.store.order.order/${name}`, data)

/**
 * Ids of two addresses of the test user. The price follows the city of the address: the Hangzhou
 * cases below keep cityid 1 and still get the lower price.
 */
const [SHANGHAI, HANGZHOU] = [1, 2]
/**
 * The number counts days and has to agree with servicedate when an order is placed. A case that
 * changes one of them usually has to change the other, or the order is refused for its dates.
 */
const product = { goods_id: 1, sku_id: 101, number: 2, petnum: 1 }
const booking = {
  cityid: 1,
  address_id: SHANGHAI,
  servicedate: days(2, 2),
  doortime: '10:00-12:00',
  pet_id: '1',
  keydetails: '门锁密码 2580#',
}
type Change = Partial<typeof product> & Record<string, unknown>

/** Returns a request for a booking, with some changes. */
function request(change: Change = {}) {
  // The fields of the product and the address move into the nested order, and everything else
  // stays at the top level. A change can replace a default or add a field such as couponid, and
  // either way it ends up where the server looks for it.
  const { goods_id, sku_id, number, petnum, address_id, ...form } = { ...product, ...booking, ...change }
  return { ...form, order: { lists: [{ products: [{ goods_id, sku_id, number, petnum }] }], address_id } }
}

/**
 * The position gives the id and the value gives the number: added(1, 2) asks for service 1 once
 * and service 2 twice.
 */
const added = (...num: number[]) => JSON.stringify(num.map((num, at) => ({ id: at + 1, num })))
const none = '0.00'

it.each<[what: string, change: Change, price: string, parts: Record<string, string>]>([
  ['two days', {}, '116.00', { serviceprice: '116.00' }],
  ['days that aren’t chosen yet', { servicedate: ',' }, '116.00', { serviceprice: '116.00' }],
  ['a smaller city', { address_id: HANGZHOU }, '104.00', { serviceprice: '104.00' }],
  ['two months', { number: 60, servicedate: days(20, 60) }, '3300.00', {}],
  ['a week with two pets', { number: 7, petnum: 2, servicedate: days(1, 7) }, '462.00', { serviceprice: '462.00' }],
  [
    'today, with a visit for the keys today',
    { servicedate: days(0, 2), doordeliverytime: dayFromNow(0) },
    '176.00',
    { serviceprice: '116.00', serviceurgentprice: '20.00', doorserviceprice: '20.00', doorserviceurgentprice: '20.00' },
  ],
  ['added services', { goodsaddedidjson: added(1, 2) }, '151.00', { serviceprice: '116.00', goodsaddedprice: '35.00' }],
  [
    'extra services, which cost the same in a smaller city',
    { goodsaddedidjson: added(1, 2), doordeliverytime: dayFromNow(1), address_id: HANGZHOU },
    '159.00',
    { serviceprice: '104.00', goodsaddedprice: '35.00', doorserviceprice: '20.00' },
  ],
  ['public holidays', { servicedate: days(10, 2) }, '146.00', { serviceprice: '116.00', holidayprice: '30.00' }],
  [
    'a public holiday with two visits',
    { sku_id: 104, number: 1, servicedate: dayFromNow(11), doortime: '10:00-12:00,18:00-20:00' },
    '136.00',
    { holidayprice: '30.00' },
  ],
  [
    'the annual card',
    { yearcard: 1, servicedate: days(0, 2) },
    '124.40',
    { serviceprice: '116.00', serviceurgentprice: '20.00', discount_price: '11.60' },
  ],
  [
    'the free urgent booking of the annual card',
    { yearcard: 1, isyearcard: 1, servicedate: days(0, 2) },
    '104.40',
    { serviceprice: '116.00', discount_price: '11.60' },
  ],
  ['a free urgent booking without the card', { isyearcard: 1, servicedate: days(0, 2) }, '136.00', {}],
  ['a count card on holidays', { numcard: 101, servicedate: days(10, 2) }, none, { discount_price: '116.00' }],
  ['a credit', { orderrefundtempid: 1 }, '58.00', { serviceprice: '116.00', orderrefundtempprice: '58.00' }],
  ['a credit that is named twice', { orderrefundtempid: '1,1' }, '58.00', { orderrefundtempprice: '58.00' }],
  [
    'a credit and a count card for the rest',
    { numcard: 101, orderrefundtempid: '1', petnum: 2 },
    none,
    { serviceprice: '140.00', discount_price: '70.00', orderrefundtempprice: '70.00' },
  ],
  [
    'a credit for more pets than it was bought for',
    { orderrefundtempid: 1, number: 1, petnum: 6, servicedate: dayFromNow(2) },
    '46.00',
    { serviceprice: '116.00', orderrefundtempprice: '70.00' },
  ],
  [
    'a credit on a holiday',
    { orderrefundtempid: 1, number: 1, servicedate: dayFromNow(11) },
    '30.00',
    { orderrefundtempprice: '58.00', holidayprice: '30.00' },
  ],
  [
    'a count card for a longer walk with a larger dog',
    { goods_id: 11, sku_id: 1109, numcard: 102, number: 1, servicedate: dayFromNow(2) },
    '100.00',
    { serviceprice: '155.00', discount_price: '55.00' },
  ],
  ['a coupon for larger orders', { couponid: 7 }, '116.00', { discount_price: none }],
  [
    'a coupon whose limit is exactly the price',
    { goods_id: 11, sku_id: 1109, numcard: 102, number: 1, servicedate: dayFromNow(2), couponid: 6 },
    '88.00',
    {},
  ],
  ['two coupons', { couponid: '1,6' }, '84.00', { serviceprice: '116.00', discount_price: '32.00' }],
  ['a coupon without a limit', { goods_id: 20, sku_id: 0, servicedate: days(2, 1), couponid: 1 }, '29.00', {}],
  [
    'a coupon worth more than the remaining price',
    { orderrefundtempid: 1, number: 1, servicedate: days(2, 1), goodsaddedidjson: '[{"id":7,"num":1}]', couponid: 1 },
    none,
    { goodsaddedprice: '5.00', discount_price: '5.00' },
  ],
])('prices %s', async (_, change, price, parts) => {
  // Coupons apply to what cards and credits leave over. The long walk costs 155.00, the card pays
  // 55.00, and the remaining 100.00 just reaches the limit of coupon 6, which takes off 12.00 and
  // leaves 88.00. Coupon 1 is worth 20.00, but is cut to 5.00 when only an added service of 5.00
  // is left, so no price falls below zero.
  const { data } = await call('calculateprice', request(change))
  // The request holds a single product, so the list has one entry.
  const [detail] = data.list
  expect(detail).toMatchObject({ price, ...parts })
  expect(data.priceList.price_total).toBe(price)
  // The lines that the user reads add up to the price.
  const lines = priceLines([detail]).map(({ amount }) => amount.replace('¥', ''))
  expect(lines.reduce(bcadd, '0.00')).toBe(price)
})

/**
 * Returns a new token. Each order needs its own, because a token that has led to an order is
 * refused.
 */
const appoint = async () => (await call('makeappointment', { ...product, cityid: 1, address_id: '' })).data.token
const count = () => here(() => orders().length)

// The fixed time is 09:10, so the slot from 06:00 to 08:00 is over today, while the one from 10:00
// can still be booked. A day that is named twice counts once, which leaves one day where two are
// needed. Variant 104 has two visits a day and so needs two different slots. Card 101 has 7 visits
// left, too few for 8 days, and covers two pets but not three. Added services can be chosen at
// most once per visit, so 3 is too many for two visits.
it.each<[what: string, change: Change, reason: RegExp]>([
  ['a day that is over', { servicedate: days(-1, 2) }, /日期已过/],
  ['a date that doesn’t exist', { servicedate: `${dayFromNow(1)},2027-09-31` }, /日期不正确/],
  ['more days than were paid for', { servicedate: days(1, 3) }, /请选择2个上门日期/],
  ['one day twice', { servicedate: `${dayFromNow(1)},${dayFromNow(1)}` }, /请选择2个上门日期/],
  ['half a day', { number: 0.5 }, /服务天数/],
  ['a time that nobody offers', { doortime: '03:00-05:00' }, /时段/],
  ['a time that has passed today', { servicedate: days(0, 2), doortime: '06:00-08:00' }, /时段已过/],
  ['one time for two visits a day', { sku_id: 104, doortime: '10:00-12:00' }, /服务时间/],
  ['the same time for both visits', { sku_id: 104, doortime: '10:00-12:00,10:00-12:00' }, /同一时间段/],
  ['somebody else’s pet', { pet_id: '4' }, /宠物不存在/],
  ['more pets than were priced', { pet_id: '1,2' }, /需要选择1只/],
  ['somebody else’s address', { address_id: 99 }, /地址不存在/],
  ['no address', { address_id: '' }, /填写地址/],
  ['an address where nobody serves', { address_id: 4 }, /仙桃市暂未开通/],
  ['added services more often than visits', { goodsaddedidjson: added(3) }, /可选1至2次/],
  ['a negative number of added services', { goodsaddedidjson: added(-1) }, /可选1至2次/],
  ['a card for another service', { numcard: 102 }, /次卡不适用/],
  ['a card for other cities', { numcard: 101, address_id: HANGZHOU }, /次卡不适用/],
  ['a card with too little left', { numcard: 101, number: 8, servicedate: days(1, 8) }, /次卡不适用/],
  ['a card for fewer pets', { numcard: 101, petnum: 3, pet_id: '1,2,3' }, /次卡不适用/],
  ['a card that covers another variant', { goods_id: 20, sku_id: 101, numcard: 101 }, /次卡不适用/],
  ['a credit that is being refunded', { orderrefundtempid: 4 }, /已使用或已退款/],
  ['somebody else’s coupon', { couponid: 10 }, /优惠券/],
  ['a used coupon', { couponid: 5 }, /优惠券/],
  ['two coupons of a kind', { couponid: '1,2' }, /同类优惠券/],
  ['a booking without the service mode', { goods_id: 11, sku_id: 1101, pet_id: '3' }, /服务方式/],
  ['a service that is added to orders', { goods_id: 35, sku_id: 0 }, /附加到已有订单/],
  ['a service for an order that is over', { goods_id: 35, sku_id: 0, orderid: 5 }, /该订单已不能附加服务/],
  ['a picture that was never sent', { petthumb: '/uploads/user/2/x.png' }, /图片不存在/],
])('refuses %s', async (_, change, reason) => {
  const before = count()
  // The token is new, so a refusal comes from the change under test and not from a used
  // appointment.
  const response = await call('addorder', { ...request(change), token: await appoint() })
  expect(response).toMatchObject({ code: 0, msg: expect.stringMatching(reason) })
  // A refused request must not leave an order behind.
  expect(count()).toBe(before)
})

it('limits the number of unpaid visits', async () => {
  // With 999 visits in each order, ten orders make 9,990 unpaid visits. An eleventh would make
  // 10,989 and is refused.
  const year = { number: 999, servicedate: days(1, 999) }
  const book = async () => call('addorder', { ...request(year), token: await appoint() })
  const orderIds: number[] = []
  for (let times = 0; times < 10; times++) orderIds.push((await book()).data.list[0].order_id)
  // Visits that are paid, or were ordered before today, don't count.
  for (const [at, change] of [{ paymenttime: 1 }, { createtime: 1 }].entries()) {
    // Each round starts at the limit. Changing one order makes room, and the booking that is then
    // accepted fills it again, so the second round proves its own change and doesn't profit from
    // the first.
    expect(await book()).toMatchObject({ code: 0, msg: expect.stringContaining('请先支付') })
    here(() =>
      Object.assign(
        orders().find(({ id }) => id === orderIds[at])!,
        change,
      ),
    )
    expect(await book()).toMatchObject({ code: 1 })
  }
})

it('allows one order for each appointment, at the quoted price', async () => {
  const appointment = await appoint()
  const wanted = request({ goodsaddedidjson: added(1), couponid: 1 })
  const shown = (await call('calculateprice', wanted)).data.priceList.price_total
  // A request that is refused for a missing pet doesn't use up the appointment: the next call
  // succeeds with the same token.
  expect(await call('addorder', { ...wanted, token: appointment, pet_id: '' })).toMatchObject({ msg: '请选择宠物' })
  // The price, state and user in the request must be ignored. The stored order below has the
  // quoted price, state 1 and the user who is logged in.
  const { data } = await call('addorder', { ...wanted, token: appointment, price: '0.01', state: 2, user_id: 2 })
  expect(data.list).toMatchObject([{ price: shown }])
  expect(await call('addorder', { ...wanted, token: appointment })).toMatchObject({
    code: 0,
    msg: expect.stringContaining('该订单已提交'),
  })
  const order = here(() => orders().find(({ id }) => id === data.list[0].order_id))
  expect(order).toMatchObject({
    user_id: 1,
    state: 1,
    price: shown,
    pet_ids: [1],
    booking: { keydetails: '门锁密码 2580#' },
  })
  // Lets the time for payment run out, so that this order doesn't keep coupon 1 from the tests
  // that follow.
  here(hurry)
})

it('offers what the city of the address has, also to users in a city without it', async () => {
  // The user is in city 3, but the request built from this has the address in Shanghai.
  const overnight = { goods_id: 14, sku_id: 0, number: 1, cityid: 3 }
  expect((await call('makeappointment', overnight)).data.orderData).toMatchObject({ sub_price: '268.00' })
  const item = { ...overnight, title: '过夜陪伴', sum: '268.00', orderdata: request(overnight) }
  await post('rededa.store.order.cart/storage', { type: 'add', data: item })
  const { data } = await post('rededa.store.order.cart/synchro', { cart: null })
  // The cart holds the city of the address, 1, in place of the 3 that was sent.
  expect(data).toMatchObject([{ orderdata: { cityid: 1 } }])
  // Empties the cart, because the checkout test further down fills it with its own bookings and
  // checks their totals.
  await post('rededa.store.order.cart/storage', { type: 'empty' })
})

it('lists the handover of the keys among the extra services', async () => {
  // These two fields set the day and time of the visit for the keys. They are separate from
  // servicedate and doortime, which belong to the service itself.
  const keys = { doordeliverytime: dayFromNow(2), deliverydoortime: '10:00-12:00' }
  const { data } = await call('addorder', {
    ...request({ ...keys, goodsaddedidjson: added(1) }),
    token: await appoint(),
  })
  const { goodsadded } = (await send('GET', 'v1/rededa.store.order.order/getorderinfo', { id: data.list[0].order_id }))
    .data
  // The handover comes first and the added service second. The empty object matches whatever the
  // second entry contains, but the list must have exactly two entries.
  expect(goodsadded).toMatchObject([{ title: `上门交接 ${dayFromNow(2)} 10:00-12:00` }, {}])
})

it('reserves cards, credits and coupons for an order until it is cancelled', async () => {
  // Takes a snapshot of what an order can reserve: the visits on the first count card, the number
  // of open credits, the status of the first coupon and the free urgent bookings of the annual
  // card.
  const means = () =>
    here(() => ({
      visits: countCards()[0]!.num,
      credits: creditsOf({ id: 1 }).length,
      coupon: coupons()[0]!.status,
      urgent: annualCards()[0]!.urgentnum,
    }))
  const order = async (change: Change) => {
    const response = await call('addorder', { ...request(change), token: await appoint() })
    expect(response).toMatchObject({ code: 1 })
  }
  const before = means()
  // The credit pays for one of the two visits and the card for the other, so the card loses one
  // visit, not two. The added service leaves something for the coupon to pay.
  await order({ numcard: 101, orderrefundtempid: 1, couponid: 1, goodsaddedidjson: added(1) })
  await order({ yearcard: 1, isyearcard: 1, servicedate: days(0, 2) })
  expect(means()).toEqual({
    visits: before.visits - 1,
    credits: before.credits - 1,
    coupon: CouponStatus.Reserved,
    urgent: before.urgent - 1,
  })
  // A reserved credit is refused as soon as a price is asked for, not only when an order is
  // placed.
  expect(await call('calculateprice', request({ orderrefundtempid: 1 }))).toMatchObject({
    msg: '待使用服务已使用或已退款，请重新选择',
  })
  // Nor can the credit be refunded while an order holds it, since its value would then be spent
  // twice.
  const credit = { id: 1, autorefund: 4 }
  expect(await post('rededa.store.order.kejcrmorderrefundtemp/edit', credit)).toMatchObject({
    msg: '该服务已用于订单，取消订单后才能退款',
  })

  // Nobody pays in time.
  here(hurry)
  // Both orders have expired, and everything they had reserved is back.
  expect(means()).toEqual(before)
})

it('counts what the annual card has saved on paid orders, including urgent fees', async () => {
  const urgent = request({ yearcard: 1, isyearcard: 1, servicedate: days(0, 2) })
  const { data } = await call('addorder', { ...urgent, token: await appoint() })
  here(() => markPaid(orders().find(({ id }) => id === data.list[0].order_id)!))
  // 86.40 were saved before, 11.60 for the visits and 20.00 for the urgent fee.
  expect(here(() => moneySaved({ id: 1 }))).toBe('118.00')
})

it('records the visits that a count card has paid for', async () => {
  const { data } = await call('addorder', { ...request({ numcard: 101 }), token: await appoint() })
  const { order_id } = data.list[0]
  const order = here(() => orders().find(({ id }) => id === order_id)!)
  here(() => markPaid(order))
  here(hurry)
  // Two of the 7 visits are used. The newest use comes first in the list.
  expect(here(() => [countCards()[0]!.num, cardUses()[0]])).toMatchObject([5, { order_id, doorfrequency: 2 }])
  // Giving the visits back keeps the record of their use and marks it as refunded, with the number
  // of visits returned.
  here(() => releaseMeans(order))
  expect(here(() => [countCards()[0]!.num, cardUses()[0]])).toMatchObject([7, { status: 1, refunddoorfrequency: 2 }])
})

it('orders the bookings of a checkout once, even if the cart changes', async () => {
  const keep = (goods_id: number, sku_id: number, change: Change = {}) => {
    // Items in the cart name their product at the top level, so the nested order is dropped and
    // only the form is kept.
    const { order: _, ...orderdata } = request(change)
    // The sum of 0.01 is wrong on purpose. The totals below show that the server works out its own
    // prices.
    const item = { goods_id, sku_id, number: 2, petnum: 1, title: `服务${goods_id}`, sum: '0.01', orderdata }
    return post('rededa.store.order.cart/storage', { type: 'add', data: item })
  }
  await keep(1, 101)
  await keep(1, 102, { servicedate: days(10, 2) })
  await keep(11, 1101, { pet_id: '3', servicemode: 1, usetools: 1 })
  const data = [
    { goods_id: 1, sku_id: 101, number: 1 },
    { goods_id: 1, sku_id: 102, number: 1 },
    { goods_id: 11, sku_id: 1101, number: 1 },
  ]
  // These entries only name the products. Without the booking details, a checkout that hasn't been
  // opened yet can't be priced.
  expect(await call('getordergoodslist', { data, cityid: 1 })).toMatchObject({ msg: '服务信息不完整' })
  const { data: items } = await post('rededa.store.order.cart/synchro', { cart: null })
  // Opening the checkout with the full items fixes their bookings. From here on, the short entries
  // in data are enough to refer to them.
  const opened = await call('getordergoodslist', { data: items, cityid: 1 })
  // Another window changes the cart.
  await keep(1, 101, { servicedate: days(6, 2) })
  // The two bookings of service 1 are grouped. The simple visits cost 116.00 and the longer ones
  // 182.00, including 30.00 for the holiday, which makes 298.00. The walks add 110.00.
  expect(opened.data.orderData).toMatchObject({
    lists: [
      { number: 2, sub_price: '298.00' },
      { number: 1, sub_price: '110.00' },
    ],
    statis: { allnum: 3, allsub: '408.00' },
  })

  const place = { data, address_id: SHANGHAI, cityid: 1 }
  // Asks for the price of the opened checkout with different discounts. The server remembers the
  // last ones, so the order of these calls matters.
  const quoteWith = async (discounts: object) => (await call('calculateCartPrice', { ...place, ...discounts })).data
  // The card is for simple visits. Of a longer visit, it pays only the price of a simple one.
  expect((await quoteWith({ numcard: 101 })).priceList.price_total).toBe('146.00')
  // Card 102 pays for both walks: 408.00 - 110.00 = 298.00. The coupons take off 20.00 and 12.00,
  // which leaves 266.00. The second total is the price before coupons.
  const quote = await quoteWith({ numcard: 102, couponid: '1,6' })
  expect(quote.priceList).toEqual({ price_total: '266.00', order_price_total: '298.00' })
  // No discounts are sent here, and yet the prices match the last quote, because the order takes
  // over what was quoted.
  const { list } = (await call('addCartOrder', place)).data
  expect(list.map(({ price }: { price: string }) => price)).toEqual(
    quote.list.map(({ price }: { price: string }) => price),
  )
  const isOrdered = { code: 0, msg: expect.stringContaining('该订单已提交') }
  expect(await call('addCartOrder', place)).toMatchObject(isOrdered)
  // Opening a checkout again with items that are already ordered is refused too, so an old window
  // can't order them twice.
  expect(await call('getordergoodslist', { data: items })).toMatchObject(isOrdered)

  // Each cancelled order releases its own part. The coupons are released with the last one.
  const status = () => here(() => coupons()[0]!.status)
  // New orders are added at the end, in the order of the checkout.
  const newOrders = here(() => orders().slice(-3))
  // The first order keeps the days from when the checkout was opened, not the later ones that the
  // other window put into the cart.
  expect(newOrders[0]!.servicedate).toBe(booking.servicedate)
  here(() => cancel(newOrders[0]!))
  expect(status()).toBe(CouponStatus.Reserved)
  // Cancels the first order a second time, which must not change the result.
  here(() => newOrders.forEach(cancel))
  expect([status(), here(() => countCards()[1]!.num)]).toEqual([0, 4])
})

/** Returns a request for two days of a sitter's own service, with some changes. */
const sitterRequest = (change: Change = {}) => ({ ...booking, goods_id: 10003, number: 2, petnum: 1, ...change })

it('orders a sitter’s own service at its price per day, and gives the order to that sitter', async () => {
  // The price in the request is ignored. The 256.00 come from the sitter's service, at 128.00 for
  // each of the two days.
  const response = await call('addCourierOrder', { ...sitterRequest({ servicedate: days(0, 2) }), price: '0.01' })
  expect(response.data.list).toMatchObject([{ price: '256.00' }])
  // This is the stored order itself, so the checks after payment see its new state without looking
  // it up again.
  const order = here(() => orders().find(({ id }) => id === response.data.list[0].order_id)!)
  expect(order).toMatchObject({
    user_id: 1,
    ordertype: 3,
    state: 1,
    peisongid: 5003,
    booking: { keydetails: booking.keydetails },
  })
  expect(order.visits.map(({ servicedate }) => servicedate)).toEqual([dayFromNow(0), dayFromNow(1)])

  // Payment takes the order from state 1 to 13, and the next step of the world to 3. The sitter is
  // set from the start and must still be the same at the end, as nobody else may take over the
  // order.
  here(() => markPaid(order))
  expect(order.state).toBe(13)
  here(hurry)
  expect(order).toMatchObject({ state: 3, peisongid: 5003 })

  // The sitter takes two pets at most.
  expect(await call('addCourierOrder', sitterRequest({ petnum: 2, pet_id: '1,2' }))).toMatchObject({ code: 1 })
})

// Each case changes one part of a request that is otherwise accepted. Three pets are one more than
// this sitter takes, while two were accepted above. Service 1 exists, but belongs to the platform,
// so this route doesn't find it. Two pets are named where petnum is 1, and one day where number is
// 2.
it.each<[what: string, change: Change, reason: RegExp]>([
  ['a service off the shelf', { goods_id: 10005 }, /已下架/],
  ['a service of the platform', { goods_id: 1 }, /不存在/],
  ['more pets than the sitter takes', { petnum: 3, pet_id: '1,2,3' }, /最多可预约2只/],
  ['other pets than were counted', { pet_id: '1,2' }, /需要选择1只/],
  ['somebody else’s pet', { pet_id: '4' }, /宠物不存在/],
  ['somebody else’s address', { address_id: 99 }, /地址不存在/],
  ['fewer days than were counted', { servicedate: dayFromNow(1) }, /请选择2个上门日期/],
  ['a day that is over', { servicedate: days(-1, 2) }, /日期已过/],
])('refuses a sitter’s order for %s', async (_, change, reason) => {
  const before = count()
  expect(await call('addCourierOrder', sitterRequest(change))).toMatchObject({
    code: 0,
    msg: expect.stringMatching(reason),
  })
  // As with the orders for the platform's services, a refusal must not add an order.
  expect(count()).toBe(before)
})
