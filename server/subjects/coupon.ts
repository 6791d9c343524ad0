import { paged } from '../base/call'
import type { Routes } from '../records/call'
import { coupons, usableCoupons } from '../records/coupon'
import type { Count } from '../records/statistics'

export const counters: Count = (user) => ({ dynamic: { coupon: usableCoupons(user).length } })

export const routes: Routes = {
  'GET /v1/rededa.coupon/index': ({ user, input }) =>
    paged(
      coupons().filter(({ user_id, type }) => user_id === user.id && type === input.number('type')),
      input,
    ),
}
