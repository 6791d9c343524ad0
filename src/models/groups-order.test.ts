/*
 * Checks the next-step texts and the buttons of shop orders in their various states.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { DAY, HOUR } from '@/common/time'
import { GroupOrderState, type GroupOrder, type GroupOrderRow } from '@/types/groups'
import { groupOrderButtons, groupOrderView } from './groups-order'

const { Unpaid, Gathering, Preparing, Sent, Received, Completed, Closed } = GroupOrderState

const NOW = 1_798_000_000

// `next` takes no time argument, so the clock itself has to be set.
beforeEach(() => void vi.setSystemTime(NOW * 1000))

// The parcel was sent 10 days ago, shifted by 1 day, 1 hour and 61 seconds, which is what remains
// of its 10 days. With 59 seconds left the time is empty, and the ending is omitted too.
it.each([
  ['unpaid for an hour', Unpaid, { createtime: NOW - HOUR }, '还剩23小时0分自动关闭订单'],
  ['on its way', Sent, { delivertime: NOW - 10 * DAY + DAY + HOUR + 61 }, '还剩1天1小时1分自动确认收货'],
  ['received, with seconds left', Received, { taketime: NOW - 7 * DAY + 59 }, ''],
  ['completed', Completed, { dealtime_text: '2026-12-20 10:00:00' }, '2026-12-20 10:00:00'],
  ['in an unknown state', 9, {}, ''],
])('returns the next step of an order that is %s', (_, state, times, text) => {
  const order = { state, config: { cancel: 1, receiving: 10, comment: 7 }, ...times } as GroupOrder
  expect(groupOrderView(order).next(order)).toBe(text)
})

// The type "alone" has no team, so its team button is filtered out; "ladder" keeps it.
it.each([
  ['alone', Preparing, '联系商家 修改地址'],
  ['alone', Sent, '查看物流 确认收货'],
  ['group', Gathering, '联系商家 邀请参团'],
  ['ladder', Received, '查看物流 查看拼团 评论订单'],
  ['group', Closed, ''],
])('an order of the type "%s" in state %i has the buttons: %s', (group_type, state, texts) => {
  const order = { state, goods: [{ group_type }] } as GroupOrderRow
  expect(
    groupOrderButtons(order)
      .map(({ text }) => text)
      .join(' '),
  ).toBe(texts)
})
