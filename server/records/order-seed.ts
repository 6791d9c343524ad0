import { OrderState, OrderType } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { bcmul } from '../../src/common/number'
import { timeFormat, toTimestamp } from '../../src/common/time'
import { isPaidState } from '../../src/models/order'
import { DAY, now } from '../base/time'
import type { SeededOrder } from '../seeds/order'
import { seededAddresses } from './address'
import { dayPrice, keptGoods, serviceGoods, sitterGoods } from './catalogue'
import { disputeStep, newDispute } from './dispute'
import { courierIdOf } from './people'
import { plannedVisits, proposalFor, type Visit } from './visit'

/** Seeded orders with all that has happened to them until today. */

const { Unpaid, Paid, Accepted, OnTheWay, Serving, Served, Cancelled, Completed } = OrderState
const { Refunded, Refunding, Dispatching, Assigned, WaitingForSitter, SitterCancels } = OrderState
const withoutSitter: OrderState[] = [Unpaid, Cancelled, Paid, Dispatching, Assigned]

/** What all visits of an order have in common, where the state of the order says it. */
const common: Partial<Record<OrderState, VisitStatus>> = {
  [Served]: VisitStatus.Served,
  [Completed]: VisitStatus.Served,
  [Refunded]: VisitStatus.Refunded,
  [Refunding]: VisitStatus.RefundAsked,
}
/** The visit that comes next. */
const next: Partial<Record<OrderState, VisitStatus>> = {
  [Accepted]: VisitStatus.Planned,
  [OnTheWay]: VisitStatus.Closed,
  [Serving]: VisitStatus.AtHome,
}

function pastVisits(visits: Visit[], state: OrderState, servedBy: number): Visit[] {
  const today = visits.findIndex(({ servicedate }) => servicedate >= timeFormat())
  return visits.map((visit, at) => {
    const current = next[state]
    const isPast = current !== undefined && at < today
    const status = common[state] ?? (isPast ? VisitStatus.Served : at === today ? current : undefined)
    if (status !== VisitStatus.Served) return { ...visit, status: status ?? VisitStatus.Planned }
    const servedAt = toTimestamp(`${visit.servicedate} ${visit.doortime.slice(-5)}`) / 1000
    return { ...visit, status, servedBy, servedAt }
  })
}

export function orderOf(seed: SeededOrder) {
  const {
    day,
    days = 1,
    times = ['10:00-12:00'],
    sitter,
    former,
    address,
    destination,
    remarks = '',
    keydetails = '',
    said,
    ...record
  } = seed
  const { hasProposals, ...own } = record
  const addressOf = (known = 0) => seededAddresses().find(({ id }) => id === known)
  const { state, goods_id, sku_id = 0, cityid = 1, pet_ids = [1] } = own
  const sitters = sitterGoods(goods_id)
  const hasVisits = !serviceGoods(goods_id)?.yearcard && !own.extra
  const holder = withoutSitter.includes(state) || !hasVisits ? 0 : (sitter ?? sitters?.user_id ?? 1001)
  const isAccepted = holder && state !== WaitingForSitter
  const createtime = state === Unpaid ? now() - 600 : now() - (1 - Math.min(day, 0)) * DAY
  const dates = Array.from({ length: days }, (_, at) => timeFormat(Date.now() + (day + at) * DAY * 1000))
  const booked = { servicedate: hasVisits ? dates.join(',') : '', doortime: hasVisits ? times.join(',') : '' }
  const visits = pastVisits(plannedVisits(booked), state, former ?? holder)
  const reason = '临时有急事，无法按时上门，非常抱歉'
  return {
    ordertype: OrderType.Platform,
    title: (sitters ?? keptGoods(goods_id))?.title ?? '',
    number: days,
    price: seed.price ?? bcmul(dayPrice(goods_id, { sku_id, cityid, days, pets: pet_ids.length || 1 }), days),
    pet_ids,
    cityid,
    peisongid: courierIdOf(holder),
    ...booked,
    visits,
    createtime,
    paymenttime: isPaidState(state) ? createtime + 90 : 0,
    delivertime: isAccepted ? createtime + 2400 : 0,
    taketime: isAccepted && state !== Accepted ? createtime + 80_000 : 0,
    iscommentnum: own.iscomment ? 1 : 0,
    booking: {
      remarks,
      keydetails,
      keyhandovertype: keydetails ? 1 : -1,
      address: addressOf(address),
      ...said,
    },
    destination: addressOf(destination),
    cancellations: former ? [{ id: 1, courier_user_id: former, reason, status: 0 as const }] : [],
    proposals: hasProposals ? visits.map((visit) => proposalFor(visit, visits)) : [],
    ...(state === SitterCancels && {
      ordercancel: newDispute({ reason }),
      disputeSteps: [disputeStep('cancelorder', holder, 0, reason)],
    }),
    heldState: state === Refunding ? Accepted : undefined,
    orderrefund: state === Refunding && sitters ? newDispute({ reason: '' }) : undefined,
    ...own,
  }
}
