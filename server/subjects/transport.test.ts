// @vitest-environment node
import { expect, it } from 'vitest'
import { OrderLineRefundStatus, OrderState, OrderType } from '../../src/types/order'
import { dayFromNow } from '../base/time'
import { hurry } from '../base/world'
import { addresses, seededAddresses } from '../records/address'
import { orders } from '../records/order'
import { sitterMood } from '../records/order-plan'
import { here, send } from '../test-world'

/**
 * A request that is accepted as it stands, so that each test changes only what it is about. The
 * dates are relative to today, with the pick-up one day before the departure. The added services
 * include the pick-up at the door; otherwise servicedate and doortime wouldn't be checked.
 */
const wish = {
  quarantinecertificate: 1,
  departuredate: dayFromNow(3),
  servicedate: dayFromNow(2),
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
/**
 * Relies on new orders being appended to the end of orders().
 */
const newest = () => here(() => orders().at(-1)!)

// The order has no offers right after publishing. They appear only after hurry(), so newest() has
// to be read again.
it('publishes a transport, and gets offers for the requested shipping ways', async () => {
  expect(await publish()).toMatchObject({ code: 1 })
  expect(newest()).toMatchObject({ ordertype: OrderType.Transport, state: OrderState.Unpaid, peisongid: 0, offers: [] })
  here(hurry)
  const { offers } = newest()
  // Checks the number first, because every() is also true for an empty list. Number(price) is
  // falsy for '0.00' and for text that isn't a number.
  expect(offers.length).toBeGreaterThan(2)
  expect(offers.flatMap(({ ways }) => ways).every(({ id, price }) => [1, 2].includes(id) && Number(price))).toBe(true)

  expect(await publish({ pet_id: '1,2' })).toMatchObject({ code: 1 })
  here(hurry)
  // Compares the first way of each carrier, for one pet and for two. A carrier that makes no offer
  // for two pets also fails the test, as undefined isn't greater than a price.
  const priceOf = ({ carrier, ways }: (typeof offers)[number]) => [carrier, Number(ways[0]!.price)] as const
  const forTwo = new Map(newest().offers.map(priceOf))
  for (const [carrier, price] of offers.map(priceOf)) expect(forTwo.get(carrier)).toBeGreaterThan(price)
})

it('limits the number of unpaid transports', async () => {
  // Publishes one after another, since each answer depends on the orders before it. The limit is
  // 10 and only 8 of the 10 attempts succeed, because the user already has two unpaid transports.
  // Order 201 is one of them, so cancelling it makes room for one more.
  const answers = []
  for (let count = 1; count <= 10; count++) answers.push(await publish())
  expect(answers.filter(({ code }) => code)).toHaveLength(8)
  expect(answers.at(-1)).toMatchObject({ code: 0, msg: expect.stringMatching(/10笔托运，请先支付或取消/) })
  await send('POST', 'v1/rededa.store.order.order/cancelorder', { id: 201 })
  expect(await publish()).toMatchObject({ code: 1 })
})

it('gets no offers for a place where no carrier goes', async () => {
  here(() =>
    addresses().push({ ...seededAddresses()[1]!, id: 77, province: '西藏自治区', city: '拉萨市', district: '' }),
  )
  // Publishing succeeds even though no carrier goes there. The offers are read after hurry(), when
  // other requests have theirs, so the empty list isn't just a matter of waiting.
  expect(await publish({ endpoint: 77 })).toMatchObject({ code: 1 })
  here(hurry)
  expect(newest()).toMatchObject({ destination: { id: 77 }, offers: [] })
})

// Each row changes one field of a valid request, so the expected reason can only come from the
// check of that field. For example, endpoint 1 is refused because startingpoint is also 1.
it.each([
  ['a pet of somebody else', { pet_id: '4' }, '宠物不存在'],
  ['an address of somebody else', { endpoint: 999 }, '地址不存在'],
  ['one address for both ends', { endpoint: 1 }, '同一个地址'],
  ['another service', { goods_id: 1 }, '已下架'],
  ['no shipping way', { shippingway: '' }, '请选择托运方式'],
  ['an unknown shipping way', { shippingway: '1,8' }, '所选项目已停用'],
  ['a day that has passed', { departuredate: dayFromNow(-1) }, '今天或以后的出发日期'],
  ['a pick-up after the departure', { servicedate: dayFromNow(4) }, '今天和出发日期之间'],
  ['a pick-up without a time', { doortime: '' }, '请选择上门接宠日期和时间'],
  ['a pick-up at night', { doortime: '02:00-04:00' }, '不可预约'],
])('refuses a transport with %s', async (_, changes, reason) => {
  // The number of orders must stay the same, which shows that a refused request leaves no order
  // behind.
  const count = here(() => orders().length)
  expect(await publish(changes)).toMatchObject({ code: 0, msg: expect.stringContaining(reason) })
  expect(here(() => orders().length)).toBe(count)
})

/* ---- choosing and paying ---- */

const order = (id: number) => here(() => orders().find((order) => order.id === id)!)
const balance = async () => Number((await send('POST', 'v1/vururada/pay/getBalance')).data)
/**
 * Returns one entry per shipping way, cheapest first, so [0] is the cheapest choice and at(-1) the
 * dearest. Prices are text and are compared as numbers, because '1000' sorts before '900' as text.
 * The entries have the field names that choosing and paying expect.
 */
const offersOf = (id: number) =>
  order(id)
    .offers.flatMap(({ id, ways }) =>
      ways.map((way) => ({ order_offer_id: id, shippingway_id: way.id, price: way.price })),
    )
    .sort((one, other) => Number(one.price) - Number(other.price))
type Offered = ReturnType<typeof offersOf>[number]

/**
 * The preview of the price takes the same fields as the choice, so `call` can switch to
 * calculatePrice.
 */
const choose = (id: number, { order_offer_id, shippingway_id }: Offered, call = 'chooseOrderOffer') =>
  send('POST', `v1/rededa/pet/toworder/${call}`, { id, order_offer_id, shippingway_id })
/**
 * An offer is passed when an unpaid transport is paid for the first time. Later payments go
 * without one, as the choice is already stored.
 */
const getPay = (id: number, offer?: Offered) => send('POST', 'v1/rededa.store.order.pay/getpay', { id, ...offer })
/**
 * A payment from the balance is complete after one call. For Alipay, the first call returns only
 * the order text, and the second one, to /cloud/pay, completes the payment. The token must come
 * from the getPay answer that is passed in.
 */
async function payWith(type: 'balance' | 'alipay', { data }: Awaited<ReturnType<typeof getPay>>) {
  const method = type === 'balance' ? type : 'app'
  const paid = { type, method, order_id: data.order_id, token: data.token }
  const response = await send('POST', 'v1/rededa.store.order.pay/pay', paid)
  return type === 'balance' ? response : send('POST', '/cloud/pay', { order: response.data })
}
const orderInfo = async (id: number) => (await send('GET', 'v1/rededa.store.order.order/getorderinfo', { id })).data
const report = async (order_id: number) =>
  (await send('GET', 'v1/rededa.store.order.order/serviceReport', { order_id })).data.data[0]
/**
 * `more` comes last, so it can add the money or replace a default. The preview of a refund needs
 * no money.
 */
const refund = (call: string, order_id: number, more: object = {}) =>
  send('POST', `v1/rededa.store.order.refund/${call}`, {
    ...{ order_id, reason: 2, refund_content: '不搬家了', images: '' },
    ...more,
  })
const confirm = (id: number) => send('POST', 'v1/rededa.store.order.order/confirmorder', { id })

it('moves a paid transport from its carrier to the review, with reports on the way', async () => {
  await payWith('alipay', await getPay(201, offersOf(201)[0]))
  // Each hurry() moves the order on by one state. Until the carrier has the pet, the user can't
  // confirm the order, and the refused attempt doesn't change the state.
  for (const state of [OrderState.Paid, OrderState.Accepted, OrderState.OnTheWay]) {
    expect(order(201).state).toBe(state)
    expect(await confirm(201)).toMatchObject({ msg: expect.stringContaining('还没有接到宠物') })
    here(hurry)
  }
  expect(await orderInfo(201)).toMatchObject({ state: OrderState.Serving, servicereport: { issend: 1 } })
  // The pictures in afterservice come only once the order is served, so the list is still empty
  // here and filled after two more steps.
  expect((await report(201)).afterservice).toEqual([])
  here(hurry)
  here(hurry)
  expect(order(201).state).toBe(OrderState.Served)
  expect((await report(201)).afterservice).not.toEqual([])
  // This refund is applied for after the service. One step later the order is still Served and
  // nothing is repaid, so the application was turned down and the user can confirm.
  expect(await refund('addapply', 201, { money: 10 })).toMatchObject({ code: 1 })
  here(hurry)
  expect(order(201)).toMatchObject({ state: OrderState.Served, repaid: '0.00' })
  expect(await confirm(201)).toMatchObject({ code: 1 })
  expect(order(201)).toMatchObject({ state: OrderState.Completed, iscomment: 0 })
})

it('reports on a pet until it is back home after its transport was cancelled on the road', async () => {
  expect(await confirm(33)).toMatchObject({ msg: expect.stringContaining('还在路上') })
  expect(await refund('addapply', 33, { money: 10 })).toMatchObject({ code: 1 })
  // Each pass makes one step. The order is Refunded in both, yet its report goes on: first the pet
  // is on its way back, without a picture, then it has arrived, with one.
  for (const [last, pictures] of [
    ['正在把宠物送回起点', 0],
    ['宠物已送回起点', 1],
  ] as const) {
    here(hurry)
    const { content, afterservice } = await report(33)
    expect(content.split('\n').at(-1)).toContain(last)
    expect([order(33).state, afterservice.length]).toEqual([OrderState.Refunded, pictures])
  }
})

it('lets the user choose again when the carrier gives the order back', async () => {
  // Makes the carrier give the order back at a later step. It changes the state of this world, so
  // it has to run inside here().
  here(() => (sitterMood().now = 'cancel'))
  const [cheapest] = offersOf(201)
  await payWith('alipay', await getPay(201, cheapest))
  // Once the order is paid with an offer, its carrier is chosen, and another offer is refused.
  expect(await choose(201, offersOf(201)[1]!)).toMatchObject({ code: 0 })
  // The user applies for a refund and withdraws it, which leaves the status Closed. This status
  // must be gone after the carrier has given the order back, or it would stand in the way of a new
  // application.
  const { refund_id: id } = (await refund('addapply', 201, { money: cheapest!.price })).data
  await send('GET', 'v1/rededa.store.order.refund/closerefund', { id })
  expect(await orderInfo(201)).toMatchObject({ goods: [{ refund_status: OrderLineRefundStatus.Closed }] })
  here(hurry)
  // The order stays paid but has no carrier, no chosen offer and no open supplement, so the user
  // can choose again without paying anew.
  const open = { state: OrderState.Paid, peisongid: 0, orderofferid: 0, orderid: 0 }
  // The user can also request the refund again.
  expect(await orderInfo(201)).toMatchObject({ ...open, goods: [{ refund_status: OrderLineRefundStatus.None }] })
  // The offer of the carrier who gave up is removed, so it can't be chosen a second time.
  expect(offersOf(201).some(({ order_offer_id }) => order_offer_id === cheapest!.order_offer_id)).toBe(false)
  const { refund_id } = (await refund('addapply', 201, { money: cheapest!.price })).data
  await send('GET', 'v1/rededa.store.order.refund/closerefund', { id: refund_id })
  here(hurry)
  expect(await orderInfo(201)).toMatchObject(open)
})

it('charges the difference to a more expensive offer once, before the carrier gets the order', async () => {
  const paid = Number(order(214).price)
  // Takes only offers above the paid price. The texts below append .00 to the difference, which
  // works because the prices are whole yuan: 1000 after 800 gives 200.00.
  const dearer = offersOf(214).filter(({ price }) => Number(price) > paid)
  const [first, last] = [dearer[0]!, dearer.at(-1)!]
  expect((await choose(214, first, 'calculatePrice')).data).toContain(`${Number(first.price) - paid}.00 元`)
  // Choosing a dearer offer returns the id of a supplement, an order of its own for the
  // difference. The second choice replaces the first, so the former supplement is cancelled and
  // can no longer be paid.
  const { data: former } = await choose(214, first)
  const { data: id } = await choose(214, last)
  expect(await orderInfo(214)).toMatchObject({ peisongid: 0, orderid: id })
  expect(await getPay(former)).toMatchObject({ msg: '订单已取消，无法支付' })

  // Paying for the transport itself leads to its open supplement: the answer has the id of the
  // supplement and only the difference as its price.
  const due = await getPay(214)
  expect(due.data).toMatchObject({ order_id: id, price: `${Number(last.price) - paid}.00` })
  expect(await payWith('alipay', due)).not.toHaveProperty('message')
  // Only the payment assigns the offer. The link to the supplement is cleared, and the price paid
  // is now the full price of the dearer offer.
  expect(await orderInfo(214)).toMatchObject({
    orderid: 0,
    orderofferid: last.order_offer_id,
    pay: { price: last.price },
  })
  expect(await getPay(214)).toMatchObject({ msg: '订单已支付，无需重复支付' })
})

it('refunds the difference to a cheaper offer, and the rest with the refund', async () => {
  const before = await balance()
  const paid = Number(order(214).price)
  const [cheapest, ...others] = offersOf(214)
  // Leaves a supplement for the dearest offer unpaid, to show that choosing a cheaper one
  // afterwards cancels it.
  const { data: difference } = await choose(214, others.at(-1)!)
  const saved = paid - Number(cheapest!.price)
  expect(await choose(214, cheapest!)).toMatchObject({ data: { msg: expect.stringContaining(`${saved}.00 元`) } })
  expect(await balance()).toBe(before + saved)
  // Paying back the difference isn't a refund of the order, so the status of its line stays 0 and
  // a full refund remains possible.
  expect(await orderInfo(214)).toMatchObject({
    orderofferid: cheapest!.order_offer_id,
    goods: [{ refund_status: 0 }],
  })
  expect(await getPay(difference)).toMatchObject({ msg: '订单已取消，无法支付' })

  const preview = await refund('calculatePriceBeforeRefund', 214)
  expect(preview.data.pricetotal).toBe(cheapest!.price)
  await refund('addapply', 214, { money: preview.data.pricetotal })
  here(hurry)
  expect(order(214).state).toBe(OrderState.Refunded)
  // Both repayments together make up what was paid. For example, 900 paid and 700 chosen give 200
  // back at once and 700 with the refund.
  expect(await balance()).toBe(before + paid)
})

it('refuses to charge a difference for an order that is being refunded', async () => {
  const { data: id } = await choose(214, offersOf(214).at(-1)!)
  // Gets the payment data before the refund is requested, so the refusal below must come from a
  // check at the moment of paying.
  const due = await getPay(id)
  expect(await refund('addapply', 214, { money: order(214).price })).toMatchObject({ code: 1 })
  expect(await payWith('balance', due)).toMatchObject({ msg: expect.stringContaining('正在退款') })
  expect(await choose(214, offersOf(214)[0]!)).toMatchObject({ code: 0 })
  here(hurry)
  expect(await orderInfo(214)).toMatchObject({ state: OrderState.Refunded, orderid: 0 })
  // The supplement is cancelled together with the refund of its transport, so nothing remains to
  // be paid.
  expect(order(id).state).toBe(OrderState.Cancelled)
})

it('shows the prices of offers only to the user who has published the request', async () => {
  const offersOn = async (order_id: number) =>
    (await send('GET', 'v1/rededa/pet/orderoffer/index', { order_id, page: 1, sort: '', order: '' })).data.data
  expect((await offersOn(201))[0]).toMatchObject({ visible: '', business: { name: '安途宠运' } })
  const [other] = await offersOn(302)
  expect(other).toMatchObject({ visible: '报价宠主可见', shippingwayArr: [{ title: expect.any(String) }, {}] })
  // Searches the whole answer as text, so a price can't hide in a nested object such as a shipping
  // way.
  expect(JSON.stringify(other)).not.toContain('price')
  // The routes that do return prices must refuse this request too, both by the id of the offer and
  // by the id of the order.
  expect(await send('GET', 'v1/rededa/pet/orderoffer/detail', { id: other.id })).toMatchObject({ code: 0 })
  expect(await send('GET', 'v1/rededa/pet/toworder/storesOfferList', { order_id: 302, sort: '' })).toMatchObject({
    code: 0,
  })
})
