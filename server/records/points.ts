import { state } from '../base/world'
import type { Account } from './account'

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

/** Pays the points of a task that the user has received and now done; answers nothing without such a task. */
export function completeTask(user: Account, code: string): TaskRecord | undefined {
  const task = taskRecords().find(
    ({ user_id, task_code, isDone }) => user_id === user.id && task_code === code && !isDone,
  )
  if (!task) return undefined
  task.isDone = true
  user.score += task.points
  return task
}

/** An order of the points shop. Some goods cost money as well. */
export interface PointsOrder {
  id: number
  user_id: number
  order_no: string
  title: string
  /** Waits for its parcel from the start, paid or not. */
  state: number
  price: string
  integral: number
  /** 0 until it is paid. */
  paymenttime: number
}

export const pointsOrders = state((): PointsOrder[] => [
  {
    id: 1,
    user_id: 1,
    order_no: 'J202612180001',
    title: '猫咪饮水机',
    state: 1,
    price: '19.90',
    integral: 800,
    paymenttime: 0,
  },
])
