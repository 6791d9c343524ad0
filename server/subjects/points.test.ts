// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { LotteryPrize } from '../../src/types/lottery'
import type { PointsTask } from '../../src/types/points'
import { readTexts } from '../base/texts'
import { DAY, now } from '../base/time'
import { accounts } from '../records/account'
import { coupons } from '../records/coupon'
import { mergeAccounts } from '../records/account-merge'
import { closeAccount } from '../records/login'
import { changePoints } from '../records/points'
import { reviews } from '../records/review'
import { chenmo, here, logIn, register, send, token } from '../test-world'

/**
 * Belongs to `chenmo`, the second account, and is renewed before each test.
 */
let otherToken = ''
/** Sets the clock to a moment in Chinese time. */
const setTime = (moment: string) => vi.setSystemTime(new Date(`${moment}+08:00`))

beforeEach(async () => {
  // Only `Date` is faked, so promises and timers keep running for real while `setTime` moves the
  // clock.
  vi.useFakeTimers({ toFake: ['Date'] })
  otherToken = await logIn(chenmo)
})
afterEach(() => vi.useRealTimers())

const streak = async () => (await send('GET', 'v1/rededa.user.signin/getSignin', {}, otherToken)).data
const calendar = async () => (await send('GET', 'v1/vururada/signin/getSignin', {}, otherToken)).data
const signIn = () => send('POST', 'v1/rededa.user.signin/dosign', {}, otherToken)
const makeUp = (date: string) => send('GET', 'v1/vururada/signin/fillup', { date }, otherToken)

/** Returns the log of points, newest first. Its changes always add up to the user's points. */
async function log(user = otherToken) {
  // The limit is meant to fit the whole log on one page, because the sum below matches only if no
  // change is missing.
  const { data } = await send('POST', 'v1/rededa/user/user/scoreLog', { limit: 100 }, user)
  const rows: { memo: string; score: number }[] = data.data
  const { user_score } = (await send('GET', 'v1/vururada/signin/getSignin', {}, user)).data
  expect(rows.reduce((sum, { score }) => sum + score, 0)).toBe(user_score)
  return rows.map(({ memo, score }) => `${memo} ${score}`)
}

it('signs in once a day by Chinese time, from either page', async () => {
  setTime('2027-03-01T00:01')
  // Both pages sign in at the same time. Exactly one may succeed, no matter which, so the codes
  // are sorted.
  const answers = await Promise.all([signIn(), send('POST', 'v1/vururada/signin/dosign', {}, otherToken)])
  expect(answers.map(({ code }) => code).sort()).toEqual([0, 1])
  expect(await streak()).toMatchObject({ signin: true, successions: 1 })
  setTime('2027-03-01T23:59')
  expect(await signIn()).toMatchObject({ code: 0, msg: '今天已经签到过了，明天再来吧' })

  // In UTC this is still 16:01 on 1 March, the same day as the refused attempt before. Counting
  // days by UTC would therefore refuse this sign-in too.
  setTime('2027-03-02T00:01')
  expect(await calendar()).toMatchObject({ signin: false, successions: 1, date: '2027-03-02' })
  await signIn()
  expect(await calendar()).toMatchObject({ signin: true, successions: 2 })
  expect((await log()).slice(0, 2)).toEqual(['每日签到 10', '每日签到 10'])

  // 3 March was missed, so neither today nor yesterday has a sign-in and the streak falls to 0.
  setTime('2027-03-04T08:00')
  expect(await streak()).toMatchObject({ signin: false, successions: 0 })
})

it('pays the right points for each day in a row', async () => {
  for (const day of [1, 2, 3, 4, 5, 6, 7, 8, 9]) {
    setTime(`2027-03-0${day}T08:00`)
    await signIn()
  }
  // The log is newest first, so the scores read from right to left: 10 for days 1 to 3, 15 for
  // days 4 and 5, 20 for day 6, 50 for day 7, then 20 a day.
  expect((await log()).slice(0, 9)).toEqual([20, 20, 50, 20, 15, 15, 10, 10, 10].map((score) => `每日签到 ${score}`))
})

it('signs in for missed days only, once each, and extends the streak', async () => {
  setTime('2027-03-01T08:00')
  await signIn()
  setTime('2027-03-03T08:00')
  await signIn()
  const points = (await calendar()).user_score
  // In turn: today, a future day, a day already signed in, a day that doesn't exist, and no day at
  // all.
  for (const date of ['2027-03-03', '2027-03-04', '2027-03-01', '2027-02-30', '']) {
    expect(await makeUp(date), date).toMatchObject({ code: 0 })
  }
  // The refused attempts must not have cost anything.
  expect((await calendar()).user_score).toBe(points)

  // The second request finds the day already filled, so the user is charged once.
  expect((await Promise.all([makeUp('2027-03-02'), makeUp('2027-03-02')])).map(({ code }) => code)).toEqual([1, 0])
  // 2 March closes the gap between the 1st and the 3rd, which takes the streak from 1 straight to
  // 3.
  expect(await calendar()).toMatchObject({ successions: 3, user_score: points - 30 })
  expect((await log())[0]).toBe('补签2027-03-02 -30')
})

