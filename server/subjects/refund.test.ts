// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { OrderState } from '../../src/types/order'
import { RefundState, type RefundPreview, type ServiceRefund } from '../../src/types/refund'
import { VisitStatus } from '../../src/types/visit'
import { bcadd, bcsub, bcsum } from '../../src/common/decimal'
import { dayFromNow } from '../base/time'
import { hurry } from '../base/world'
import { accounts, type Account } from '../records/account'
import { annualCards, countCards, creditsOf } from '../records/cards'
import { coupons } from '../records/coupon'
import { mergeAccounts } from '../records/account-merge'
import { orders, type Order } from '../records/order'
import { markPaid } from '../records/order-life'
import { refunds } from '../records/refund'
import { payRefund } from '../records/refund-life'
import type { Visit } from '../records/visit'
import { here, send, token } from '../test-world'

// Two weeks before the National Day, when visits cost more.
const now = new Date('2027-09-20T09:10:00')
// With Date alone faked, the clock stands still while real timers keep working. Prices depend on
// the date, so the amounts below hold for this day.
vi.useFakeTimers({ now, toFake: ['Date'] })

const get = (call: string, data?: object) => send('GET', `v1/rededa.store.order.refund/${call}`, data)
const post = (call: string, data?: object) => send('POST', `v1/rededa.store.order.refund/${call}`, data)
const refundOf = async (id: number): Promise<ServiceRefund> =>
  (await send('GET', 'v2/rededa.store.order.refund/getrefundinfo', { id })).data
const balance = async () => (await send('POST', 'v1/vururada/pay/getBalance')).data
const order = (id: number) => here(() => orders().find((order) => order.id === id)!)
/**
 * The last value is the number of free cancellations left on the annual card. Comparing the whole
 * list before and after shows whether a refund has returned what the booking took.
 */
const means = () =>
  here(() => [countCards()[0]!.num, creditsOf({ id: 1 }).length, coupons()[0]!.status, annualCards()[0]!.refundnum])

/** Books visits at 58.00 each, starting tomorrow, and pays for them. */
async function book(days: number, payWith: object = {}, paid = markPaid): Promise<Order> {
  // For two days this gives 21 and 22 September. payWith is spread last into the booking, so a
  // test can replace these dates, the times, the pets or the goods.
  const dates = Array.from({ length: days }, (_, at) => dayFromNow(at + 1))
  const goods = { goods_id: 1, sku_id: 101, number: days, petnum: 1 }
  const book = (call: string, data: object) => send('POST', `v1/rededa.store.order.order/${call}`, data)
  const { token } = (await book('makeappointment', { ...goods, cityid: 1, address_id: '' })).data
  const { data } = await book('addorder', {
    token,
    cityid: 1,
    servicedate: dates.join(','),
    doortime: '10:00-12:00',
    pet_id: '1',
    keydetails: '门锁密码 2580#',
    order: { lists: [{ products: [goods] }], address_id: 1 },
    ...payWith,
  })
  const bookedOrder = order(data.list[0].order_id)
  // A test can pass its own function, to let someone else pay or to leave the order unpaid.
  here(() => paid(bookedOrder))
  return bookedOrder
}

const wish = { reason: 2, refund_content: '提前回家了', images: [] }

// A visit costs 58.00. If the sitter is on the way or at the door, 30% is kept: 58.00 splits into
// 40.60 and 17.40, and with the coupon of 20.00, 38.00 splits into 26.60 and 11.40. A visit of a
// card counts as 49.00: 14.70 is kept, the other 34.30 goes to the balance, and the visit doesn't
// return to the card.
it.each<
  [
    what: string,
    days: number,
    payWith: object,
    given: number,
    started: VisitStatus,
    quote: Partial<RefundPreview>,
    /** How many free cancellations of the annual card are used up; undefined if the user doesn't request one. */
    free?: number,
  ]
