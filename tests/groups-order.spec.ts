/*
 * Works through shop orders from their list and their page: address, payment, receipt, review, a
 * partial refund and a team that fails. A card is found by the name of its goods in whichever tab
 * is open, so the same locator goes on working when the order moves to another tab. Two tests
 * change the order on the server and expect the open page to follow without a reload.
 */
import type { Locator, Page } from '@playwright/test'
import { expect, logIn, picture, test } from './world.ts'

test.beforeEach(({ page }) => logIn(page))

const tap = (place: Page | Locator, name: string) => place.getByRole('button', { name, exact: true }).tap()
/** Returns the order's card in the open tab. */
const card = (page: Page, goods: string) => page.getByRole('tabpanel').getByRole('article').filter({ hasText: goods })

test('shop orders can be paid, confirmed and reviewed from their list, and get another address', async ({
  page,
  faults,
}) => {
  await page.goto('/pages/apps/groups/order/order?state=1')
  const meat = card(page, '冻干鸡胸肉粒')
  await tap(meat, '修改地址')
  await page.getByRole('button', { name: /林阿姨/ }).tap()
  await expect(page.getByText('地址修改成功')).toBeVisible()
  await tap(meat, '立即支付')
  await tap(page, '确认支付')
  await tap(page, '关闭')
  await tap(page, '查看订单')
  await expect(page).toHaveURL('/pages/apps/groups/order/order')
  await expect(meat).toContainText('等待分享成团')
  // Anchored at the start, to tell the button for the goods from the others on the card.
  await meat.getByRole('button', { name: /^冻干鸡胸肉粒/ }).tap()
  // The order now shows the address that was picked before payment.
  await expect(page.getByText('林阿姨 13800138066')).toBeVisible()
  await page.goBack()

  await page.getByRole('tab', { name: '待收货' }).tap()
  const litter = card(page, '豆腐混合猫砂')
  await tap(litter, '确认收货')
  await expect(litter).toContainText('交易成功')
  await tap(litter, '评论订单')
  await page.getByPlaceholder('评价下商品~').fill('结团快')
  // Three of the four scales are rated, so the first attempt to publish must name the missing one,
  // 服务态度.
  for (const scale of ['描述相符', '物流服务', '发货速度'])
    await page.getByRole('radiogroup', { name: scale }).getByRole('radio', { name: '4星' }).tap()
  await tap(page, '发布评论')
  await expect(page.getByRole('alert')).toHaveText('请给店铺评分')
  await page.getByRole('radiogroup', { name: '服务态度' }).getByRole('radio', { name: '5星' }).tap()
  const addPicture = page.getByRole('button', { name: '添加图片' })
  // The listener and the tap start together, because the event fires during the tap.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), addPicture.tap()])
  await chooser.setFiles(picture('猫砂.png'))
  await tap(page, '发布评论')
  await expect(page).toHaveURL('/pages/page/success')
  expect(faults).toEqual([])
})

test('one of two order items can be refunded', async ({ page, faults }) => {
  await page.goto('/pages/apps/groups/order/details?id=4')
  // Matches 退款, 退款中 and 待退货, so it keeps finding both buttons while their labels change.
  const refund = page.getByRole('button', { name: /^(退款|待退货)/ })
  await refund.first().tap()
  await expect(page.getByPlaceholder('退款金额不能超过 ￥98.00 元')).toBeVisible()
  // The entries come in the order written here: delivery state, type, reason.
  for (const [row, option] of Object.entries({ 物流状态: '已收到货', 退款类型: '我要退款', 退款原因: '少件漏发' })) {
    await page.getByRole('button', { name: row }).tap()
    await page.getByRole('dialog').getByRole('button', { name: option }).tap()
  }
  // Exactly the limit, which is still allowed.
  await page.getByLabel('退款金额').fill('98')
  await tap(page, '确认')
  await expect(page.getByText('退款申请已提交')).toBeVisible()
  await page.goBack()
  // Compares count, order and full text: the first item changes while the second can still be
  // refunded.
  await expect(refund).toHaveText(['退款中', '退款'])
  await page.request.post('/stand-in/hurry')
  await expect(refund).toHaveText(['待退货', '退款'])
  expect(faults).toEqual([])
})

test('the page of an order is updated when its team has failed', async ({ page }) => {
  await page.goto('/pages/apps/groups/order/details?id=3')
  await tap(page, '拼团详情')
  await expect(page.getByText('邀请1位好友')).toBeVisible()
  await page.goBack()
  // The state before the change is checked, so the closing seen below must have happened on the
  // open page.
  await expect(page.getByText('拼团中')).toBeVisible()
  await page.request.post('/stand-in/hurry')
  await expect(page.getByText('交易关闭')).toBeVisible()
  await expect(page.getByText('订单已取消')).toBeVisible()
})