it('refuses to spend more points than the user has', async () => {
  // A made-up day costs 30 points, so 10 leave the user 20 short. A draw costs 20 and is out of
  // reach as well.
  here(() => Object.assign(accounts()[1]!, { score: 10 }))
  expect(await makeUp('2026-12-02')).toMatchObject({ msg: '积分不足，还差20积分' })
  expect(await send('GET', 'v1/rededa/lottery/prize/beginLottery', {}, otherToken)).toMatchObject({ code: 0 })
  expect((await calendar()).user_score).toBe(10)
  // A refused draw must leave no entry among the user's draws either.
  expect((await send('GET', 'v1/rededa/lottery/record/index', {}, otherToken)).data.total).toBe(0)
})

it('pays a task once it is received and done, up to its daily limit', async () => {
  // Fetches the list anew on each call, so every check sees the server's current state of the
  // task.
  const task = async (code: string): Promise<PointsTask> => {
    const { data } = await send(
      'GET',
      'v1/rededa.integral.integraltask/list',
      { limit: 200, sort: '', order: '' },
      otherToken,
    )
    return [...data.daily, ...data.basis].find(({ task_code }) => task_code === code)
  }
  const receive = async (code: string) =>
    send('POST', 'v1/rededa.integral.integraltaskrecord/receive', { task_id: (await task(code)).id }, otherToken)
  const look = (aid: number) => send('POST', 'v1/rededa/kejcrmuser/addgoodsstorehistory', { aid }, otherToken)

  // Returning users can do daily tasks like all others.
  here(() => (accounts()[1]!.isReturning = true))
  setTime('2027-03-01T23:00')
  // No task has been received yet, so the look is stored but pays nothing: the answer is a plain
  // text without `integral`.
  expect((await look(1)).data).toBe('操作成功')
  for (const time of [1, 2, 3]) {
    // Receiving twice in one round must not count twice. `historyNum` stays at the number of
    // finished rounds until the look completes this one.
    await receive('browseGood')
    await receive('browseGood')
    expect(await task('browseGood')).toMatchObject({ taskIsComplete: 1, historyNum: time - 1 })
    expect((await look(1)).data).toMatchObject({ integral: 5 })
    // Once the round is paid, another look at the same goods brings nothing until the task is
    // received again.
    expect((await look(1)).data).toBe('已存在')
  }
  // Three rounds reach the daily limit. The state is then 2, done, instead of 1, received, and the
  // task can't be received again.
  expect(await task('browseGood')).toMatchObject({ taskIsComplete: 2, historyNum: 3 })
  expect(await receive('browseGood')).toMatchObject({ code: 0 })
  // Only 70 minutes have passed, but it is a new day in China, so the task starts again from 0.
  setTime('2027-03-02T00:10')
  expect(await task('browseGood')).toMatchObject({ taskIsComplete: 0, historyNum: 0 })

  here(() => (accounts()[1]!.isReturning = false))

  // A task is completed as soon as its condition is met, or at once if it was met before.
  await receive('bindWeChat')
  expect(await task('bindWeChat')).toMatchObject({ taskIsComplete: 1 })
  here(() => (accounts()[1]!.officialAccount = true))
  expect(await task('bindWeChat')).toMatchObject({ taskIsComplete: 2 })
  const comment = (daysAgo: number, user_id = 2) =>
    here(() => reviews().push({ ...reviews()[0]!, user_id, createtime: now() - daysAgo * DAY }))
  // Neither the user's own review from yesterday nor today's review by user 1 completes the task.
  // Only the user's own review of today, added below, does.
  comment(1)
  comment(0, 1)
  await receive('commentOrder')
  expect(await task('commentOrder')).toMatchObject({ taskIsComplete: 1 })
  comment(0)
  expect(await task('commentOrder')).toMatchObject({ taskIsComplete: 2 })
  expect((await log()).slice(0, 2)).toEqual(['完成任务：评价一笔订单 30', '完成任务：绑定微信提醒 30'])
})