>([
  ['a whole order', 1, {}, 1, 0, { pricetotal: '58.00' }],
  ['one visit of five', 5, {}, 1, 0, { pricetotal: '58.00', forServiceTimes: 1 }],
  ['a visit of a card', 2, { numcard: 101 }, 1, 0, { pricetotal: '0.00', timecardnum: 1 }],
  ['an order with a coupon', 1, { couponid: 1 }, 1, 0, { pricetotal: '38.00' }],
  ['an order with a credit', 2, { orderrefundtempid: 1 }, 2, 0, { pricetotal: '58.00' }],
  ['a coupon, with the sitter at the door', 1, { couponid: 1 }, 1, 2, { pricetotal: '26.60', platformprice: '11.40' }],
  ['a sitter at the door', 2, {}, 1, 2, { pricetotal: '40.60', platformprice: '17.40' }],
  [
    'a visit of a card, with the sitter on the way',
    1,
    { numcard: 101 },
    1,
    1,
    { platformprice: '14.70', pricetoamount: '34.30', timecardnum: 0 },
  ],
  ['a free cancellation', 1, {}, 1, 2, { pricetotal: '58.00', platformprice: '0.00' }, 1],
  ['a free cancellation that isn’t needed yet', 1, {}, 1, 0, { pricetotal: '58.00' }, 0],
])('refunds the quoted amount: %s', async (_, days, payWith, givenBack, status, quote, free) => {
  // Read before the booking, which takes visits, credits and coupons, so the checks at the end
  // cover booking and refund together.
  const before = { means: means(), balance: await balance() }
  const bookedOrder = await book(days, payWith)
  bookedOrder.state = OrderState.Serving
  // The first visits of the order are the ones given back, and they alone get the status from the
  // table. The others stay as they were booked.
  for (const visit of bookedOrder.visits.slice(0, givenBack)) visit.status = status
  const visitsToRefund = {
    order_id: bookedOrder.id,
    servicecheduleid: bookedOrder.visits
      .slice(0, givenBack)
      .map(({ id }) => id)
      .join(','),
    isyearcard: free === undefined ? 0 : 1,
  }
  const { data: preview } = await post('calculatePriceBeforeRefund', visitsToRefund)
  expect(preview).toMatchObject(quote)
  const application = { ...visitsToRefund, ...wish, money: preview.pricetotal }
  const { data } = await post('addapply', application)
  // The same visits can't be asked for again while the first refund is open.
  expect(await post('addapply', application)).toMatchObject({ code: 0 })
  // The order itself changes to Refunding when the request covers all of its visits. Otherwise the
  // sitter goes on with the rest.
  expect(bookedOrder.state).toBe(days === givenBack ? OrderState.Refunding : OrderState.Serving)

  here(hurry)
  const refund = await refundOf(data.refund_id)
  expect(refund.state).toBe(RefundState.Done)
  // The earlier balance dates from before the booking, so this also relies on markPaid, as called
  // here, taking nothing from the balance.
  expect(bcsub(await balance(), before.balance)).toBe(refund.price)
  const { data: bills } = await send('POST', 'v1/vururada/pay/moneyLog')
  // The newest bill comes first. A refund of 0.00, as for a plain visit of a card, isn't expected
  // to have one.
  if (Number(refund.price)) expect(bills.data[0]).toMatchObject({ type: 'refund', money: refund.price })
  // The final price includes the part for the balance, which the preview shows separately. The sum
  // is made of floating-point numbers, hence toBeCloseTo.
  expect(Number(refund.price)).toBeCloseTo(Number(preview.pricetotal) + Number(preview.pricetoamount))

  expect(bookedOrder).toMatchObject({ state: days === givenBack ? OrderState.Refunded : OrderState.Serving })
  const [visits = 0, credits, coupon, cancellations = 0] = before.means
  // Visits that the card doesn't get back: with two booked and one returned this is 1. With the
  // sitter on the way, timecardnum is 0, so the single visit stays used.
  const inUse = 'numcard' in payWith ? days - preview.timecardnum : 0
  // Credits and coupon must be back, since the orders in the table that use them are refunded as a
  // whole. A free cancellation counts as used when it saved a fee, but not when the visit was free
  // to cancel anyway.
  expect(means()).toEqual([visits - inUse, credits, coupon, cancellations - (free ?? 0)])
})

