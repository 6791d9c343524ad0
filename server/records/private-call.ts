import type { PrivateCallRecord } from '../../src/types/private-call'
import { nextId } from '../base/call'
import { signedProofs } from '../base/signed-proofs'
import { momentText, now } from '../base/time'
import { later, state } from '../base/world'
import { seededCalls } from '../seeds/private-call'
import { personOf } from './people'

/** Calls through private numbers: the platform connects two users, and records what they say. */

/** Recordings of calls, and their length in seconds. */
const recordings = { keys: 26, gate: 24 }
type Recording = keyof typeof recordings

/** Signed links to recordings. Only the participants of a call get one, which is valid for some minutes. */
export const links = signedProofs<Recording>()

/** `user_id` has called `to_id`. */
interface PrivateCall {
  id: number
  user_id: number
  to_id: number
  /** In seconds. */
  createtime: number
  rings: number
  /** Missing until the recording is ready. */
  recording?: Recording
}

/** Newest first. */
export const privateCalls = state((): PrivateCall[] =>
  seededCalls.map(([secondsAgo, user_id, to_id, rings, recording], at) => ({
    id: seededCalls.length - at,
    user_id,
    to_id,
    createtime: now() - secondsAgo,
    rings,
    recording,
  })),
)

/** Adds a call that starts now. */
export function addPrivateCall(user_id: number, to_id: number) {
  const call: PrivateCall = { id: nextId(), user_id, to_id, createtime: now(), rings: 5 }
  privateCalls().unshift(call)
  later(60, () => {
    call.recording = 'keys'
  })
}

function partyOf(id: number) {
  const { nickname = '', avatar = '' } = personOf(id) ?? {}
  return { nickname, avatar }
}

export function privateCallRecord({
  id,
  user_id,
  to_id,
  createtime,
  rings,
  recording,
}: PrivateCall): PrivateCallRecord {
  const moment = (seconds: number) => momentText(createtime + seconds)
  const talk = recording && recordings[recording]
  return {
    id,
    to_user_id: to_id,
    fromUser: partyOf(user_id),
    toUser: partyOf(to_id),
    fwdStartTime: moment(0),
    fwdAlertingTime: moment(1),
    fwdAnswerTime: talk ? moment(1 + rings) : '',
    callEndTime: talk ? moment(1 + rings + talk) : '',
    recordDomain: recording && 'call',
    recordObjectName: recording && `${recording}.mp3`,
    url: '',
  }
}
