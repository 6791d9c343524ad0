// @vitest-environment node
import { expect, it } from 'vitest'
import { OrderType } from '../../src/types/order'
import type { ReferralIncome } from '../../src/types/referral'
import { bcsub } from '../../src/common/number'
import { accountOf } from '../records/login'
import { createOrder, type Order } from '../records/order'
import { confirm, markPaid } from '../records/order-life'
import { refundDifference } from '../records/refund-life'
import { billsOf, changeBalance } from '../records/wallet'
import { here, register, send, token } from '../test-world'

const income = async (): Promise<ReferralIncome> =>
  (await send('GET', 'v1/rededa/promoteorder/index', { page: 1, sort: 'id', order: 'desc', isnew: 1 })).data
const user = () => here(() => accountOf(token)!)
const back = (order: Order, price: string) => here(() => refundDifference(order, price, '少服务了一次'))

/** A friend who has come through the link. */
async function bringFriend() {
  const { url } = (await send('GET', 'v1/rededa/promote/add', { type: 0, isnew: 1 })).data
  return register('13611110001', { invite: new URL(url).searchParams.get('s') })
}

/** A friend's order, paid. */
const order = (friend: string, price: string) =>
  here(() => {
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
    })
    markPaid(made)
    return made
  })

it('shares what a friend has paid once the order is done, and takes back what is refunded', async () => {
  const { income: before } = await income()
  const money = user().money
  const friend = await bringFriend()
  const coupons = (await send('GET', 'v1/rededa.coupon/index', { type: 1 }, friend.token)).data.data
  expect(coupons).toContainEqual(expect.objectContaining({ title: '好友邀请券', price: '10.00' }))

  /** What the list, the balance and the bills say that the friend has brought. */
  async function brought() {
    const now = await income()
    const { money: balance } = user()
    expect(here(() => billsOf(user()))[0]!.after).toBe(balance)
    expect(bcsub(now.income, before)).toBe(bcsub(balance, money))
    return bcsub(balance, money)
  }

  const first = order(friend.token, '58.00')
  expect(await brought()).toBe('0.00')
  here(() => confirm(first))
  expect(await brought()).toBe('5.80')
  const second = order(friend.token, '100.00')
  back(second, '30.00')
  here(() => confirm(second))
  expect(await brought()).toBe('9.30')
  expect((await income()).list.data[0]).toMatchObject({ price: '3.50', moneylog: { money: '3.50', memo: '推广收益' } })

  back(first, '29.00')
  expect(await brought()).toBe('6.40')
  back(first, '29.00')
  expect(await brought()).toBe('3.50')
  expect((await income()).list.data[1]).toMatchObject({ price: '0.00', moneylog: { money: '-2.90' } })
})

it('takes back what is spent already, and still lets money in', async () => {
  const made = order((await bringFriend()).token, '58.00')
  here(() => confirm(made))
  const bill = { type: 'sys', memo: '测试', service_ids: '' } as const
  here(() => changeBalance(user(), `-${user().money}`, bill))
  back(made, '58.00')
  expect(user().money).toBe('-5.80')
  here(() => changeBalance(user(), '1', bill))
  expect(user().money).toBe('-4.80')
})

it('ranks by the same income', async () => {
  const rank = async () => (await send('POST', 'v1/rededa/promoteorder/rank')).data
  const { list, rankNum } = await rank()
  expect(list[rankNum - 1]).toEqual({
    tprice: (await income()).income,
    user: expect.objectContaining({ nickname: '林小满' }),
  })

  const made = order((await bringFriend()).token, '40000.00')
  here(() => confirm(made))
  expect((await rank()).rankNum).toBe(1)
})
