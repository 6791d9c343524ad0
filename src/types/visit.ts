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

/** The user's answer to other times. */
export const ProposalStatus = { Open: 0, Accepted: 1, Refused: 2 } as const
export type ProposalStatus = (typeof ProposalStatus)[keyof typeof ProposalStatus]

/** The `immediately` of a sitter who offers to come at once. */
export const AT_ONCE_OFFERED = 3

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
  status: number as Reader<ProposalStatus>,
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
