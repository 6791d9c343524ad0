// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import type { DisputeKind, DisputeRecord } from '../../src/types/dispute'
import { OrderState } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { stepText } from '../../src/models/dispute'
import { HOUR } from '../base/time'
import { uploads } from '../base/uploads'
import { hurry } from '../base/world'
import { accounts } from '../records/account'
import { askToCancel } from '../records/dispute-life'
import { notices } from '../records/notice'
import { orders } from '../records/order'
import { plan } from '../records/order-plan'
import { here, send } from '../test-world'

beforeEach(() => {
  // The evidence below refers to this picture. It has to belong to user 1, who sends the requests,
  // because pictures are checked for their owner.
  here(() => uploads().set('/uploads/user/1/chat.png', { user_id: 1, file: new File([], 'a', { type: 'image/png' }) }))
})

const calls: Record<DisputeKind, string> = { refund: 'refund', cancelorder: 'kejcrmordercancel' }
/**
 * Binds the requests to one kind of dispute, as refunds and cancellations offer the same calls
 * below different paths.
 */
const callsOf = (kind: DisputeKind) => ({
  get: (call: string, data: object) => send('GET', `v1/rededa.store.order.${calls[kind]}/${call}`, { ...data }),
  post: (call: string, data: object) => send('POST', `v1/rededa.store.order.${calls[kind]}/${call}`, { ...data }),
  /** Names and steps, oldest first. */
  async history(order_id: number) {
    // The record path continues the name without a slash, as in 'refundrecord/index'. The server
    // sends the newest step first, hence the reversal.
    const { data } = await send('GET', `v1/rededa.store.order.${calls[kind]}record/index`, { order_id })
    return data.data.map((step: DisputeRecord) => `${step.user?.nickname}: ${stepText(kind, step)}`).reverse()
  },
})
const order = async (id: number) => (await send('GET', 'v1/rededa.store.order.order/getorderinfo', { id })).data
const balance = () => here(() => Number(accounts().find(({ id }) => id === 1)!.money))

/**
 * Complete evidence that would be accepted as it is. Tests replace single fields, so that a
 * refusal can be traced to the field or the state they changed.
 */
const evidence = { reason: '约好了却临时取消', images: 'http://server/cdn/uploads/user/1/chat.png', platform: 0 }

/** Matches the decision of the staff for or against the refund. */
const verdict = (isFor: boolean) =>
  expect.stringMatching(isFor ? /^客服小璞: 处理结果：支持退款/ : /^客服小璞: 处理结果：不支持退款/)

// The text of the evidence steers the simulated staff: the second reason makes them reject the
// cancellation. The last column is the money that has to come back, 118 for a refund and 0 when
// the order stands.
it.each([
  ['for the refund', '约好了却临时取消', OrderState.Refunded, 118],
  ['for the order', '驳回取消，请按时上门', OrderState.Accepted, 0],
])('accepts the evidence of each side once, and decides %s', async (_, reason, state, money) => {
  const { get, post, history } = callsOf('cancelorder')
  // Order 30 already has an open request to cancel in the seeded data, so the test doesn't have to
  // create one.
  const { id } = (await order(30)).ordercancel
  const before = balance()
  // Evidence without a picture is refused and must not use up the user's one try, which the next
  // request proves by succeeding.
  expect(await post('intervention', { ...evidence, id, images: '' })).toMatchObject({ msg: '请上传图片证明' })
  expect(await post('intervention', { ...evidence, id, reason })).toMatchObject({ code: 1 })
  expect(await post('intervention', { ...evidence, id })).toMatchObject({ code: 0 })
  expect((await get('interventionLimit', { id, order_id: 30 })).data).toEqual({ user: 1, courier: 0 })
  here(hurry)
  // The sitter answers with evidence in the first round after the user's.
  expect((await get('interventionLimit', { id, order_id: 30 })).data).toEqual({ user: 1, courier: 1 })
  // The string only counts: three characters mean three rounds. More rounds than needed also show
  // that the decision isn't carried out twice.
  for (const _ of '123') here(hurry)
  expect(await order(30)).toMatchObject({ state })
  expect(balance() - before).toBe(money)
  expect(await history(30)).toEqual([
    expect.stringMatching(/^顾小北: 取消订单/),
    expect.stringMatching(/^林小满: 申请客服介入/),
    expect.stringMatching(/^顾小北: 申请客服介入/),
    verdict(money > 0),
  ])
})

