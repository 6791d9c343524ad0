import { flag, list, needed, number, record, text, type Read, type Reader } from './reader'

/** The status of a visit. */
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

/** The date, time and status of a visit. */
export const OrderVisit = record({ servicedate: text, doortime: text, status: number as Reader<VisitStatus> })
export interface OrderVisit extends Read<typeof OrderVisit> {}

/** A planned visit. */
export const ServiceScheduleEntry = record({ ...OrderVisit.fields, id: needed(number), status_text: text })
export interface ServiceScheduleEntry extends Read<typeof ServiceScheduleEntry> {}

/** The user's response to a proposal of other times. */
export const ProposalStatus = { Open: 0, Accepted: 1, Refused: 2 } as const
export type ProposalStatus = (typeof ProposalStatus)[keyof typeof ProposalStatus]

/** The `immediately` of a proposal to come at once. */
export const IMMEDIATE_VISIT = 3

/** A sitter's proposal of other times for a visit. */
export const ScheduleNegotiation = record({
  id: needed(number),
  servicechedule_id: number,
  servicedate: text,
  /** Times joined by ","; "immediately" is a proposal to come at once. */
  doortime: text,
  /** The time that the user has accepted; '' while the proposal is open. */
  confirmdoortime: text,
  /** All times of the visit. The first one is the booked time. */
  doortimelog: list(record({ doortime: text })),
  status: number as Reader<ProposalStatus>,
  immediately: number,
})
export interface ScheduleNegotiation extends Read<typeof ScheduleNegotiation> {}

/** A visit by a sitter who cancelled the order later. */
export const PreScheduleEntry = record({
  ...OrderVisit.fields,
  id: needed(number),
  /** Id of the sitter's account. */
  pre_courier_user_id: number,
  /** 1 if the user reported that the visit didn't take place. */
  isout: flag,
})
export interface PreScheduleEntry extends Read<typeof PreScheduleEntry> {}
