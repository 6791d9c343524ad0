import { TaskState, type PointsTask } from '../../src/types/points'
import { platformDay } from '../../src/common/time'
import { nextId, refuse } from '../base/call'
import { now } from '../base/time'
import { state } from '../base/world'
import { accountIdsOf, type Account } from './account'
import { addresses } from './address'
import { petsOf } from './pet'
import { changePoints } from './points'
import { reviews } from './review'

type Task = Omit<PointsTask, 'historyNum' | 'taskIsComplete' | 'taskIsCompleteText'>

const task = (id: number, task_code: string, name: string, integral: number, maxtime = 0): Task => ({
  id,
  task_code,
  name,
  thumb: `/uploads/task/${task_code}.png`,
  integral,
  maxtime,
})

/** `daily` tasks can be done every day, `basis` tasks only once. */
const daily = [
  task(1, 'browse', '在线满 60 秒', 10, 1),
  task(3, 'browseGood', '看一项上门服务', 5, 3),
  task(2, 'share', '分享给微信好友', 20, 1),
  task(4, 'commentOrder', '评价一笔订单', 30),
]
const basis = [
  task(5, 'completeAddres', '添加服务地址', 20),
  task(6, 'completePet', '添加宠物档案', 50),
  task(7, 'bindWeChat', '绑定微信提醒', 30),
]

/** Checks for tasks whose completion the platform sees in its own records. */
const isFulfilled: Record<string, ((user: Account) => boolean) | undefined> = {
  completeAddres: ({ id }) => addresses().some(({ user_id }) => user_id === id),
  completePet: ({ id }) => petsOf(id).length > 0,
  bindWeChat: ({ officialAccount }) => officialAccount,
  commentOrder: ({ id }) =>
    reviews().some(({ user_id, createtime }) => user_id === id && platformDay(createtime) === platformDay()),
}

interface TaskRecord {
  id: number
  user_id: number
  task_id: number
  /** 0 until the task is done. */
  donetime: number
}

/** Tasks that users have received. */
const taskRecords = state((): TaskRecord[] => [1, 2, 3, 4].map((id) => ({ id, user_id: 1, task_id: id, donetime: 0 })))

const texts = ['领取任务', '去完成', '已完成'] as const

const recordsOf = (userIds: number[], task: Task) =>
  taskRecords().filter(({ user_id, task_id }) => userIds.includes(user_id) && task_id === task.id)

/** How often a task is rewarded within its period. A period is one day, or "" for all time. */
const timesOf = ({ maxtime }: Task) => maxtime || 1
const periodOf = (task: Task, { donetime }: Pick<TaskRecord, 'donetime'>) =>
  basis.includes(task) ? '' : platformDay(donetime)

/** Returns a task with the user's progress, and the user's open record of it. */
function progressOf(user: Account, task: Task): { shownTask: PointsTask; openRecord?: TaskRecord } {
  const ownRecords = recordsOf([user.id], task)
  const currentPeriod = periodOf(task, { donetime: now() })
  const times = timesOf(task)
  // The user may have done the task with another account that is closed by now.
  const wasDone = basis.includes(task) && recordsOf(accountIdsOf(user), task).some(({ donetime }) => donetime)
  const historyNum = wasDone
    ? times
    : ownRecords.filter((record) => record.donetime && periodOf(task, record) === currentPeriod).length
  const isDone = historyNum === times
  const openRecord = isDone ? undefined : ownRecords.find(({ donetime }) => !donetime)
  const taskIsComplete = isDone ? TaskState.Done : openRecord ? TaskState.Open : TaskState.Offered
  return { shownTask: { ...task, historyNum, taskIsComplete, taskIsCompleteText: texts[taskIsComplete] }, openRecord }
}

/** Returns the tasks that the user has received and not done yet. */
export const openTasks = (user: Account) =>
  [...daily, ...basis].flatMap((task) => {
    const { openRecord } = progressOf(user, task)
    return openRecord ? { ...task, record: openRecord } : []
  })

/** Completes a task that the user has received, and pays its points. Returns undefined if there is no such task. */
export function completeTask(user: Account, code: string) {
  const task = openTasks(user).find(({ task_code }) => task_code === code)
  if (!task) return undefined
  task.record.donetime = now()
  changePoints(user, task.integral, `完成任务：${task.name}`)
  return { id: task.record.id, integral: task.integral }
}

function completeFulfilled(user: Account) {
  for (const { task_code } of openTasks(user)) if (isFulfilled[task_code]?.(user)) completeTask(user, task_code)
}

/** Gives a task to the user. If it is done already, its points are paid at once. */
export function receiveTask(user: Account, id: number) {
  const task = [...daily, ...basis].find((row) => row.id === id) ?? refuse('该任务已下线')
  const { shownTask, openRecord } = progressOf(user, task)
  if (shownTask.taskIsComplete === TaskState.Done) refuse('该任务已完成')
  if (!openRecord) taskRecords().push({ id: nextId(), user_id: user.id, task_id: id, donetime: 0 })
  completeFulfilled(user)
}

/** Returns the tasks that were rewarded more often than allowed, because they were done with both accounts. */
const duplicateTasks = (userIds: number[]) =>
  [...daily, ...basis].flatMap((task) => {
    const periods = new Map<string, number>()
    const isMore = (record: TaskRecord) => {
      const times = (periods.get(periodOf(task, record)) ?? 0) + 1
      periods.set(periodOf(task, record), times)
      return times > timesOf(task)
    }
    const done = recordsOf(userIds, task).filter(({ donetime }) => donetime)
    return done.filter(isMore).map((record) => ({ task, record }))
  })

/** Returns how many points the merge of two accounts costs, because of tasks that were done with both. */
export const duplicatePoints = (one: Account, other: Account) =>
  Math.min(
    one.score + other.score,
    duplicateTasks([one.id, other.id]).reduce((sum, { task }) => sum + task.integral, 0),
  )

/** Removes duplicate tasks after a merge of two accounts, and takes back their points. */
export function mergeTasks(user: Account) {
  for (const { task, record } of duplicateTasks([user.id])) {
    taskRecords().splice(taskRecords().indexOf(record), 1)
    changePoints(user, -Math.min(task.integral, user.score), `账号合并，重复的任务：${task.name}`)
  }
}

export function tasksOf(user: Account) {
  completeFulfilled(user)
  const show = (task: Task) => progressOf(user, task).shownTask
  return { daily: daily.map(show), basis: basis.map(show) }
}
