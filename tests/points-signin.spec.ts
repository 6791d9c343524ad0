/*
 * Earns and spends points by signing in, completing tasks and making up for missed days, and
 * compares the shown total after the steps. The totals build on each other, so an added or moved
 * step changes the numbers that follow. Some responses are replaced for a while, and the
 * replacements are removed before the real data is needed again.
 */
import type { Page } from '@playwright/test'
import { changeResponse, expect, logIn, people, test } from './world.ts'

/**
 * `exact` matters for names given as text: "签到" must not also match "已签到". It has no effect on
 * patterns.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).tap()
const toast = (page: Page, text: string) => expect(page.getByRole('status').getByText(text)).toBeVisible()

/** Expects the user's points on the points page. */
const points = (page: Page, score: number) =>
  expect(page.getByRole('button', { name: '我的积分' })).toHaveText(`我的积分${score}`)

test('a new user signs in, completes tasks and earns points once for each', async ({ page, context, faults }) => {
  await logIn(context, people.chenmo)
  // Signing in earns points even if the tasks fail to load.
  await changeResponse(page, 'rededa.integral.integraltask/list', () => null)
  // Opening the page is enough to sign in, with no tap on a button.
  await page.goto('/pages/user/signin/index')
  await toast(page, '签到成功')
  await points(page, 90)
  // The tasks load again from here on, and the reload fetches them.
  await page.unrouteAll({ behavior: 'wait' })
  await page.reload()
  await tap(page, '已签到')
  await toast(page, '已签到')

  await tap(page, '看一项上门服务 领取任务')
  await expect(page).toHaveURL(/pages\/index$/)
  // The task is completed by opening a service, and brings 90 + 5 = 95 points.
  await page.goto('/pages/petservices/product/goods?id=1')
  await toast(page, '任务完成 积分+5')
  await page.goto('/pages/user/signin/index')
  await points(page, 95)
  await expect(page.getByText('（1/3）')).toBeVisible()

  // A sharing task is completed once a friend has received the link.
  const toFriend = () => page.getByRole('dialog').getByRole('button', { name: '微信好友' }).tap()
  await tap(page, '分享给微信好友 领取任务')
  await toFriend()
  await tap(page, '取消分享')
  // The cancelled sharing has left the task accepted but open, so its button now has another
  // label, and no points were added.
  await tap(page, '分享给微信好友 去完成')
  await toFriend()
  await tap(page, '发送')
  await toast(page, '任务完成 积分+20')
  // 95 + 20 = 115, credited once although the sharing was started twice.
  await points(page, 115)
  await tap(page, '分享给微信好友 已完成')
  await toast(page, '该任务已完成')

  await tap(page, '在线满 60 秒 领取任务')
  await toast(page, '时长不足，请继续完成任务')
  // Sets the stored online time to the required 60 seconds, so that the test needn't wait for
  // them.
  await page.evaluate(() => localStorage.setItem('onlinetime', '60'))
  await tap(page, '在线满 60 秒 去完成')
  await expect(page.getByRole('status').getByText('任务完成', { exact: true })).toBeVisible()
  // 115 + 10 = 125.
  await points(page, 125)

  // The user has written a comment today, so the task is done at once and has no open record.
  await changeResponse(page, 'rededa.integral.integraltaskrecord/list', () => [])
  await changeResponse(page, 'getUserInfo', (known) => ({
    ...known,
    userinfo: { ...Object(known.userinfo), score: 155 },
  }))
  await tap(page, '评价一笔订单 领取任务')
  // The 155 comes from the replaced user data, so the page has to fetch the user again after the
  // task instead of adding up points itself.
  await points(page, 155)
  await page.unrouteAll({ behavior: 'wait' })

  await tap(page, /^我的积分/)
  await expect(page.getByRole('listitem').first()).toContainText('完成任务：在线满 60 秒')
  expect(faults).toEqual([])
})

test('missed sign-ins can be made up for, and the log contains all changes of the points', async ({
  page,
  context,
  faults,
}) => {
  await logIn(context)
  await page.goto('/pages/user/signin/signin')
  await expect(page.getByText('今天签到可获得15积分')).toBeVisible()
  // Both tabs belong to one context and share the login, while the first one keeps showing the
  // state from before the sign-in.
  const other = await context.newPage()
  await other.goto('/pages/user/signin/signin')
  await tap(other, '签到')
  await expect(other.getByText('赠送的15积分已发到您的账户中')).toBeVisible()
  await other.close()

  // This window hasn't loaded yet that the other one has signed in.
  await tap(page, '签到')
  await toast(page, '今天已经签到过了')
  await expect(page.getByText('已经连续签到4天')).toBeVisible()

  // Turns to another month first, so that the 9th is a missed day whatever today's date is. The
  // message below leaves year and month open for the same reason.
  await page.locator('.van-calendar__header-action').first().tap()
  await page.getByRole('gridcell', { name: '9', exact: true }).tap()
  await tap(page, '取消')
  // The first attempt was cancelled, so the day must still be free and carry its plain name.
  await page.getByRole('gridcell', { name: '9', exact: true }).tap()
  await tap(page, '确定')
  await expect(page.getByText(/补签\d{4}-\d\d-09日成功，本次扣除30积分/)).toBeVisible()
  await tap(page, '我知道了')
  // The name of the day has changed with its state, and another tap must not deduct points again.
  await page.getByRole('gridcell', { name: '9 已签', exact: true }).tap()
  await toast(page, '这一天已签到')

  await tap(page, '积分记录')
  // The total includes both changes: 1260 + 15 for today − 30 for the missed day = 1245.
  await expect(page.getByText('我的积分1245')).toBeVisible()
  await expect(page.getByRole('listitem').first()).toContainText('-30')
  await tap(page, /积分排行榜/)
  await expect(page.getByText('排名:5')).toBeVisible()
  expect(faults).toEqual([])
})
