import type { PointsOrderGoods } from '../../src/types/points'
import { nextId, refuse } from '../base/call'
import { DAY, endOfMonth, now } from '../base/time'
import { state } from '../base/world'
import { accounts, type Account } from './account'

/** What was earned, or spent where it is below 0. */
interface PointsChange {
  id: number
  user_id: number
  score: number
  memo: string
  createtime: number
  /** When the points run out; of those that were spent, when the last of them would have. */
  until: number
  /** How many of them can still be spent. */
  left: number
  /** The order of the points shop that they were spent for, or that has given them back. */
  order_id?: number
}

type Entry = Pick<PointsChange, 'id' | 'user_id' | 'score' | 'memo' | 'createtime' | 'order_id'>

const TASK_DONE = '完成积分任务'

/** In months; they run out when the last one is over. */
const GOOD_FOR = 12

/** Takes what runs out first. Answers when the last of it would have run out. */
function spend(lots: PointsChange[], score: number): number {
  let until = 0
  for (const lot of lots.filter(({ left }) => left).sort((one, other) => one.until - other.until)) {
    if (!score) break
    const taken = Math.min(lot.left, score)
    lot.left -= taken
    score -= taken
    until = lot.until
  }
  return until
}

/** What is given back for an order runs out when it would have without the order. */
function enter(changes: PointsChange[], entry: Entry) {
  const own = changes.filter(({ user_id }) => user_id === entry.user_id)
  const spent = own.find(({ order_id, score }) => order_id && order_id === entry.order_id && score < 0)
  const until = entry.score < 0 ? spend(own, -entry.score) : (spent?.until ?? endOfMonth(entry.createtime, GOOD_FOR))
  changes.push({ ...entry, until, left: Math.max(0, entry.score) })
}

/** Every change of somebody's points, oldest first: together they are the points. */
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
    change(1, 280, 50, '新人礼包'),
    change(1, 275, 5000, '开通年卡赠送'),
    change(1, 180, 4200, '订单消费积分'),
    change(1, 90, 3650, '订单消费积分'),
    change(2, 60, 50, '新人礼包'),
    change(1, 30, 2000, '订单消费积分'),
    ...seeds.map(([title, , , integral, , state], at) =>
      change(1, daysSince(state), -integral, `兑换${title}`, at + 1),
    ),
    change(2, 13, 30, TASK_DONE),
    change(1, 12, 30, TASK_DONE),
    change(1, 9, 700, '退还积分', 10),
    ...[3, 2, 1].map((day) => change(1, day, 10, '每日签到')),
  ]
  entries
    .sort((one, other) => one.createtime - other.createtime)
    .forEach((entry, at) => enter(changes, { id: at + 1, ...entry }))
  return changes
})

/**
 * The only way in which a user's points change. Spends what is below 0 if there are enough. Both what an order of the
 * points shop costs and what it gives back name the order.
 */
export function changePoints(user: Account, score: number, memo: string, order_id?: number) {
  if (!accounts().includes(user)) refuse('账号已注销')
  if (user.score + score < 0) refuse('积分不足')
  user.score += score
  enter(pointsChanges(), { id: nextId(), user_id: user.id, score, memo, createtime: now(), order_id })
}

const lotsOf = (user: Account, isMeant: (until: number) => boolean) =>
  pointsChanges().reduce((sum, { user_id, left, until }) => sum + (user_id === user.id && isMeant(until) ? left : 0), 0)

/** How many points run out with this month. */
export const runningOut = (user: Account) => lotsOf(user, (until) => until === endOfMonth())

/** Takes away the points whose time is over. */
export function endPoints(user: Account) {
  const over = lotsOf(user, (until) => until <= now())
  if (over) changePoints(user, -over, '积分过期')
}

interface TaskRecord {
  id: number
  user_id: number
  task_id: number
  task_code: string
  points: number
  isDone: boolean
}

/** Points tasks that users have received. */
export const taskRecords = state((): TaskRecord[] => [
  { id: 1, user_id: 1, task_id: 1, task_code: 'browse', points: 10, isDone: false },
  { id: 2, user_id: 1, task_id: 2, task_code: 'share', points: 20, isDone: false },
  { id: 3, user_id: 1, task_id: 3, task_code: 'browseGood', points: 5, isDone: false },
  { id: 4, user_id: 1, task_id: 4, task_code: 'commentOrder', points: 30, isDone: false },
])

export function payTask(user: Account, task: TaskRecord) {
  task.isDone = true
  changePoints(user, task.points, TASK_DONE)
}

/** Pays the points of a task that the user has received and now done; answers nothing without such a task. */
export function completeTask(user: Account, code: string): TaskRecord | undefined {
  const task = taskRecords().find(
    ({ user_id, task_code, isDone }) => user_id === user.id && task_code === code && !isDone,
  )
  if (task) payTask(user, task)
  return task
}

/** An order of the points shop. Some goods cost money as well. */
export interface PointsOrder {
  id: number
  user_id: number
  order_no: string
  title: string
  /** Waits for its parcel from the start, paid or not; 2 sent, 3 received, 4 completed, 6 given back. */
  state: number
  /** What it was before it was given back. */
  oldstate: number
  price: string
  integral: number
  /** 0 until it is paid. */
  paymenttime: number
  /** From the balance (0), by WeChat (1) or Alipay (2). */
  payway: 0 | 1 | 2
  goods: PointsOrderGoods
}

type Seed = [
  title: string,
  picture: number,
  difference: string,
  integral: number,
  price: string,
  oldstate: number,
  state?: number,
]

/** Most of the later ones are given back. */
const seeds: Seed[] = [
  ['猫咪饮水机', 12, '白色', 800, '19.90', 1],
  ['陶瓷斜口护颈食盆', 11, '奶白色', 600, '12.90', 4],
  ['反光防爆冲牵引绳', 13, '1.5m 橙色', 500, '15.00', 2],
  ['羽毛铃铛逗猫棒', 16, '附 3 个替换头', 300, '3.90', 3],
  ['剑麻猫爬架', 8, '带吊床', 2600, '68.00', 3, 6],
  ['四季可拆洗宠物窝', 9, '中号', 1200, '39.00', 4, 6],
  ['半封闭防外溅猫砂盆', 6, '大号', 1500, '29.00', 3, 6],
  ['国航标准航空箱', 21, '中号', 3200, '58.00', 3, 6],
  ['透气大空间外出猫包', 22, '', 2400, '45.00', 3, 6],
  ['手工皮质项圈', 14, '焦糖色 S', 700, '18.00', 4, 6],
  ['一键去毛针梳', 19, '', 600, '12.00', 4],
]

/** When an order was made that has come to this state. */
const daysSince = (state: number) => (state > 2 ? 20 : 1)

export const pointsOrders = state((): PointsOrder[] =>
  seeds.map(([title, picture, difference, integral, price, oldstate, current = oldstate], at) => ({
    id: at + 1,
    user_id: 1,
    order_no: `J2026121800${String(at + 1).padStart(2, '0')}`,
    title,
    state: current,
    oldstate,
    price,
    integral,
    paymenttime: at ? now() - daysSince(oldstate) * DAY : 0,
    payway: 0,
    goods: {
      id: at + 1,
      image: `/uploads/goods/${picture}.png`,
      title,
      difference,
      integral,
      actual_payment: price,
    },
  })),
)