// `score` is what the kept account has before the merge, and `taken` what the merge takes back.
// Both accounts are paid 20 for sharing, so one payment is a duplicate. With 100 points all 20 are
// taken, with 15 only those 15.
it.each([
  ['', 100, 20],
  [', after the points were spent', 15, 15],
])('pays only for completed tasks, and takes back duplicates when accounts are merged%s', async (_, score, taken) => {
  const receive = (task_id: number, user: string) =>
    send('POST', 'v1/rededa.integral.integraltaskrecord/receive', { task_id }, user)
  // Completing takes the id of the open record, not that of the task, so the record is looked up
  // first. If none is open, `task_id` is undefined.
  const complete = async (id: number, task_code: string, user: string) => {
    const { data } = await send('GET', 'v1/rededa.integral.integraltaskrecord/list', {}, user)
    const task_id = data.find((record: { task_id: number }) => record.task_id === id)?.id
    return send('GET', 'v1/rededa.integral.integraltaskrecord/complete', { task_id, task_code, browsetime: 1 }, user)
  }
  for (const user of [token, otherToken]) {
    await send('POST', 'v1/rededa.user.signin/dosign', {}, user)
    for (const id of [1, 2, 3, 4, 7]) await receive(id, user)
    // A `browsetime` of 1 is too short for the first task, and the app can't report the other
    // three as done by itself.
    const refused = [await complete(1, 'browse', user), await complete(3, 'browseGood', user)]
    refused.push(await complete(4, 'commentOrder', user), await complete(7, 'bindWeChat', user))
    expect(refused.map(({ code }) => code)).toEqual([0, 0, 0, 0])
    // The first call closes the open record, so the second finds none and is refused.
    expect([await complete(2, 'share', user), await complete(2, 'share', user)]).toMatchObject([
      { code: 1 },
      { code: 0 },
    ])
  }

  here(() => {
    const [keptAccount, closedAccount] = accounts()
    // The points are set through `changePoints` so that the change is logged. Assigning `score`
    // directly would break the sum that `log` checks.
    changePoints(keptAccount!, score - keptAccount!.score, '抽奖')
    changePoints(closedAccount!, -closedAccount!.score, '抽奖')
  })
  // The question asked before merging must already name the amount that the merge will take.
  const { data: question } = await send('POST', 'v1/rededa/login/validateOtherAccount', { mobile: chenmo.account })
  expect(question.msg).toContain(`将扣除${taken}积分`)
  here(() => mergeAccounts(accounts()[0]!, accounts()[1]!, ''))
  const tasks = await send('GET', 'v1/rededa.integral.integraltask/list', { limit: 200, sort: '', order: '' })
  // 65 is 15 for the first user's fourth day in a row, 10 for the other's first day, and 20 for
  // each share. The points taken back don't lower it, while the duplicate share counts once in
  // `historyNum`.
  expect(tasks.data).toMatchObject({ integral: 65, daily: [{}, {}, { task_code: 'share', historyNum: 1 }, {}] })
  expect((await send('GET', 'v1/rededa.user.signin/getSignin')).data).toMatchObject({ signin: true, successions: 4 })
  const entries = await log(token)
  // Both payments stay in the log, and the amount taken back is an entry of its own.
  expect(entries.filter((row) => row === '完成任务：分享给微信好友 20')).toHaveLength(2)
  expect(entries).toContain(`账号合并，重复的任务：分享给微信好友 -${taken}`)
})

it('remembers the tasks that a user has done with a closed account', async () => {
  const mobile = '13611112222'
  const states = async (user: string) => {
    const all = { limit: 200, sort: '', order: '' }
    const { data } = await send('GET', 'v1/rededa.integral.integraltask/list', all, user)
    return data.basis.map(({ taskIsComplete }: PointsTask) => taskIsComplete)
  }
  const { token: first } = await register(mobile)
  // Accounts are added at the end, so the last one is the one just registered.
  const account = here(() => accounts().at(-1)!)
  account.officialAccount = true
  // Task 7 is bindWeChat. Its condition is already met, so receiving it completes it at once.
  await send('POST', 'v1/rededa.integral.integraltaskrecord/receive', { task_id: 7 }, first)
  expect(await states(first)).toEqual([0, 0, 2])
  here(() => closeAccount(account))
  // The new account has received nothing itself, so the 2 can only come from the closed account
  // with the same number.
  expect(await states((await register(mobile)).token)).toEqual([0, 0, 2])
})

it('draws by the chances in the rules, charges the user and grants the prize', async () => {
  const { content } = readTexts('rules').find(({ id }) => id === 39)!
  const lottery = await send('GET', 'v1/rededa/lottery/prize/index', { sort: 'weigh', order: 'desc' })
  const prizes: LotteryPrize[] = lottery.data.prize
  expect(prizes.reduce((sum, { probability }) => sum + probability, 0)).toBe(100)
  let sum = 0
  for (const { id, title, type, probability } of prizes) {
    // Tags and the space around them shrink to one space, so title and chance stand side by side
    // even if they are in separate elements.
    expect(content.replace(/(\s*<[^>]+>\s*)+/g, ' ')).toContain(` ${title} ${probability}% `)
    // The chances lie end to end from 0 to 100, and this picks a point just inside the current
    // prize's share. If the earlier prizes add up to 30, the draw gets 0.301.
    vi.spyOn(Math, 'random').mockReturnValue((sum + 0.1) / 100)
    sum += probability
    const { data } = await send('GET', 'v1/rededa/lottery/prize/beginLottery')
    expect(data).toEqual({ id, title, type, probability })
  }
  const { data } = await send('GET', 'v1/rededa/lottery/record/index')
  expect(data.data[0]).toMatchObject({ title: prizes.at(-1)!.title })
  here(() => expect(coupons()[0]).toMatchObject({ user_id: 1, price: '20.00', status: 0 }))
  const user = await logIn({ account: '13800138000', password: 'maomao2026' })
  // The two newest entries are from the last draw. The charge comes before the prize, so the prize
  // is on top.
  expect((await log(user)).slice(0, 2)).toEqual(['抽奖获得50积分 50', '幸运大抽奖 -20'])
})
