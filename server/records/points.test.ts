// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest'
import { inWorld } from '../base/world'
import { accounts, createAccount } from './account'
import { mergeAccounts } from './account-merge'
import { changePoints, removeExpiredPoints, pointsChanges, expiringPoints } from './points'

// The second test fakes the clock, so real time has to return even when an expectation fails.
afterEach(() => vi.useRealTimers())

it('has a history that adds up to the points of each user', () =>
  inWorld('points', () => {
    const pointsOf = (user_id: number) =>
      pointsChanges().reduce((sum, change) => sum + (change.user_id === user_id ? change.score : 0), 0)
    const sums = () => accounts().map(({ id, score }) => [score, pointsOf(id)])
    expect(sums()).toEqual([
      [1260, 1260],
      [80, 80],
      [0, 0],
      [0, 0],
    ])
    // Spending all 1260 points is allowed, as only a negative result is refused. The refused
    // change leaves both score and history untouched.
    const [user, other] = accounts()
    changePoints(user!, -1260, '兑换')
    expect(() => changePoints(user!, -1, '兑换')).toThrow('积分不足')
    changePoints(user!, 5, '签到')
    mergeAccounts(user!, other!, '')
    // The merge adds 5 and 80 points, and the merged account leaves the list, hence three rows.
    expect(sums()).toEqual([
      [85, 85],
      [0, 0],
      [0, 0],
    ])
  }))

it('expires points at the end of the same month a year later, also those that an order returns', () =>
  inWorld('time of points', () => {
    // The fixed offset makes the dates independent of the machine's time zone.
    const setDate = (date: string) => vi.setSystemTime(new Date(`${date}T12:00+08:00`))
    const user = createAccount({})
    vi.useFakeTimers()
    setDate('2027-01-31')
    changePoints(user, 100, '签到')
    setDate('2027-02-01')
    changePoints(user, 50, '签到')
    setDate('2027-06-01')
    // This takes 80 of January's 100 points, which expire first, and leaves February's 50 alone.
    changePoints(user, -80, '兑换', 7)

    setDate('2028-01-31')
    expect(expiringPoints(user)).toBe(20)
    // Order 7 links this return to the spending above, so the 80 points expire with January's
    // again, not a year from now.
    changePoints(user, 80, '退还积分', 7)
    expect(expiringPoints(user)).toBe(100)
    removeExpiredPoints(user)
    expect(user.score).toBe(150)

    setDate('2028-02-01')
    removeExpiredPoints(user)
    // The second run must find nothing left to remove, or the score would drop below 50.
    removeExpiredPoints(user)
    expect(user.score).toBe(50)
    expect(pointsChanges().at(-1)).toMatchObject({ memo: '积分过期', score: -100 })
  }))
