import type { Page } from '@playwright/test'
import { DAY } from '../src/common/time.ts'
import { setServerTime, expect, logIn, test } from './world.ts'

const pages = '/pages/petservices/refund/courierService'

/**
 * Moves server and page together, since a limit counts as over only if both agree. DAY is in
 * seconds and both clocks take milliseconds. The page's clock must have been installed before.
 * Date.now() here runs in the test process, which page.clock doesn't touch.
 */
async function letDayPass(page: Page) {
  await setServerTime(page, () => Date.now() + DAY * 1000)
  await page.clock.fastForward(DAY * 1000)
}

test('customer service decides on a refund that the sitter has refused', async ({ page, faults }) => {
  // Comes before the first page is loaded, so that the app's timers run on the installed clock
  // from the start.
  await page.clock.install()
  await logIn(page)
  await page.goto('/pages/petservices/refund/lists?ordertype=3')
  await page.getByText('申请客服介入').tap()
  const title = page.locator('header strong')
  await expect(title).toHaveText('伴宠师已拒绝')
  await page.getByRole('button', { name: '客服介入' }).tap()

  const description = page.getByLabel('凭证描述')
  // The limit is 500 characters, with an emoji counted as one: 499 and the first emoji fit, the
  // second is cut off. By its length in JavaScript the kept text has 501 units, as the emoji takes
  // two, so a plain length check would fail here.
  await description.fill(`${'聊'.repeat(499)}🙏🙏`)
  await expect(description).toHaveValue(`${'聊'.repeat(499)}🙏`)
  await page.getByRole('button', { name: '确认提交' }).tap()
  await expect(page.getByRole('alert')).toHaveText('请上传图片证明')
  // Waiting for the chooser has to start before the tap that opens it. A screenshot provides a
  // real PNG to upload.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '添加图片' }).tap(),
  ])
  await chooser.setFiles({ name: 'chat.png', mimeType: 'image/png', buffer: await page.screenshot() })
  await page.getByRole('button', { name: '确认提交' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()

  // The sitter has one day, which ends while the page is open.
  await expect(title).toHaveText('请等待伴宠师补充凭证')
  await expect(page.getByText('还剩 23时59分')).toBeVisible()
  // The server doesn't send who has submitted evidence.
  await page.route('**/interventionLimit*', (route) => route.fulfill({ json: { code: 1, msg: '', data: null } }))
  await page.reload()
  await expect(page.getByText('还剩 23时59分')).toBeVisible()
  await expect(page.getByRole('button', { name: '关闭退款' })).toBeVisible()
  await page.unroute('**/interventionLimit*')
  await letDayPass(page)
  await expect(title).toHaveText('客服介入')
  await expect(page.getByText('客服处理中，请耐心等待')).toBeVisible()

  // The string has two characters, so this posts twice. No reload follows, which means that the
  // open page has to notice the refund by itself.
  for (const _ of '12') await page.request.post('/stand-in/hurry')
  await expect(title).toHaveText('已退款')
  await expect(page.getByRole('button', { name: '关闭退款' })).toHaveCount(0)
  await page.getByText('协商历史').tap()
  await expect(page.locator('.log-entry')).toHaveCount(5)
  // The history has its newest entry first.
  await expect(page.locator('.log-entry').first()).toContainText('处理结果：支持退款')
  expect(faults).toEqual([])
})

