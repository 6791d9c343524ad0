/*
 * Checks up to which point a single visit, and a whole order, can be refunded.
 */
import { expect, it } from 'vitest'
import { OrderState } from '@/types/order'
import { VisitStatus } from '@/types/visit'
import { canRefundVisit, isRefundable } from './refund'

const { AtHome, Served, RefundAsked } = VisitStatus

// Visits before Served pass whatever the order. A served one needs both courier_order and an order
// still under way, so Completed blocks it.
it.each([
  ['a visit that has begun', AtHome, 'rededa_order', OrderState.Serving, true],
  ['a served visit of the platform', Served, 'rededa_order', OrderState.Serving, false],
  ['a served visit of a sitter’s own service', Served, 'courier_order', OrderState.Served, true],
  ['a served visit of a confirmed order', Served, 'courier_order', OrderState.Completed, false],
  ['a visit with a refund', RefundAsked, 'courier_order', OrderState.Serving, false],
] as const)('whether %s can be refunded', (_, status, type, state, can) => {
  // The order type and state matter only once the visit's status equals Served.
  expect(canRefundVisit(status, type, state)).toBe(can)
})

it('an order can be refunded until it is confirmed', () => {
  expect([OrderState.Served, OrderState.Completed].map((state) => isRefundable({ state }))).toEqual([true, false])
})
