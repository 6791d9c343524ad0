// @vitest-environment node
import { expect, it } from 'vitest'
import { OrderState, type ListedOrder } from '../../src/types/order'
import { timeFormat } from '../../src/common/time'
import { VisitStatus } from '../../src/types/visit'
import { DAY, dayFromNow } from '../base/time'
import { hurry } from '../base/world'
import { notices } from '../records/notice'
import { orders } from '../records/order'
import { sitterMood, type SitterMood } from '../records/order-plan'
import { courierIdOf } from '../records/people'
import { refundOf } from '../records/refund'
import { reviewOf } from '../records/review'
import { chenmo, here, logIn, send } from '../test-world'

/**
 * Spreading turns missing data into an empty object.
 */
const get = (call: string, data?: object) => send('GET', `v1/rededa.store.order.order/${call}`, { ...data })
const post = (call: string, data?: object) => send('POST', `v1/rededa.store.order.order/${call}`, { ...data })
/**
 * The high limit keeps paging from cutting the list short; a test can override it.
 */
const list = async (data: object): Promise<ListedOrder[]> =>
  (await send('GET', 'v2/rededa.store.order.order/getorderlist', { limit: 100, ...data })).data.data

it('sorts the orders into the tabs of the two lists', async () => {
  // Sets ignore order and repetition, so only the kinds of states in a tab count.
  const states = async (query: object) => new Set((await list(query)).map(({ state }) => state))
  const { Paid, Accepted, OnTheWay, Serving, Dispatching, Assigned, WaitingForSitter } = OrderState
  expect(await states({ ordertype: 'service', state: 'dispatch' })).toEqual(new Set([Paid, Dispatching, Assigned]))
  expect(await states({ ordertype: 'service', state: 'inservice' })).toEqual(new Set([OnTheWay, Serving]))
  // An accepted order sits in this tab for courier orders, but not in the one for service orders
  // above.
  expect(await states({ ordertype: 'courier', state: 'dispatch' })).toEqual(new Set([WaitingForSitter, Accepted]))
  const all = [...(await list({ ordertype: 'service', state: 0 })), ...(await list({ ordertype: 'courier', state: 0 }))]
  // State 0 doesn't filter, so both lists together must hold all orders of user 1. Orders that
  // only add something to another order are left out.
  expect(all).toHaveLength(here(() => orders().filter(({ user_id, extra }) => user_id === 1 && !extra).length))
})

// Order 9 belongs to another user. The answer is that the order doesn't exist, so it gives away
// nothing about it.
it.each([
  ['GET', 'getorderinfo', { id: 9 }],
  ['POST', 'cancelorder', { id: 9 }],
  ['POST', 'delorder', { id: 9 }],
  ['POST', 'confirmorder', { id: 9 }],
  ['POST', 'orderAddTip', { order_id: 9, price: 10 }],
  ['POST', 'editOrderServiceNote', { order_id: 9, remarks: '' }],
  ['POST', 'editorderaddress', { id: 9, address_id: 1 }],
] as const)('hides the orders of other users: %s %s', async (method, call, data) => {
  expect(await (method === 'GET' ? get : post)(call, data)).toMatchObject({ code: 0, msg: '订单不存在' })
})

it('returns the main order for a service that was added to it', async () => {
  // An addition is an order of its own, and its `extra.order_id` names the main order.
  const addition = here(() => orders().find(({ extra }) => extra?.kind === 'service')!)
  expect((await get('getorderinfo', { id: addition.id })).data.id).toBe(addition.extra!.order_id)
})

it.each([
  ['delorder', {}, '订单还未结束，暂时不能删除'],
  ['editorderaddress', { address_id: 3 }, '伴宠师已经出发，只可修改房号'],
])('refuses changes to an order that is being served: %s', async (call, data, msg) => {
  // Makes sure that the seeds still fit: in another state, the refusals below would be for other
  // reasons or not come at all.
  expect(order(20).state).toBe(OrderState.Serving)
  expect(await post(call, { id: 20, ...data })).toMatchObject({ code: 0, msg })
})

it('has reviews for exactly those seeded orders that are marked as reviewed', () =>
  here(() => {
    // Comparing pairs with the id makes a failure name the order concerned.
    for (const order of orders()) expect([order.id, Boolean(reviewOf(order))]).toEqual([order.id, order.iscomment > 0])
  }))

it('has a refund for each seeded order in a refund state', () =>
  here(() => {
    const states: OrderState[] = [OrderState.Refunding, OrderState.Refunded]
    // Collects the orders without a refund instead of counting them, so a failure prints them.
    const withoutRefund = orders().filter((order) => states.includes(order.state) && !refundOf(order))
    expect(withoutRefund).toEqual([])
  }))

