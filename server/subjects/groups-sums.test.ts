// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { GroupOrderState } from '../../src/types/groups'
import { RefundState } from '../../src/types/refund'
import { bcadd } from '../../src/common/decimal'
import { Refusal } from '../base/call'
import { seededRandom } from '../base/seeded-random'
import { payTrade } from '../outside/payments'
import { accounts } from '../records/account'
import { goodsRefunds } from '../records/goods-refund'
import { stockOf } from '../records/groups-goods'
import { groupOrders, teamOf, teams } from '../records/groups'
import { collectedCouponsOf } from '../records/shop-coupon'
import { billsOf, changeBalance } from '../records/wallet'
import { chenmo, here, logIn, register, send, token } from '../test-world'

/**
 * Unpaid and Gathering are the waiting states that have to be gone once enough time has passed.
 */
const { Unpaid, Gathering, Closed } = GroupOrderState

/** Variants of goods with teams of two, three and five, some of them with a ladder. */
const skus = { 1: 101, 3: 301, 7: 701, 16: 1601 }
/**
 * Orders made during a run have ids above this number, which separates them from the seeded ones.
 */
const SEEDED = 1000

// Only these timers are faked. Everything else that the awaited requests may rely on keeps running
// in real time.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }))
afterEach(() => void vi.useRealTimers())

/**
 * Moves the clock and runs the timers that fall due on the way, inside the world of the test.
 */
const wait = (seconds: number) => here(() => vi.advanceTimersByTime(seconds * 1000))
/**
 * Reads the records of all buyers directly, so deleted orders are checked as well.
 */
const madeOrders = () => here(() => groupOrders().filter(({ id }) => id > SEEDED))
/**
 * Adds as decimals and converts only the total, so many small amounts don't build up binary
 * rounding errors.
 */
const sum = (amounts: (string | number)[]) => Number(amounts.reduce((total, one) => bcadd(total, one), '0'))

/** Checks money, stock, coupons and teams, which have to add up after any sequence of actions. */
function check(stocks: Record<number, number>) {
  const orders = madeOrders()
  for (const [sku, stock] of Object.entries(stocks)) {
    // A dropped line no longer takes up stock. With 50 pieces at the start and kept lines of 2 and
    // 1, the stock has to be 47.
    const sold = orders.flatMap(({ goods }) => goods).filter((line) => line.sku_id === Number(sku) && !line.isDropped)
    expect(stockOf(Number(sku))).toBe(stock - sum(sold.map(({ number }) => number)))
  }
  for (const user of accounts()) {
    // The balance has to equal the sum of the user's bills, so each change of money needs a bill.
    expect(Number(user.money)).toBe(sum(billsOf(user).map(({ money }) => money)))
    // Coupons without an order_id are unspent and fall out through the empty array.
    const spent = collectedCouponsOf(user).flatMap(({ order_id }) => order_id ?? [])
    // A closed order must have given its coupon back.
    expect(orders.filter(({ id, state }) => state === Closed && spent.includes(id))).toEqual([])
  }
  for (const { id, state, price, paymenttime, user_id, goods } of orders) {
    // The inner state belongs to the refund and hides the state of the order within this callback.
    const done = goodsRefunds().filter(({ order_id, state }) => order_id === id && state === RefundState.Done)
    const returned = sum(done.map(({ price }) => price))
    // Refunded goods either never came or were sent back.
    expect(done.filter(({ parcel }) => !parcel && !goods[0]!.isDropped)).toEqual([])
    // An unpaid order counts as 0, so closing it must not return any money.
    const paid = paymenttime ? Number(price) : 0
    // A closed order has returned exactly what was paid. Any other order may have returned a part,
    // but never more than that.
    if (state === Closed) expect(returned).toBe(paid)
    else expect(returned).toBeLessThanOrEqual(paid)
    const team = teamOf(goods[0]!)
    // A waiting buyer has to be a member of the team. Once the order has moved on without being
    // closed, its team must have succeeded. Lines bought alone have no team and skip the second
    // check.
    if (state === Gathering) expect(team!.members.map((member) => member.user_id)).toContain(user_id)
    else if (team && state > Gathering && state < Closed) expect(team.state).toBe('success')
  }
  // Two buyers paying for the last place must not both end up in the team.
  for (const { members, people_num } of teams()) expect(members.length).toBeLessThanOrEqual(people_num)
}

