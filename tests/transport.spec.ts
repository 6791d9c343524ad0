/*
 * Follows pet transports from the choice of an offer through payment and delivery to a review or a
 * refund. The tests act as the user in the browser, while `hurry` moves the carrier's side on by
 * one step, so the order of taps and hurries decides which state a page shows. `offer` and
 * `payByAlipay` are the shared steps for choosing and paying. Other tests cover a second window, a
 * late response and incomplete data.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, test } from './world.ts'

const details = (id: number) => `/pages/petservices/servicesorder/transport_details?id=${id}`
const quotations = (id: number) => `/pages/petservices/servicesorder/transport_quotation?id=${id}&state=1`

/**
 * Without the exact match, `确认` would also find buttons such as `确认支付` and `确认收货`.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * Several carriers offer the same way, such as `高铁`, so the radio button is looked up within the
 * group of its carrier.
 */
const offer = (page: Page, carrier: string, way: string) =>
  page.getByRole('radiogroup', { name: carrier }).getByRole('radio', { name: way })
/** Lets the carrier take the next step. */
const hurry = (page: Page) => page.request.post('/stand-in/hurry')

/**
 * Expects the cashier to be open. Two buttons follow each other, `确认支付` in the cashier and `确认付款`
 * after it. The function returns once the success page is reached, so callers can open the order
 * right away.
 */
async function payByAlipay(page: Page) {
  await page.getByRole('radio', { name: '支付宝' }).first().tap()
  await button(page, '确认支付').tap()
  await button(page, '确认付款').tap()
  await expect(page).toHaveURL(/page\/success/)
}

test('a transport is paid, tracked and reviewed', async ({ page, faults }) => {
  await logIn(page)
  await page.goto(details(201))
  await button(page, '查看报价').tap()
  // No offer is chosen yet, so this tap must lead to the message instead of the cashier.
  await button(page, '确认支付').tap()
  await expect(page.getByText('请先选择报价！')).toBeVisible()

  await button(page, '联系毛球专车').tap()
  await page.getByRole('textbox').fill('需要准备什么材料？')
  await page.getByRole('button', { name: '发送' }).tap()
  await expect(page.getByText('需要准备什么材料？').first()).toBeVisible()
  await page.goBack()

  await offer(page, '毛球专车', '高铁').tap()
  // The chosen offer survives a reload on its page and in the cashier.
  await page.reload()
  await expect(offer(page, '毛球专车', '高铁')).toBeChecked()
  await expect(offer(page, '小爪回家', '高铁')).not.toBeChecked()
  await button(page, '确认支付').tap()
  await expect(page.getByText('470')).toBeVisible()
  await page.reload()
  await payByAlipay(page)

  await page.goto(details(201))
  await expect(page.getByText('毛球专车')).toBeVisible()
  // The user can't complete a service before the carrier has the pet. The attempt is answered with
  // a message, and the order goes on from the same state.
  await button(page, '确认服务完成').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('承运方还没有接到宠物')).toBeVisible()
  for (const state of ['已接单（待接宠）', '接宠途中', '运输中']) {
    await hurry(page)
    await expect(page.getByText(state)).toBeVisible()
  }
  await page.getByRole('button', { name: '服务报告' }).tap()
  // An array makes the check cover the complete list of headings, so the delivery must not be
  // listed yet. Two more hurries add it to the open page without a reload.
  await expect(page.getByRole('heading', { level: 2 })).toHaveText(['服务交接'])
  await hurry(page)
  await hurry(page)
  await expect(page.getByRole('heading', { level: 2 })).toHaveText(['服务交接', '宠物已送到'])
  await button(page, '前往评价').tap()
  await button(page, '确认收货').tap()
  for (const part of ['专业程度', '准时抵达', '服务态度'])
    await page.getByRole('radiogroup', { name: part }).getByRole('radio').last().tap()
  await button(page, '发布评论').tap()
  await expect(page).toHaveURL(/page\/success/)

  // The same transport has to appear as completed in the general list of orders and in the list of
  // transports.
  for (const list of ['order', 'transport_order']) {
    await page.goto(`/pages/petservices/servicesorder/${list}`)
    await expect(page.getByRole('article').filter({ hasText: '宠物托运' }).first()).toContainText('已完成')
  }
  expect(faults).toEqual([])
})

