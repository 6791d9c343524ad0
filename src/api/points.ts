import { $api } from '@/common/request/request'
import type { PointsTaskRecord } from '@/types/points'

export const getTaskRecords = () =>
  $api.get<PointsTaskRecord[]>({ url: '/v1/rededa.integral.integraltaskrecord/list', shape: 'list' })

/** `task_id` is the id of the user's record. Points are granted for it, so a call is never repeated by itself. */
export const completeTask = (data: { task_id: number; task_code: string; browsetime: number }) =>
  $api.get<unknown>({ url: '/v1/rededa.integral.integraltaskrecord/complete', data })
