/*
 * Covers what a user can do about the visits of an order: move them, answer a sitter's proposal,
 * request another sitter and confirm served visits. The tests use seeded orders whose visits lie
 * relative to today, so days are computed with `dayFromNow`. A moved visit is first kept as a
 * pending change in the list and takes effect once it is confirmed there. Several tests let the
 * server's state change behind an open page, to see how the page handles outdated data.
 */
import type { Page, Route } from '@playwright/test'
import { dayFromNow } from '../server/base/time.ts'
import { setServerTime, expect, logIn, tapDays, test } from './world.ts'

/** An order with two served visits. The next ones are today, tomorrow and the day after. */
const ORDER = 24
/** An order whose sitter proposes other times for the visits in two, three and four days. */
const PROPOSED = 25
/** An accepted order of a service with which other sitters have served the user. */
const ACCEPTED = 11

const panel = (page: Page, name: string) => page.getByRole('dialog', { name })

/**
 * `logIn` has to come first, because its script stores the session when the next page loads.
 */
async function openVisits(page: Page) {
  await logIn(page)
  await page.goto(`/pages/petservices/servicesorder/chedulelist?id=${ORDER}&state=3`)
}

/**
 * Needs the dialog for moving a visit to be open. `tapDays` turns the calendar by one month at
 * most, so the day must be in the month shown or a neighbouring one.
 */
async function chooseDay(page: Page, day: string) {
  await page.getByRole('button', { name: '上门日期' }).tap()
  await tapDays(page, day)
  await panel(page, '选择上门日期').getByRole('button', { name: '确定' }).tap()
}

/**
 * Expects the list of times to be open already; the callers tap 上门时段 before.
 */
async function pickEvening(page: Page) {
  const times = panel(page, '上门时段')
  await times.getByText('18:00-20:00').tap()
  await times.getByRole('button', { name: '确认' }).tap()
}

test('visits are moved after the user has saved the changes', async ({ page }) => {
  await openVisits(page)
  // Matches the day at the start of a row. A pending change is shown further on in the row, so the
  // row is still found under its old day, and under the new day only after saving.
  const rowOf = (day: string) => page.getByRole('button', { name: new RegExp(`^${day}`) })
  await rowOf(dayFromNow(1)).tap()
  const move = panel(page, '修改上门时间')
  await move.getByRole('button', { name: '确定' }).tap()
  await expect(move.getByRole('alert')).toHaveText('与初始时间相同，无需修改')

  // The order has visits up to the day after tomorrow, so the fifth day from now is free.
  const freeDay = dayFromNow(5)
  await chooseDay(page, freeDay)
  await move.getByRole('button', { name: '上门时段' }).tap()
  await pickEvening(page)
  await move.getByRole('button', { name: '确定' }).tap()
  await expect(rowOf(dayFromNow(1))).toContainText(`变更为：${freeDay} 18:00-20:00`)

  // The reload discards what the page holds in memory, so the change confirmed next must have
  // outlived it.
  await page.reload()
  await page.getByRole('button', { name: '确认' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('已修改')).toBeVisible()

  await page.goto(`/pages/petservices/servicesorder/chedulelist?id=${ORDER}&state=3`)
  await expect(rowOf(freeDay)).toContainText('18:00-20:00')
})

test('a visit can’t be moved once the sitter is on the way', async ({ page }) => {
  await logIn(page)
  await page.goto(`/pages/petservices/servicesorder/chedulelist?id=${ACCEPTED}&state=3`)
  const row = page.locator('.van-cell', { hasText: dayFromNow(4) }).first()
  await row.tap()
  const move = panel(page, '修改上门时间')
  await move.getByRole('button', { name: '上门时段' }).tap()
  await pickEvening(page)
  await move.getByRole('button', { name: '确定' }).tap()
  await expect(row).toContainText('变更为')

  // The app stores the token as JSON, so it is parsed before it goes into the header.
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!) as string)
  const data = { order_id: ACCEPTED, applyType: 1 }
  // Posted directly rather than through the app, so the list stays open with its pending change.
  await page.request.post('/api/v1/rededa.store.order.order/redelivery', { data, headers: { token } })
  // Each call moves the order on. Waiting for the row's text keeps the steps apart, and shows that
  // the open list updates without a reload.
  for (const state of ['待服务', '即将上门']) {
    await page.request.post('/stand-in/hurry')
    await expect(row).toContainText(state)
  }
  await page.getByRole('button', { name: '确认' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('有服务已经开始，不能再修改时间')).toBeVisible()
  await expect(page.getByText('已修改')).toHaveCount(0)
})

test('visits can’t be moved to a time that has passed', async ({ page }) => {
  // Without an offset the string means local time. The browser's clock and the server's `Date`
  // header get the same moment, and both are set before the first page loads.
  const evening = `${dayFromNow(0)}T21:10:00`
  await page.clock.setFixedTime(evening)
  await setServerTime(page, () => Date.parse(evening))
  await openVisits(page)
  await page.getByRole('button', { name: dayFromNow(1) }).tap()
  await chooseDay(page, dayFromNow(0))
  const move = panel(page, '修改上门时间')
  const time = move.getByRole('button', { name: '上门时段' })
  // The last slot used here, 18:00-20:00, is over at 21:10, so moving tomorrow's visit to today
  // clears its time.
  await expect(time).toContainText('请重新选择')
  await time.tap()
  await expect(move.getByRole('alert')).toHaveText('今天已经不能预约，请选择其他日期')
  await move.getByRole('button', { name: '确定' }).tap()
  await expect(move.getByRole('alert')).toHaveText('请选择上门时间')
})

