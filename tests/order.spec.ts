/*
 * Follows orders through the pages that a user sees after paying: result page, list, details,
 * visits and reports. Some tests use the server's answers as they are, others change or lose a
 * response on its way to the page, to check that the app copes and shows the current state. The
 * tests log in first, and pick orders by fixed ids or by the tab and title of their card.
 */
import { changeResponse, expect, logIn, loseResponse, openWithData, people, test } from './world.ts'

const seconds = (count: number) => count * 1000

test('the reminder settings open automatically if the user stays on the result page', async ({ page }) => {
  // Stops the clock, so that slow pages don't affect the countdown.
  const start = Date.now()
  await page.clock.install({ time: start })
  // Time now stands still one second after the start, and moves on just by the calls of `runFor`
  // below. Real waiting for the network therefore uses up nothing of the countdown.
  await page.clock.pauseAt(start + seconds(1))
  await logIn(page, people.chenmo)
  await page.goto('/pages/page/success?type=comment')
  await expect(page.getByRole('heading', { name: '评论已成功' })).toBeVisible()
  await page.waitForLoadState('networkidle')
  await page.clock.runFor(seconds(6))
  await expect(page).toHaveURL('/pages/notice/wx-notice')

  // The dialog over the page has to be closed first.
  await openWithData(page, '/pages/page/success', { done: 'pay' })
  await page.waitForLoadState('networkidle')
  await page.clock.runFor(seconds(10))
  // Ten seconds are more than the six that suffice without a dialog, so the countdown must not run
  // while the dialog is open. It takes its six seconds after the closing.
  await expect(page).toHaveURL(/success/)
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap()
  await page.clock.runFor(seconds(6))
  await expect(page).toHaveURL('/pages/notice/wx-notice')

  await openWithData(page, '/pages/page/success', { done: 'feedback' })
  await page.waitForLoadState('networkidle')
  await page.getByRole('button', { name: '查看反馈' }).tap()
  await expect(page).toHaveURL('/pages/user/feedback/lists')
  // The user has left the result page by hand, so its countdown must have been stopped. Otherwise
  // it would pull the user away from the feedback list.
  await page.clock.runFor(seconds(10))
  await expect(page).toHaveURL('/pages/user/feedback/lists')
})

test('the visits of an order link to their reports and refunds', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicesorder/details?id=21')
  await page.getByRole('button', { name: /^服务完/ }).tap()
  const visits = page.getByRole('dialog').getByRole('button', { name: /已服务/ })
  for (const visit of [visits.first(), visits.last()]) {
    // The date is read before the tap, because the tap leaves the page with the button.
    const [day = ''] = /\d+-\d+-\d+/.exec(await visit.innerText()) ?? []
    await visit.tap()
    await expect(page).toHaveURL(/servicereport\?id=21/)
    await expect(page.locator('.order-data-select')).toContainText(day)
    // The dialog isn't opened again for the next visit, so going back has to restore it along with
    // the page.
    await page.goBack()
  }

  // The sitter hasn't written the latest report yet.
  await changeResponse(page, 'serviceReport', ({ data, ...rows }) => ({ ...rows, data: (data as unknown[]).slice(1) }))
  // The reports come with the newest first. Without the first row, the last visit in the dialog is
  // the one that has no report.
  await visits.last().tap()
  await expect(page.getByText('这次上门还没有服务报告')).toBeVisible()
})

