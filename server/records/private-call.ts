import type { PrivateCallRecord } from '../../src/types/private-call'
import { nextId } from '../base/call'
import { momentText, now } from '../base/time'
import { later, state } from '../base/world'
import { seededCalls } from '../seeds/private-call'
import { personOf } from './people'

/** Calls through private numbers: the platform connects two users, and records what they say. */

/** What can be heard of calls, and how many seconds it takes. */
const recordings = { keys: 26, gate: 24 }

interface PrivateCall {
  id: number
  from: number
  to: number
  /** In seconds. */
  createtime: number
  rings: number
  /** None until it is ready. */
  recording?: keyof typeof recordings
}

/** Newest first. */
export const privateCalls = state((): PrivateCall[] =>
  seededCalls.map(([ago, from, to, rings, recording], at) => ({
    id: seededCalls.length - at,
    from,
    to,
    createtime: now() - ago,
    rings,
    recording,
  })),
)

/** Somebody calls another user now. */
export function addPrivateCall(from: number, to: number) {
  const call: PrivateCall = { id: nextId(), from, to, createtime: now(), rings: 5 }
  privateCalls().unshift(call)
  later(60, () => {
    call.recording = 'keys'
  })
}

function partyOf(id: number) {
  const { nickname = '', avatar = '' } = personOf(id) ?? {}
  return { nickname, avatar }
}

export function privateCallRecord({ id, from, to, createtime, rings, recording }: PrivateCall): PrivateCallRecord {
  const moment = (seconds: number) => momentText(createtime + seconds)
  const talk = recording && recordings[recording]
  return {
    id,
    to_user_id: to,
    fromUser: partyOf(from),
    toUser: partyOf(to),
    fwdStartTime: moment(0),
    fwdAlertingTime: moment(1),
    fwdAnswerTime: talk ? moment(1 + rings) : '',
    callEndTime: talk ? moment(1 + rings + talk) : '',
    recordDomain: recording ? 'call' : null,
    recordObjectName: recording ? `${recording}.mp3` : null,
    url: '',
  }
}
