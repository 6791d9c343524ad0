/*
 * Serves the log of a user's points and the tasks that bring them. A task is first received by its
 * own id, which opens a record. The app then finds that record in the list of open ones and
 * completes the task with the record's id. The task records do the paying, while the checks on
 * what the app reports are made here.
 */
import type { PointsLogEntry, PointsTasks } from '../../src/types/points'
import { platformDay } from '../../src/common/time'
import { paged, refuse } from '../base/call'
import type { Needs, Routes } from '../records/call'
import { earnedPoints, pointsChanges } from '../records/points'
import { completeTask, openTasks, receiveTask, tasksOf } from '../records/points-task'

const changesOf = (user: { id: number }) => pointsChanges().filter(({ user_id }) => user_id === user.id)

export const needs: Needs = {
  'GET /v1/rededa.integral.integraltask/list': 'limit sort order',
  'GET /v1/rededa.integral.integraltaskrecord/complete': 'task_id task_code browsetime',
}

export const routes: Routes = {
  'POST /v1/rededa/user/user/scoreLog': ({ user, input }) =>
    paged(
      changesOf(user)
        .map(({ id, memo, score, createtime }): PointsLogEntry => ({ id, memo, score, createtime }))
        .reverse(),
      input,
    ),

  'GET /v1/rededa.integral.integraltask/list': ({ user }): PointsTasks => {
    const tasks = tasksOf(user)
    // Days are compared by the platform's calendar, so the total restarts at its midnight.
    const today = changesOf(user).filter(({ createtime }) => platformDay(createtime) === platformDay())
    return { ...tasks, integral: today.reduce((sum, change) => sum + earnedPoints(change), 0) }
  },
  'POST /v1/rededa.integral.integraltaskrecord/receive': ({ user, input }) =>
    receiveTask(user, input.number('task_id')),
  'GET /v1/rededa.integral.integraltaskrecord/list': ({ user }) =>
    openTasks(user).map(({ id, record }) => ({ id: record.id, task_id: id })),
  'GET /v1/rededa.integral.integraltaskrecord/complete': ({ user, input }) => {
    const code = input.text('task_code')
    // Despite its name, `task_id` holds the id of the record here, whereas `receive` takes the id
    // of the task.
    const task = openTasks(user).find(({ record }) => record.id === input.number('task_id'))
    // This also covers a missing record, as undefined never equals the text in `code`.
    if (task?.task_code !== code) refuse('任务已完成')
    // The platform detects by itself when other tasks are done.
    if (code !== 'browse' && code !== 'share') refuse('任务还没有完成')
    // 59 is refused and 60 passes. Sharing isn't timed.
    if (code === 'browse' && input.number('browsetime') < 60) refuse('在线时间还不够，再逛一会儿吧')
    completeTask(user, code)
  },
}