test('orders can be cancelled, deleted and opened from their list, which is updated', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicesorder/order?state=1')
  // The card is searched in the panel that is open at the time, so the same locator finds the
  // unpaid order here and the cancelled one after the change of tabs.
  const card = page.getByRole('tabpanel').locator('.order-card', { hasText: '上门喂猫' })
  await expect(page.getByRole('tab', { name: '待支付' })).toHaveAttribute('aria-selected', 'true')
  await card.getByRole('button', { name: '取消订单' }).tap()
  await expect(card).toHaveCount(0)

  await page.getByRole('tab', { name: '取消' }).tap()
  await card.getByRole('button', { name: /删除订单/ }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(card).toHaveCount(0)

  await page.getByRole('tab', { name: '服务中' }).tap()
  // The chosen tab has to survive the reload, since the walks below are looked up in its panel.
  await page.reload()
  // An order still shows the whole discount after its state has changed.
  await changeResponse(page, 'getorderinfo', (order) => ({ ...order, state_text: '到家' }))
  const walks = page.getByRole('tabpanel').locator('.order-card', { hasText: '上门遛狗' })
  await walks.getByRole('button', { name: '确认服务完成' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  // The confirmation is refused, and the card must then take its new state from the order's
  // changed response instead of keeping the old one.
  await expect(page.getByText('现在不能确认服务完成')).toBeVisible()
  // The `s` flag lets the dots match line breaks too, as state and discount may stand on different
  // lines of the card.
  await expect(walks).toContainText(/到家.*优惠：¥69.70/s)
  await page.getByRole('tabpanel').getByRole('button', { name: '更多' }).first().tap()
  await expect(page.getByText('我要投诉')).toBeVisible()
  // Going back has to close the menu and stay on the list, where the menu is opened again next.
  await page.goBack()
  await expect(page.getByText('我要投诉')).toBeHidden()
  await page.getByRole('tabpanel').getByRole('button', { name: '更多' }).first().tap()
  await page.getByRole('menuitem', { name: '删除订单' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('订单还未结束，暂时不能删除')).toBeVisible()
  await page
    .getByRole('tabpanel')
    .getByRole('button', { name: /^上门.*订单详情/ })
    .first()
    .tap()
  await expect(page.getByText('订单价格详情')).toBeVisible()
})

test('an order is updated even if the response to the change got lost', async ({ page }) => {
  await logIn(page)
  // The pattern covers both `cancelorder` and `confirmorder`, and stays active for the two halves
  // of this test. With no answer to rely on, the app has to find out by itself that the order has
  // changed.
  await page.route(/order\/(cancel|confirm)order$/, loseResponse)
  await page.goto('/pages/petservices/servicesorder/order?state=1')
  const card = page.getByRole('tabpanel').locator('.order-card', { hasText: '上门喂猫' })
  await card.getByRole('button', { name: '取消订单' }).tap()
  await expect(card).toHaveCount(0)

  await page.goto('/pages/petservices/servicesorder/details?id=21')
  await page.getByRole('button', { name: '确认服务完成' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL(/servicesorder\/comment/)
})

test('only the next step of an order has a primary button', async ({ page }) => {
  await logIn(page)
  // Ids of orders with the exact texts of their primary buttons. An empty list means that there
  // must be no such button.
  const cases: [id: number, next: string[]][] = [
    [1, ['立即支付']],
    [2, []],
    [11, []],
    [21, ['确认服务完成']],
  ]
  for (const [id, next] of cases) {
    await page.goto(`/pages/petservices/servicesorder/details?id=${id}`)
    // Without waiting for the prices, an empty list would match at once on a page that is still
    // loading.
    await expect(page.getByText('订单价格详情')).toBeVisible()
    await expect(page.locator('.van-button--primary')).toHaveText(next)
  }
  // With reduced motion, the scrolling text is visible as a whole.
  await page.goto('/pages/petservices/servicesorder/details?id=15')
  await expect(page.getByText('将为您自动退款')).toBeInViewport({ ratio: 1 })
})

test('a link with only an order’s id opens the right page for transports and cards', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicesorder/details?id=33')
  // The details page has to notice the transport order and move on to its own page, keeping the
  // id. The card below stays on the details page, but without the section on keys.
  await expect(page).toHaveURL('/pages/petservices/servicesorder/transport_details?id=33')
  await page.goto('/pages/petservices/servicesorder/details?id=23')
  await expect(page.getByText('服务项目：喂猫次卡')).toBeVisible()
  await expect(page.getByText('钥匙信息')).toBeHidden()
})

test('pages of an order work if fields are missing in the response', async ({ page }) => {
  await logIn(page)
  // The last case has to stay last, because the steps after the loop continue on the page of order
  // 11 that it opens.
  const cases: [call: string, field: string, address: string, shown: string][] = [
    ['serviceReport', 'afterservice', 'petservices/servicereport/transport_servicereport?id=34', '服务交接'],
    ['servicechedulenegotiation/index', 'doortimelog', 'user/editorder/editchedule?id=25', '确定修改'],
    ['getorderinfo', 'pay', 'petservices/servicesorder/details?id=11', '退款'],
  ]
  for (const [call, field, address, shown] of cases) {
    await page.route(`**/*${call}?**`, async (route) => {
      const response = await (await route.fetch()).json()
      // Brings three shapes of `data` to one list: rows within a further `data`, a plain list, and
      // a single record. For example, `{ data: [a, b] }` gives `[a, b]`, and a single record `a`
      // gives `[a]`.
      for (const row of [response.data.data ?? response.data].flat()) row[field] = null
      await route.fulfill({ json: response })
    })
    await page.goto(`/pages/${address}`)
    await expect(page.getByText(shown, { exact: true })).toBeVisible()
  }
  // The refund button must not only be visible but also work while `pay` is null.
  await page.getByRole('button', { name: '退款', exact: true }).tap()
  await expect(page.getByText('未服务退款（已接单）')).toBeVisible()
})
