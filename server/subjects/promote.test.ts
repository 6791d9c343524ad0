// @vitest-environment node
import { expect, it } from 'vitest'
import { OrderState } from '../../src/types/order'
import type { CouponActivity } from '../../src/types/promote'
import { hurry } from '../base/world'
import { accounts } from '../records/account'
import { closeAccount } from '../records/login'
import { orders, type Order } from '../records/order'
import { completeOrder } from '../records/order-end'
import { activities } from '../records/promote'
import { here, register, send } from '../test-world'

const path = 'v1.rededa.operationaltools.sharecoupon'
/**
 * Also sets the scene, since getCoupon starts an activity if the user has none that is still
 * running.
 */
const present = async (): Promise<CouponActivity> => (await send('GET', `${path}/getCoupon`, { type: 0 })).data
const balance = async () => Number((await send('POST', 'v1/vururada/pay/getBalance')).data)

/** Registers a new user through the link. */
function join(mobile: string, link: string) {
  // The link names its parameters differently from the registration: s becomes invite, and type
  // becomes module.
  const query = new URL(link).searchParams
  return register(mobile, { invite: query.get('s'), couponid: query.get('couponid'), module: query.get('type') })
}

/**
 * Returns 1 if the help counts and 0 if it is refused. The signature comes from the friend's
 * registration.
 */
const help = async ({ token, couponsignature }: Awaited<ReturnType<typeof join>>) =>
  (await send('POST', 'v1/rededa/promote/addInviteUserTuan', { couponsignature }, token)).code

it('gives the coupon once, after the last friend has helped', async () => {
  const { url, aid, coupon } = await present()
  // The coupon and its activity have the same id, and the request has to name both.
  const take = async () => (await send('POST', 'v1/rededa/promote/receiveCoupon', { coupon_id: coupon!.id, aid })).code
  const first = await join('13611110001', url)
  // The second help fails because the first one used up the signature. The coupon can't be taken
  // yet, since one more friend is needed.
  expect([await help(first), await help(first), await take()]).toEqual([1, 0, 0])
  // Two register while there is room for one.
  const both = [await join('13611110002', url), await join('13611110003', url)]
  // Both got a signature while the activity was open. The first fills the last place, so the
  // second is refused although the registration was in time.
  expect([await help(both[0]!), await help(both[1]!)]).toEqual([1, 0])
  // The list has three entries after two friends have helped, because an activity starts with one
  // entry already in it.
  expect(await present()).toMatchObject({ aid, status: 1, receive: 0, userlist: { length: 3 } })
  expect([await take(), await take()]).toEqual([1, 0])
  expect(await present()).toMatchObject({ aid, receive: 1, coupon: { receive: 1 } })
  const { data } = await send('GET', 'v1/rededa.coupon/index', { type: 1, used: '' })
  expect(data.data[0]).toMatchObject({ title: coupon!.title, price: '15.00', status: 0 })

  // Moves the end far into the past, so the next request has to start a new activity with another
  // id.
  here(() => activities().forEach((activity) => (activity.expiretime = 1)))
  expect((await present()).aid).not.toBe(aid)
})

it('doesn’t count a friend who closes the account before the coupon is collected', async () => {
  const { url } = await present()
  await help(await join('13611110001', url))
  here(() => closeAccount(accounts().at(-1)!))
  // Only the entry from the start is left. Registering the same number again brings no signature,
  // so one number can't help twice.
  expect((await present()).userlist).toHaveLength(1)
  expect((await join('13611110001', url)).couponsignature).toBeUndefined()
})

