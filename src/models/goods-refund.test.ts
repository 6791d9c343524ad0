/*
 * Checks the highest refundable amount of an order line and the countdown texts of a refund, with
 * the time passed in.
 */
import { expect, it } from 'vitest'
import { DAY, HOUR, MINUTE } from '@/common/time'
import type { GoodsRefund } from '@/types/goods-refund'
import { RefundState } from '@/types/refund'
import { goodsRefundLimit, goodsRefundTime } from './goods-refund'

// The goods cost 10.00 × 2 = 20, and the freight of 8.50 counts as 8. It is added for a single
// line or for `freight_type` 2, which gives 28.
it.each([
  ['the only line', { goods_number: 1, freight_type: 1 }, 28],
  ['one of several lines', { goods_number: 2, freight_type: 1 }, 20],
  ['an order whose freight is refunded too', { goods_number: 2, freight_type: 2 }, 28],
])('rounds down the freight in the refund of %s', (_, order, limit) => {
  const goods = { price: '10.00', number: 2, freight_price: '8.50' }
  expect(goodsRefundLimit({ goods, ...order })).toMatchObject({ limit, freight: 8 })
})

// The paid 15.00 replaces 10.00 × 2, and an earlier 15.50 raises the limit again.
it('limits the refund to the paid amount, or to the amount of an earlier application', () => {
  const goods = { price: '10.00', number: 2, actual_payment: '15.00', freight_price: '0.00' }
  expect(goodsRefundLimit({ goods, goods_number: 1, freight_type: 1 }).limit).toBe(15)
  expect(goodsRefundLimit({ goods, goods_number: 1, freight_type: 1, price: '15.50' }).limit).toBe(15.5)
})

const config = { autoagree: 2, returntime: 7, receivingtime: 7 }

it.each([
  ['还剩2天3小时4分', RefundState.Agreed, 2 * DAY + 3 * HOUR + 4 * MINUTE],
  ['还剩5小时0分', RefundState.Agreed, 5 * HOUR],
  ['还剩40分', RefundState.Returned, 40 * MINUTE + 59],
  ['', RefundState.Asked, 30],
  ['', RefundState.Asked, -DAY],
])('returns the remaining time %j', (text, state, left) => {
  const now = 1_800_000_000
  // Dates a step so that its period of `days` ends exactly `left` seconds from now. The days must
  // match `config`. Less than a minute left, or a negative rest, gives an empty text.
  const since = (days: number) => now + left - days * DAY
  const refund = { state, config, createtime: since(2), agreetime: since(7), returntime: since(7) } as GoodsRefund
  expect(goodsRefundTime(refund, now * 1000)).toBe(text)
})