it.each([
  ['one visit', 1, {}],
  ['a visit of a card', 1, { numcard: 101 }],
  ['several visits, none of which can be chosen', 3, {}],
])('accepts a refund request for served visits, and refuses it: %s', async (_, days, payWith) => {
  const bookedOrder = await book(days, payWith)
  bookedOrder.state = OrderState.Served
  for (const visit of bookedOrder.visits) visit.status = VisitStatus.Served
  // Read after the booking this time, because a refused refund must leave everything as the order
  // has made it.
  const before = [means(), await balance()]
  // The second round asks for a free cancellation. It has to be refused in the same way and must
  // not use one up.
  for (const isyearcard of [0, 1]) {
    // No visits are named: served ones can't be chosen, so the request stands for the whole order.
    const application = { order_id: bookedOrder.id, ...wish, isyearcard }
    const { pricetotal: money } = (await post('calculatePriceBeforeRefund', application)).data
    const { refund_id: id } = (await post('addapply', { ...application, money })).data
    here(hurry)
    expect((await refundOf(id)).state).toBe(RefundState.Refused)
    expect((await get('getrefundlog', { id })).data[0].content).toContain('服务已按约定完成')
    expect([means(), await balance()]).toEqual(before)
    expect(bookedOrder.state).toBe(OrderState.Served)
  }
})

const [today, tomorrow] = ['2027-09-20', '2027-09-21']
/**
 * The first day costs 58.00 and the second 88.00. The annual card takes 10% off the 58.00 but
 * nothing off the extra 30.00, which makes 52.20 and 82.20.
 */
const holiday = { servicedate: '2027-09-30,2027-10-01' }
/** Returns two visits that cost more than those of cards and credits. */
const dearer = (sku_id: number, petnum: number) => ({
  order: { lists: [{ products: [{ goods_id: 1, sku_id, number: 2, petnum }] }], address_id: 1 },
})
const twice = { ...dearer(104, 1), doortime: '10:00-12:00,18:00-20:00' }
/**
 * num says how many visits get the added service, at 15.00 each: in the table below, a visit with
 * it brings 73.00 instead of 58.00.
 */
const nails = (num: number) => ({ goodsaddedidjson: JSON.stringify([{ id: 1, num }]) })

// given lists the visits of one refund after another, and brought the amount of each refund.
// Extras that don't belong to a certain day stay with the visits that remain: with two added
// services for three visits, the first refund brings 58.00 and the next two 73.00. The visit for
// the keys, 40.00, comes with the last refund. Shares of a coupon are rounded so that they add up:
// 3 * 58.00 - 20.00 = 154.00 is returned as 51.33, 51.34 and 51.33.
it.each<[what: string, days: number, payWith: object, given: number[][], brought: string[], tipBack?: string]>([
  ['a plain day and a holiday', 2, holiday, [[0], [1]], ['58.00', '88.00']],
  ['the holiday first', 2, holiday, [[1], [0]], ['88.00', '58.00']],
  ['one of two visits a day, beside a holiday', 2, { ...holiday, ...twice }, [[0]], ['53.00']],
  ['an urgent day last', 2, { servicedate: `${today},${tomorrow}` }, [[1], [0]], ['58.00', '78.00']],
  ['an added service for one visit', 3, nails(1), [[0], [1], [2]], ['58.00', '58.00', '73.00']],
  ['the same for two', 3, nails(2), [[0], [1], [2]], ['58.00', '73.00', '73.00']],
  ['the same for all', 3, nails(3), [[0], [1], [2]], ['73.00', '73.00', '73.00']],
  [
    'a visit for the keys',
    2,
    { doordeliverytime: today, deliverydoortime: '10:00-12:00' },
    [[0], [1]],
    ['58.00', '98.00'],
  ],
  ['a coupon, and a holiday', 2, { ...holiday, couponid: 1 }, [[0], [1]], ['50.05', '75.95']],
  ['a coupon', 3, { couponid: 1 }, [[0], [1], [2]], ['51.33', '51.34', '51.33']],
  ['the annual card, and a holiday', 2, { ...holiday, yearcard: 1 }, [[0], [1]], ['52.20', '82.20']],
  ['a count card, and longer visits', 2, { ...dearer(102, 1), numcard: 101 }, [[0], [1]], ['18.00', '18.00']],
  [
    'a credit, and more pets than it covers',
    2,
    { ...dearer(101, 3), pet_id: '1,2,3', orderrefundtempid: 1 },
    [[0], [1]],
    ['81.00', '11.00'],
  ],
  ['a visit beside a friend’s tip', 2, {}, [[0]], ['58.00'], '0.00'],
  ['all of it beside a friend’s tip', 2, {}, [[0, 1]], ['166.00'], '50.00'],
])('refunds for each visit what it has cost: %s', async (_, days, payWith, givenBack, brought, tipBack) => {
  const bookedOrder = await book(days, payWith)
  if (tipBack) {
    const { data } = await send('POST', 'v1/rededa.store.order.order/orderAddTip', {
      order_id: bookedOrder.id,
      price: '50',
    })
    // The tip is an order of its own, with its own payer. Account 2 pays it, so its 50.00 must go
    // back there and not to the user.
    here(() => markPaid(order(data.order_id), { id: 2 }))
  }
  const ids = bookedOrder.visits.map(({ id }) => id)
  const friend = () => here(() => accounts().find(({ id }) => id === 2)!.money)
  // Read after the tip was paid, so the difference at the end is what the refunds have returned.
  const before = friend()
  const prices = []
  for (const visits of givenBack) {
    const visitsToRefund = { order_id: bookedOrder.id, servicecheduleid: visits.map((at) => ids[at]).join(',') }
    const { pricetotal: money } = (await post('calculatePriceBeforeRefund', visitsToRefund)).data
    const { refund_id } = (await post('addapply', { ...visitsToRefund, ...wish, money })).data
    // Each refund is paid before the next one is quoted, because a quote depends on what has been
    // returned so far. Calling payRefund directly avoids the wait for a decision.
    here(() => payRefund(refunds().find(({ id }) => id === refund_id)!))
    expect(await refundOf(refund_id)).toMatchObject({ price: money, state: RefundState.Done })
    prices.push(money)
  }
  expect(prices).toEqual(brought)
  expect(bcsub(friend(), before)).toBe(tipBack ?? '0.00')
})

