import { nextId, refuse } from '../base/call'
import { DAY, endOfMonth, now } from '../base/time'
import { state } from '../base/world'
import { pointsPurchases } from '../seeds/mall'
import { accounts, type Account } from './account'

/** Points that were earned, or spent if `score` is negative. */
interface PointsChange {
  id: number
  user_id: number
  score: number
  memo: string
  createtime: number
  /** When the points expire. For spent points, when the last of them would have expired. */
  until: number
  /** How many of these points can still be spent. */
  left: number
  /** The order of the points shop that the points were spent on, or that has returned them. */
  order_id?: number
}

type Entry = Pick<PointsChange, 'id' | 'user_id' | 'score' | 'memo' | 'createtime' | 'order_id'>

/** The number of months for which points are valid. They expire at the end of the last month. */
const VALID_MONTHS = 12

/** Spends the points that expire first. Returns when the last of them would have expired. */
function spend(lots: PointsChange[], score: number): number {
  let until = 0
  for (const lot of lots.filter(({ left }) => left).sort((one, other) => one.until - other.until)) {
    if (!score) break
    const takenScore = Math.min(lot.left, score)
    lot.left -= takenScore
    score -= takenScore
    until = lot.until
  }
  return until
}

/** Adds a change. Points that an order returns keep their previous expiry. */
function addChange(changes: PointsChange[], entry: Entry) {
  const ownChanges = changes.filter(({ user_id }) => user_id === entry.user_id)
  const spentChange = ownChanges.find(({ order_id, score }) => order_id && order_id === entry.order_id && score < 0)
  const until =
    entry.score < 0
      ? spend(ownChanges, -entry.score)
      : (spentChange?.until ?? endOfMonth(entry.createtime, VALID_MONTHS))
  changes.push({ ...entry, until, left: Math.max(0, entry.score) })
}

/** All changes of points, oldest first. Their sum is the current score of each user. */
export const pointsChanges = state((): PointsChange[] => {
  const change = (user_id: number, daysAgo: number, score: number, memo: string, order_id?: number) => ({
    user_id,
    score,
    memo,
    createtime: now() - daysAgo * DAY,
    order_id,
  })
  const changes: PointsChange[] = []
  const entries = [
    change(1, 280, 50, '活动奖励'),
    change(1, 275, 5000, '活动奖励'),
    change(1, 180, 4200, '活动奖励'),
    change(1, 90, 3650, '活动奖励'),
    change(2, 60, 50, '活动奖励'),
    change(1, 30, 2020, '活动奖励'),
    ...pointsPurchases.map(({ offer, daysAgo }, at) =>
      change(1, daysAgo, -offer.integral, `兑换${offer.title}`, at + 1),
    ),
    change(2, 13, 30, '完成任务：评价一笔订单'),
    change(1, 12, 30, '完成任务：评价一笔订单'),
    change(1, 9, 700, '退还积分', 10),
    change(1, 7, -20, '幸运大抽奖'),
    change(1, 6, -20, '幸运大抽奖'),
    change(1, 6, 20, '抽奖获得20积分'),
    ...[3, 2, 1].map((day) => change(1, day, 10, '每日签到')),
  ]
  entries
    .sort((one, other) => one.createtime - other.createtime)
    .forEach((entry, at) => addChange(changes, { id: at + 1, ...entry }))
  return changes
})

/**
 * Changes a user's points, and refuses to spend more than there are. Nothing else may change them. `order_id` names the
 * order of the points shop, both when it takes points and when it returns them.
 */
export function changePoints(user: Account, score: number, memo: string, order_id?: number) {
  if (!accounts().includes(user)) refuse('账号已注销')
  if (user.score + score < 0) refuse(`积分不足，还差${-user.score - score}积分`)
  user.score += score
  addChange(pointsChanges(), { id: nextId(), user_id: user.id, score, memo, createtime: now(), order_id })
}

const pointsLeft = (user: Account, isSelected: (until: number) => boolean) =>
  pointsChanges().reduce(
    (sum, { user_id, left, until }) => sum + (user_id === user.id && isSelected(until) ? left : 0),
    0,
  )

/** Returns the points that were earned with a change. Points that an order has returned don't count. */
export const earnedPoints = ({ score, order_id }: PointsChange) => (order_id ? 0 : Math.max(0, score))

/** Returns how many points expire at the end of this month. */
export const expiringPoints = (user: Account) => pointsLeft(user, (until) => until === endOfMonth())

/** Removes the user's expired points. */
export function removeExpiredPoints(user: Account) {
  const over = pointsLeft(user, (until) => until <= now())
  if (over) changePoints(user, -over, '积分过期')
}
