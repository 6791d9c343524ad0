import { list, record, text, type Read } from './reader'

/** A tracking event of a parcel. */
export const TrackingNode = record({ status: text, context: text, time: text })
export interface TrackingNode extends Read<typeof TrackingNode> {}

/** The tracking information of a parcel, newest event first. */
export const TrackedParcel = record({
  com_text: text,
  express_no: text,
  /** The carrier's phone number. */
  tel: text,
  trace: list(TrackingNode),
})
export interface TrackedParcel extends Read<typeof TrackedParcel> {}
