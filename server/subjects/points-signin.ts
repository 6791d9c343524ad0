/*
 * Records daily sign-ins and pays points for them. Streaks are counted afresh from the records in
 * `signins`, and each new record also updates the totals kept on the account. Both ways of signing
 * in change the points first and add the record afterwards, so a refused charge leaves no sign-in
 * behind. The two sets of endpoints share these functions and records, so signing in through one
 * counts for the other.
 */
import type { PointsRankRow, SigninCalendar, SigninStreak } from '../../src/types/points'
import { platformDay } from '../../src/common/time'
import { refuse } from '../base/call'
import { grouped } from '../base/rows'
import { DAY, isDay, now } from '../base/time'
import { state } from '../base/world'
import { accounts, type Account } from '../records/account'
import type { Call, Needs, Routes } from '../records/call'
import { faceOf, members } from '../records/people'
import { changePoints, earnedPoints, pointsChanges, expiringPoints } from '../records/points'

/** The daily sign-in. Two pages of the app show it, each with endpoints of its own. */

const signinscore = { s1: 10, s2: 10, s3: 10, s4: 15, s5: 15, s6: 20, s7: 50, sn: 20 }
const MAKE_UP_COST = 30

/**
 * Starts user 1 with the three days before today, so the next sign-in is the fourth in a row and
 * pays 15.
 */
const signins = state(() => [3, 2, 1].map((daysAgo) => ({ user_id: 1, createtime: now() - daysAgo * DAY })))

const signinsOf = (user: Account) => signins().filter(({ user_id }) => user_id === user.id)

const daysOf = (user: Account) => new Set(signinsOf(user).map(({ createtime }) => platformDay(createtime)))

/**
 * Returns the days in a row up to today, or up to yesterday if the user hasn't signed in today, with the points for the
 * next one.
 */
function streakOf(user: Account) {
  const days = daysOf(user)
  const signin = days.has(platformDay())
  let successions = 0
  // Without a sign-in today, counting starts one day back. With sign-ins only yesterday and the
  // day before, it finds days 1 and 2, stops at day 3 and gives 2.
  while (days.has(platformDay(now() - (successions + Number(!signin)) * DAY))) successions++
  // After 3 days `s4` gives 15. From 7 days on there is no matching key, such as `s8`, and `sn`
  // gives 20.
  const score = signinscore[`s${successions + 1}` as keyof typeof signinscore] ?? signinscore.sn
  return { signinscore, signin, successions, score }
}

/**
 * The streak is counted after the push so that it includes the new record. A made-up day can join
 * two runs, so the streak may grow by more than one.
 */
function addSignin(user: Account, createtime = now()) {
  signins().push({ user_id: user.id, createtime })
  const { successions } = streakOf(user)
  Object.assign(user, { successions, maxsuccessions: Math.max(successions, Number(user.maxsuccessions)) })
}

function signIn({ user }: Call) {
  // `score` has to be read before the record is added, as it would then be the score for the
  // following day.
  const { signin, score } = streakOf(user)
  if (signin) refuse('今天已经签到过了，明天再来吧')
  changePoints(user, score, '每日签到')
  addSignin(user)
}

/** Signs in for a missed day, which costs points and brings none. */
function makeUp({ user, input }: Call) {
  const date = input.text('date')
  // Days are compared as text, which works because year, month and day come in that order. Today
  // is refused as well.
  if (!isDay(date) || date >= platformDay()) refuse('只能补签过去的日子')
  if (daysOf(user).has(date)) refuse('这一天已经签到过了')
  changePoints(user, -MAKE_UP_COST, `补签${date}`)
  // Noon in China lies well inside the intended day. The division turns milliseconds into the
  // seconds that `createtime` uses.
  addSignin(user, Date.parse(`${date}T12:00+08:00`) / 1000)
}

/** Returns all users, sorted by the points that they have earned, including those that are spent. */
function ranking(): (PointsRankRow & { id: number })[] {
  const changesOf = grouped(pointsChanges(), ({ user_id }) => user_id)
  const total = ({ id }: Account) => changesOf(id).reduce((sum, change) => sum + earnedPoints(change), 0)
  // Members get computed scores, each 12% below the one before: 23417, then 20607. On equal scores
  // they stay ahead of accounts, as the sort is stable.
  return [
    ...members.map((member, at) => ({ ...faceOf(member), id: member.id, score: Math.round(23_417 * 0.88 ** at) })),
    ...accounts().map((user) => ({ ...faceOf(user), id: user.id, score: total(user) })),
  ].sort((one, other) => other.score - one.score)
}

/**
 * Limits only the list. `rankNum` is sought in the whole ranking and can be higher.
 */
const RANKED = 50

export const needs: Needs = { 'GET /v1/vururada/signin/fillup': 'date' }

export const routes: Routes = {
  'GET /v1/rededa.user.signin/getSignin': ({ user }): SigninStreak => {
    const { score: _, ...streak } = streakOf(user)
    return {
      ...streak,
      issignin: user.switches.issignin,
      rankNum: ranking().findIndex(({ id }) => id === user.id) + 1,
      monthExpireScore: expiringPoints(user),
    }
  },
  'POST /v1/rededa.user.signin/dosign': signIn,

  'GET /v1/vururada/signin/getSignin': ({ user }): SigninCalendar => ({
    ...streakOf(user),
    date: platformDay(),
    isfillup: 1,
    fillupscore: MAKE_UP_COST,
    list: signinsOf(user).map(({ createtime }) => ({ createtime })),
    user_score: user.score,
  }),
  'POST /v1/vururada/signin/dosign': signIn,
  'GET /v1/vururada/signin/fillup': makeUp,

  'POST /v1/rededa.user.signin/rank': (): PointsRankRow[] =>
    ranking()
      .slice(0, RANKED)
      .map(({ id: _, ...row }) => row),
}