it('goes on with the first visit after the staff reject the sitter’s request to cancel', async () => {
  const serve = vi.fn()
  here(() => {
    const startedOrder = orders().find(({ id }) => id === 29)!
    // Takes back what the seeded order has already served, so that there is a first visit to go on
    // with.
    for (const visit of startedOrder.visits) visit.servedAt = 0
    // The mock stands for the next step of the order. It is planned before the request to cancel,
    // so the test shows that the step still happens after the dispute.
    plan(startedOrder, 12, serve)
    askToCancel(startedOrder)
  })
  const { id } = (await order(29)).ordercancel
  await callsOf('cancelorder').post('intervention', { ...evidence, id, reason: '驳回' })
  for (const _ of '123') here(hurry)
  expect(serve).toHaveBeenCalled()
})

it('cancels the order when the user agrees, and only once', async () => {
  const { post, history } = callsOf('cancelorder')
  const { id } = (await order(30)).ordercancel
  const before = balance()
  expect(await post('confirm', { id })).toMatchObject({ code: 1 })
  // The first confirmation moved the order out of the state in which the sitter's request is open,
  // so the second one is refused.
  expect(await post('confirm', { id })).toMatchObject({ code: 0 })
  // Further rounds must not pay again: the balance grows by 118 once.
  for (const _ of '12') here(hurry)
  expect(await order(30)).toMatchObject({ state: OrderState.Refunded, ordercancel: { state: 5 } })
  expect(balance() - before).toBe(118)
  expect(await history(30)).toHaveLength(2)
  // The money returns through the cancellation itself, without leaving steps in the history of
  // refunds.
  expect(await callsOf('refund').history(30)).toEqual([])
})

// The last two columns are the state of the order and that of the refund, where 4 means paid back
// and 5 means closed without payment. In the third case the visit was served, so the claim that
// nobody came doesn't help.
it.each([
  ['gives the money back', '当天没有收到任何准备好的凭证', VisitStatus.Planned, OrderState.Refunded, 4],
  ['lets the order go on', '驳回', VisitStatus.Planned, OrderState.Accepted, 5],
  ['refunds nothing for a served visit', '当天没有人来', VisitStatus.Served, OrderState.Accepted, 5],
])('settles a refund that the sitter refuses: %s', async (_, reason, status, state, refundState) => {
  const { get, post, history } = callsOf('refund')
  here(() => (orders().find(({ id }) => id === 28)!.visits[0]!.status = status))
  // This refund_content makes the simulated sitter refuse, which is what opens the way to customer
  // service.
  const application = { order_id: 28, reason: 2, refund_content: '驳回', money: 10, images: [] }
  const { refund_id: id } = (await post('addapply', application)).data
  // Too early: the sitter hasn't refused yet, so customer service can't be called in.
  expect(await post('intervention', { ...evidence, id })).toMatchObject({ code: 0 })
  here(hurry)
  expect(await order(28)).toMatchObject({ refundid: id, orderrefund: { state: 2 } })
  const before = balance()
  expect(await post('intervention', { ...evidence, id, reason })).toMatchObject({ code: 1 })
  // Two rounds are enough for the sitter's evidence and the decision, the last two steps in the
  // history below.
  for (const _ of '12') here(hurry)
  expect((await get('progress', { id, order_id: 28 })).data).toMatchObject({ state: refundState })
  expect(await order(28)).toMatchObject({ state })
  // Only the 10 that were asked for come back, not the price of the order.
  expect(balance() - before).toBe(refundState === 4 ? 10 : 0)
  expect(await history(28)).toEqual([
    '林小满: 申请退款 退款原因:临时有变',
    expect.stringMatching(/^顾小北: 拒绝退款/),
    expect.stringMatching(/^林小满: 申请客服介入/),
    expect.stringMatching(/^顾小北: 申请客服介入/),
    verdict(refundState === 4),
  ])
})