test('a refund shows its own days, not those of earlier refunds', async ({ page }) => {
  await logIn(page)
  // localStorage can only be read from a page of the app's own origin.
  await page.goto('/')
  const headers = { token: await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!) as string) }
  const response = await page.request.get('/api/v1/rededa.user.servicechedule/index?order_id=29', { headers })
  const days = (await response.json()).data.data.slice(-2)
  for (const { id } of days) {
    const data = { order_id: 29, servicecheduleid: id, reason: 2, refund_content: '提前回家', money: 1, images: [] }
    await page.request.post('/api/v1/rededa.store.order.refund/addapply', { data, headers })
    // Only the first refund is pushed on before the second is requested. The order then has an
    // earlier refund and a current one, and the page must list the day of the current one,
    // days[1], alone.
    if (id === days[0].id) await page.request.post('/stand-in/hurry')
  }
  await page.goto(`${pages}/refund/detail?id=29`)
  await expect(page.locator('.dispute-dates li')).toHaveText([`${days[1].servicedate} ${days[1].doortime}`])
  // The visits of the order link to their refunds.
  for (const _ of days) await page.request.post('/stand-in/hurry')
  await page.goto('/pages/petservices/servicesorder/details?id=29')
  await page.locator('.order-state').tap()
  await page.getByRole('button', { name: '已退款' }).first().tap()
  // The amount is the money: 1 from the request above.
  await expect(page.getByRole('button', { name: /退回余额.*¥1.00/ })).toBeVisible()
})

test('the user accepts a sitter’s request to cancel, and returns to the order', async ({ page }) => {
  await logIn(page)
  // There is no request to cancel this order.
  await page.goto(`${pages}/cancelOrder/details?id=28`)
  await expect(page.getByText('伴宠师没有申请取消这个订单')).toBeVisible()
  await page.getByRole('button', { name: '查看订单' }).tap()
  // The button has led to the orders, where the card with this label belongs to order 30.
  await page.locator('.order-card', { hasText: '伴宠师申请取消' }).getByRole('button').first().tap()
  await expect(page.getByText('取消原因：临时有急事')).toBeVisible()
  await expect(page.locator('.dispute-facts .price-text')).toHaveText('¥118.00')
  await page.getByRole('button', { name: '确认取消' }).tap()
  await expect(page.getByRole('dialog')).toContainText('确认是否确认取消该订单')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL('/pages/petservices/servicesorder/details?id=30')
  await expect(page.locator('.order-status')).toContainText('已退款')
})

test('a sitter’s request to cancel can be answered on a phone whose clock is a day ahead', async ({ page }) => {
  // Only the page's clock is ahead, the server's isn't. A limit reckoned by the phone's time would
  // seem used up, so 23 hours left shows that the server's time is used.
  await page.clock.install({ time: Date.now() + DAY * 1000 })
  await logIn(page)
  await page.goto(`${pages}/cancelOrder/details?id=30`)
  await expect(page.getByText(/还剩 23时/)).toBeVisible()
  await page.getByRole('button', { name: '确认取消' }).tap()
  await expect(page.getByText('是否确认取消该订单')).toBeVisible()
})

test('if the time limit ends while another page is open, the order opens on the way back', async ({ page }) => {
  await page.clock.install()
  await logIn(page)
  await page.goto(`${pages}/cancelOrder/details?id=30`)
  await page.getByText('协商历史').tap()
  const banner = page.getByText('等待确认，还剩 23时')
  await expect(banner).toBeVisible()
  await letDayPass(page)
  await expect(banner).toHaveCount(0)
  // The limit has ended, but the history stays open while it is being read. The change to the
  // order happens only on going back.
  await expect(page).toHaveURL(/history/)
  await page.goBack()
  await expect(page).toHaveURL('/pages/petservices/servicesorder/details?id=30')
})

test('a direct link can open the refund form for a sitter’s order', async ({ page }) => {
  await logIn(page)
  // No page was opened before, so the form has to load the order by its id alone.
  await page.goto('/pages/petservices/refund/edit_courierservice?id=26')
  await page.getByRole('button', { name: '退款原因' }).tap()
  await page.getByRole('button', { name: '临时有变' }).tap()
  await page.getByRole('button', { name: '全部' }).tap()
  await page.getByPlaceholder('必填,请您详细填写退款理由').fill('行程取消')
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByRole('dialog')).toContainText('您确定要退款吗')
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('退款申请已提交')).toBeVisible()
})
