/*
 * Buys goods in the points shop and checks orders, refunds, coupons and the balance of points.
 * Most tests go through `exchange`, which opens a product and answers the questions with
 * `confirm`, and then compare the balance using `expectPoints`. The default user starts with 1260
 * points, so a wrong or repeated charge changes the expected number. Both `exchange` and
 * `expectPoints` navigate, so whatever the page showed before has to be checked first.
 */
import type { Locator, Page } from '@playwright/test'
import { draft, expect, logIn, loseResponse, openWithData, people, test } from './world.ts'

test.use({ permissions: ['geolocation'], geolocation: { longitude: 121.437, latitude: 31.188 } })

const tap = (page: Page | Locator, name: string | RegExp) => page.getByRole('button', { name }).first().tap()
const hurry = (page: Page) => page.request.post('/stand-in/hurry')

/** Confirms all questions before an exchange. */
async function confirm(page: Page, button: string) {
  // The three steps appear one after the other, so their order is fixed. The function returns
  // after the last tap and doesn't wait for the outcome.
  await tap(page, button)
  await tap(page, '确定')
  await tap(page, '确认勾选')
}

async function exchange(page: Page, id: number, button = '去支付') {
  await page.goto(`/pages/user/signin/welfareDetails?id=${id}`)
  await tap(page, '立即兑换')
  // The address has to be loaded before confirming, since an exchange without one is refused.
  // `button` is a parameter because the label of the submit button differs between goods.
  await expect(page.getByRole('button', { name: '林小满' })).toBeVisible()
  await confirm(page, button)
}

async function expectPoints(page: Page, points: number) {
  await page.goto('/pages/user/signin/welfareMall')
  await expect(page.getByRole('paragraph').filter({ hasText: '我的积分' })).toContainText(`我的积分 ${points}`)
}

test('goods are bought with points and money, tracked and returned', async ({ page, context, faults }) => {
  await logIn(page)
  await page.goto('/pages/service/user')
  await tap(page, '展开全部订单')
  await tap(page, '积分商城')
  await tap(page, '餐具水具')
  await expect(page.getByRole('button', { name: '猫包' })).toHaveCount(0)
  await tap(page, '陶瓷斜口护颈食盆')
  await tap(page, '600积分+12.90元 立即兑换')
  await tap(page, '林小满')
  await tap(page, '林阿姨')
  // The address chosen in place of the default one has to survive a reload.
  await page.reload()
  await expect(page.getByRole('button', { name: '林阿姨' })).toBeVisible()
  await confirm(page, '去支付')
  await expect(page.getByText('积分商城订单号：')).toBeVisible()
  // The payment page is reloaded as well: the order exists by now, and it must still be possible
  // to pay for it.
  await page.reload()
  await tap(page, '确认支付')
  await tap(page, '关闭')
  await tap(page, '查看订单')

  // The locator is evaluated on each use, so it still works after `goBack` and when the list is
  // updated.
  const order = page.getByRole('tabpanel').locator('.order-frame').first()
  await expect(order).toContainText('待出库')
  await expect(order.getByRole('button', { name: '立即支付' })).toBeHidden()
  await hurry(page)
  // The page isn't reloaded after `hurry`, so the list has to pick up the new state by itself.
  await expect(order).toContainText('已寄出')
  await hurry(page)
  await tap(order, '订单详情')
  // A refund is already offered while the goods are on their way, before they count as received.
  await expect(page.getByRole('button', { name: '退款', exact: true })).toBeVisible()
  await page.goBack()
  await hurry(page)
  await expect(order).toContainText('已收货')

  await tap(order, '订单详情')
  await page.getByText('物流明细').tap()
  await expect(page.getByRole('dialog').getByText('已签收', { exact: true })).toBeVisible()
  await tap(page, '关闭')
  // The address is kept before the refund form opens, so that a second window can show the same
  // order.
  const orderPage = page.url()
  await page.getByRole('button', { name: '退款', exact: true }).tap()
  await tap(page, '确定')
  for (const [row, option] of [
    ['物流状态', '已收到货'],
    ['退款类型', '我要退款'],
    ['退款原因', '少件漏发'],
  ] as const) {
    // Each row opens a dialog with its options. The option is searched for inside the dialog,
    // since the page behind may contain the same words.
    await tap(page, row)
    await tap(page.getByRole('dialog'), option)
  }
  await page.getByLabel('退款理由').fill('少了防滑垫')
  // `exact` is needed because a name otherwise matches any label that contains it.
  await page.getByRole('button', { name: '确认', exact: true }).tap()
  await expect(page.getByText('请等待商家处理')).toBeVisible()
  const other = await context.newPage()
  await other.goto(orderPage)
  await expect(other.getByText('退款中')).toBeVisible()
  await hurry(page)
  await expect(page.getByText('请寄回商品', { exact: true })).toBeVisible()
  expect(faults).toEqual([])
})

