// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest'
import type { Coupon, GeneratedCoupon } from '../../src/types/coupon'
import { OrderState } from '../../src/types/order'
import { DAY, dayFromNow } from '../base/time'
import { hurry } from '../base/world'
import { accounts, type Account } from '../records/account'
import { mergeAccounts } from '../records/account-merge'
import { reserveCoupons, usableCoupons } from '../records/coupon'
import { accountOf, closeAccount } from '../records/login'
import { notices } from '../records/notice'
import { cancel, orders, type Order } from '../records/order'
import { markPaid } from '../records/order-life'
import { refundOpenVisits } from '../records/refund-life'
import { issuedCoupons } from '../records/shop-coupon'
import { countFor } from '../records/statistics'
import { ask, chenmo, here, logIn, register, send, token } from '../test-world'

/**
 * A fixed start makes the expiry of coupons predictable.
 */
const start = new Date('2027-09-20T09:10:00')
// Only `Date` is replaced. Real timers keep running, so requests can still complete.
vi.useFakeTimers({ now: start, toFake: ['Date'] })
/**
 * Counts from the start and not from the current fake time, so `later(0)` resets the clock after
 * each test. `DAY` is in seconds, hence the factor.
 */
const later = (days: number) => vi.setSystemTime(start.getTime() + days * DAY * 1000)
afterEach(() => later(0))

const get = (path: string, data?: object, user?: string) => send('GET', `v1/rededa.coupon/${path}`, data, user)
/**
 * An empty `used` returns the coupons that can still be used, and 1 returns those that are
 * pending, used or expired.
 */
const list = async (used: '' | 1, user?: string): Promise<Coupon[]> =>
  (await get('index', { feedback_id: '', page: 1, used, type: 1, limit: 50 }, user)).data.data
const take = (id: number) => send('POST', 'v1/rededa.coupon/receive', { id })

const goods = { goods_id: 1, sku_id: 101, number: 1, petnum: 1 }
/**
 * Books the service with a coupon in the two steps of a checkout. The token from the first step
 * identifies the appointment in the second. The answer is returned unchecked, so tests can also
 * examine a refusal.
 */
async function book(couponid: number) {
  const call = (name: string, data: object) => send('POST', `v1/rededa.store.order.order/${name}`, data)
  const appointment = (await call('makeappointment', { ...goods, cityid: 1, address_id: '' })).data.token
  return call('addorder', {
    token: appointment,
    cityid: 1,
    servicedate: dayFromNow(20),
    doortime: '10:00-12:00',
    pet_id: '1',
    keydetails: '门锁密码 2580#',
    order: { lists: [{ products: [goods] }], address_id: 1 },
    couponid,
  })
}
/**
 * Finds the stored order behind a successful booking. It can't be used on a refusal, which has no
 * list.
 */
const orderOf = ({ data }: Awaited<ReturnType<typeof book>>) =>
  here(() => orders().find(({ id }) => id === data.list[0].order_id)!)

/** Returns the state of a coupon for its user. Lists and counters have to agree. */
async function stateOf(id: number): Promise<string> {
  const [usable, past] = [await list(''), await list(1)]
  // The id alone decides. A coupon in neither list is reported as `none`, meaning that the user
  // never took it.
  const inHand = usable.some((coupon) => coupon.id === id)
  const { statistics } = (await send('POST', 'v1/rededa/kejcrmuser/getUserInfo')).data
  // The response has to show the same numbers as the counters calculated directly from the
  // records. Every check of a state therefore checks the counters as well.
  expect(statistics.dynamic).toEqual(here(() => countFor(accounts()[0]!)).dynamic)
  return inHand ? 'held' : (past.find((coupon) => coupon.id === id)?.status_text ?? 'none')
}

/**
 * A coupon that is on offer, but doesn't belong to the user until it is taken.
 */
const OFFERED = 15

it('moves a coupon through all its states', async () => {
  const { data: offers } = await get('getUnclaimedCoupons')
  expect(offers.map(({ id }: Coupon) => id)).toContain(OFFERED)
  // Booking with a coupon that was never taken fails, although its id is valid.
  expect([await stateOf(OFFERED), (await book(OFFERED)).code]).toEqual(['none', 0])
  // The second attempt is refused, so nobody holds the same offer twice.
  expect([(await take(OFFERED)).code, (await take(OFFERED)).code]).toEqual([1, 0])
  expect(await stateOf(OFFERED)).toBe('held')

  // Of two open checkouts only the first one gets the coupon.
  const first = orderOf(await book(OFFERED))
  // The first order is still unpaid, but already reserves the coupon.
  expect(await book(OFFERED)).toMatchObject({ code: 0, msg: expect.stringContaining('优惠券已使用') })
  expect(await stateOf(OFFERED)).toBe('订单待支付')
  // Cancelling the unpaid order releases the reservation, so the next booking can use the coupon.
  here(() => cancel(first))
  expect(await stateOf(OFFERED)).toBe('held')

  const second = orderOf(await book(OFFERED))
  here(() => markPaid(second))
  expect(await stateOf(OFFERED)).toBe('已使用')
  // Once used, the coupon has a price of 0.00, and its former value of 18.00 remains in
  // `oldprice`. The refund below reports the same amount and gives the coupon back.
  expect((await list(1)).find(({ id }) => id === OFFERED)).toMatchObject({ oldprice: '18.00', price: '0.00' })
  expect(here(() => refundOpenVisits(second, '无人接单'))).toMatchObject({ couponrice: '18.00' })
  expect(await stateOf(OFFERED)).toBe('held')
})

