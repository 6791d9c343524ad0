/*
 * Checks the view of a points refund: its texts, rule id, deadline and actions. The shared times
 * are in seconds and the periods in days, while the expected deadlines are in milliseconds.
 */
import { expect, it } from 'vitest'
import { DAY } from '@/common/time'
import { PointsRefundState as State, type PointsRefund } from '@/types/points-refund'
import { pointsRefundView } from './points-refund'

/**
 * A period of 0 is valid and ends at the start time, so 1000 s gives 1,000,000 ms.
 */
const days = { integral_order_integrationtime: 0, integral_order_treatreturnime: 7, integral_order_signofftime: 1 }
const refund = { integrationtime: 1000, treatreturnime: 2000, signofftime: 3000 } as PointsRefund

// A parcel moves a returning refund from rule 37 to 38 and removes its deadline, whereas a
// returned one needs the parcel to have a deadline.
it.each([
  ['waits for the merchant', State.Asked, false, { title: '请等待商家处理', rule: 36, until: 1_000_000 }],
  ['waits for the goods', State.Returning, false, { title: '请寄回商品', rule: 37, until: (2000 + 7 * DAY) * 1000 }],
  ['has a parcel on its way', State.Returning, true, { title: '等待商品寄回', rule: 38, until: undefined }],
  ['has a returned parcel', State.Returned, true, { title: '请等待商家退款', rule: 38, until: (3000 + DAY) * 1000 }],
  ['is returned without a parcel', State.Returned, false, { rule: 38, until: undefined }],
  ['is done', State.Done, true, { title: '已退款', rule: 36, canClose: false }],
])('describes a refund that %s', (_, state, hasParcel, view) => {
  expect(pointsRefundView({ ...refund, state }, hasParcel, days)).toMatchObject(view)
})

it('has no deadline while the platform’s periods or their start are unknown', () => {
  const asked = { ...refund, state: State.Asked }
  expect(pointsRefundView(asked, false).until).toBeUndefined()
  // Here the period is known, but a start of 0 counts as unset.
  expect(pointsRefundView({ ...asked, integrationtime: 0 }, false, days).until).toBeUndefined()
})

it.each(['refusereason', 'refuse_content'] as const)('returns the merchant’s reason from %s', (name) => {
  const refused = { ...refund, state: State.Refused, [name]: '已拆封' }
  expect(pointsRefundView(refused, false).note).toBe('拒绝原因：已拆封')
})