it('changes only the notes in the request, with their texts', async () => {
  const keys = { otherkeyhandover: '到了打电话', keyreturntype: 9, otherkeyreturn: '放在门口' }
  const food = { pettype: 1, petfeeding: '一天两勺', petthumb: '', watertype: 3, waterfeeding: '半碗', waterthumb: '' }
  await post('editOrderServiceNote', { order_id: 11, keyhandovertype: 9, ...keys, ...food })
  // Sends a single note; the ones from the first request must survive it.
  await post('editOrderServiceNote', { order_id: 11, keyhandovertype: 3 })
  const { data } = await get('getorderinfo', { id: 11 })
  expect(data).toMatchObject({ keyhandovertypetxt: '当面交接', keydetails: expect.stringMatching(/2580/) })
  expect(data).toMatchObject({ keyhandovertype: 3, ...keys, ...food })
})

/**
 * Pays from the balance with the token that `getpay` issues for this order.
 */
async function pay(order_id: number) {
  const call = (name: string, data: object) => send('POST', `v1/rededa.store.order.pay/${name}`, { ...data })
  const { token } = (await call('getpay', { id: order_id })).data
  await call('pay', { order_id, token, type: 'balance', method: 'balance' })
}
/**
 * Sets how sitters react to orders from now on, so a test calls it before the steps that depend on
 * it.
 */
const sitters = (mood: SitterMood) => here(() => (sitterMood().now = mood))

/**
 * Returns the live record and not a copy: tests change it to set up a case, and see later changes
 * in it.
 */
const order = (id: number) => here(() => orders().find((order) => order.id === id)!)
const step = () => here(hurry)

it('confirms and reviews an order by itself, and never before its last visit', async () => {
  await pay(1)
  // The limit of 12 steps ends the loop even if the order never gets there; the checks after it
  // then fail.
  for (let at = 0; at < 12 && order(1).state !== OrderState.Served; at++) {
    step()
    const { delivertime, taketime, config, servicedate } = (await get('getorderinfo', { id: 1 })).data
    // `servicedate` joins the dates of the visits with commas, the last visit at the end.
    const last = servicedate.split(',').at(-1)
    // The order confirms itself `receiving` days after `delivertime`, and that moment must lie
    // after the last visit. The texts can be compared directly because dates written year first
    // sort by time.
    if (delivertime) expect(timeFormat(delivertime + config.receiving * DAY) > last).toBe(true)
    // The same holds for the automatic review, which is due `comment` days after `taketime`.
    if (taketime) expect(timeFormat(taketime + config.comment * DAY) > last).toBe(true)
  }
  const newestNotice = () => here(() => notices()[0]?.item.title)
  step()
  // Confirmed, but not reviewed yet: that takes the next step.
  expect(order(1)).toMatchObject({ state: OrderState.Completed, iscommentnum: 0 })
  expect(newestNotice()).toBe('订单已自动确认')
  step()
  expect(here(() => reviewOf(order(1)))).toMatchObject({ score: 5, isAnonymous: true })
  expect(newestNotice()).toBe('订单已自动评价')
})

it('moves an order from its payment to the review, visit by visit', async () => {
  await pay(1)
  const states = [order(1).state]
  for (let at = 0; at < 12 && order(1).state !== OrderState.Served; at++) {
    step()
    // Records a state only when it changes, since an order can stay in one state for several
    // steps.
    if (order(1).state !== states.at(-1)) states.push(order(1).state)
  }
  // The first number is the state right after the payment, and the last is Served, where the loop
  // ends.
  expect(states).toEqual([2, 12, 3, 4, 5, 6])
  const { data: reports } = await get('serviceReport', { order_id: 1 })
  // Reports come newest first, so the dates of the visits are reversed for the comparison.
  expect(reports.data.map(({ servicedate }: { servicedate: string }) => servicedate)).toEqual(
    order(1).servicedate.split(',').reverse(),
  )
  const comment = {
    comment: '很好',
    imgList: [],
    state: 0,
    describe: 5,
    logistics: 5,
    service: 5,
    deliver: 0,
    switch: 0,
  }
  const say = (call: string, courier: object) => post(call, { order_id: 1, goods_id: 1, courier })
  // A review is refused until the order is confirmed, although its visits are over.
  expect(await say('commentorder', comment)).toMatchObject({ code: 0 })
  await post('confirmorder', { id: 1 })
  expect(await say('commentorder', { ...comment, service: 0 })).toMatchObject({ code: 0, msg: '请给服务评分' })
  expect(await say('commentorder', comment)).toMatchObject({ code: 1, data: { integral: 30 } })
  // An order takes one review. After that, it can be edited a single time, so the second edit
  // below is refused and the long text stays.
  expect(await say('commentorder', comment)).toMatchObject({ code: 0 })
  const longComment = '非常好'.repeat(300)
  expect(await say('editordercomment', { ...comment, comment: longComment })).toMatchObject({ code: 1 })
  expect(await say('editordercomment', comment)).toMatchObject({ code: 0 })
  expect((await get('getordercomment', { id: 1 })).data.CourierComment).toMatchObject({ content: longComment })
})

