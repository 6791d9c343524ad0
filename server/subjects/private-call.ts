/*
 * Lists a user's private calls and hands out download addresses for their recordings. Both routes
 * start from callsOf, so a call between other people is refused in the same way as an unknown id.
 */
import { paged, refuse, type Input } from '../base/call'
import type { Account } from '../records/account'
import type { Routes } from '../records/call'
import { links, privateCallRecord, privateCalls } from '../records/private-call'

const callsOf = (user: Account) => privateCalls().filter(({ user_id, to_id }) => [user_id, to_id].includes(user.id))

function recordingOf(user: Account, input: Input): string {
  const { recording } = callsOf(user).find(({ id }) => id === input.number('id')) ?? refuse('通话记录不存在')
  // The refusal is evaluated before issue is called, so no link is issued for a call without a
  // recording.
  return links.issue(recording ?? refuse('录音数据整理中，请稍后重试'))
}

export const routes: Routes = {
  'GET /v1.rededa.privatenumber/index': ({ input, user }) => paged(callsOf(user).map(privateCallRecord), input),
  'GET /v1.rededa.privatenumber/getDownLoadUrl': ({ input, user, origin }) =>
    `${origin}/cdn/uploads/call/${recordingOf(user, input)}.mp3`,
}
