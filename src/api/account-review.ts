import { $api } from '@/common/request/request'
import { Appeal, Cancellation, type ReviewRequest } from '@/types/account-review'
import { needed, number, optional, orEmpty, record, type Reader } from '@/types/reader'

/** Applications that the platform's staff review: closing an account, and lifting a ban. */

const body = ({ remarks, images }: ReviewRequest) => ({ remarks, images: images.join(',') })

/** Returns the user's application, or `undefined` if there is none. */
async function getRequest<Request>(url: string, request: Reader<Request>): Promise<Request | undefined> {
  const { code, data } = await $api.get({ url, reads: orEmpty(record({ code: number, data: optional(request) })) })
  return code === 0 ? undefined : data
}

export const getCancellation = () => getRequest('/v1/rededa.user.cancellation/detail', Cancellation)

export const applyForCancellation = (request: ReviewRequest) =>
  $api.post({ url: '/v1/rededa.user.cancellation/add', data: body(request) })

export const cancelAccount = () => $api.post({ url: '/v1/rededa/kejcrmuser/cancellationAccount' })

/** Returns the number of the user's unfinished orders. */
export const countOpenOrders = async () =>
  (
    await $api.get({
      url: '/v1/rededa.store.order.courier/getcourierthingnum',
      reads: record({ OrderServiceNum: needed(number) }),
    })
  ).OrderServiceNum

export const getAppeal = () => getRequest('/v1/rededa.user.unlockuser/detail', Appeal)

export const sendAppeal = (request: ReviewRequest) =>
  $api.post({ url: '/v1/rededa.user.unlockuser/add', data: body(request) })