it('keeps the other days while one is disputed, and allows one disputed refund at a time', async () => {
  const { post } = callsOf('refund')
  // Skips the first two visits and takes two others of the same order, so that their refunds could
  // compete.
  const [, , third, fourth] = here(() => orders().find(({ id }) => id === 29)!.visits)
  const ask = (servicecheduleid: number) =>
    post('addapply', { order_id: 29, servicecheduleid, reason: 2, refund_content: '驳回', money: 10, images: [] })
  expect(await ask(third!.id)).toMatchObject({ code: 1 })
  // Another day is refused while the sitter still has to answer for the third one.
  expect(await ask(fourth!.id)).toMatchObject({ code: 0, msg: expect.stringContaining('正在和伴宠师协商') })
  here(hurry)
  expect(await order(29)).toMatchObject({ state: OrderState.Serving, orderrefund: { state: 2 } })
  // After a refusal the user may ask again for the same visit.
  expect(await ask(third!.id)).toMatchObject({ code: 1 })
})

// The second column is the position of the visit in the order. The sitter's reason has to fit it:
// a served visit was done as agreed, a later one is still planned.
it.each([
  ['was served', 0, '提前回家了', '服务已按约定完成'],
  ['is still to come', 2, '驳回', '希望按原计划服务'],
])(
  'gives the right reason when the sitter refuses to refund a visit that %s',
  async (_, at, refund_content, reason) => {
    const { post, history } = callsOf('refund')
    const { id } = here(() => orders().find(({ id }) => id === 29)!.visits[at]!)
    const wish = { order_id: 29, servicecheduleid: id, reason: 2, refund_content, money: 10, images: [] }
    expect(await post('addapply', wish)).toMatchObject({ code: 1 })
    here(hurry)
    // The history is oldest first here, so the last entry is the refusal.
    expect((await history(29)).at(-1)).toContain(reason)
  },
)

it.each([
  ['', []],
  [', including one with an open refund', [2]],
])('refunds unserved visits when a request to cancel isn’t answered%s', async (_, asked) => {
  // In the second case, the visit already has an open refund when the sitter asks to cancel. The
  // amounts below are the same in both cases, so that visit must not be paid twice or left out.
  for (const at of asked) {
    const servicecheduleid = here(() => orders().find(({ id }) => id === 29)!.visits[at]!.id)
    const wish = { order_id: 29, servicecheduleid, reason: 2, refund_content: '驳回', money: 10, images: [] }
    expect(await callsOf('refund').post('addapply', wish)).toMatchObject({ code: 1 })
  }
  here(() => askToCancel(orders().find(({ id }) => id === 29)!))
  const { transferRefund, pay } = await order(29)
  // The amount is announced before the user answers. It is three quarters of the price, so 200
  // would give 150, and the rest pays for what was served.
  expect(Number(transferRefund.refundprice)).toBeCloseTo(Number(pay.price) * 0.75)
  const before = balance()
  // Nobody confirms, so this round lets the time for an answer run out.
  here(hurry)
  const served = await order(29)
  // The order ends as served, not refunded, because part of it took place. The refund has to be
  // the one announced before.
  expect(served).toMatchObject({ state: OrderState.Served, transferRefund, ordercancel: { state: 1 } })
  expect(served.serviceFinishText.tocontent).not.toContain('全部')
  const news = here(() => notices().map(({ item }) => item.content))
  expect(news).toContainEqual(expect.stringContaining('不会有伴宠师上门，请尽快重新预约'))
  expect(balance() - before).toBeCloseTo(Number(transferRefund.refundprice))
  // The pet was with the sitter.
  here(hurry)
  expect(here(() => notices().map(({ item }) => item.title))).toContain('宠物已送回')
})

it('gives the user a whole day to object to the latest refusal', async () => {
  // The date is faked together with the timers, as the server compares deadlines with the clock
  // and also waits for timers.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  // HOUR is in seconds, while the timers take milliseconds.
  const pass = (hours: number) => here(() => vi.advanceTimersByTime(hours * HOUR * 1000))
  const { get, post } = callsOf('refund')
  const application = { order_id: 28, reason: 2, refund_content: '驳回', money: 10, images: [] }
  const { refund_id: id } = (await post('addapply', application)).data
  pass(20)
  // Changing the application after 20 hours makes the sitter refuse again, which has to restart
  // the user's day.
  await post('editrefund', { ...application, id, type: 1, price: 10 })
  const stateAfter = async (hours: number) => {
    pass(hours)
    return (await get('progress', { id, order_id: 28 })).data.state
  }
  // The checks fall at 40 and 45 hours. Counted from the first refusal, the day would be over at
  // 40 hours, but the second came after 20, so the refund is still open (2). At 45 hours that day
  // has passed too, and the refund is closed (5).
  expect([await stateAfter(20), await stateAfter(5)]).toEqual([2, 5])
  vi.useRealTimers()
})