// The two visits are refunded together, then one by one in both orders. The total must not depend
// on the sequence, though the place of the friend's tip does.
it.each([[[[0, 1]]], [[[0], [1]]], [[[1], [0]]]])(
  'keeps a part of the started visit for the sitter when %j are refunded',
  async (givenBack) => {
    const bookedOrder = await book(2, holiday)
    const tip = await send('POST', 'v1/rededa.store.order.order/orderAddTip', { order_id: bookedOrder.id, price: '50' })
    here(() => markPaid(order(tip.data.order_id), { id: 2 }))
    // Object.assign returns the order itself, so the same statement can go on to mark its first
    // visit as started.
    Object.assign(bookedOrder, { state: OrderState.Serving }).visits[0]!.status = VisitStatus.AtHome
    const ids = bookedOrder.visits.map(({ id }) => id)
    for (const visits of givenBack) {
      const visitsToRefund = { order_id: bookedOrder.id, servicecheduleid: visits.map((at) => ids[at]).join(',') }
      const { pricetotal: money } = (await post('calculatePriceBeforeRefund', visitsToRefund)).data
      const { refund_id } = (await post('addapply', { ...visitsToRefund, ...wish, money })).data
      here(() => payRefund(refunds().find(({ id }) => id === refund_id)!))
    }
    // The visits cost 58.00 + 88.00 = 146.00. The sitter keeps 30% of the started one, 17.40,
    // which leaves 128.60. Nothing is kept of the tip.
    expect([bookedOrder.repaid, order(tip.data.order_id).repaid]).toEqual(['128.60', '50.00'])

    // The parts of the single days add up. The friend's money is part of the last one.
    const call = 'v2/rededa.store.order.refund/getRefundDetailByServicecheduleId'
    const responses = await Promise.all(ids.map((servicechedule_id) => send('GET', call, { servicechedule_id })))
    const prices = responses.map(({ data }) => data.newRefundInfo.map(({ price }: { price: string }) => Number(price)))
    // An index, so 0 stands for the first visit and is falsy below. The tip of 50 then raises 40.6
    // to 90.6, and otherwise 88 to 138.
    const lastVisit = givenBack.at(-1)!.at(-1)!
    expect(prices.map((amounts) => Number(bcsum(amounts)))).toEqual(lastVisit ? [40.6, 138] : [90.6, 88])
  },
)

// The moves swap cheap and dear days: the visit of 30 September goes to 2 October and still brings
// 58.00, while the one of 1 October goes to today and still brings 88.00.
it.each<[what: string, payWith: object, days: string[], brought: string[]]>([
  ['a holiday', holiday, ['2027-10-02', today], ['58.00', '88.00']],
  ['an urgent day', { servicedate: `${today},${tomorrow}` }, [tomorrow, today], ['78.00', '58.00']],
])('refunds for a moved visit what was paid for %s', async (_, payWith, days, brought) => {
  const bookedOrder = await book(2, payWith)
  const { id: order_id } = bookedOrder
  const ids = bookedOrder.visits.map(({ id }) => id)
  const data = days.map((servicedate, at) => ({ id: ids[at], servicedate, doortime: '14:00-16:00' }))
  expect(await send('POST', 'v1/rededa.user.servicechedule/multi', { order_id, data })).toMatchObject({ code: 1 })
  // These are just quotes. No refund is requested, so neither changes the other and they can run
  // side by side.
  const previews = ids.map((servicecheduleid) => post('calculatePriceBeforeRefund', { order_id, servicecheduleid }))
  expect((await Promise.all(previews)).map(({ data }) => data.pricetotal)).toEqual(brought)
})

