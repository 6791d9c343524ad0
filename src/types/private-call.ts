/** The moments of a call through a private number, as date texts. */
export interface CallTimes {
  fwdAlertingTime: string
  fwdAnswerTime: string
  callEndTime: string
}

type CallParty = Record<'nickname' | 'avatar', string>

/** A call between two users who don't see each other's numbers. */
export interface PrivateCallRecord extends CallTimes {
  id: number
  /** The user who was called. */
  to_user_id: number
  /** Nobody, once they have left the platform. */
  fromUser: CallParty | null
  toUser: CallParty | null
  fwdStartTime: string
  /** Where the recording lies; null until it is ready. */
  recordDomain: string | null
  recordObjectName: string | null
  /** The recording's address, or "" when it has to be asked for. */
  url: string
}
