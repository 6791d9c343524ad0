import { paged } from '../base/call'
import type { Routes } from '../records/call'
import { coupons, usableCoupons } from '../records/coupon'
import type { Count } from '../records/statistics'

export const counters: Count = (user) => ({ dynamic: { coupon: usableCoupons(user).length } })

export const routes: Routes = {
  /** Without a type those of every kind, as for a feedback. */
  'GET /v1/rededa.coupon/index': ({ user, input }) =>
    paged(
      coupons()
        .filter(({ user_id }) => user_id === user.id)
        .filter(({ type }) => input.text('type') === '' || type === input.number('type'))
        .filter(({ feedback_id }) => !input.number('feedback_id') || feedback_id === input.number('feedback_id'))
        .map((coupon) => ({ ...coupon, status_text: coupon.status ? '已使用' : '未使用' })),
      input,
    ),
}
