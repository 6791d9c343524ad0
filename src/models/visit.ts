import { OrderState } from '@/types/order'
import { VisitStatus, type ServiceScheduleEntry } from '@/types/visit'

/** Moving the visits of an order. Until the moves are saved, they are kept separately from the visits. */

export type VisitMoment = Pick<ServiceScheduleEntry, 'servicedate' | 'doortime'>
/** New dates and times by the id of the visit. */
export type VisitMoves = Readonly<Record<number, VisitMoment>>

const movable: OrderState[] = [OrderState.Paid, OrderState.Accepted, OrderState.OnTheWay, OrderState.Serving]

export const canMoveVisits = ({ state }: { state: OrderState }) => movable.includes(state)
/** Returns whether a visit can be moved. See `canMoveVisits` for its order. */
export const canMove = ({ status }: { status: VisitStatus }) => status === VisitStatus.Planned

const isSame = (one: VisitMoment, other: VisitMoment) =>
  one.servicedate === other.servicedate && one.doortime === other.doortime

/** Returns a message why a visit can't be moved to `to`, with the field that causes it. */
export function moveFault(
  visits: readonly ServiceScheduleEntry[],
  moves: VisitMoves,
  visit: ServiceScheduleEntry,
  to: VisitMoment,
): [field: keyof VisitMoment, text: string] | undefined {
  const { servicedate: date, doortime: time } = to
  if (!time) return ['doortime', '请选择上门时间']

  const isTaken = (other: ServiceScheduleEntry) => {
    const isFree = other.id === visit.id || other.status === VisitStatus.Refunded
    const moment = moves[other.id] ?? (isFree ? undefined : other)
    return moment && isSame(moment, to)
  }
  if (visits.some(isTaken)) return ['doortime', '时间重复，请重新选择']

  // Days can't have more visits than the first day.
  const most = visits.filter(({ servicedate }) => servicedate === visits[0]?.servicedate).length
  const count = visits.filter(({ id, servicedate }) => date === servicedate || date === moves[id]?.servicedate).length
  const isOwn = date === visit.servicedate || date === moves[visit.id]?.servicedate
  if (count >= most && !isOwn) return ['servicedate', `${date}已选择${count}个时间`]

  return isSame(visit, to) ? ['doortime', '与初始时间相同，无需修改'] : undefined
}