test('a coupon that was bought with points reduces the price of the next booking', async ({ page }) => {
  await logIn(page)
  await exchange(page, 12, '去兑换')
  await expect(page).toHaveURL('/pages/user/coupon/tvm-list')
  // The coupon costs 500 points: 1260 − 500 = 760.
  await expectPoints(page, 760)

  await openWithData(page, '/pages/petservices/servicesorder/addorder?petnum=1', { drafts: [draft] })
  await tap(page, '优惠券')
  await page.getByRole('checkbox', { name: '积分兑换券' }).tap()
  await tap(page, '完成')
  await expect(page.locator('.booking-total')).toContainText('¥106.00')
})

test('users with too few points can’t exchange them', async ({ page }) => {
  await logIn(page)
  await exchange(page, 5)
  await expect(page.getByText('积分不足')).toBeVisible()
  // After the refusal the button has to be usable again, and the balance below must be unchanged.
  await expect(page.getByRole('button', { name: '去支付' })).toBeEnabled()
  await expectPoints(page, 1260)
})

test('after a lost response the exchange is found in the orders, and not repeated', async ({ page }) => {
  await logIn(page)
  await page.route('**/addOrder', loseResponse, { times: 1 })
  await exchange(page, 14, '去兑换')
  await tap(page, '查看订单')
  await expect(page.getByRole('tabpanel').locator('.order-frame').first()).toContainText('薄荷玩具老鼠')
  // One exchange costs 200 points, so 1260 becomes 1060. A silent second attempt would leave 860.
  await expectPoints(page, 1060)

  // The server reports success, but sends no result.
  const agreed = { json: { code: 1, msg: 'ok', data: null } }
  // `route.fetch` sends the request to the server, so the order really is created and just its
  // result is withheld from the page.
  await page.route('**/addOrder', (route) => route.fetch().then(() => route.fulfill(agreed)))
  await exchange(page, 15, '去兑换')
  await expect(page.getByRole('tabpanel').locator('.order-frame').first()).toContainText('带灯防剪伤指甲剪')
})

test('users without an address are asked to add one, and reminded if they don’t', async ({ page }) => {
  await logIn(page, people.chenmo)
  await page.goto('/pages/user/signin/addorder?id=14')
  await expect(page).toHaveURL(/address\/address\?source=1/)
  await page.goBack()
  // `exchange` can't be used here, because it waits for an address that this user doesn't have.
  await confirm(page, '去兑换')
  await expect(page.getByText('请选择收货地址')).toBeVisible()
  await expectPoints(page, 80)
})

test('an unpaid order appears in the list, and can’t be paid after it was cancelled', async ({ page, context }) => {
  await logIn(context)
  await exchange(page, 2)
  // Waiting for the order number makes sure that `page.url()` below is the address of the payment
  // page.
  await expect(page.getByText('积分商城订单号：')).toBeVisible()
  const other = await context.newPage()
  await other.goto(page.url())
  await expect(other.getByText('积分商城订单号：')).toBeVisible()
  await page.goBack()

  const order = page.getByRole('tabpanel').locator('.order-frame').first()
  await expect(order).toContainText('待付款')
  await tap(order, '取消订单')
  await expect(order).toContainText('已取消')
  // This window was opened before the cancellation and still offers the payment, so the refusal is
  // tested with an outdated page.
  await tap(other, '确认支付')
  await expect(other.getByRole('main').getByText('订单已取消，无法支付')).toBeVisible()

  await tap(order, '删除订单')
  await tap(page, '确定')
  // After the deletion, `order` stands for whichever order is now first in the list.
  await expect(order).not.toContainText('已取消')
  // The points spent on the order have been returned in full.
  await expectPoints(page, 1260)
})
