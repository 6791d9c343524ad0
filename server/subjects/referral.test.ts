// @vitest-environment node
import { expect, it } from 'vitest'
import { OrderType } from '../../src/types/order'
import type { ReferralIncome } from '../../src/types/referral'
import { bcsub } from '../../src/common/decimal'
import { hurry } from '../base/world'
import { countCards } from '../records/cards'
import { accountOf } from '../records/login'
import { createOrder, type Order } from '../records/order'
import { completeOrder } from '../records/order-end'
import { markPaid } from '../records/order-life'
import { refundDifference } from '../records/refund-life'
import { billsOf } from '../records/wallet'
import { here, register, send, token } from '../test-world'

const income = async (): Promise<ReferralIncome> =>
  (await send('GET', 'v1/rededa/promoteorder/index', { page: 1, sort: 'id', order: 'desc', isnew: 1 })).data
/**
 * Looks the account up again on each call, so a test compares the present state and not an earlier
 * copy.
 */
const user = () => here(() => accountOf(token)!)

/** Registers a friend through the user's link. */
async function bringFriend() {
  const { url } = (await send('GET', 'v1/rededa/promote/add', { type: 0, isnew: 1 })).data
  return register('13611110001', { invite: new URL(url).searchParams.get('s') })
}

/** Creates a paid order of a friend. */
const order = (friend: string, price: string, more: Partial<Order> = {}) =>
  here(() => {
    // Describes a plain visit on a fixed day. Whatever is passed in more replaces these values, as
    // the tests with cards do.
    const made = createOrder({
      user_id: accountOf(friend)!.id,
      ordertype: OrderType.Platform,
      goods_id: 1,
      title: '上门喂猫',
      number: 1,
      price,
      cityid: 1,
      servicedate: '2027-01-01',
      doortime: '10:00-12:00',
      ...more,
    })
    // Only marks the order as paid. Completing it is left to the test, because the two steps have
    // different effects on the income.
    markPaid(made)
    return made
  })

/**
 * Returns a function that returns the growth of the balance since now. The list and the bills have to show the same.
 */
async function watchIncome() {
  const { income: before } = await income()
  // Keeps the amount as it is now; the returned function reads the account afresh and subtracts
  // this amount.
  const money = user().money
  return async () => {
    const { money: balance } = user()
    // The first bill is the newest, and the balance it notes has to be the current one. The next
    // check compares the growth of the income list with the growth of the balance.
    expect(here(() => billsOf(user()))[0]!.after).toBe(balance)
    expect(bcsub((await income()).income, before)).toBe(bcsub(balance, money))
    return bcsub(balance, money)
  }
}

it('pays a share of a friend’s order after refunds, once the order is completed', async () => {
  const brought = await watchIncome()
  const friend = await bringFriend()
  const coupons = (await send('GET', 'v1/rededa.coupon/index', { type: 1 }, friend.token)).data.data
  expect(coupons).toContainEqual(expect.objectContaining({ title: '好友邀请券', price: '10.00' }))

  const first = order(friend.token, '58.00')
  // A paid order that isn't completed brings nothing yet.
  expect(await brought()).toBe('0.00')
  here(() => completeOrder(first))
  // 10% of the 58.00 of the friend's first order.
  expect(await brought()).toBe('5.80')
  const second = order(friend.token, '100.00')
  here(() => refundDifference(second, '30.00', '少服务了一次'))
  here(() => completeOrder(second))
  // The second order counts with 100.00 - 30.00 = 70.00 and pays 5%, which is 3.50. Together with
  // the 5.80 from before this makes 9.30.
  expect(await brought()).toBe('9.30')
  expect((await income()).list.data[0]).toMatchObject({ price: '3.50', moneylog: { money: '3.50', memo: '推广收益' } })
})

type BoughtCard = ReturnType<typeof countCards>[number]

/** How a card with ten visits ends that a friend has bought for 490.00. */
const uses = {
  async 'is used up'(friend: string, { id }: BoughtCard) {
    // A single order takes all ten visits, so its completion uses up the card at once. The order
    // itself costs nothing.
    const usedMeans = {
      annualCard: 0,
      countCard: id,
      visits: 10,
      credits: [],
      coupons: [],
      isUrgentFree: false,
      saved: '',
    }
    const last = order(friend, '0.00', { usedMeans })
    // The income is listed but has no entry in the money log until the last order is completed.
    expect((await income()).list.data[0]).not.toHaveProperty('moneylog')
    here(() => completeOrder(last))
  },
  async 'is left behind with the account'(friend: string) {
    await send('POST', 'v1/rededa.user.cancellation/add', { remarks: '不再养宠物' }, friend)
    // Closing an account takes two requests, an application and the final cancellation, with hurry
    // in between.
    here(hurry)
    expect(await send('POST', 'v1/rededa/kejcrmuser/cancellationAccount', {}, friend)).toMatchObject({ code: 1 })
  },
  async 'is given back'(friend: string, { order_id }: BoughtCard) {
    // Gives back the full price, so no amount is left of which a share could be paid.
    const refund = { order_id, reason: 2, refund_content: '用不上了', money: '490' }
    await send('POST', 'v1/rededa.store.order.refund/addapply', refund, friend)
    here(hurry)
  },
}

// 49.00 is 10% of the 490.00 that the card costs. The text marks the friend's first order, or an
// order that was refunded.
it.each([
  ['is used up', '49.00', '好友首单'],
  ['is left behind with the account', '49.00', '好友首单'],
  ['is given back', '0.00', '好友订单（已退款）'],
] as const)('pays for a card that a friend has bought only once it %s', async (what, price, type_text) => {
  const brought = await watchIncome()
  const friend = (await bringFriend()).token
  // A card is bought without an appointment, so the day and the time of the default order are
  // emptied.
  const bought = order(friend, '490.00', { goods_id: 25, sku_id: 2501, servicedate: '', doortime: '' })
  const card = here(() => countCards().find(({ order_id }) => order_id === bought.id)!)
  expect(await brought()).toBe('0.00')
  // The expected share is shown from the start but marked as waiting, while the balance hasn't
  // grown.
  const waiting = { price: '49.00', type_text: '好友首单（待入账）' }
  expect((await income()).list.data[0]).toMatchObject(waiting)

  await uses[what](friend, card)
  expect(await brought()).toBe(price)
  expect((await income()).list.data[0]).toMatchObject({ price, type_text })
})

it('ranks users by the same income', async () => {
  const rank = async () => (await send('POST', 'v1/rededa/promoteorder/rank')).data
  const { list, rankNum } = await rank()
  // rankNum starts at 1, so the user's own row is at rankNum - 1. Its amount has to equal the
  // income that the user's list shows.
  expect(list[rankNum - 1]).toEqual({
    tprice: (await income()).income,
    user: expect.objectContaining({ nickname: '林小满' }),
  })

  // An order this large brings 10%, or 4000.00, which is enough to lift the user to the first
  // place.
  const made = order((await bringFriend()).token, '40000.00')
  here(() => completeOrder(made))
  expect((await rank()).rankNum).toBe(1)
})
