/*
 * Follows refunds of goods from the points shop and from the ordinary shop, from the form to the
 * returned money, a refusal or a closed request. The forms are opened with the order as JSON in
 * the address, and choose fills their rows through dialogs. After each request to hurry, the tests
 * expect the next state of the refund, so the current state is checked first. Otherwise a step
 * could be skipped unnoticed.
 */
import type { Locator, Page } from '@playwright/test'
import { expect, logIn, openFromApp, test } from './world.ts'

test.beforeEach(({ page }) => logIn(page))

const tap = (page: Page | Locator, name: string) => page.getByRole('button', { name, exact: true }).tap()
const hurry = (page: Page) => page.request.post('/stand-in/hurry')

async function choose(page: Page, row: string, option: string) {
  // The name isn't exact, so the row is still found when its label also shows the chosen value.
  // The option is exact, because one option can be part of another.
  await page.getByRole('button', { name: row }).tap()
  await page.getByRole('dialog').getByRole('button', { name: option, exact: true }).tap()
}

/**
 * Encoding keeps the quotes, slashes and ampersands of the JSON from breaking up the query.
 */
const address = (path: string, data: object) => `${path}?data=${encodeURIComponent(JSON.stringify(data))}`

test('goods of the points shop go back in a parcel, and points and money return', async ({ page, faults }) => {
  const goods = { id: 2, image: '/uploads/goods/11.png', title: '陶瓷斜口护颈食盆', integral: 600 }
  const order = { order_id: 2, goods, goods_number: 1, actual_payment: '12.90', state: 4 }
  await openFromApp(page, address('/pages/petservices/refund/integral/apply', order))
  // The reasons depend on the delivery state, so asking for them first gives just a hint.
  await page.getByRole('button', { name: '退款原因' }).tap()
  await expect(page.getByText('请先选择物流状态')).toBeVisible()
  await choose(page, '物流状态', '未收到货')
  await choose(page, '退款原因', '一直未送达')
  // Changing the delivery state drops the reason chosen for the old one. That is why the
  // confirmation below asks for a reason again.
  await choose(page, '物流状态', '已收到货')
  await choose(page, '退款类型', '退货退款')
  await tap(page, '确认')
  await expect(page.getByText('请选择退款原因')).toBeVisible()
  await choose(page, '退款原因', '质量问题')
  await page.getByLabel('退款理由').fill('边缘有裂纹')
  await tap(page, '确认')

  await expect(page.getByText('请等待商家处理')).toBeVisible()
  await hurry(page)
  await expect(page.getByText('请寄回商品', { exact: true })).toBeVisible()
  await tap(page, '填写单号')
  await page.getByLabel('物流单号').fill('SF1234567890')
  await page.getByRole('button', { name: '物流公司' }).tap()
  // The picker is confirmed without being moved, so it takes the company it opened with.
  await page.getByRole('dialog').getByText('确认', { exact: true }).tap()
  await expect(page.getByRole('button', { name: '物流公司' })).toContainText('顺丰速运')
  // The page has a 确认 button of its own, so the dialog must be gone before that name is tapped
  // again.
  await expect(page.getByRole('dialog')).toBeHidden()
  await tap(page, '确认')
  await expect(page.getByText('是否提交物流')).toBeVisible()
  await tap(page, '确定')

  await expect(page).toHaveURL(/refund_detail\?id=2/)
  await expect(page.getByText('等待商品寄回')).toBeVisible()
  await hurry(page)
  await expect(page.getByText('请等待商家退款')).toBeVisible()
  await page.getByText('物流明细').tap()
  await expect(page.getByText('已签收', { exact: true })).toBeVisible()
  await tap(page, '关闭')
  await hurry(page)
  await expect(page.getByText('积分和现金已退回您的账户')).toBeVisible()

  await page.goto('/pages/user/money/list')
  await page
    .getByRole('button', { name: /\+12.90/ })
    .first()
    .tap()
  await expect(page.getByText('退货退款')).toBeVisible()
  await tap(page, '查看退款')
  await expect(page.locator('.page').last().getByText('已退款')).toBeVisible()
  expect(faults).toEqual([])
})

test('the platform is asked once the points shop has refused', async ({ page }) => {
  await page.goto('/pages/petservices/refund/integral/order_refund_detail?id=2')
  await expect(page.getByText('拒绝原因：')).toBeVisible()
  await tap(page, '平台介入')
  // Asking the platform puts the refund back into waiting, and this time the request is granted.
  await expect(page.getByText('请等待商家处理')).toBeVisible()
  await hurry(page)
  await expect(page.getByText('请寄回商品', { exact: true })).toBeVisible()
})

test('the refund of shop goods is asked for, told better, read and closed', async ({ page, faults }) => {
  const goods = { id: 4, image: '/uploads/goods/2.png', title: '鸭肉梨低敏狗粮', difference: '2kg' }
  await openFromApp(page, address('/pages/user/refund/apply', { order_id: 4, goods, order_type: 'groups' }))
  // One cent above the limit of 98.00. The amount is checked although the rows below are still
  // unset.
  await page.getByLabel('退款金额').fill('98.01')
  await tap(page, '确认')
  await expect(page.getByText('最多￥98.00')).toBeVisible()
  // An empty amount isn't an error, but has to be confirmed by the user before it is sent.
  await page.getByLabel('退款金额').fill('')
  await choose(page, '物流状态', '已收到货')
  await choose(page, '退款类型', '我要退款(无需退货)')
  await choose(page, '退款原因', '少件漏发')
  await page.getByLabel('退款理由').fill('驳回')
  await tap(page, '确认')
  await expect(page.getByText('你的退款金额可能是零元')).toBeVisible()
  await tap(page, '取消')
  await page.getByLabel('退款金额').fill('50')
  // The answer gets lost.
  await page.route('**/addapply', (route) => route.fetch().then(() => route.fulfill({ body: '' })))
  await tap(page, '确认')
  await expect(page).toHaveURL(/refund\/details/)
  await expect(page.getByText('等待卖家同意', { exact: true })).toBeVisible()
  await hurry(page)
  await page.goto('/pages/user/refund/lists')
  await expect(page.getByRole('article').first()).toContainText('卖家拒绝退款')
  await tap(page.getByRole('article').first(), '查看详情')
  await expect(page.getByText('拒绝理由：')).toBeVisible()
  await tap(page, '修改申请')
  // The form opens with the earlier amount, 50, written with two decimals.
  await expect(page.getByLabel('退款金额')).toHaveValue('50.00')
  await page.getByLabel('退款金额').fill('20')
  await tap(page, '确认')
  await expect(page.getByText('等待卖家同意', { exact: true })).toBeVisible()
  await expect(page.getByText('¥20.00')).toBeVisible()
  await page.getByText('退款历史').tap()
  // By now there has been an application, a refusal and a changed application.
  await expect(page.getByRole('article')).toHaveCount(3)
  await page.goBack()
  await tap(page, '关闭退款')
  await expect(page.getByText('退款关闭', { exact: true })).toBeVisible()
  // One step leads from the details to the list, so the form for the change may not remain in the
  // history between them.
  await page.goBack()
  await expect(page).toHaveURL(/refund\/lists/)
  await expect(page.getByRole('article').first()).toContainText('退款关闭')
  expect(faults).toEqual([])
})
