import type { ServiceScheduleEntry } from '../../src/types/visit'
import { timeFormat } from '../../src/common/time'
import { OrderState, VisitStatus } from '../../src/models/order'
import { nextId } from '../base/call'

/** The visits of an order. */

export type Visit = Omit<ServiceScheduleEntry, 'status_text'>

const parts = (text: string) => text.split(',').filter(Boolean)

/** One for each day and time that was booked. */
export const plannedVisits = ({ servicedate, doortime }: Pick<Visit, 'servicedate' | 'doortime'>): Visit[] =>
  parts(servicedate)
    .sort()
    .flatMap((servicedate) =>
      parts(doortime).map((doortime) => ({ id: nextId(), servicedate, doortime, status: VisitStatus.Planned })),
    )

const statusTexts: Record<VisitStatus, string> = {
  [VisitStatus.Planned]: '待服务',
  [VisitStatus.Closed]: '即将上门',
  [VisitStatus.AtHome]: '已到家',
  [VisitStatus.Served]: '已服务',
  [VisitStatus.RefundAsked]: '退款中',
  [VisitStatus.Refunded]: '已退款',
  [VisitStatus.RefundFailed]: '退款失败',
}

export const visitRow = (visit: Visit, state: OrderState): ServiceScheduleEntry => ({
  ...visit,
  status_text: state === OrderState.Cancelled ? '已取消' : statusTexts[visit.status],
})

/** What all visits of an order have in common, where the state of the order says it. */
const common: Partial<Record<OrderState, VisitStatus>> = {
  [OrderState.Served]: VisitStatus.Served,
  [OrderState.Completed]: VisitStatus.Served,
  [OrderState.Refunded]: VisitStatus.Refunded,
  [OrderState.Refunding]: VisitStatus.RefundAsked,
}

/** Brings the visits of a seeded order to where its state says that they are today. */
export function setVisits(visits: Visit[], state: OrderState) {
  const next = visits.findIndex(({ servicedate }) => servicedate >= timeFormat())
  visits.forEach((visit, at) => {
    visit.status = common[state] ?? VisitStatus.Planned
    if (state !== OrderState.Serving && state !== OrderState.OnTheWay) return
    if (at < next) visit.status = VisitStatus.Served
    if (at === next) visit.status = state === OrderState.Serving ? VisitStatus.AtHome : VisitStatus.Closed
  })
}
