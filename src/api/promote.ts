import { $api } from '@/common/request/request'

/** Helps the friend whose share link brought this user. */
export const helpFriend = (couponsignature: string) =>
  $api.post<unknown>({ url: '/v1/rededa/promote/addInviteUserTuan', data: { couponsignature } })
