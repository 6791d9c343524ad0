/*
 * Keeps the history of services that users have looked at, with one entry a day for each user and
 * service. A visit is stored first and then reported to the points task, whose answer may replace
 * the usual reply. The list, the counter and the deletion all work on the same stored visits,
 * limited to one user.
 */
import type { FootprintEntry } from '../../src/types/favourites'
import { timeFormat } from '../../src/common/time'
import { nextId, paged, refuse } from '../base/call'
import { retainOnly } from '../base/rows'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import type { Routes } from '../records/call'
import { findListedGoods } from '../records/catalogue'
import { completeTask } from '../records/points-task'
import type { Counter } from '../records/statistics'

interface Visit {
  id: number
  user_id: number
  goods_id: number
  /** In seconds. */
  createtime: number
}

/** The services that the first user has looked at, with the number of days since then. */
const seededVisits: [days: number, goods: number[]][] = [
  [0, [1, 15, 3, 26]],
  [1, [11, 12]],
  [2, [17, 39, 19, 34, 30]],
  [5, [22, 21, 38]],
  [9, [31, 32, 23, 27, 28, 9, 10]],
]

/**
 * Subtracting `at` puts the services of one day a second apart, so they sort in the order written
 * above: today's 1, 15, 3 and 26 get now, now - 1, now - 2 and now - 3.
 */
const visits = state((): Visit[] =>
  seededVisits
    .flatMap(([days, goods]) =>
      goods.map((goods_id, at) => ({
        goods_id,
        createtime: now() - days * DAY - at,
      })),
    )
    .map((visit, at) => ({ id: at + 1, user_id: 1, ...visit })),
)

const visitsOf = (userId: number) => visits().filter(({ user_id }) => user_id === userId)

/** Records a visit, only once a day for each service. Returns whether it is the first one of the day. */
function recordVisit(visit: Omit<Visit, 'id' | 'createtime'>): boolean {
  const today = timeFormat()
  const knownVisit = visitsOf(visit.user_id).find(
    ({ goods_id, createtime }) => goods_id === visit.goods_id && timeFormat(createtime) === today,
  )
  // `visitsOf` returns a new array but the same objects, so this changes the stored visit and
  // moves it to the top of the list.
  if (knownVisit) knownVisit.createtime = now()
  else visits().push({ id: nextId(), ...visit, createtime: now() })
  return !knownVisit
}

export const counters: Counter = ({ id }) => ({ dynamic: { footprint: visitsOf(id).length } })

export const routes: Routes = {
  'POST /v1/rededa/kejcrmuser/addgoodsstorehistory': ({ user, input }) => {
    const goods_id = input.number('aid')
    if (!findListedGoods(goods_id)) refuse('该服务不存在')
    const isFirst = recordVisit({ user_id: user.id, goods_id })
    // The task is reported for repeated visits too. The plain texts are used only when it returns
    // null or undefined.
    return completeTask(user, 'browseGood') ?? (isFirst ? '操作成功' : '已存在')
  },
  'GET /v1/rededa/kejcrmuser/getgoodsstorehistory': ({ user, input }) => {
    // Sorting in place is harmless to the stored order, because `visitsOf` has made a new array.
    const newestFirst = visitsOf(user.id).sort((one, other) => other.createtime - one.createtime)
    const entries = newestFirst.map(({ id, goods_id, createtime }): FootprintEntry => ({
      id,
      createtime,
      followArr: findListedGoods(goods_id),
    }))
    return paged(entries, input, 15)
  },
  'POST /v1/rededa/kejcrmuser/deletegoodsstorehistory': ({ user, input }) => {
    const ids = input.list('id')
    // Rows of other users are kept whatever ids are sent. The ids arrive as text, hence the
    // conversion.
    retainOnly(visits(), ({ id, user_id }) => user_id !== user.id || !ids.includes(String(id)))
  },
}
