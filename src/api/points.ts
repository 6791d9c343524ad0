/*
 * Requests for points: tasks, signing in, the log and the ranking. Signing in has two separate
 * groups of calls: the streak goes with `signIn` under `rededa.user.signin`, and the calendar goes
 * with `signInCalendar` and `makeUpSignin` under `vururada/signin`. Keep a page to the calls of
 * one group.
 */
import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import {
  PointsLogEntry,
  PointsRankRow,
  PointsTaskRecord,
  PointsTasks,
  SigninCalendar,
  SigninStreak,
} from '@/types/points'
import { list, orEmpty } from '@/types/reader'

export const getTaskRecords = () =>
  $api.get({ url: '/v1/rededa.integral.integraltaskrecord/list', reads: list(PointsTaskRecord) })

/** Completes a task and earns its points. Must not be retried automatically. `task_id` is a `PointsTaskRecord`'s id. */
export const completeTask = (data: { task_id: number; task_code: string; browsetime: number }) =>
  $api.get({ url: '/v1/rededa.integral.integraltaskrecord/complete', data })

export const getTasks = () =>
  $api.get({
    url: '/v1/rededa.integral.integraltask/list',
    reads: orEmpty(PointsTasks),
    data: { limit: 200, sort: 'weigh', order: 'desc' },
  })

/**
 * `completeTask` sends a `task_id` as well, but there it is the id of a `PointsTaskRecord`.
 */
export const acceptTask = (task_id: number) =>
  $api.post({ url: '/v1/rededa.integral.integraltaskrecord/receive', data: { task_id } })

export const getSigninStreak = () => $api.get({ url: '/v1/rededa.user.signin/getSignin', reads: SigninStreak })

export const signIn = () => $api.post({ url: '/v1/rededa.user.signin/dosign' })

export const getSigninCalendar = () => $api.get({ url: '/v1/vururada/signin/getSignin', reads: SigninCalendar })

export const signInCalendar = () => $api.post({ url: '/v1/vururada/signin/dosign' })

/** Makes up for a missed day, which costs points. Must not be retried automatically. */
export const makeUpSignin = (date: string) => $api.get({ url: '/v1/vururada/signin/fillup', data: { date } })

/**
 * `AccountApiPaths.scoreLog` holds the same path, so a change of address concerns both places.
 */
export const getPointsLog = (page: number) =>
  $api.post({ url: '/v1/rededa/user/user/scoreLog', reads: paged(PointsLogEntry), data: { page } })

/**
 * The method is part of the route: `routes.test.ts` looks up "POST" together with the path.
 */
export const getPointsRanking = () => $api.post({ url: '/v1/rededa.user.signin/rank', reads: list(PointsRankRow) })