it.each([
  [1, '正在前往您家，', '伴宠师已到家', '到家/服务', 'scene/4'],
  [21, '正在前往您家接毛孩子，', '伴宠师已接到宠物', '照看中', 'board-cat'],
])(
  'describes where the sitter of service %i is, and shows the pet',
  async (goods_id, way, arrival, state_text, picture) => {
    // Changes the service before the payment, so that all steps of the sitter already belong to
    // it.
    here(() => Object.assign(order(1), { goods_id }))
    await pay(1)
    while (order(1).state !== OrderState.Serving) step()
    // Notices are newest first: the arrival precedes the departure.
    const [arrived, left] = here(() => notices().map(({ item }) => item))
    expect([left!.content, arrived!.title]).toEqual([expect.stringContaining(way), arrival])
    expect((await get('getorderinfo', { id: 1 })).data).toMatchObject({ state_text })
    // The picture belongs to a report, which takes one more step after the arrival.
    step()
    const { data: reports } = await get('serviceReport', { order_id: 1 })
    expect(reports.data[0].serviceprocess[0].url[0].content.url).toContain(picture)
  },
)

it.each([
  [1003, '上海', true],
  [1006, '杭州', false],
])('prefers sitter %i, who has served the user in %s, only in that city', async (id, _, isAsked) => {
  // Both rows ask for their sitter in the same way; they differ in the sitter's city, which is
  // passed for the title only.
  here(() => (order(1).booking.priorityuserid = [id]))
  await pay(1)
  while (order(1).state !== OrderState.Accepted) step()
  // The preference names the sitter by user id while the order stores a courier id, hence the
  // conversion.
  expect(order(1).peisongid === courierIdOf(id)).toBe(isAsked)
})

it('refunds an order that nobody accepts, unless a tip attracts a sitter', async () => {
  // No sitter takes an order in this mood, except for one with a tip, as the end of this test
  // shows.
  sitters('ignore')
  const balance = async () => Number((await send('POST', 'v1/vururada/pay/getBalance')).data)
  const before = await balance()
  await pay(1)
  expect(await balance()).toBe(before - 116)
  expect(await post('cancelorder', { id: 1 })).toMatchObject({ code: 0 })
  step()
  // After one step the app offers to add a tip; the next step refunds the order and withdraws the
  // offer.
  expect((await get('getorderinfo', { id: 1 })).data.isorderaddtips).toBe(1)
  step()
  expect((await get('getorderinfo', { id: 1 })).data).toMatchObject({ state: OrderState.Refunded, isorderaddtips: 0 })
  // All 116 are back, and the log below holds a matching entry.
  expect(await balance()).toBe(before)
  expect((await send('POST', 'v1/vururada/pay/moneyLog')).data.data[0]).toMatchObject({
    type: 'refund',
    money: '116.00',
  })

  // A tip is an order of its own, so it is paid under the id in the answer and not under 16.
  const { data } = await post('orderAddTip', { order_id: 16, price: '20' })
  await pay(data.order_id)
  step()
  step()
  expect(order(16)).toMatchObject({ state: OrderState.Accepted, addtipprice: '20.00', lacksTip: false })
})

