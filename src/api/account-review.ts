import { $api } from '@/common/request/request'
import type { Appeal, ReviewRequest } from '@/types/account'

/** What the platform's staff decide about an account: whether it may be closed, and whether its ban ends. */

const body = ({ remarks, images }: ReviewRequest) => ({ remarks, images: images.join(',') })

export const applyForCancellation = (request: ReviewRequest) =>
  $api.post<unknown>({ url: '/v1/rededa.user.cancellation/add', data: body(request) })

/** How many of the user's orders aren't finished yet. */
export const countOpenOrders = async () =>
  (await $api.get<{ OrderServiceNum: number }>({ url: '/v1/rededa.store.order.courier/getcourierthingnum' }))
    .OrderServiceNum

/** None when the user has never appealed. */
export async function getAppeal(): Promise<Appeal | undefined> {
  const { code, data } = await $api.get<{ code: number; data?: Appeal }>({ url: '/v1/rededa.user.unlockuser/detail' })
  return code === 0 ? undefined : data
}

export const sendAppeal = (request: ReviewRequest) =>
  $api.post<unknown>({ url: '/v1/rededa.user.unlockuser/add', data: body(request) })
