/*
 * Exchanges vouchers for gifts, and follows the order from the choice of a gift to its receipt or
 * cancellation. The login is made for the whole context, so a second window belongs to the same
 * user. The helpers `tap` and `shown` look for their element anew on each use, so they work across
 * navigations and updates of the list.
 */
import type { Locator, Page } from '@playwright/test'
import { changeResponse, expect, logIn, test } from './world.ts'

test.beforeEach(({ context }) => logIn(context))

/**
 * A name also matches as a part of a longer label, and the first match wins. Passing a locator
 * instead of the page limits the search, for example to one order.
 */
const tap = (page: Page | Locator, name: string) => page.getByRole('button', { name }).first().tap()
/**
 * Goes straight to the server, past the page. The tests expect the order to have moved on
 * afterwards.
 */
const hurry = (page: Page) => page.request.post('/stand-in/hurry')
const shown = (page: Page) => page.getByRole('tabpanel').locator('.order-frame').first()

async function exchange(page: Page) {
  await tap(page, '去支付')
  await tap(page, '确定')
  await tap(page, '确认勾选')
}

test('a voucher is exchanged for a gift, whose delivery is confirmed', async ({ page, faults }) => {
  await page.goto('/pages/user/feedback/detail?id=3')
  await tap(page, '去使用')
  // Gifts may have a price in points, which only applies in the points shop.
  await changeResponse(page, 'rededa.welfaremall.goods/detail', (gift) => ({ ...gift, integral: 99999 }))
  await tap(page, '玩具')
  await tap(page, '天然橡胶弹力球')
  await tap(page, '立即兑换')
  // The 99999 points set above must not get in the way of this exchange, which is paid with the
  // voucher.
  await exchange(page)
  await expect(page.getByText('兑换已成功')).toBeVisible()

  await page.goto('/pages/user/coupon/order')
  await expect(shown(page)).toContainText('待出库')
  // The address is changed while the order still waits to be sent, so this has to come before
  // `hurry`.
  await tap(shown(page), '修改地址')
  await tap(page, '换成地址簿里的其他地址')
  await tap(page, '林阿姨')
  await expect(page.getByText('地址修改成功')).toBeVisible()
  await hurry(page)
  await tap(shown(page), '天然橡胶弹力球')
  await expect(page.getByText('林阿姨')).toBeVisible()
  await expect(page.getByText('派单中')).toBeVisible()
  await page.goBack()
  await tap(shown(page), '确认收货')
  await tap(page, '确定')
  await expect(shown(page)).toContainText('已完成')
  expect(faults).toEqual([])
})

test('a voucher can be used in one of two windows, and again after the order was cancelled', async ({
  page,
  context,
}) => {
  const other = await context.newPage()
  // Both windows are fully loaded with voucher 13 before either uses it, one for gift 1 and the
  // other for gift 2. Neither page can know that the other will be first, so the refusal has to
  // come from the server.
  for (const [at, window] of [page, other].entries()) {
    await window.goto(`/pages/user/coupon/addorder?id=${at + 1}&couponid=13`)
    await expect(window.getByRole('button', { name: '林小满' })).toBeVisible()
  }
  await exchange(page)
  // The result page opens another page automatically after a few seconds.
  await tap(page, '返回首页')
  await exchange(other)
  await expect(other.getByText('兑换券已使用或已过期')).toBeVisible()

  await page.goto('/pages/user/coupon/order?state=1')
  // Cancelling gives the voucher back, so the other window can succeed without being reloaded.
  await tap(shown(page), '取消订单')
  // The checkbox for the agreement is still ticked.
  await tap(other, '去支付')
  await tap(other, '确定')
  await expect(other.getByText('兑换已成功')).toBeVisible()
})

test('gifts can’t be chosen without a voucher', async ({ page }) => {
  await page.goto('/pages/user/coupon/welfareMall')
  // This waits for the gifts to load. The count of 0 below would also hold for an empty page.
  await expect(page.getByText('不可兑换').first()).toBeVisible()
  await expect(page.getByRole('button', { name: '弹力球' })).toHaveCount(0)
})
