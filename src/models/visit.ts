import { OrderState } from '@/types/order'
import { VisitStatus, type ServiceScheduleEntry } from '@/types/visit'

/** Moving the visits of an order. A move counts once it is saved; until then it stands beside its visit. */

export type VisitMoment = Pick<ServiceScheduleEntry, 'servicedate' | 'doortime'>
/** New moments by the id of their visit. */
export type VisitMoves = Readonly<Record<number, VisitMoment>>

const movable: OrderState[] = [OrderState.Paid, OrderState.Accepted, OrderState.OnTheWay, OrderState.Serving]

export const canMoveVisits = ({ state }: { state: OrderState }) => movable.includes(state)
/** Whether a visit can be moved, if its order allows that. */
export const canMove = ({ status }: { status: VisitStatus }) => status === VisitStatus.Planned

const isSame = (one: VisitMoment, other: VisitMoment) =>
  one.servicedate === other.servicedate && one.doortime === other.doortime

/** Why a visit can't be moved there, and whether day or time is the fault. */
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

  // No day gets more visits than the first one has.
  const most = visits.filter(({ servicedate }) => servicedate === visits[0]?.servicedate).length
  const count = visits.filter(({ id, servicedate }) => date === servicedate || date === moves[id]?.servicedate).length
  const isOwn = date === visit.servicedate || date === moves[visit.id]?.servicedate
  if (count >= most && !isOwn) return ['servicedate', `${date}已选择${count}个时间`]

  return isSame(visit, to) ? ['doortime', '与初始时间相同，无需修改'] : undefined
}