test('the user accepts some of the times that a sitter proposes, and can still answer the others', async ({ page }) => {
  await logIn(page)
  const address = `/pages/user/editorder/editchedule?id=${PROPOSED}`
  await page.goto(address)
  // Of the proposed visits in two, three and four days only the middle one is answered, which
  // leads to the second question below.
  await page.getByRole('button', { name: dayFromNow(3) }).tap()
  await page.getByRole('checkbox', { name: '18:00-20:00' }).tap()
  await page.getByRole('button', { name: '确定修改' }).tap()
  await panel(page, '提示').getByRole('button', { name: '确定' }).tap()
  // Both questions have the same title. Waiting for this text keeps the next tap from hitting the
  // first one.
  await expect(panel(page, '提示')).toContainText('部分日期未修改，是否只修改已选日期')
  await panel(page, '提示').getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL(`/pages/petservices/servicesorder/details?id=${PROPOSED}`)

  await page.goto(address)
  await expect(page.getByRole('button', { name: dayFromNow(3) })).toContainText('18:00-20:00')
  await page.getByRole('button', { name: '不修改' }).tap()
  await panel(page, '提示').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('操作成功')).toBeVisible()
  await page.goto(address)
  await expect(page.getByText('已拒绝')).toBeVisible()
})

test('a proposal can only be answered in one of two windows', async ({ page, context }) => {
  // Logging in the context rather than a page gives both windows the session.
  await logIn(context)
  const other = await context.newPage()
  // Both windows load the proposal before either answers, so the first one holds outdated data
  // after the refusal in the other.
  for (const each of [page, other]) await each.goto(`/pages/user/editorder/editchedule?id=${PROPOSED}`)
  await page.getByRole('checkbox').first().tap()
  await other.getByRole('button', { name: '不修改' }).tap()
  await panel(other, '提示').getByRole('button', { name: '确定' }).tap()
  await expect(other.getByText('操作成功')).toBeVisible()

  await page.getByRole('button', { name: '确定修改' }).tap()
  for (const question of ['是否修改上门服务时间', '是否只修改已选日期']) {
    await expect(panel(page, '提示')).toContainText(question)
    await panel(page, '提示').getByRole('button', { name: '确定' }).tap()
  }
  await expect(page.getByText('协商已处理')).toBeVisible()
  await expect(page.getByText('已拒绝', { exact: true }).last()).toBeVisible()
  await expect(page.getByRole('button', { name: '确定修改' })).toHaveCount(0)
})

test('another sitter can be requested once, with a reason', async ({ page }) => {
  await logIn(page)
  await page.goto(`/pages/petservices/servicesorder/apply_dispatch?id=${ACCEPTED}`)
  const send = page.getByRole('button', { name: '确认' })
  await send.tap()
  await expect(page.getByRole('alert')).toHaveText('请选择申请更换伴宠师原因')

  await page.getByRole('button', { name: '申请更换伴宠师' }).tap()
  await page.getByRole('button', { name: '其他原因' }).tap()
  await page.getByRole('button', { name: '不派送给谁' }).tap()
  await page.getByRole('checkbox').first().tap()
  await page.getByRole('button', { name: '确定' }).tap()
  const [request] = await Promise.all([page.waitForRequest(/redelivery/), send.tap()])
  // Other fields are ignored. The pattern allows digits alone, so exactly one excluded sitter is
  // sent.
  expect(request.postDataJSON()).toMatchObject({
    applyType: 5,
    priorityuserid: '',
    dispatchuserid: expect.stringMatching(/^\d+$/),
  })
  await expect(page.getByText('已重新派单,请耐心等待')).toBeVisible()
  await expect(send).toBeDisabled()
})

test('after a sitter has withdrawn, the user confirms the served visits', async ({ page }) => {
  await logIn(page)
  // Answers late and with a refusal, without asking the server. It is used once, so the second
  // attempt reaches the server.
  const refuse = async (route: Route) => {
    await new Promise((resolve) => setTimeout(resolve, 1500))
    await route.fulfill({ json: { code: 0, msg: '暂时不能修改' } })
  }
  await page.route(/updateStatus/, refuse, { times: 1 })
  await page.goto(`/pages/petservices/servicesorder/details?id=${ORDER}`)
  const question = panel(page, '请确认伴宠师方圆已服务的日期')
  const served = question.getByRole('switch', { name: dayFromNow(-1) })
  const confirm = question.getByRole('button', { name: '确认' })
  await served.tap()
  await confirm.tap()
  await expect(page.getByText('暂时不能修改')).toBeVisible()
  await expect(served).toBeChecked()

  // The switch is on after the refusal, so this tap turns it off. Yesterday's visit is thus
  // confirmed as not served and returns to 待服务.
  await served.tap()
  await confirm.tap()
  await expect(page.getByText('操作成功')).toBeVisible()
  await page.goto(`/pages/petservices/servicesorder/chedulelist?id=${ORDER}&state=3`)
  await expect(page.getByRole('button', { name: dayFromNow(-1) })).toContainText('待服务')
})