// Each seed gives its own sequence of actions, and a failing one can be repeated by its number.
it.each([1, 2, 3, 4, 12])('keeps all sums correct after random actions of buyers (%i)', async (seed) => {
  const roll = seededRandom(seed)
  // An empty array gives undefined, which the callers handle with a default or a guard.
  const pick = <T>(rows: T[]) => rows[roll(rows.length)]
  const buyers = [token, await logIn(chenmo), (await register('13500135000')).token]
  // These ids are matched to the tokens by position, so the accounts have to be in the same order
  // as buyers. They are read after the registration to include the third account.
  const ids = here(() => accounts().map(({ id }) => id))
  // The opening money goes through changeBalance, so it has a bill and the check of balances holds
  // from the start.
  here(() => accounts().forEach((user) => changeBalance(user, 1000, { type: 'recharge', memo: '', service_ids: '' })))
  // The stock is noted before the first purchase, as the base for all later checks.
  const stocks = here(() => Object.fromEntries(Object.values(skus).map((sku) => [sku, stockOf(sku)])))
  // App payments that were started but not reported yet.
  const trades: string[] = []

  async function buy(user: string, address_id: number) {
    const [goods_id, sku_id] = pick(Object.entries(skus))!
    // Only teams for the same goods that are still gathering can be joined.
    const open = here(() => teams().filter((team) => team.goods_id === Number(goods_id) && team.state === 'start'))
    // One roll in five buys alone. Two in three then name an open team if there is one, and 0
    // stands for none.
    const type = roll(5) ? 'group' : 'alone'
    const groups_id = roll(3) ? (pick(open)?.id ?? 0) : 0
    // The ladder is drawn without looking at the goods, so some requests don't fit and have to be
    // refused without upsetting the sums.
    const line = { goods_id, sku_id, number: 1 + roll(2), groups_id, ladder_id: 71 + roll(3), type, groupType: type }
    const { data } = await send('POST', 'v1/vururada/groups/order/getOrderGoodsList', { data: [line] }, user)
    // Takes the first coupon that is marked usable. The preview may have been refused, in which
    // case data is missing.
    const coupon_id = data?.orderData.lists[0].coupon.find(({ state }: { state: boolean }) => state)?.id
    const order = { lists: [{ products: [line], coupon_id }], address_id }
    const submission = { order, token: data?.token }
    // The same submission is sent twice at once, like a double tap. At most one may make an order,
    // and both may be refused.
    const answers = [1, 2].map(() => send('POST', 'v1/vururada/groups/order/addOrder', submission, user))
    expect((await Promise.all(answers)).filter(({ code }) => code).length).toBeLessThan(2)
  }
  async function pay(user: string, order_id: number) {
    const order = { order_id, order_type: 'groups' }
    const { data } = await send('POST', 'v1/vururada/pay/getPay', order, user)
    const way = roll(2) ? { type: 'balance', method: 'balance' } : { type: 'alipay', method: 'app' }
    const response = await send('POST', 'v1/vururada/pay/payment', { ...order, ...way, token: data?.token }, user)
    // An app payment only yields a trade here. The money counts as paid once reportTrade delivers
    // it, perhaps after the order was cancelled.
    if (response.code && way.method === 'app') trades.push(response.data)
  }

  /** Payment apps report late, or never. */
  function reportTrade() {
    try {
      here(() => payTrade(trades.pop() ?? ''))
    } catch (refusal) {
      // A late report may be refused, but any other error fails the test.
      expect(refusal).toBeInstanceOf(Refusal)
    }
  }

  const data = {
    name: '陈默',
    mobile: '13900139000',
    province: '上海市',
    city: '上海市',
    district: '徐汇区',
    address: '1 号',
  }
  // Each buyer needs an own address. The results keep the order of buyers, so the same index fits
  // both.
  const places = await Promise.all(
    buyers.map((user) => send('POST', 'v1/vururada/address/address', { type: 'add', data }, user)),
  )
  for (let step = 0; step < 100; step++) {
    const at = roll(buyers.length)
    const user = buyers[at]!
    // There may be no order yet, so the actions below check for it and the step then does nothing.
    const order = pick(madeOrders().filter(({ user_id }) => user_id === ids[at]))
    const refund = here(() => goodsRefunds().find(({ order_id }) => order_id === order?.id))
    // These rolls happen in every step, whichever action follows. Adding or moving a roll changes
    // the whole sequence of a seed.
    const said = {
      expressType: roll(2),
      type: roll(2),
      reason: roll(7),
      refund_content: roll(2) ? '驳回' : '',
      images: [],
      money: 5,
    }
    // Payment is listed twice to make it twice as likely. Refusals are expected and not examined
    // here, since only the sums matter.
    await pick<() => unknown>([
      () => buy(user, places[at]!.data.id),
      () => order && pay(user, order.id),
      () => order && pay(user, order.id),
      reportTrade,
      () => order && send('POST', 'v1/vururada/groups/order/cancelOrder', { id: order.id }, user),
      () =>
        order &&
        send(
          'POST',
          'v1/rededa.store.order.refund/addapply',
          { ...said, order_id: order.id, order_type: 'groups', goods: order.goods[0]!.id },
          user,
        ),
      () => order && send('POST', 'v1/vururada/groups/order/confirmOrder', { id: order.id }, user),
      () =>
        refund &&
        send(
          'POST',
          'v1/vururada/refund/toExpress',
          { id: refund.id, express_no: 'SF1234567890', express_name: 'shunfeng' },
          user,
        ),
      () =>
        refund &&
        send('GET', `v1/vururada/refund/${pick(['closeRefund', 'arbitrationRefund'])}`, { id: refund.id }, user),
      () => wait(pick([10, 20, 40, 3600, 40_000])!),
    ])!()
    // Checking after each step shows which action broke a sum.
    here(() => check(stocks))
  }
  // Three days pass in steps of an hour, so all deadlines for payment and for teams can run out.
  // No order may be left waiting after that.
  for (let hour = 0; hour < 72; hour++) wait(3600)
  here(() => check(stocks))
  expect(madeOrders().filter(({ state }) => state === Unpaid || state === Gathering)).toEqual([])
})