// The last column lists the states after the answer. An accepted time leads straight on to 4,
// while a refusal sends the order back to 2 and through the search for a sitter.
it.each([
  ['accepts', 1, [4]],
  ['refuses', 2, [2, 12, 3]],
])('continues the order when the user %s other times', async (_, status, states) => {
  sitters('reschedule')
  await pay(1)
  // Takes one step per character, which is three here.
  for (const _ of '123') step()
  const negotiate = (method: 'GET' | 'POST', call: string, data: object) =>
    send(method, `v1/rededa.common.servicechedulenegotiation/${call}`, { order_id: 1, ...data })
  const [first, second] = (await negotiate('GET', 'index', {})).data.data
  // A proposal offers several times, joined with commas; the first one serves as the answer.
  const [time] = first.doortime.split(',')
  const answer = (confirmdoortime: string) =>
    negotiate('POST', 'batchConfirmDoortime', { status, data: [{ id: first.id, confirmdoortime, immediately: 0 }] })
  // This time isn't among the proposed ones. The refusal must leave the proposal open, as the next
  // answer has to succeed.
  if (status === 1) expect(await answer('03:00-05:00')).toMatchObject({ code: 0 })
  expect(await answer(time)).toMatchObject({ code: 1 })
  const { visits, peisongid } = order(1)
  // Only the first visit takes the new time, and only if the user accepts; the second keeps its
  // own.
  expect(visits.map(({ doortime }) => doortime)).toEqual([status === 1 ? time : '10:00-12:00', '10:00-12:00'])
  // The other proposal wasn't answered, so it stays open.
  expect(second.status).toBe(0)
  for (const state of states) {
    step()
    expect(order(1).state).toBe(state)
  }
  // The same sitter stays after an accepted time, and another one comes after a refusal.
  // `peisongid` was read before the steps for this comparison.
  expect(order(1).peisongid === peisongid).toBe(status === 1)
})

it('excludes the times of other visits from proposals and answers', async () => {
  const { visits, proposals } = order(25)
  const [first, second] = visits
  const [proposal] = proposals
  expect(proposal!.doortime.split(',')).not.toContain(first!.doortime)
  const [time] = proposal!.doortime.split(',')
  // Puts the second visit on the day of the first, at the proposed time. The proposal was valid
  // when it was made, so the clash has to be noticed at the answer.
  Object.assign(second!, { servicedate: first!.servicedate, doortime: time })
  const data = [{ id: proposal!.id, confirmdoortime: time, immediately: 0 }]
  const answer = { order_id: 25, status: 1, data }
  const call = 'v1/rededa.common.servicechedulenegotiation/batchConfirmDoortime'
  expect(await send('POST', call, answer)).toMatchObject({ code: 0, msg: '时间重复，请重新选择' })
  // The refused answer leaves the proposal open.
  expect(proposal!.status).toBe(0)
})

it('drops the proposal for a visit that the user has moved', async () => {
  const [proposal, ...others] = order(25).proposals
  const { id, servicechedule_id, doortime } = proposal!
  // `servicechedule_id` names the visit that the proposal is about, and this visit is moved.
  const data = [{ id: servicechedule_id, servicedate: '2090-01-04', doortime: '14:00-16:00' }]
  await send('POST', 'v1/rededa.user.servicechedule/multi', { order_id: 25, data })
  const answer = { order_id: 25, status: 1, data: [{ id, confirmdoortime: doortime.split(',')[0], immediately: 0 }] }
  const call = 'v1/rededa.common.servicechedulenegotiation/batchConfirmDoortime'
  expect(await send('POST', call, answer)).toMatchObject({ code: 0 })
  // Only the proposal for the moved visit disappears.
  expect(order(25).proposals).toEqual(others)
})

it('confirms an order only after all visits are served or refunded', async () => {
  const [first, second, third] = order(29).visits.filter(({ status }) => status < VisitStatus.Served)
  // The refusal lists the open visits. The 、 after the second one shows that a further visit
  // follows it in the list.
  const refusal = { code: 0, msg: expect.stringContaining(`${second!.servicedate} ${second!.doortime}、`) }
  expect(await post('confirmorder', { id: 29 })).toMatchObject(refusal)
  Object.assign(second!, { status: VisitStatus.Refunded })
  // A refund that is only asked for still blocks the confirmation.
  Object.assign(third!, { status: VisitStatus.RefundAsked })
  expect(await post('confirmorder', { id: 29 })).toMatchObject({ code: 0 })
  third!.status = VisitStatus.Served
  // The visit that is under way doesn't block the confirmation, so it needs no change here.
  expect(first!.status).toBe(VisitStatus.AtHome)
  expect(await post('confirmorder', { id: 29 })).toMatchObject({ code: 1 })
})

