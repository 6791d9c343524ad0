// @vitest-environment node
import { expect, it } from 'vitest'
import { inWorld } from '../base/world'
import { accounts } from './account'
import { mergeAccounts } from './merge'
import { changePoints, pointsChanges } from './points'

it('has a history that adds up to the points of each user', () =>
  inWorld('points', () => {
    const pointsOf = (user_id: number) =>
      pointsChanges().reduce((sum, change) => sum + (change.user_id === user_id ? change.score : 0), 0)
    const sums = () => accounts().map(({ id, score }) => [score, pointsOf(id)])
    expect(sums()).toEqual([
      [1260, 1260],
      [80, 80],
      [0, 0],
    ])
    const [user, other] = accounts()
    changePoints(user!, -1260, '兑换')
    expect(() => changePoints(user!, -1, '兑换')).toThrow('积分不足')
    changePoints(user!, 5, '签到')
    mergeAccounts(user!, other!, '')
    expect(sums()).toEqual([
      [85, 85],
      [0, 0],
    ])
  }))
