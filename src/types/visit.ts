/** Where a visit stands. */
export const VisitStatus = {
  Planned: 0,
  /** The sitter has set out for it. */
  Closed: 1,
  AtHome: 2,
  Served: 3,
  RefundAsked: 4,
  Refunded: 5,
  RefundFailed: 6,
} as const
export type VisitStatus = (typeof VisitStatus)[keyof typeof VisitStatus]

/** A planned visit. */
export interface ServiceScheduleEntry {
  id: number
  servicedate: string
  doortime: string
  status: VisitStatus
  status_text: string
}

/** Other times that the sitter proposes for a visit. */
export interface ScheduleNegotiation {
  id: number
  servicechedule_id: number
  servicedate: string
  /** Joined by ","; "immediately" is an offer to come at once. */
  doortime: string
  /** What the user has accepted; '' while it is open. */
  confirmdoortime: string
  /** The first one is the time that was booked. */
  doortimelog: { doortime: string }[]
  /** 0 open, 1 accepted, 2 refused. */
  status: 0 | 1 | 2
  /** 3 when the sitter offers to come at once. */
  immediately: number
}

/** A visit of a sitter who gave the order back. */
export interface PreScheduleEntry {
  id: number
  servicedate: string
  doortime: string
  status: VisitStatus
  /** The sitter's account. */
  pre_courier_user_id: number
  /** 1: the user says that it wasn't served. */
  isout: 0 | 1
}
