// @vitest-environment node
import { expect, it } from 'vitest'
import { OrderState, OrderType } from '../../src/types/order'
import { accounts } from '../records/account'
import { countCards } from '../records/cards'
import { payableOrders } from '../records/cashier'
import { createOrder, orders } from '../records/order'
import { closeAccount } from '../records/login'
import { markPaid } from '../records/order-life'
import { assistant, courierIdOf } from '../records/people'
import { changeBalance } from '../records/wallet'
import { chenmo, here, logIn, send, token, zhouye } from '../test-world'

/**
 * Leaving out the user sends the request as the default user of the test world, who is account 1.
 */
const pay = (call: string, data: object, user?: string) => send('POST', `v1/rededa.store.order.pay/${call}`, data, user)
const balance = async (user?: string): Promise<string> =>
  (await send('POST', 'v1/vururada/pay/getBalance', {}, user)).data
const byBalance = { type: 'balance', method: 'balance' }
const byAlipay = { type: 'alipay', method: 'app' }

// Three payments compete for order 1: one started in a payment app, and two from the balance. Only
// one of them may take money.
it('charges an order once, even if several payments were started', async () => {
  const order = { order_id: 1, token: (await pay('getpay', { id: 1 })).data.token }
  // For a payment app, the answer is a text that describes the payment. Nothing is charged until
  // that text is sent to /cloud/pay.
  const { data: text } = await pay('pay', { ...order, ...byAlipay })
  // Both requests are under way before either is awaited, so this also covers a payment that
  // arrives while another one is being handled.
  const [first, second] = await Promise.all([
    pay('pay', { ...order, ...byBalance }),
    pay('pay', { ...order, ...byBalance }),
  ])
  expect([first.code, second.code]).toEqual([1, 0])
  // The app confirms its payment too late, and gets a message instead of a second charge.
  expect(await send('POST', '/cloud/pay', { order: text })).toEqual({ message: '订单已支付，无需重复支付' })
  // The balance falls once by the 116.00 of the order: 268.50 - 116.00 = 152.50.
  expect(await balance()).toBe('152.50')
  expect(await pay('getpay', { id: 1 })).toMatchObject({ code: 0 })
})

// Each attempt differs from the valid request in one point: another user, another order, or one
// order more than the token covers.
it('accepts a token only for its own orders and its own user', async () => {
  const other = await logIn(chenmo)
  const right = (await pay('getpay', { id: 1 })).data.token
  expect(await pay('getpay', { id: 1 }, other)).toMatchObject({ msg: '订单不存在' })
  for (const [user, order_id] of [
    [other, 1],
    [token, 2],
    [token, [1, 2]],
  ] as const)
    expect(await pay('pay', { ...byBalance, order_id, token: right }, user)).toMatchObject({ code: 0, data: null })
  // None of the refused attempts has touched the balance.
  expect(await balance()).toBe('268.50')
})

it('charges several orders with one payment', async () => {
  // This token belongs to the two orders together, and hides the imported login token inside this
  // test. The second order costs only 0.10, so the final balance shows whether both were charged.
  const token = here(() => {
    const what = { user_id: 1, ordertype: OrderType.Platform, goods_id: 1, title: '上门喂猫', number: 1 }
    createOrder({ ...what, price: '0.10', cityid: 1, servicedate: '', doortime: '' })
    return payableOrders({ id: 1 }, [orders()[0]!, orders().at(-1)!]).token
  })
  // The new order is the last one in the list, so its id is read from there.
  const order_id = here(() => [1, orders().at(-1)!.id])
  // Paying only a part of the orders that the token stands for is refused.
  expect(await pay('pay', { ...byBalance, order_id: [1], token })).toMatchObject({ code: 0 })
  expect(await pay('pay', { ...byBalance, order_id, token })).toMatchObject({ code: 1 })
  // 268.50 - 116.00 - 0.10 = 152.40.
  expect(await balance()).toBe('152.40')
})

it('accepts a free order from a user without a balance', async () => {
  const id = here(() => {
    const user = accounts().find((account) => account.id === 1)!
    // Takes the whole balance away, so that the payment of 0.00 meets a balance of exactly 0.00.
    changeBalance(user, '-268.50', { type: 'sys', memo: '测试', service_ids: '' })
    const what = { user_id: 1, ordertype: OrderType.Platform, goods_id: 1, title: '上门喂猫', number: 1 }
    return createOrder({ ...what, price: '0.00', cityid: 1, servicedate: '', doortime: '' }).id
  })
  const order = { order_id: id, token: (await pay('getpay', { id })).data.token }
  expect(await pay('pay', { ...order, ...byBalance })).toMatchObject({ code: 1 })
  expect(await balance()).toBe('0.00')
})

it('prices a transport by the chosen offer, and gives it to that carrier', async () => {
  // Without a chosen offer the transport has no price yet, so no payment can be prepared.
  expect(await pay('getpay', { id: 201 })).toMatchObject({ msg: '请先选择报价' })
  const [offer] = here(() => orders().find(({ id }) => id === 201)!.offers)
  // Asking for the payment with an offer and a way is also what chooses them. The answer carries
  // the price and a token for that choice.
  const choose = async (shippingway_id: number) =>
    (await pay('getpay', { id: 201, order_offer_id: offer!.id, shippingway_id })).data
  // The elements are awaited from left to right, so the plane is chosen last and is the choice
  // that counts.
  const [van, plane] = [await choose(2), await choose(1)]
  expect([plane.price, van.price]).toEqual(offer!.ways.map(({ price }) => price))
  // The van's token is outdated as soon as the plane has been chosen. Otherwise the user could pay
  // the price of one way and get the other.
  expect(await pay('pay', { ...byAlipay, order_id: 201, token: van.token })).toMatchObject({ code: 0 })
  const { data: order } = await pay('pay', { ...byAlipay, order_id: 201, token: plane.token })
  await send('POST', '/cloud/pay', { order })
  // The carrier is assigned only by the confirmed payment, so this has to come after the call of
  // /cloud/pay.
  here(() =>
    expect(orders().find(({ id }) => id === 201)).toMatchObject({
      state: OrderState.Paid,
      payway: 2,
      peisongid: courierIdOf(offer!.carrier),
    }),
  )
})

