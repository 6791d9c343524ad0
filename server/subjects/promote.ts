import { refuse } from '../base/call'
import type { Routes } from '../records/call'
import { isOpen, signatures } from '../records/promote'

export const routes: Routes = {
  'POST /v1/rededa/promote/addInviteUserTuan': ({ user, input }) => {
    const signature = input.text('couponsignature')
    const activity = signatures().get(signature)
    if (!activity || user.couponsignature !== signature || !isOpen(activity)) refuse('助力链接已失效')
    signatures().delete(signature)
    user.couponsignature = undefined
    activity.userlist.push({ id: user.id, avatar: user.avatar })
    if (activity.userlist.length >= activity.limit) activity.status = 1
  },
}
