import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type {
  PointsLogEntry,
  PointsRankRow,
  PointsTaskRecord,
  PointsTasks,
  SigninCalendar,
  SigninStreak,
} from '@/types/points'

export const getTaskRecords = () =>
  $api.get<PointsTaskRecord[]>({ url: '/v1/rededa.integral.integraltaskrecord/list', shape: 'list' })

/** `task_id` is the id of the user's record. Points are granted for it, so a call is never repeated by itself. */
export const completeTask = (data: { task_id: number; task_code: string; browsetime: number }) =>
  $api.get<unknown>({ url: '/v1/rededa.integral.integraltaskrecord/complete', data })

export const getTasks = () =>
  $api.get<PointsTasks>({
    url: '/v1/rededa.integral.integraltask/list',
    shape: ['daily[]', 'basis[]'],
    data: { limit: 200, sort: 'weigh', order: 'desc' },
  })

export const receiveTask = (task_id: number) =>
  $api.post<unknown>({ url: '/v1/rededa.integral.integraltaskrecord/receive', data: { task_id } })

export const getSigninStreak = () =>
  $api.get<SigninStreak>({ url: '/v1/rededa.user.signin/getSignin', shape: ['signinscore', 'successions'] })

export const signIn = () => $api.post<unknown>({ url: '/v1/rededa.user.signin/dosign' })

export const getSigninCalendar = () =>
  $api.get<SigninCalendar>({ url: '/v1/vururada/signin/getSignin', shape: ['signinscore', 'successions', 'list[]'] })

export const signInCalendar = () => $api.post<unknown>({ url: '/v1/vururada/signin/dosign' })

/** Pays for a day that was missed, so a call is never repeated by itself. */
export const makeUpSignin = (date: string) => $api.get<unknown>({ url: '/v1/vururada/signin/fillup', data: { date } })

export const getPointsLog = (page: number) =>
  $api.post<PagedResult<PointsLogEntry>>({ url: '/v1/rededa/user/user/scoreLog', shape: 'page', data: { page } })

export const getPointsRanking = () => $api.post<PointsRankRow[]>({ url: '/v1/rededa.user.signin/rank', shape: 'list' })
