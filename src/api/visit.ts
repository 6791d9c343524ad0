/*
 * Reads and changes the scheduled visits of an order, the proposals for their times, and the
 * earlier visits of a sitter who cancelled. The calls share no state; each names its order or
 * record by id. Lists arrive as pages read by `paged`: `getAllVisits` follows them to the last
 * one, while the other list calls return just the page that they request.
 */
import { $api } from '@/common/request/request'
import { paged, type Id } from '@/types/common'
import { PreScheduleEntry, ScheduleNegotiation, ServiceScheduleEntry, type ProposalStatus } from '@/types/visit'

const getVisits = (order_id: Id, page: number) =>
  $api.get({
    url: '/v1/rededa.user.servicechedule/index',
    reads: paged(ServiceScheduleEntry),
    data: { page, order_id, platform: 0, limit: 50 },
  })

/**
 * Pages are requested one after another, because only a response tells how many there are. `last`
 * starts at 1, so the first page is requested in any case; if its `last_page` is 3, pages 2 and 3
 * follow.
 */
export async function getAllVisits(order_id: Id): Promise<ServiceScheduleEntry[]> {
  const visits: ServiceScheduleEntry[] = []
  for (let page = 1, last = 1; page <= last; page++) {
    const response = await getVisits(order_id, page)
    visits.push(...response.data)
    last = response.last_page
  }
  return visits
}

/** Changes the date and time of planned visits. */
export const moveVisits = (order_id: Id, data: Pick<ServiceScheduleEntry, 'id' | 'servicedate' | 'doortime'>[]) =>
  $api.post({ url: '/v1/rededa.user.servicechedule/multi', data: { order_id, data } })

export const getProposals = (order_id: Id) =>
  $api.get({
    url: '/v1/rededa.common.servicechedulenegotiation/index',
    reads: paged(ScheduleNegotiation),
    data: { order_id, servicechedule_id: '', page: 1, sort: '', order: '', platform: 0, limit: 50 },
  })

export interface ProposalAnswer extends Pick<ScheduleNegotiation, 'id' | 'servicedate' | 'confirmdoortime'> {
  /** 1 accepts that the sitter comes at once, 2 rejects it. */
  immediately: 0 | 1 | 2
}

/**
 * One `status` goes with the whole batch, so answers with different statuses need separate calls.
 */
export const answerProposals = (order_id: Id, status: ProposalStatus, data: ProposalAnswer[]) =>
  $api.post({
    url: '/v1/rededa.common.servicechedulenegotiation/batchConfirmDoortime',
    data: { order_id, status, data },
  })

/** Returns the visits of a sitter who later cancelled the order. */
export const getFormerVisits = (order_id: Id, courier_user_id: number, page: number) =>
  $api.get({
    url: '/v1/rededa.store.order.orderservicechedulepre/index',
    reads: paged(PreScheduleEntry),
    data: { order_id, courier_user_id, sort: '', order: '', page, status: 3 },
  })

export const setFormerVisit = (ids: number, isout: 0 | 1) =>
  $api.post({ url: '/v1/rededa.store.order.orderservicechedulepre/updateStatus', data: { ids, isout } })

/** Confirms the payment for the visits of such a sitter. */
export const confirmServiceFee = (id: number) =>
  $api.post({ url: '/v1/rededa.store.order.order/confirmServiceFee', data: { id } })
