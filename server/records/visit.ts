import { OrderState } from '../../src/types/order'
import {
  IMMEDIATE_VISIT,
  ProposalStatus,
  VisitStatus,
  type ScheduleNegotiation,
  type ServiceScheduleEntry,
} from '../../src/types/visit'
import { timeFormat } from '../../src/common/time'
import { visitTimes } from '../../src/models/visit-times'
import { nextId } from '../base/call'

/** The visits of an order. */

export interface Visit extends Omit<ServiceScheduleEntry, 'status_text'> {
  /** The day for which the visit was paid, if it has moved since. */
  booked?: string
  /** The sitter's account id, and when the report was sent. */
  servedBy?: number
  servedAt?: number
  /** Whether the user has reported that nobody came. */
  isout?: boolean
}

const listOf = (text: string) => text.split(',').filter(Boolean)

/** Returns one visit for each booked day and time. */
export const plannedVisits = ({ servicedate, doortime }: Pick<Visit, 'servicedate' | 'doortime'>): Visit[] =>
  listOf(servicedate)
    .sort()
    .flatMap((servicedate) =>
      listOf(doortime).map((doortime) => ({ id: nextId(), servicedate, doortime, status: VisitStatus.Planned })),
    )

const MOST_NAMES = 3

/** Returns the times of these visits as a text. Of many visits, only the first ones are listed. */
export function visitTimesText(visits: readonly Visit[]): string {
  const names = visits.slice(0, MOST_NAMES).map(({ servicedate, doortime }) => `${servicedate} ${doortime}`)
  return names.join('、') + (visits.length > MOST_NAMES ? `等${visits.length}次` : '')
}

const statusTexts: Record<VisitStatus, string> = {
  [VisitStatus.Planned]: '待服务',
  [VisitStatus.OnTheWay]: '即将上门',
  [VisitStatus.AtHome]: '服务中',
  [VisitStatus.Served]: '已服务',
  [VisitStatus.RefundAsked]: '退款中',
  [VisitStatus.Refunded]: '已退款',
  [VisitStatus.RefundFailed]: '退款失败',
}

export const visitRow = ({ id, servicedate, doortime, status }: Visit, state: OrderState): ServiceScheduleEntry => ({
  id,
  servicedate,
  doortime,
  status,
  status_text: state === OrderState.Cancelled ? '已取消' : statusTexts[status],
})

const MOST_TIMES = 3

/** Returns a proposal of other times for a visit. None of them collides with another visit of the order. */
export function proposalFor({ id, servicedate, doortime }: Visit, visits: readonly Visit[]): ScheduleNegotiation {
  const [, ...windows] = visitTimes(servicedate, 2).map(({ value }) => value)
  const isToday = servicedate === timeFormat()
  const takenTimes = visits.filter((visit) => visit.servicedate === servicedate).map(({ doortime }) => doortime)
  const offeredTimes = windows.filter((time) => !takenTimes.includes(time)).slice(-MOST_TIMES)
  return {
    id: nextId(),
    servicechedule_id: id,
    servicedate,
    doortime: [...(isToday ? ['immediately'] : []), ...offeredTimes].join(','),
    confirmdoortime: '',
    doortimelog: [{ doortime }],
    status: ProposalStatus.Open,
    immediately: isToday ? IMMEDIATE_VISIT : 0,
  }
}