// Two ways to end an order while its coupon has expired in the meantime. Neither may return the
// coupon to the user.
it.each<[how: string, end: (order: Order) => void]>([
  ['cancelled', cancel],
  [
    'refunded',
    (order) => {
      // The order has to be paid first, as there is nothing to refund otherwise.
      markPaid(order)
      // The value of the returned coupon is 0.00, because an expired coupon isn't given back. The
      // order itself still counts as refunded.
      expect(refundOpenVisits(order, '无人接单').couponrice).toBe('0.00')
      expect(order.state).toBe(OrderState.Refunded)
    },
  ],
])('doesn’t make an expired coupon usable again when its order is %s', async (_, end) => {
  await take(OFFERED)
  const order = orderOf(await book(OFFERED))
  // The coupon is valid when the order is made, and expires while the order holds it.
  later(10)
  here(() => end(order))
  expect(await stateOf(OFFERED)).toBe('已过期')
  // The booking is refused too, so the state in the list and the check at the checkout agree.
  expect(await book(OFFERED)).toMatchObject({ code: 0 })
})

it('announces a coupon as returned only if no other order uses it', async () => {
  // The orders use different coupons, 1 and 2, until the next step.
  const [first, second] = [orderOf(await book(1)), orderOf(await book(2))]
  const noticeOf = ({ id }: Order) =>
    here(() => notices().find(({ item }) => item.modules === 'ordercancel' && item.modules_id === id)?.item.content)
  // Lets the second order hold coupon 1 as well, so the end of the first order doesn't free it.
  here(() => reserveCoupons([1], second.id))
  // Lets the time limit of both unpaid orders run out, which cancels them and sends the notices.
  here(hurry)
  // The first notice has to say that the shared coupon stays with another order. The second one
  // ends with the sentence about the return.
  expect([noticeOf(first), noticeOf(second)]).toEqual([
    expect.stringContaining('共用的优惠券留在'),
    expect.stringMatching(/所用的卡券已退回。$/),
  ])
})

it('gives welcome coupons once', async () => {
  const { token: user } = await register('13611112222')
  const titles = async () => (await list('', user)).map(({ title }) => title)
  expect(await titles()).toEqual(['无门槛优惠券'])
  // The repeated request succeeds as well, but the list below shows that it adds nothing.
  for (let times = 0; times < 2; times++) expect(await get('newUserExclusive', {}, user)).toMatchObject({ code: 1 })
  expect(await titles()).toEqual(['新人首单券', '无门槛优惠券'])
  // The default user isn't new, and is refused instead of getting an empty success.
  expect(await get('newUserExclusive')).toMatchObject({ code: 0, msg: expect.stringContaining('新人') })
})

const number = '13611112222'

/**
 * Runs the steps, and returns the values of the user's coupons. A provider logs in. A phone number is bound to the
 * account, or registers a new one. "" closes the account.
 */
async function come(steps: string[]) {
  // An empty token means that nobody is logged in. It decides whether a phone number is bound or
  // registers an account.
  let user = ''
  for (const step of steps) {
    if (!step) {
      // The account created last is the one that the steps work on.
      here(() => closeAccount(accounts().at(-1)!))
      user = ''
    } else if (step.startsWith('app_')) {
      const { result } = await send('POST', '/cloud/providerAuthorize', { platform: step, nickname: '小满' })
      const login = { platform: step, loginData: result, invite: 1 }
      // The login returns a token, which replaces the current one. A later number is then bound to
      // this login.
      user = (await send('POST', 'v1/rededa/login/third', login, '')).data.userinfo.token
    } else if (user) {
      // The text message arrives in a response header, encoded for use in a URL. The six digits in
      // it are the code that the binding asks for.
      const sent = await ask(`v1/vururada/sms/send?event=bind&mobile=${step}`, { headers: { token: user } })
      const captcha = /\d{6}/.exec(decodeURIComponent(sent.headers.get('phone-message')!))?.[0]
      await send('POST', 'v1/rededa/login/bindMobile', { mobile: step, captcha }, user)
    } else user = (await register(step, { invite: 1 })).token
    // Requests the coupons after every step with a login, so a repeated claim would show up as a
    // doubled sum.
    if (user) await get('newUserExclusive', {}, user)
  }
  // Reads the coupons through the last token, which leads to whichever account remains after the
  // bindings.
  return here(() => usableCoupons(accountOf(user)!).map(({ price }) => Number(price)))
}