it('lets the sitter serve visits without a refund, and those whose refund was refused', async () => {
  // This test also needs setTimeout faked, because the sitter's work and the decisions on refunds
  // proceed as time passes.
  vi.useFakeTimers({ now, toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  const pass = (seconds: number) => here(() => vi.advanceTimersByTime(seconds * 1000))
  const bookedOrder = await book(4)
  const statuses = () => bookedOrder.visits.map(({ status }) => status)
  const ask = async (at: number, refund_content: string) => {
    const visitsToRefund = { order_id: bookedOrder.id, servicecheduleid: bookedOrder.visits[at]!.id }
    const money = (await post('calculatePriceBeforeRefund', visitsToRefund)).data.pricetotal
    return (await post('addapply', { ...visitsToRefund, ...wish, refund_content, money })).data.refund_id
  }
  // Goes on in steps of one second, so the times below count from the moment when the service
  // starts.
  while (bookedOrder.state !== OrderState.Serving) pass(1)
  // Throughout these tests, a request with this text as its reason is refused, while the usual
  // reason for an unserved visit leads to payment.
  const refusedId = await ask(3, '驳回')
  const paid = await ask(1, '提前回家了')
  const { Served, AtHome, RefundAsked, Refunded } = VisitStatus
  pass(11)
  // The sitter has passed over the second visit, whose refund is still open, and gone on to the
  // third.
  expect(statuses()).toEqual([Served, RefundAsked, AtHome, RefundAsked])
  pass(10)
  // The refusal has given the fourth visit back to the sitter, who is now there. The second is
  // refunded, and the order goes on.
  expect([bookedOrder.state, ...statuses()]).toEqual([OrderState.Serving, Served, Refunded, Served, AtHome])
  pass(14)
  expect([bookedOrder.state, ...statuses()]).toEqual([OrderState.Served, Served, Refunded, Served, Served])
  expect([await refundOf(refusedId), await refundOf(paid)]).toMatchObject([{ state: 2 }, { state: 4, price: '58.00' }])
  // The change touches the price but keeps the reason, so the request is accepted at first and
  // then refused once more.
  expect(await post('editrefund', { ...(await refundOf(refusedId)), price: 1 })).toMatchObject({ code: 1 })
  pass(20)
  expect((await refundOf(refusedId)).state).toBe(RefundState.Refused)

  // Only the refund is left when the sitter has finished.
  const lastOrder = await book(2, { orderrefundtempid: 1 })
  while (lastOrder.state !== OrderState.Serving) pass(1)
  const rest = { order_id: lastOrder.id, servicecheduleid: lastOrder.visits[0]!.id }
  await post('addapply', { ...rest, servicecheduleid: lastOrder.visits[1]!.id, ...wish, money: '58' })
  // The open refund takes the money. The other visit was paid for with a credit.
  expect((await post('calculatePriceBeforeRefund', rest)).data.pricetotal).toBe('0.00')
  // By now the sitter has served the first visit, and the open refund of the second holds the
  // order in Refunding. When it is settled, the order counts as served, because one visit took
  // place.
  pass(17)
  expect(lastOrder.state).toBe(OrderState.Refunding)
  pass(5)
  expect(lastOrder.state).toBe(OrderState.Served)
  // Returns to the clock of the other tests, with the same start and real timeouts.
  vi.useFakeTimers({ now, toFake: ['Date'] })
})

it('restores the order and its visits when the user closes the refund, and accepts a new one', async () => {
  const bookedOrder = await book(5)
  const [first, second] = bookedOrder.visits as [Visit, Visit]
  Object.assign(first, { status: VisitStatus.Served })
  Object.assign(second, { status: VisitStatus.AtHome })
  bookedOrder.state = OrderState.Serving
  const before = means()
  // Each request asks for a free cancellation, so the full 58.00 can be claimed although the
  // sitter is at the door.
  const ask = (servicecheduleid: number, money: string) =>
    post('addapply', { order_id: bookedOrder.id, servicecheduleid, ...wish, money, isyearcard: 1 })
  expect(await ask(first.id, '58')).toMatchObject({ code: 0, msg: '所选服务日期已变动，请重新选择' })
  // Without any chosen days, the refund would include all of them.
  expect(await post('addapply', { order_id: bookedOrder.id, ...wish, money: '58' })).toMatchObject({
    code: 0,
    msg: '请选择退订服务日期',
  })
  // Just above the price, zero and nothing at all: the amount must be above 0 and at most 58.00. A
  // smaller one, such as the 50 below, is accepted.
  for (const money of ['58.01', '0', ''])
    expect(await ask(second.id, money)).toMatchObject({ code: 0, msg: expect.stringContaining('退款金额') })

  const { refund_id: id } = (await ask(second.id, '50')).data
  expect(second.status).toBe(VisitStatus.RefundAsked)
  expect(await get('closerefund', { id })).toMatchObject({ code: 1 })
  // Closing gives the visit the status it had before the request, AtHome, and not that of a new
  // visit. The free cancellation is available again too.
  expect([bookedOrder.state, second.status, means()]).toEqual([OrderState.Serving, VisitStatus.AtHome, before])
  // Time goes on after the closing, to show that a closed refund is not decided or paid later.
  here(hurry)
  expect((await refundOf(id)).state).toBe(RefundState.Closed)

  const again = (await ask(second.id, '50')).data.refund_id
  here(hurry)
  expect([bookedOrder.state, second.status]).toEqual([OrderState.Serving, VisitStatus.Refunded])
  expect(await refundOf(again)).toMatchObject({ state: RefundState.Done, price: '50.00' })
  // A refund that has been paid can no longer be closed.
  expect(await get('closerefund', { id: again })).toMatchObject({ code: 0 })

  // A refused refund doesn't reserve its visits.
  const third = bookedOrder.visits[2]!
  const { data } = await post('addapply', {
    order_id: bookedOrder.id,
    servicecheduleid: third.id,
    ...wish,
    refund_content: '驳回',
    money: '50',
  })
  here(hurry)
  // The visit is served between the refusal and the closing. Closing the old refund must not put
  // back the status from before the request.
  third.status = VisitStatus.Served
  expect(await get('closerefund', { id: data.refund_id })).toMatchObject({ code: 1 })
  expect(third.status).toBe(VisitStatus.Served)
})

// The last two columns describe the expected payout: the account of the friend, or 0 if the user
// paid, and the way of payment, which is 2 for Alipay.
it.each<[who: string, paid: typeof markPaid, friend_user_id: number, refund_pay_type: number]>([
  ['a friend', (order) => markPaid(order, { id: 2 }), 2, 0],
  ['Alipay', (order) => markPaid(order, undefined, 2), 0, 2],
])('returns the money to %s, which has paid', async (_, paid, friend_user_id, refund_pay_type) => {
  const before = await balance()
  const friend = () => here(() => accounts().find(({ id }) => id === 2)!.money)
  const friends = friend()
  const { id: order_id } = await book(1, {}, paid)
  const { refund_id } = (await post('addapply', { order_id, ...wish, money: '58' })).data
  here(hurry)
  here(hurry)
  const payout = { friend_user_id, refund_pay_type, state: RefundState.Done, price: '58.00' }
  expect(await refundOf(refund_id)).toMatchObject({ state: RefundState.Done, newRefundInfo: [payout] })
  // The user asked for the refund but gets none of the money: it goes back the way it came.
  expect(await balance()).toBe(before)
  expect(friend()).toBe(friend_user_id ? bcadd(friends, 58) : friends)
})

it('refunds the payer after a merge of accounts', async () => {
  const bookedOrder = await book(1)
  // The order is first handed to account 2, as user and as payer, and that account is then merged
  // into the first one. The refund has to follow the payer there.
  here(() => {
    bookedOrder.user_id = bookedOrder.payer_id = 2
    const [keptAccount, other] = accounts() as [Account, Account]
    mergeAccounts(keptAccount, other, token)
  })
  // Read after the merge, so that the difference shows the refund alone.
  const before = await balance()
  await post('addapply', { order_id: bookedOrder.id, ...wish, money: '58' })
  here(hurry)
  expect(bcsub(await balance(), before)).toBe('58.00')
})

it('refunds the remaining visits of a bought card', async () => {
  // The stored order of the count card. Seven visits are left on it, at 49.00 each, which makes
  // 343.00.
  const order_id = 23
  const { data: preview } = await post('calculatePriceBeforeRefund', { order_id })
  expect(preview.pricetotal).toBe('343.00')
  const { refund_id: id } = (await post('addapply', { order_id, ...wish, money: preview.pricetotal })).data
  // The request alone empties the card, so its visits can't be booked while the refund is open.
  // Closing the refund puts all seven back.
  expect(means()[0]).toBe(0)
  await get('closerefund', { id })
  expect(means()[0]).toBe(7)
})

// A visit can come back to the card in two ways: its order is refunded, or it is cancelled before
// payment. Both must make the card refundable again.
it.each([
  ['refunded', markPaid, 'refund/addapply'],
  ['never paid', () => undefined, 'order/cancelorder'],
])('refunds visits that return to a refunded card from an order that is %s', async (_, paid, call) => {
  const { id } = await book(1, { numcard: 101 }, paid)
  const card = async () => (await send('GET', 'v1/rededa.store.order.order/getorderinfo', { id: 23 })).data
  // Checks that the card can be refunded, refunds it for the given amount and checks that it no
  // longer can. The second call therefore fails unless the returned visit has reopened the card's
  // order.
  const givesBack = async (money: string) => {
    expect(await card()).toMatchObject({ state: OrderState.Completed, isRefundCard: 1, goods: [{ refund_status: 0 }] })
    expect((await post('calculatePriceBeforeRefund', { order_id: 23 })).data.pricetotal).toBe(money)
    await post('addapply', { order_id: 23, ...wish, money })
    here(() => payRefund(refunds().at(-1)!))
    expect(await card()).toMatchObject({ state: OrderState.Refunded, isRefundCard: 0 })
  }
  // The booking has taken one of the seven visits, so six are refunded: 6 * 49.00 = 294.00. The
  // seventh comes back afterwards and brings the other 49.00.
  await givesBack('294.00')
  // One body serves both calls: the refund reads order_id, and the same number is sent as id for
  // the cancellation.
  await send('POST', `v1/rededa.store.order.${call}`, { id, order_id: id, ...wish })
  here(hurry)
  await givesBack('49.00')
})

it('accepts a refused refund after a change, and keeps its history', async () => {
  const { id: order_id } = await book(1)
  const { refund_id: id } = (await post('addapply', { order_id, ...wish, refund_content: '驳回', money: '58' })).data
  here(hurry)
  const refusedRefund = await refundOf(id)
  expect(refusedRefund.state).toBe(RefundState.Refused)
  // A change is held to the limits of a new request: not above the 58.00 paid, and not zero.
  for (const price of ['58.01', '0.00'])
    expect(await post('editrefund', { ...refusedRefund, price })).toMatchObject({ code: 0 })
  // The answer carries the old id: a change continues the same refund instead of opening another.
  expect(await post('editrefund', { ...refusedRefund, price: '40', refund_content: '出差取消了' })).toMatchObject({
    data: id,
  })
  here(hurry)
  expect(await refundOf(id)).toMatchObject({ state: RefundState.Done, price: '40.00', refund_content: '出差取消了' })
  // Both rounds stay in the log, so it holds four entries after one refusal and one change.
  expect((await get('getrefundlog', { id })).data).toHaveLength(4)
})

it('adds money from other refunds to a refund that was refused and changed', async () => {
  // Two visits share one added service, so 58.00 + 58.00 + 15.00 has been paid.
  const { id: order_id, visits } = await book(2, { goodsaddedidjson: JSON.stringify([{ id: 1, num: 1 }]) })
  const ask = async (visit: number, refund_content: string) => {
    const application = { order_id, ...wish, refund_content, servicecheduleid: visits[visit]!.id, money: '58' }
    const { refund_id } = (await post('addapply', application)).data
    here(hurry)
    return refundOf(refund_id)
  }
  const refusedRefund = await ask(0, '驳回')
  await ask(1, '提前回家了')
  // The other visit has been refunded without the service, so its 15.00 is left for this refund:
  // 50.00 + 15.00 = 65.00, more than the user asked for.
  await post('editrefund', { ...refusedRefund, price: '50', refund_content: '出差取消了' })
  here(hurry)
  expect(await refundOf(refusedRefund.id)).toMatchObject({ state: RefundState.Done, price: '65.00' })
})

it('decides again when the user applies once more after a refusal', async () => {
  const { id: order_id } = await book(1)
  const application = { order_id, ...wish, money: '58' }
  const { refund_id: refusedId } = (await post('addapply', { ...application, refund_content: '驳回' })).data
  here(hurry)
  // Unlike a change, a new request makes a second refund. The refused one is closed, so that a
  // single refund is left for the visit.
  const { refund_id: id } = (await post('addapply', application)).data
  expect(id).not.toBe(refusedId)
  here(hurry)
  expect(await refundOf(refusedId)).toMatchObject({ state: RefundState.Closed })
  expect(await refundOf(id)).toMatchObject({ state: RefundState.Done, price: '58.00' })
})

it('refuses an amount below the part that goes to the balance', async () => {
  const bookedOrder = await book(1, { numcard: 101 })
  // The started visit of the card is worth 49.00, of which 70%, 34.30, goes to the balance. That
  // is the lower limit for a changed amount, and 10 is below it.
  bookedOrder.visits[0]!.status = VisitStatus.AtHome
  const { refund_id: id } = (await post('addapply', { order_id: bookedOrder.id, ...wish })).data
  const refund = await refundOf(id)
  expect(await post('editrefund', { ...refund, price: '10' })).toMatchObject({
    code: 0,
    msg: '退款金额不能低于转入余额的 ￥34.30 元',
  })
})

it.each<[extra: 'tip' | 'service', how: string, state: OrderState, msg: string]>([
  ['tip', 'is being refunded', OrderState.Refunding, '原订单正在退款或已结束，请勿支付'],
  ['service', 'is over', OrderState.Completed, '原订单正在退款或已结束，请勿支付'],
  ['tip', 'has its sitter', OrderState.Accepted, '已有伴宠师接单，无需再加小费'],
])('refuses to charge a %s once the order %s', async (kind, _, state, msg) => {
  const bookedOrder = await book(1)
  const add = () => send('POST', 'v1/rededa.store.order.order/orderAddTip', { order_id: bookedOrder.id, price: '10' })
  // The extra is created while the order still accepts it. The state changes afterwards, so the
  // payment has to check the order again and can't rely on the token.
  const { token, order_id } = (await add()).data
  // The call makes a tip, so the kind is overwritten to cover added services with the same steps.
  order(order_id).extra!.kind = kind
  bookedOrder.state = state
  const payment = { token, order_id, method: 'balance' }
  expect(await send('POST', 'v1/rededa.store.order.pay/pay', payment)).toMatchObject({ code: 0, msg })
  // A new extra is refused with the same message in all three states, even where the payment names
  // another reason.
  expect(await add()).toMatchObject({ code: 0, msg: '已有伴宠师接单，无需再加小费' })
})

it('refunds the days that a former sitter hasn’t served, once the order has ended', async () => {
  const served = order(24)
  // An entry without a status is one that hasn't been settled yet. It names the former sitter,
  // whose days are picked by servedBy.
  const record = served.cancellations.find(({ status }) => !status)!
  const days = served.visits.filter(({ servedBy }) => servedBy === record.courier_user_id)
  served.visits.forEach((visit) => (visit.status = VisitStatus.Served))
  served.state = OrderState.Served
  const pre = 'v1/rededa.store.order.orderservicechedulepre/updateStatus'
  // Marks one day as not served by that sitter, although its status says Served. It is the day
  // that the settlement must refund.
  await send('POST', pre, { ids: days[0]!.id, isout: 1 })
  const settle = () => send('POST', 'v1/rededa.store.order.order/confirmServiceFee', { id: record.id })
  // The staff first refuse to refund all of them.
  expect(await post('addapply', { order_id: 24, ...wish, money: '1' })).toMatchObject({ code: 1 })
  // An open refund blocks the settlement, which would otherwise refund a day that is already being
  // decided on.
  expect(await settle()).toMatchObject({ msg: '订单正在退款，请处理完后再确认' })
  here(hurry)
  await settle()
  expect(days[0]!.status).toBe(VisitStatus.Refunded)
  expect(served.state).toBe(OrderState.Served)
  // The settlement has made this refund by itself, for the marked day alone. The order stays
  // served because its other days took place.
  expect(here(() => refunds().at(-1))).toMatchObject({ order_id: 24, visits: [days[0]!.id], price: '142.00' })
})
