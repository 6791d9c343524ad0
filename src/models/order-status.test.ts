/*
 * Checks the texts, page and buttons that an order gets for its state. Each case changes a few
 * fields of the accepted order built by `order`. The functions that depend on time receive the
 * fixed `now`, so the results don't vary with the clock.
 */
import { expect, test } from 'vitest'
import { DAY } from '@/common/time'
import type { ServiceOrder } from '@/types/order'
import type { ServiceScheduleEntry } from '@/types/visit'
import { orderButtons } from './order-buttons'
import { deadlineText, orderPage, statusText } from './order-status'

/**
 * In milliseconds, whereas the times in an order are in seconds, hence the divisions by 1000.
 */
const now = 1_800_000_000_000
/**
 * The cast hides missing fields from the type checker, so a case must add whatever else the tested
 * code reads.
 */
const order = (changes: Partial<ServiceOrder>) =>
  ({
    ordertype: 0,
    state: 3,
    state_text: '已接单',
    isaddress: 0,
    goods: [{ yearcard: 0 }],
    pay: { price: '58.00' },
    createtime: now / 1000,
    delivertime: now / 1000,
    config: { receiving: 1, comment: 7 },
    ...changes,
  }) as ServiceOrder

// `receiving` is 1, so the deadline is one day after `delivertime`. In the second case 59 seconds
// are left, which round down to 0 minutes and give no text; 60 seconds give 1 minute.
test.each([
  [{}, 24, '还剩1天0小时0分自动确认收货'],
  [{ delivertime: now / 1000 - DAY + 59 }, 24, ''],
  [{ delivertime: now / 1000 - DAY + 60 }, 24, '还剩1分自动确认收货'],
  [{ state: 1 as const }, 2, '还剩2时0分自动关闭订单'],
  [{ state: 1 as const }, 0, ''],
])('the deadline of %o with %i hours to pay is %j', (changes, hours, text) => {
  expect(deadlineText(order(changes), hours, now)).toBe(text)
})

const dispute = (state: number, overduetime: number) =>
  ({ id: 1, state, overduetime, reason: '' }) as ServiceOrder['ordercancel']

const visits = (...statuses: number[]) => statuses.map((status) => ({ status }) as ServiceScheduleEntry)

// 已退款 requires that all visits have ended: statuses 3 and 5 have, 0 hasn't.
test.each([
  [{ state: 2 as const, state_text: '已支付' }, [], '已支付派单中'],
  [{ state: 2 as const, dispatchstate: 1 as const }, [], '重新派单中'],
  [{ state: 9 as const }, [3, 5], '已退款'],
  [{ state: 9 as const }, [3, 0], '申请退款'],
  [{ state: 14 as const, ordercancel: dispute(0, now / 1000 - 1) }, [], '退款中'],
])('the state of %o with visits %o is %j', (changes, statuses, text) => {
  expect(statusText(order(changes), visits(...statuses), now)).toBe(text)
})

// An unanswered dispute (state 0) loses its page once its time is up. An answered one keeps it, so
// state 2 opens the dispute's page although its `overduetime` of 1 is long past.
test.each([
  [{ ordertype: 2 as const }, 'transport_details'],
  [{ ordertype: 3 as const, state: 14 as const, ordercancel: dispute(0, now / 1000 - 1) }, 'details'],
  [{ ordertype: 3 as const, state: 14 as const, ordercancel: dispute(2, 1) }, 'cancelOrder/details'],
  [{ ordertype: 3 as const, state: 10 as const, orderrefund: dispute(3, 0) }, 'refund/detail'],
  [{ ordertype: 3 as const, state: 10 as const }, 'servicesorder/details'],
])('%o opens %s', (changes, page) => {
  expect(orderPage(order(changes), 1, now).path).toMatch(new RegExp(`${page}$`))
})

// Joining the texts also checks their order. Orders of type 3 get no cashback button although
// `hasCashback` is set.
test.each([
  [{ state: 1 as const }, '修改地址 取消订单 立即支付'],
  [{ state: 2 as const, isaddress: 1 as const }, ''],
  [{ state: 3 as const }, '领返现 联系宠托师'],
  [{ state: 3 as const, ordertype: 3 as const }, '联系宠托师'],
  [{ state: 8 as const, iscomment: 2 as const, iscommentnum: 1 }, '领返现 查看评价 再次评价 联系宠托师'],
  [{ state: 8 as const, iscomment: 2 as const, iscommentnum: 2 }, '领返现 查看评价 联系宠托师'],
  [{ state: 1 as const, ordertype: 2 as const, OrderOfferResNum: 2, orderid: 0 }, '取消订单 查看报价'],
  [{ state: 1 as const, ordertype: 2 as const, OrderOfferResNum: 2, orderid: 9 }, '取消订单 立即支付'],
])('an order with %o has the buttons: %s', (changes, texts) => {
  const buttons = orderButtons(order(changes), { hasCashback: true })
  expect(buttons.map(({ text }) => text).join(' ')).toBe(texts)
})
