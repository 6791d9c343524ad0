import { flag, list, needed, number, record, text, type Read, type Reader } from './reader'

/** How far a visit has come. */
export const VisitStatus = {
  Planned: 0,
  OnTheWay: 1,
  AtHome: 2,
  Served: 3,
  RefundAsked: 4,
  Refunded: 5,
  RefundFailed: 6,
} as const
export type VisitStatus = (typeof VisitStatus)[keyof typeof VisitStatus]

/** When somebody comes, or came. */
export const OrderVisit = record({ servicedate: text, doortime: text, status: number as Reader<VisitStatus> })
export interface OrderVisit extends Read<typeof OrderVisit> {}

/** A planned visit. */
export const ServiceScheduleEntry = record({ ...OrderVisit.fields, id: needed(number), status_text: text })
export interface ServiceScheduleEntry extends Read<typeof ServiceScheduleEntry> {}

/** Other times that the sitter proposes for a visit. */
export const ScheduleNegotiation = record({
  id: needed(number),
  servicechedule_id: number,
  servicedate: text,
  /** Joined by ","; "immediately" is an offer to come at once. */
  doortime: text,
  /** The time that the user has accepted; '' while the question is open. */
  confirmdoortime: text,
  /** The first one is the time that was booked. */
  doortimelog: list(record({ doortime: text })),
  /** 0 open, 1 accepted, 2 refused. */
  status: number as Reader<0 | 1 | 2>,
  /** 3 when the sitter offers to come at once. */
  immediately: number,
})
export interface ScheduleNegotiation extends Read<typeof ScheduleNegotiation> {}

/** A visit of a sitter who gave the order back. */
export const PreScheduleEntry = record({
  ...OrderVisit.fields,
  id: needed(number),
  /** The sitter's account. */
  pre_courier_user_id: number,
  /** 1: the user says that it wasn't served. */
  isout: flag,
})
export interface PreScheduleEntry extends Read<typeof PreScheduleEntry> {}