it('lets a friend pay, from the friend’s own balance', async () => {
  // The order_id here is the id of the payment request, not of an order. Request 2 belongs to
  // share-juzuo, which is why share-maomao, whose id is 1, is refused with it.
  const pay = (token: string) =>
    send('POST', 'v1/rededa.store.order.friendpay/pay', { ...byBalance, order_id: 2, token })
  expect(await pay('share-maomao')).toMatchObject({ code: 0 })
  expect(await pay('share-juzuo')).toMatchObject({ code: 1 })
  expect(await pay('share-juzuo')).toMatchObject({ msg: '订单已支付，无需重复支付' })
  // The money comes from the user who sends the request, not from the owner of the order: 268.50 -
  // 55.00 = 213.50.
  expect(await balance()).toBe('213.50')
})

it('transfers money between users, and refuses invalid amounts and receivers', async () => {
  const transfer = (money: string, to_user_id = 2) =>
    send('POST', 'v1.rededa.store.order.pay/transfer', { ...byBalance, money, to_user_id })
  // Covers a missing amount, zero in two spellings, a negative amount, a third decimal, an
  // exponent, and one cent more than the balance of 268.50.
  for (const money of ['', '0', '0.00', '-5', '0.001', '1e2', '268.51'])
    expect(await transfer(money)).toMatchObject({ code: 0 })
  // The sender, who is account 1, and the assistant are both refused as receivers.
  for (const receiver of [1, assistant.id]) expect(await transfer('5', receiver)).toMatchObject({ code: 0 })
  expect(await transfer('68.5')).toMatchObject({ code: 1 })
  const banned = await logIn(zhouye)
  expect(
    await send('POST', 'v1.rededa.store.order.pay/transfer', { ...byBalance, money: '1', to_user_id: 2 }, banned),
  ).toMatchObject({ msg: '账号封禁期间不能转账' })
  // What one side loses, the other gains: 268.50 - 68.50 = 200.00, and the receiver rises by the
  // same 68.50 to 103.50. The refused transfers left no trace on either side.
  expect([await balance(), await balance(await logIn(chenmo))]).toEqual(['200.00', '103.50'])
})

// The receiver still exists when the payment is requested, and is gone when the payment app
// confirms it. The check has to be repeated at that later moment.
it('refuses to transfer money to a closed account', async () => {
  const transfer = { ...byAlipay, money: '5', to_user_id: 2 }
  const { data: order } = await send('POST', 'v1.rededa.store.order.pay/transfer', transfer)
  here(() => closeAccount(accounts()[1]!))
  expect(await send('POST', '/cloud/pay', { order })).toEqual({ message: '对方账号已注销，无法转账' })
})

// Each row gives what is bought and the state that the paid order must reach. The values in a row
// override the defaults of createOrder below, such as the number of the card order.
it.each([
  ['a service', { ordertype: OrderType.Platform, goods_id: 1 }, OrderState.Paid],
  ['a sitter’s own service', { ordertype: OrderType.Sitter, goods_id: 3 }, OrderState.WaitingForSitter],
  ['a card', { ordertype: OrderType.Platform, goods_id: 25, sku_id: 2501, number: 2 }, OrderState.Completed],
])('moves %s on to the right state after the payment', (_, what, state) =>
  here(() => {
    // Remembers how many cards exist, so that only those issued by this payment are looked at
    // afterwards.
    const before = countCards().length
    const order = createOrder({
      user_id: 1,
      title: '',
      number: 1,
      price: '58.00',
      cityid: 1,
      servicedate: '',
      doortime: '',
      ...what,
    })
    markPaid(order)
    // A precision of -1 allows a difference of less than 5 seconds, enough for the time between
    // the payment and this check.
    expect(order).toMatchObject({ state, paymenttime: expect.closeTo(Date.now() / 1000, -1) })
    const cards = countCards().slice(before)
    // Two cards for 58.00 are issued as two separate cards, each with its share of 29.00. The
    // services must not issue any.
    expect(cards.map(({ price }) => price)).toEqual(state === OrderState.Completed ? ['29.00', '29.00'] : [])
  }),
)

it('adds a paid tip to its order', () =>
  here(() => {
    const what = {
      ordertype: OrderType.Platform,
      goods_id: 1,
      title: '小费',
      number: 1,
      cityid: 1,
      servicedate: '',
      doortime: '',
    }
    // A tip is an order of its own that names its target in extra. Two tips show that the second
    // is added to the first instead of replacing it: 5.00 + 0.10 = 5.10.
    for (const price of ['5.00', '0.10'])
      markPaid(createOrder({ ...what, user_id: 1, price, extra: { order_id: 3, kind: 'tip' } }))
    expect(orders().find(({ id }) => id === 3)?.addtipprice).toBe('5.10')
  }))