// A provider's login alone gets nothing; a phone number has to be known. Several logins that end
// up with the same number still get 85 once, not 170. A number whose account was closed gets
// nothing again, even through a new login.
it.each<[worth: number, steps: string[]]>([
  [0, ['app_weixin']],
  [85, ['app_weixin', number]],
  [85, [number, 'app_weixin', number, 'app_qq', number]],
  [85, [number, 'app_qq', '13611113333', number]],
  [0, [number, '', 'app_weixin', number]],
])('gives welcome coupons worth ¥%d after the steps %j', async (worth, steps) => {
  expect((await come(steps)).reduce((sum, price) => sum + price, 0)).toBe(worth)
})

// In both cases the phone number becomes free and can register again, but must not count as new.
it.each<[way: string, leave: (user: Account) => unknown]>([
  ['was merged with an older one', (user) => mergeAccounts(accounts()[0]!, user, '')],
  ['was closed', closeAccount],
])('gives no welcome coupons to a returning user whose account %s', async (_, leave) => {
  const held = (user: { id: number }) => here(() => usableCoupons(user).map(({ price }) => Number(price)))
  // Registers the same number with the same invitation each time, so differences between the two
  // rounds come from the history of the number.
  const join = async () => {
    const { token: user } = await register('13611112222', { invite: 1 })
    await get('newUserExclusive', {}, user)
    return here(() => accounts().at(-1)!)
  }
  // The older account's coupons before the merge. They have to be the same afterwards, or merging
  // would be a way to collect welcome coupons.
  const before = held({ id: 1 })
  const first = await join()
  // `reduce` has no initial value here, so an empty list would throw. That is fine, as the first
  // round has to have coupons.
  expect(held(first).reduce((sum, price) => sum + price)).toBe(85)
  here(() => leave(first))
  expect(held({ id: 1 })).toEqual(before)
  const again = await join()
  // The new account has the old number, but neither the offer for new users nor the inviter,
  // although the registration named one.
  expect([again.mobile, again.isAppShowFirstCoupon, again.inviter]).toEqual([first.mobile, 0, undefined])
  expect(held(again)).toEqual([])
})

it('lists the uncollected coupons of the chat, only for their own user', async () => {
  const of = 'v1.rededa.operationaltools.generatecoupon'
  // Coupons without a `status` haven't been collected yet.
  const waiting = async (): Promise<GeneratedCoupon[]> =>
    (await send('GET', `${of}/index`, { page: 1 })).data.data.filter(({ status }: GeneratedCoupon) => !status)
  const [{ id: coupon_id, chat_id: chat_msg_id }] = (await waiting()) as [GeneratedCoupon]
  const claim = (user = token) => send('POST', `${of}/receiveCoupon`, { coupon_id, chat_msg_id }, user)
  // The other user tries first, while the coupon is still available. The refusal can therefore
  // only be about the owner.
  expect(await claim(await logIn(chenmo))).toMatchObject({ code: 0 })
  expect([(await claim()).code, (await claim()).code]).toEqual([1, 0])
  expect(await waiting()).toEqual([])
})

it('gives each coupon of a shop once, until it expires', async () => {
  const call = (method: 'GET' | 'POST', name: string, data: object) => send(method, `v1/vururada/coupon/${name}`, data)
  const { coupon, goods } = (await call('GET', 'apply', { id: 6, page: 1 })).data
  expect([coupon.state, goods.total]).toEqual([false, 2])
  // The requests run one after the other, so the first one gets the coupon and the second one is
  // refused.
  expect([await call('POST', 'receive', { id: 6 }), await call('POST', 'receive', { id: 6 })]).toMatchObject([
    { code: 1, data: { msg: '领取成功' } },
    { code: 0 },
  ])
  expect((await call('GET', 'apply', { id: 6, page: 1 })).data.coupon.state).toBe(true)
  const ids = async (state: number) =>
    (await call('GET', 'getMyList', { state, page: 1 })).data.data.map(({ id }: { id: number }) => id)
  // The coupon just received joins the first group. Coupon 5 is in the third group, and is refused
  // as expired below.
  expect([await ids(1), await ids(2), await ids(3)]).toEqual([[1, 2, 3, 6], [4], [5]])
  // Leaves none of coupon 8, which is at index 7, so that its refusal can be told apart from the
  // one for expiry.
  here(() => (issuedCoupons()[7]!.surplus = 0))
  // Uses an account without these coupons, so a refusal can't be caused by having received them
  // before.
  const other = await logIn(chenmo)
  const refusal = async (id: number) => (await send('POST', 'v1/vururada/coupon/receive', { id }, other)).msg
  expect([await refusal(5), await refusal(8)]).toEqual(['优惠券已过期', '优惠券已领完'])
})
