import { expect, it } from 'vitest'
import type { GroupTeam } from '@/types/groups'
import { teamStep } from './groups'

const [LEADER, FRIEND, STRANGER, GUEST] = [1, 2, 3, undefined]
const team = [LEADER, FRIEND].map((user_id) => ({ user_id })) as GroupTeam['team']

it.each([
  ['start', LEADER, '邀请好有拼团'],
  ['start', FRIEND, '邀请好有拼团'],
  ['start', STRANGER, '参与好友的拼团'],
  ['start', GUEST, '参与好友的拼团'],
  ['fail', LEADER, '再次拼团'],
  ['success', FRIEND, '发起新的拼团'],
] as const)('a team in state "%s" offers user %s: %s', (state, viewer, text) => {
  expect(teamStep({ state, user_id: LEADER, team }, viewer).text).toBe(text)
})
