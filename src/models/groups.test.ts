/*
 * Checks the button offered on a team's page and the price ranges of goods, each with a table of
 * cases.
 */
import { expect, it } from 'vitest'
import type { GroupSku, GroupTeam } from '@/types/groups'
import { priceRanges, teamStep } from './groups'

/**
 * A guest has no id, so it matches no member and gets the join button like a stranger.
 */
const [LEADER, FRIEND, STRANGER, GUEST] = [1, 2, 3, undefined]
const team = [LEADER, FRIEND].map((user_id) => ({ user_id })) as GroupTeam['team']

it.each([
  ['start', LEADER, '邀请好友拼团'],
  ['start', FRIEND, '邀请好友拼团'],
  ['start', STRANGER, '参与好友的拼团'],
  ['start', GUEST, '参与好友的拼团'],
  ['fail', LEADER, '再次拼团'],
  ['success', FRIEND, '发起新的拼团'],
] as const)('a team in state "%s" offers user %s: %s', (state, viewer, text) => {
  expect(teamStep({ state, user_id: LEADER, team }, viewer).text).toBe(text)
})

it.each([
  [[], { group: '8.00', alone: '9.00', lowest: '8.00', highest: '9.00' }],
  [
    [
      { price: '12', market_price: '15.50' },
      { price: '9.9', market_price: '20' },
    ],
    { group: '9.90-12.00', alone: '15.50-20.00', lowest: '9.90', highest: '20.00' },
  ],
])('goods that are sold as %j cost %j', (sku, prices) => {
  expect(priceRanges({ price: '8', market_price: '9', sku: sku as GroupSku[] })).toEqual(prices)
})
