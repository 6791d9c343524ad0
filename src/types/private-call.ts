import { needed, number, optional, record, text, type Read } from './reader'

/** The times of a call through a private number, as date texts. */
const CallTimes = record({ fwdAlertingTime: text, fwdAnswerTime: text, callEndTime: text })
export interface CallTimes extends Read<typeof CallTimes> {}

const CallParty = record({ nickname: text, avatar: text })

/** A call between two users who don't see each other's numbers. */
export const PrivateCallRecord = record({
  ...CallTimes.fields,
  id: needed(number),
  /** The user who was called. */
  to_user_id: number,
  /** Missing if the user has closed their account. */
  fromUser: optional(CallParty),
  toUser: optional(CallParty),
  fwdStartTime: text,
  /** Location of the recording; missing until it is ready. */
  recordDomain: optional(text),
  recordObjectName: optional(text),
  /** Address of the recording; empty if it has to be requested. */
  url: text,
})
export interface PrivateCallRecord extends Read<typeof PrivateCallRecord> {}
