/*
 * Manages payout accounts as a user does: a card is added, edited and deleted, and a user without
 * a checked name is held back first. The first test passes through a refused number and a lost
 * request and expects the input to survive both. The second changes the configuration on its way
 * to the app instead of going through a real check.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, people, test } from './world.ts'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
const cards = (page: Page) => page.locator('.brix-bank')

test('a bank card is added, changed and deleted', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/bank/bank')
  await expect(cards(page)).toHaveCount(3)
  await expect(cards(page).first()).toHaveAttribute('style', /linear-gradient/)

  await tap(page, '新增新账户')
  await tap(page, '银行卡')
  await page.getByText('选择银行').tap()
  await tap(page, '确认')
  // These are 15 digits, which the form refuses. The 19 digits below are accepted, although both
  // are typed with spaces.
  await page.getByLabel('银行账号').fill('6222 0210 0112 345')
  await page.getByLabel('持卡姓名').fill('林小满')
  await page.getByLabel('手机号码').fill('+86 138 0013 8000')
  await tap(page, '完成')
  await expect(page.getByText('请填写正确银行卡号')).toBeVisible()
  await page.getByLabel('银行账号').fill('6222 0210 0112 3456 789')
  await tap(page, '完成')
  await expect(cards(page)).toHaveCount(4)
  // The new card comes first and shows just the first and last four digits of its number.
  await expect(cards(page).first()).toContainText(/工商银行\s*储蓄卡\s*6222 \*{4} \*{4} \*{4} 6789/)

  await cards(page).first().tap()
  await tap(page, '编辑账户')
  await page.getByLabel('手机号码').fill('13900139000')
  // Fails one request only, so the second tap on 保存 reaches the server with the input that was
  // kept.
  await page.route('**/editPayAccount', (route) => route.abort(), { times: 1 })
  await tap(page, '保存')
  await expect(page.getByText('网络异常')).toBeVisible()
  await tap(page, '保存')
  await expect(page.getByText('13900139000')).toBeVisible()
  await expect(page.locator('.account-name')).toHaveText('工商银行')
  await tap(page, '删除账户')
  await expect(cards(page)).toHaveCount(3)
  // The aborted request is reported as a fault itself and has to be left out.
  expect(faults.filter((fault) => !fault.includes('ERR_FAILED'))).toEqual([])
})

test('accounts wait for a checked name', async ({ page }) => {
  await logIn(page, people.chenmo)
  await page.goto('/pages/user/bank/bank')
  await expect(page.getByText('没找到任何账户')).toBeVisible()
  await tap(page, '新增新账户')
  await expect(page.getByRole('dialog')).toContainText('实名认证')
  await tap(page, '实名认证')
  await tap(page, '小程序')
  // Takes the real answer and changes one field, so the rest of the configuration stays valid.
  await page.route('**/v1/common/init', async (route) => {
    const answer = await (await route.fetch()).json()
    answer.data.appConfig.certification = 1
    await route.fulfill({ json: answer })
  })
  // The account can be added once the new configuration has arrived, so wait for it before the
  // next tap.
  await Promise.all([page.waitForResponse('**/v1/common/init'), page.getByText('返回', { exact: true }).tap()])
  await tap(page, '新增新账户')
  await expect(page.getByText('微信账户')).toBeVisible()
})
