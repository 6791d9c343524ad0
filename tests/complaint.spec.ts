/*
 * Files a complaint from an order's menu, reads the answer and returns to the order from there.
 * Sending is tried with the form incomplete at two stages, which pins the order of the checks:
 * first the reason, then the text.
 */
import { expect, logIn, test } from './world.ts'

test('an order is complained about from its menu, and the answer is read', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicesorder/order')
  await page.getByRole('button', { name: '更多', exact: true }).first().tap()
  await page.getByText('我要投诉').tap()
  await expect(page.getByText(/^订单ID:\d+$/)).toBeVisible()

  const send = page.getByRole('button', { name: '发起举报' })
  await send.tap()
  await expect(page.getByRole('alert')).toHaveText('请选择举报理由')
  await page.getByRole('button', { name: '举报理由' }).tap()
  await page.getByRole('button', { name: '没有按约定服务' }).tap()
  await send.tap()
  await expect(page.getByRole('alert')).toHaveText('请填写举报内容')
  await page.getByPlaceholder('请详细描述举报内容').fill('猫砂没有清理')
  await send.tap()
  await expect(page.getByText('举报已成功')).toBeVisible()

  // Has to come before the complaint is opened, because its page is expected to show a result
  // already.
  await page.request.post('/stand-in/hurry')
  await page.getByRole('button', { name: '查看举报' }).tap()
  await page.getByRole('button', { name: '猫砂没有清理' }).tap()
  await expect(page).toHaveURL(/complaint\/detail/)
  // The page opened last is the last .page element.
  const detail = page.locator('.page').last()
  await expect(detail.getByText('处理结果：')).toBeVisible()
  await detail.getByRole('button', { name: '订单编号：' }).tap()
  await expect(page).toHaveURL(/servicesorder\/details/)
})