test('after a carrier has withdrawn, the user pays the difference to another offer, and then cancels', async ({
  page,
  faults,
}) => {
  // This is requested before the payment, but the withdrawal only shows after the hurry that
  // follows it.
  await page.request.post('/stand-in/sitters/cancel')
  await logIn(page)
  await page.goto(quotations(201))
  await offer(page, '毛球专车', '高铁').tap()
  await button(page, '确认支付').tap()
  await payByAlipay(page)

  await page.goto(details(201))
  await hurry(page)
  await expect(page.getByText('待选择承运方')).toBeVisible()
  await button(page, '查看报价').tap()
  await expect(offer(page, '安途宠运', '空运')).toBeVisible()
  // The offer of the carrier who withdrew must be gone, or the user could choose it again.
  await expect(page.getByText('毛球专车')).toHaveCount(0)
  await offer(page, '安途宠运', '空运').tap()
  await button(page, '确认').tap()
  const question = page.getByRole('dialog')
  // The paid offer cost 470 and this one costs 680, so the difference is 210.
  await expect(question).toContainText('比已付金额多 210.00 元')
  await question.getByRole('button', { name: '取消' }).tap()
  await expect(page.getByText('您已取消')).toBeVisible()
  await button(page, '确认').tap()
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL(/money\/pay/)

  // A user who leaves the cashier can choose another offer, or pay the difference later from the order.
  await page.goto(details(201))
  await button(page, '查看报价').tap()
  await offer(page, '小爪回家', '高铁').tap()
  await button(page, '确认').tap()
  // The comparison still uses the 470 that were paid, not the 680 that were only chosen: this
  // offer costs 440, which is 30 less.
  await expect(question).toContainText('比已付金额少 30.00 元')
  // Cancelling keeps the earlier choice, so the order still asks for the 210 of the other carrier.
  await question.getByRole('button', { name: '取消' }).tap()
  await page.goBack()
  await button(page, '立即支付').tap()
  await expect(page.getByText('210')).toBeVisible()
  await payByAlipay(page)
  await page.goto(details(201))
  await expect(page.getByText('680.00元')).toBeVisible()

  await button(page, '申请退款').tap()
  await page.getByRole('button', { name: /退款原因/ }).tap()
  await page.getByRole('button', { name: '临时有变' }).tap()
  // The limit is the sum of both payments, 470 and 210.
  await expect(page.getByText('退款金额不能超过 ￥680.00 元')).toBeVisible()
  // The form shows that a carrier has accepted the order.
  await expect(page.getByText('暂时无人接单')).toHaveCount(0)
  await button(page, '全部').tap()
  await page.getByPlaceholder('必填,请您详细填写退款理由').fill('不搬家了')
  await button(page, '确认').tap()
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL(details(201))
  await button(page, '退款中').last().tap()
  await expect(page).toHaveURL(/refund\/details/)
  // The refund is approved, and then paid out.
  await hurry(page)
  await hurry(page)
  await page.goto(details(201))
  await expect(page.getByText('已退款').first()).toBeVisible()
  expect(faults).toEqual([])
})

