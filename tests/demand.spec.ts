/*
 * Takes one demand through its whole form, from the first refusal to the payment page. Publishing
 * is tried several times on the way, and each refusal must name the next thing to put right and
 * leave the input alone. The upload and the order request are made to fail first and then let
 * through, and a reload in between checks that the draft is restored, voice note included.
 */
import { findBrowser } from './browser.mjs'
import { expect, givenOf, logIn, test } from './world.ts'

// The browser gets a fake microphone stream and grants access without asking, so recording works
// on a machine with no sound hardware.
test.use({
  permissions: ['microphone'],
  launchOptions: {
    executablePath: findBrowser(),
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
})

test('a demand is filled in and paid, and refusals keep the input', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/service/push')
  const publish = page.getByRole('button', { name: '确认发布' })
  const alert = page.getByRole('alert')
  const row = (title: string) => page.locator('.van-cell', { hasText: title })

  await row('服务').tap()
  await expect(alert).toHaveText('请先选择分类')
  await row('分类').tap()
  await page.getByRole('button', { name: '遛狗陪伴' }).tap()
  await row('服务').tap()
  await page.getByRole('button', { name: '上门遛狗', exact: true }).tap()
  await publish.tap()
  await expect(alert).toHaveText('请输入具体需求')
  await page.getByPlaceholder('请输入您的具体需求').fill('下楼走半小时')

  // The demand can't be published until its voice note is uploaded.
  await page.route('**/common/upload', (route) => route.abort())
  await row('添加语音').tap()
  await page.getByRole('button', { name: '录音', exact: true }).tap()
  // Waits until a second has been recorded, so that the note isn't empty.
  await expect(page.getByText('00:01')).toBeVisible()
  await page.getByRole('button', { name: '停止录音' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()

  await row('预约上门日期').tap()
  // Two kinds of calendar header are accepted, and first() keeps the locator to one element if
  // both match. Next month is used because the 8th and 9th of this month may be over.
  await page
    .getByRole('button', { name: '下个月' })
    .or(page.locator('.van-calendar__header-action').last())
    .first()
    .tap()
  for (const day of ['8', '9']) await page.locator('.van-calendar__day').getByText(day, { exact: true }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await row('预约上门时段').tap()
  await page.locator('.van-picker').getByRole('button', { name: '确认' }).tap()
  await row('预约地址').tap()
  await page.locator('.address-row', { hasText: '杭州市' }).tap()
  await expect(row('预约地址')).toContainText('杭州市')

  const bounty = page.getByPlaceholder('请输入赏金金额(元)')
  await bounty.fill('1')
  await publish.tap()
  await expect(alert).toHaveText('该服务赏金不能低于47.00元')
  await bounty.fill('99.5')
  await publish.tap()
  await expect(alert).toHaveText('语音上传失败，请重试')
  await page.unroute('**/common/upload')
  await page.getByRole('button', { name: '上传失败，点击重试' }).tap()
  await expect(page.getByRole('button', { name: /^播放语音/ })).not.toContainText('上传中')

  // Must be registered before the reload, since an open dialog blocks the page until it is
  // answered.
  page.once('dialog', (question) => void question.accept())
  await page.reload()
  await expect(bounty).toHaveValue('99.5')
  await expect(page.getByRole('button', { name: /^播放语音/ })).toBeVisible()

  let sent = 0
  // sent++ gives 0 for the first request, which is aborted, and 1 for the second, which goes
  // through. If the double click below sent two orders, sent would end at 3 instead of 2.
  await page.route('**/addneedorder', (route) => (sent++ ? route.continue() : route.abort()))
  await publish.tap()
  await expect(page.getByText('网络异常')).toBeVisible()
  await page.getByRole('button', { name: '留在此页' }).tap()
  await expect(page.getByPlaceholder('请输入您的具体需求')).toHaveValue('下楼走半小时')
  await publish.dblclick()
  await expect(page).toHaveURL(/money\/pay\?ordertype=1$/)
  const [order] = (await givenOf(page)).orders!
  expect(order).toMatchObject({ price: '99.50' })
  expect(sent).toBe(2)
})