it('lets the user settle the days of a sitter who gave the order back', async () => {
  sitters('cancel')
  await pay(1)
  // Five steps let the sitter serve one visit and then give the order back.
  for (const _ of '12345') step()
  const { data } = await get('getorderinfo', { id: 1 })
  const [record] = data.courierCancelOrderRecord
  expect(data).toMatchObject({
    state: OrderState.Paid,
    peisongid: 0,
    OrderCourierCancelLog: [{ id: record.courier_user_id }],
  })
  const pre = (method: 'GET' | 'POST', call: string, data: object) =>
    send(method, `v1/rededa.store.order.orderservicechedulepre/${call}`, { ...data })
  const served = await pre('GET', 'index', { order_id: 1, courier_user_id: record.courier_user_id })
  // Just the one visit that was served is up for settling.
  expect(served.data.data).toMatchObject([{ status: 3, isout: 0 }])
  await pre('POST', 'updateStatus', { ids: served.data.data[0].id, isout: 1 })
  const stranger = await logIn(chenmo)
  const settle = 'v1/rededa.store.order.order/confirmServiceFee'
  // Another user can't settle the record, so it is still open for the next call.
  expect(await send('POST', settle, { id: record.id }, stranger)).toMatchObject({ code: 0 })
  await post('confirmServiceFee', { id: record.id })
  // With `isout` set to 1, settling leaves both visits at status 0.
  expect(order(1).visits.map(({ status }) => status)).toEqual([0, 0])
  // Once settled, the choice can't be changed any more.
  expect(await pre('POST', 'updateStatus', { ids: served.data.data[0].id, isout: 0 })).toMatchObject({ code: 0 })
})

it('moves upcoming visits, either all or none', async () => {
  const { visits } = order(19)
  // Each entry is the index of a visit, its new day counted from today, and optionally its time.
  const move = (...data: [at: number, days: number, doortime?: string][]) =>
    send('POST', 'v1/rededa.user.servicechedule/multi', {
      order_id: 19,
      data: data.map(([at, days, doortime = '10:00-12:00']) => ({
        id: visits[at]!.id,
        servicedate: dayFromNow(days),
        doortime,
      })),
    })
  // A text is needed as the snapshot, because `visits` is live and would change along with the
  // order.
  const before = JSON.stringify(visits)
  // The first move of each pair is valid by itself. The final comparison shows that it wasn't
  // applied when the second one failed.
  expect(await move([3, 9], [0, 10])).toMatchObject({ msg: expect.stringMatching(/已开始或已结束/) })
  expect(await move([3, 9], [4, -1])).toMatchObject({ msg: expect.stringMatching(/日期已过/) })
  expect(await move([3, 9], [4, 9])).toMatchObject({ msg: expect.stringMatching(/时间重复/) })
  expect(await move([3, 9, '03:00-05:00'])).toMatchObject({ msg: expect.stringMatching(/时段/) })
  expect(JSON.stringify(order(19).visits)).toBe(before)
  expect(await move([3, 4], [6, 1])).toMatchObject({ code: 1 })
  // Visit 3 went to day 4 and visit 6 to day 1, yet the dates are in order: the visits are sorted
  // again after a move.
  expect(order(19).visits.map(({ servicedate }) => servicedate)).toEqual([-2, -1, 0, 1, 2, 3, 4].map(dayFromNow))

  // A visit can keep a time that isn't offered any more.
  order(19).visits[6]!.doortime = '09:00-10:00'
  expect(await move([6, 5, '09:00-10:00'])).toMatchObject({ code: 1 })

  // Two visits that may come at any time of the same day don't block a move, nor does a refunded one.
  const [, , , , one, other, last] = order(19).visits
  // Edits the records directly to give two visits the same day and time.
  Object.assign(other!, { servicedate: one!.servicedate, doortime: one!.doortime })
  expect(await move([6, 7])).toMatchObject({ code: 1 })
  one!.status = VisitStatus.Refunded
  Object.assign(other!, { servicedate: last!.servicedate })
  expect(await move([5, 3])).toMatchObject({ code: 1 })
})

it('ends the search for another sitter and open proposals when a sitter sets out', async () => {
  sitters('reschedule')
  await pay(1)
  for (const _ of '123') step()
  const [first] = order(1).proposals
  // Asks for another sitter, so that there is a search for the next steps to end.
  await post('redelivery', { order_id: 1, applyType: 5 })
  await send('POST', 'v1/rededa.common.servicechedulenegotiation/batchConfirmDoortime', {
    order_id: 1,
    status: 1,
    data: [{ id: first!.id, confirmdoortime: first!.doortime.split(',')[0] }],
  })
  step()
  // The sitter who accepted the order comes after all, so nobody else is sought.
  expect(order(1)).toMatchObject({ state: OrderState.OnTheWay, isRedispatched: false })

  await post('redelivery', { order_id: 25, applyType: 5 })
  step()
  expect(order(25).isRedispatched).toBe(false)
  // A status other than 0 means that a proposal is closed.
  expect(order(25).proposals.every(({ status }) => status)).toBe(true)
})
