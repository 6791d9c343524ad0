/*
 * Opens two kinds of visit report as a logged-in user and follows the button from each to its
 * review. The first test moves between the visits of an order, plays and closes a video, and
 * confirms the order on the way to the review form. The second reads the report of a transport
 * that leads to a review which can be edited.
 */
import { expect, logIn, test } from './world.ts'

test('each visit has a report, which links to the review once the service is confirmed', async ({ page, faults }) => {
  await logIn(page)
  // The order has three visits, all of them served.
  await page.goto('/pages/petservices/servicereport/servicereport?id=21')
  const visit = page.locator('.order-data-select')
  const words = page.locator('.report-words')
  // The words and the day are read once, before the dialog opens, as the baseline for the
  // comparisons below.
  const newest = (await words.textContent()) ?? ''
  const day = (await visit.textContent()) ?? ''

  await visit.tap()
  const choices = page.getByRole('dialog', { name: '服务时间' }).getByRole('button', { name: /已服务/ })
  await expect(choices).toHaveCount(3)
  // The report opens on the last entry of the list, so tapping the first one has to change both
  // the day and the words.
  await expect(choices.last()).toHaveText(day)
  await choices.first().tap()
  await expect(words).not.toHaveText(newest)
  await expect(visit).not.toHaveText(day)

  await page.getByRole('button', { name: '播放视频' }).tap()
  await expect(page.locator('video')).toHaveJSProperty('error', null)
  await page.getByRole('button', { name: '关闭' }).tap()
  await expect(page.locator('video')).toHaveCount(0)

  await page.getByRole('button', { name: '前往评价' }).tap()
  await page.getByRole('button', { name: '确认订单' }).tap()
  await expect(page.getByRole('button', { name: '发布评论' })).toBeVisible()
  // The order was confirmed on the first way through, so the second tap has to reach the form
  // without that question.
  await page.goBack()
  await page.getByRole('button', { name: '前往评价' }).tap()
  await expect(page.getByRole('button', { name: '发布评论' })).toBeVisible()
  expect(faults).toEqual([])
})

test('the report of a transport shows the arrival of the pet, and links to the user’s review', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicereport/transport_servicereport?id=34')
  await expect(page.getByText('服务时间：')).toBeVisible()
  await expect(page.getByRole('heading', { level: 2 })).toHaveText(['服务交接', '宠物已送到'])
  await page.getByRole('button', { name: '前往评价' }).tap()
  await expect(page).toHaveURL(/transport_comment/)
  await expect(page.getByRole('button', { name: '编辑评论' })).toBeVisible()
})