test('no question about the price difference appears after the user has left the page', async ({ page }) => {
  await logIn(page)
  await page.goto(details(214))
  await button(page, '查看报价').tap()
  await offer(page, '安途宠运', '专车').tap()
  // The function given to `Promise` runs at once, so `letThrough` is already the real one when the
  // route handler or the test needs it.
  let letThrough = () => {}
  const isLeft = new Promise<void>((resolve) => (letThrough = resolve))
  await page.route('**/calculatePrice', async (route) => {
    await isLeft
    await route.continue()
  })
  await button(page, '确认').tap()
  await page.goBack()
  // The wait starts before the response is released, so it can't be missed. Without it, the checks
  // for zero elements could pass before the price has even arrived.
  const response = page.waitForResponse('**/calculatePrice')
  letThrough()
  await response
  await expect(page.getByText('加载中')).toHaveCount(0)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('an order that was paid in another window isn’t paid again', async ({ page, context }) => {
  // Logging in the context rather than one page gives both windows the same user.
  await logIn(context)
  await page.goto(quotations(201))
  // This choice is made but not paid. After the payment in the other window, it must give way to
  // the offer that was paid there.
  await offer(page, '安途宠运', '空运').tap()
  const other = await context.newPage()
  await other.goto(quotations(201))
  await offer(other, '小爪回家', '高铁').tap()
  await button(other, '确认支付').tap()
  await payByAlipay(other)

  // This window is also notified that the carrier has accepted.
  await hurry(page)
  await expect(button(page, '订单详情')).toBeVisible()
  await expect(offer(page, '小爪回家', '高铁')).toBeChecked()
  await expect(offer(page, '安途宠运', '空运')).not.toBeChecked()
})

test('unpaid transports in the list open the offers before the cashier', async ({ page }) => {
  await logIn(page)
  // Only the first request for the list fails. The retry button must then load it without a reload
  // of the page.
  await page.route('**/pet/order/getOrderList*', (route) => route.abort(), { times: 1 })
  await page.goto('/pages/petservices/servicesorder/transport_order?state=1')
  await page.getByRole('button', { name: /重试|重新加载/ }).tap()
  const orders = page.getByRole('article')
  // The second transport ends in a city without carriers.
  await orders.nth(1).getByRole('button', { name: '取消订单' }).tap()
  await expect(orders).toHaveCount(1)

  // A locator is evaluated anew at each use, so `first` also works after the list has been opened
  // again below.
  const first = orders.first()
  await first.getByRole('button', { name: '立即支付' }).tap()
  await offer(page, '安途宠运', '空运').tap()
  await button(page, '确认支付').tap()
  await expect(page).toHaveURL(/money\/pay/)
  // The page of the offers shows the same price, so the test waits for the cashier first.
  await expect(page.getByText('余额支付')).toBeVisible()
  await expect(page.getByText('680')).toBeVisible()
  // A user who leaves without paying sees the order with the unpaid offer.
  await page.goBack()
  await expect(page.getByText('680.00元')).toBeVisible()

  // The order now has a saved offer, so the same button skips the offers and opens the cashier
  // directly.
  await page.goto('/pages/petservices/servicesorder/transport_order?state=1')
  await first.getByRole('button', { name: '立即支付' }).tap()
  await expect(page).toHaveURL(/money\/pay/)
})

test('transports with missing fields are listed, and invalid entries are left out', async ({ page }) => {
  await logIn(page)
  // Only these fields are kept in each row, so the page has to manage without a price, a carrier
  // or any other detail.
  const told = ['id', 'state', 'startingpoint', 'endpoint', 'goods']
  await page.route('**/pet/order/getOrderList*', async (route) => {
    const response = await (await route.fetch()).json()
    const rows = response.data.data.map((row: object) =>
      Object.fromEntries(Object.entries(row).filter(([name]) => told.includes(name))),
    )
    // Two invalid entries are put in front, `null` and one without an id. Of the four entries,
    // only the two real transports may be listed.
    await route.fulfill({ json: { ...response, data: { ...response.data, data: [null, { state: 1 }, ...rows] } } })
  })
  await page.goto('/pages/petservices/servicesorder/transport_order?state=1')
  await expect(page.getByRole('article')).toHaveCount(2)
  const way = page.getByRole('button', { name: /梧桐里小区 -> / })
  // This transport ends in a city without carriers.
  await way.last().tap()
  await expect(page).toHaveURL(/transport_details/)
  await expect(page.getByText('未报价')).toBeVisible()
  await page.goBack()
  // Without offers there is nothing to pay, so the button leads to an empty page of offers, where
  // paying is refused with the usual message.
  await page.getByRole('article').last().getByRole('button', { name: '立即支付' }).tap()
  await expect(page.getByText('还没有收到报价')).toBeVisible()
  await button(page, '确认支付').tap()
  await expect(page.getByText('请先选择报价！')).toBeVisible()
})
