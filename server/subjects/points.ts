import { ownRecord, refuse } from '../base/call'
import type { Routes } from '../records/call'
import { payTask, taskRecords } from '../records/points'

export const routes: Routes = {
  'GET /v1/rededa.integral.integraltaskrecord/list': ({ user }) =>
    taskRecords()
      .filter(({ user_id, isDone }) => user_id === user.id && !isDone)
      .map(({ id, task_id }) => ({ id, task_id })),

  'GET /v1/rededa.integral.integraltaskrecord/complete': ({ user, input }) => {
    const record = ownRecord(taskRecords(), input.number('task_id'), user)
    if (record.isDone || record.task_code !== input.text('task_code')) refuse('任务已完成')
    if (record.task_code === 'browse' && input.number('browsetime') < 60) refuse('在线时间还不够，再逛一会儿吧')
    payTask(user, record)
  },
}