it('pays the cashback of an order once, after its completion', async () => {
  const call = (name: string, data: object) => send('POST', `${path}/${name}`, data)
  const detail = async (order_id: number) => (await send('GET', `${path}/detail`, { id: '', order_id })).data
  // A coupon has paid for the whole order.
  here(() => (orders().find(({ id }) => id === 2)!.price = '0.00'))
  // None of these orders can start a cashback; order 2 is among them because its price has just
  // been set to zero.
  for (const order_id of [1, 2, 7, 9]) expect(await call('orderReturn', { order_id })).toMatchObject({ code: 0 })

  const order = here(() => orders().find(({ id }) => id === 21)!)
  const { id, url, price } = await detail(21)
  // Refused, as one friend is still missing. The registration in the next step fills that place.
  expect(await call('orderReturnReceive', { id })).toMatchObject({ code: 0 })
  expect(await help(await join('13611110004', url))).toBe(1)
  const before = await balance()
  // Takes the stored activity itself, so that the test can move its end and put it back.
  const activity = here(() => activities().find((activity) => activity.id === id)!)
  const { expiretime } = activity
  // Enough friends have helped, but the time is over.
  activity.expiretime = 1
  expect(await call('orderReturnReceive', { id })).toMatchObject({ code: 0 })
  activity.expiretime = expiretime
  // Only the first request counts; the second finds the cashback already collected.
  expect([(await call('orderReturnReceive', { id })).code, (await call('orderReturnReceive', { id })).code]).toEqual([
    1, 0,
  ])
  // Collecting only secures the claim. The balance stays the same until the order is completed.
  expect([await balance(), (await detail(21)).isturnrider]).toEqual([before, 0])
  here(() => completeOrder(order))
  // Completes the order a second time on purpose: the cashback must not be paid again.
  here(() => completeOrder(order))
  // Compares loosely because adding amounts as floating-point numbers can leave tiny differences.
  expect(await balance()).toBeCloseTo(before + Number(price))
  expect(await detail(21)).toMatchObject({ isturnrider: 1, moneylog: { money: price, memo: '订单返现' } })
})

/** Ways in which orders end for good, with the growth of the balance until then. */
const ends: [what: string, isSelected: (order: Order) => unknown, end: (order: Order) => unknown, growth?: number][] = [
  [
    'of a card for its used part, once the rest is refunded',
    ({ id }) => id === 23,
    async ({ id: order_id }) => {
      // The card cost 343 + 147 = 490. The refund returns 343.00, and the cashback is 5% of the
      // used 147.00, which is 7.35, so the balance grows by 350.35.
      const refund = { order_id, reason: 1, refund_content: '用不上了', money: '343.00' }
      await send('POST', 'v1/rededa.store.order.refund/addapply', refund)
      here(hurry)
    },
    343 + 147 * 0.05,
  ],
  [
    'of an added service once the whole order is completed',
    ({ extra }) => extra,
    ({ extra }) => here(() => completeOrder(orders().find(({ id }) => id === extra!.order_id)!)),
  ],
  [
    'of a completed order once it is settled which days a former sitter has served',
    ({ cancellations }) => cancellations.some(({ status }) => !status),
    async (order) => {
      here(() => completeOrder(order))
      // Completion alone pays nothing while a cancellation is unsettled. The confirmation that
      // follows releases the cashback.
      expect(await balance()).toBe(268.5)
      await send('POST', 'v1/rededa.store.order.order/confirmServiceFee', { id: order.cancellations[0]!.id })
    },
  ],
]
it.each(ends)('pays the cashback %s', async (_, isSelected, end, growth) => {
  const order = here(() => orders().find(isSelected)!)
  await send('POST', `${path}/orderReturn`, { order_id: order.id })
  const detail = async () => (await send('GET', `${path}/detail`, { order_id: order.id })).data
  const { id, price } = await detail()
  const friend = { id: 901, avatar: '' }
  // Writes three helpers straight into the activity, which meets the required number without
  // registering anybody.
  here(() => (activities().find((activity) => activity.id === id)!.userlist = [friend, friend, friend]))
  await send('POST', `${path}/orderReturnReceive`, { id })
  // Collecting leaves the opening balance of 268.50 untouched, so any growth measured later comes
  // from the way the order ends.
  expect([await balance(), (await detail()).isturnrider]).toEqual([268.5, 0])
  await end(order)
  // Cases without a growth of their own expect the full price of the activity.
  expect(await balance()).toBeCloseTo(268.5 + (growth ?? Number(price)))
})

it('accepts no help for a refunded order', async () => {
  const { url } = (await send('GET', `${path}/detail`, { order_id: 21 })).data
  // Registers before the refund and therefore holds a signature. The refusal below comes from the
  // state of the order at the time of helping.
  const friend = await join('13611110005', url)
  here(() => (orders().find(({ id }) => id === 21)!.state = OrderState.Refunded))
  expect(await help(friend)).toBe(0)
  // After the refund, the link no longer gives a new user any signature.
  expect((await join('13611110006', url)).couponsignature).toBeUndefined()
})
