/*
 * Drives the pages for yearly cards, counted cards and unused credits as a logged-in user, finding
 * elements mostly by role or visible text. Tests log in before they open a page, because its
 * content depends on the user. Two tests also control the network with page.route: one loses a
 * response, the other holds a request back until the user has left the page.
 */
import { expect, givenOf, logIn, loseResponse, people, runInPage, swipeLeft, test } from './world.ts'

test('cards show their remaining uses, and link to their service', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/service/annualcard')
  await expect(page.getByText('本年剩余2次')).toBeVisible()
  await expect(page.getByText('已节省86.40元')).toBeVisible()
  await page.getByRole('button', { name: '续费VIP年卡' }).tap()
  await expect(page).toHaveURL(/servicesorder\/addorder/)
  // Renewing leads to the order form, which must receive exactly one draft, marked as a yearly
  // card.
  expect((await givenOf(page)).drafts).toMatchObject([{ goods_id: 32, yearcard: 1, number: 1 }])

  await page.goto('/pages/service/numcard')
  const card = page.locator('.service-card')
  await expect(card).toHaveCount(3)
  await expect(card.last().getByRole('button', { name: '使用' })).toBeEnabled()
  await card.last().getByRole('button', { name: '可用城市' }).tap()
  const cities = page.getByRole('dialog')
  await expect(cities).toContainText('杭州')
  // Checked after 杭州 has appeared, because a missing city proves nothing while the dialog is still
  // empty.
  await expect(cities).not.toContainText('上海')
  await cities.getByRole('button', { name: '关闭' }).tap()

  await page.getByRole('button', { name: '剩余4次' }).tap()
  // The locator is evaluated again at each use, so the same one finds 3 rows while the list is
  // folded and 5 after 展开.
  const uses = page.getByText(/^上门遛狗 \d次$/)
  await expect(uses).toHaveCount(3)
  await page.getByRole('button', { name: '展开' }).tap()
  await expect(uses).toHaveCount(5)
  await page.locator('.service-card').getByRole('button', { name: '使用' }).tap()
  await expect(page).toHaveURL('/pages/petservices/product/goods?id=11')
  expect(faults).toEqual([])
})

test('users without cards can buy one', async ({ page }) => {
  await logIn(page, people.chenmo)
  for (const [path, none] of [
    ['annualcard', '年卡特权'],
    ['numcard', '暂无购买次卡'],
  ]) {
    await page.goto(`/pages/service/${path}`)
    await expect(page.getByText(none!)).toBeVisible()
    await expect(page.getByRole('button', { name: '立即开通' })).toBeEnabled()
  }
  await page.goto('/pages/service/tobeused')
  await page.getByRole('button', { name: '我已知晓' }).tap()
  await expect(page.getByText('暂无待使用服务')).toBeVisible()
})

test('a credit can be used, or refunded once after a swipe', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/service/tobeused')
  await page.getByRole('button', { name: '我已知晓' }).tap()
  const credit = (title: string) => page.locator('.van-swipe-cell', { hasText: title })
  await credit('春节家庭寄养套餐').getByRole('button', { name: '使用' }).tap()
  // The list of credits stays open after this message, so the refunds below need no new page.goto.
  await expect(page.getByText('该商品不存在')).toBeVisible()

  async function refund(title: string) {
    const row = credit(title)
    await swipeLeft(row)
    await row.getByRole('button', { name: '申请退款' }).tap()
    await page.getByRole('button', { name: '确定' }).tap()
    // A disabled button means that the user can't send a second request for this credit.
    await expect(row.getByRole('button', { name: '退款中' })).toBeDisabled()
    return row
  }
  // The server accepts the first request, but its response gets lost.
  await page.route(/refundtemp\/edit/, loseResponse, { times: 1 })
  // Despite the lost response, the row must reach 退款中 like the next one, whose request is no
  // longer intercepted.
  await refund('上门喂猫')
  const row = await refund('上门遛狗')
  await page.request.post('/stand-in/hurry')
  await expect(row.getByRole('button', { name: '已退款' })).toBeVisible()
})

test('a slow response doesn’t open a service after the user has left the page', async ({ page }) => {
  await logIn(page)
  await page.goto('/')
  await runInPage(page, ({ to }) => to('/pages/service/numcard'))
  let answer = () => {}
  await page.route(/getGoodsIds/, async (route) => {
    // Holds the request until the test calls answer(), which is replaced here by the function that
    // resolves this promise.
    await new Promise<void>((resolve) => (answer = resolve))
    await route.continue()
  })
  // The wait starts before the tap, because a request sent earlier would be missed. The same holds
  // for the response and answer() below.
  const asked = page.waitForRequest(/getGoodsIds/)
  await page.locator('.service-card').first().getByRole('button', { name: '使用' }).tap()
  await asked
  await page.goBack()
  await expect(page).toHaveURL('/pages/index')
  const answered = page.waitForResponse(/getGoodsIds/)
  answer()
  await (await answered).finished()
  // toHaveURL passes at once while the URL is right, so a late navigation gets some time to happen
  // first.
  await page.waitForTimeout(100)
  await expect(page).toHaveURL('/pages/index')
})
