import type { Page } from '@playwright/test'
import { changeResponse, expect, givenOf, logIn, loseResponse, test } from './world.ts'

/**
 * The exact name matters, since 提现 is also part of 查看提现列表.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
const amount = (page: Page) => page.getByLabel(/提现金额/)

/**
 * Reads the token from the open page, so a page of the app must have been loaded after `logIn`. It
 * doesn't navigate, so a half-filled form stays as it is.
 */
async function follow(page: Page) {
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!))
  await page.request.post('/stand-in/official-account', { headers: { token } })
}

test('money is withdrawn to a chosen account, and its state can be viewed', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/money/money')
  await expect(page.getByText('返现待入账2.90')).toBeVisible()
  await page.getByText('提现', { exact: true }).tap()
  await amount(page).fill('300')
  await expect(page.getByText('输入金额超过可用余额')).toBeVisible()
  await expect(page.getByRole('button', { name: '提现', exact: true })).toBeDisabled()
  // Further decimals are cut off, not rounded: 100.059 becomes 100.05, not 100.06.
  await amount(page).fill('100.059')
  await expect(amount(page)).toHaveValue('100.05')
  await tap(page, '提现')
  await expect(page.getByText('请先绑定微信公众号')).toBeVisible()
  await tap(page, '取消')
  await follow(page)

  await page.getByText('支付宝账户').tap()
  await page.getByText('招商银行').tap()
  await expect(page.getByText('尾号 0520 储蓄卡')).toBeVisible()
  // Choosing another account must not clear the amount.
  await expect(amount(page)).toHaveValue('100.05')
  await tap(page, '提现')
  await tap(page, '查看提现列表')
  const newest = page.locator('.withdrawals button').first()
  await expect(newest).toContainText(/提现到招商银行\*{3}0520账户\s*¥100.05.*申请中/)
  await page.request.post('/stand-in/hurry')
  await newest.tap()
  await expect(page.getByText('提现成功')).toBeVisible()
  // The payout is 0.60 less than the 100.05 withdrawn, while the balance below falls by the full
  // amount: 268.50 - 100.05 = 168.45.
  await expect(page.getByText('¥99.45')).toBeVisible()

  // The form is ready for another withdrawal.
  for (const step of ['witlist', 'success', 'withdraw']) {
    // Each address is awaited before the next step back, so that no step is taken from a page that
    // is still changing.
    await page.goBack()
    await expect(page).toHaveURL(new RegExp(`/${step}`))
  }
  await expect(page.getByText('可用余额¥168.45')).toBeVisible()
  await expect(amount(page)).toHaveValue('')
  await expect(page.getByText('支付宝账户')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('168.45', { exact: true })).toBeVisible()
  await page.getByText('账单明细').tap()
  await page.getByRole('button', { name: /提现到招商银行.*-100.05/ }).tap()
  await expect(page.getByText('¥168.45')).toBeVisible()
  await expect(page.getByText('转账时间')).toBeVisible()
  expect(faults).toEqual([])
})

test('the balance is topped up by a payment app, and by a QR code that another phone scans', async ({
  page,
  context,
}) => {
  await logIn(page)
  await page.goto('/pages/user/money/money')
  await page.getByText('充值', { exact: true }).tap()
  await tap(page, '充值')
  await expect(page.getByRole('alert')).toHaveText('请输入充值金额')
  await page.getByLabel('充值金额').fill('50.25')
  // Switches the method twice, so that the last choice has to count.
  await page.getByRole('radio', { name: '支付宝二维码支付' }).tap()
  await page.getByRole('radio', { name: '微信支付' }).tap()
  await tap(page, '充值')
  await tap(page, '取消付款')
  await expect(page.getByText('您已取消支付')).toBeVisible()
  // After a cancelled payment the form still holds the amount and can be sent again. Only the
  // second attempt counts: 268.50 + 50.25 = 318.75.
  await tap(page, '充值')
  await tap(page, '确认付款')
  await tap(page, '查看钱包')
  await expect(page.getByText('318.75')).toBeVisible()

  await page.getByText('充值', { exact: true }).tap()
  await page.getByLabel('充值金额').fill('20')
  await page.getByRole('radio', { name: '支付宝二维码支付' }).tap()
  await tap(page, '充值')
  await expect(page.getByAltText('付款二维码')).toBeVisible()
  // The address behind the QR code is read from the data passed to the payment page, so the
  // picture needn't be decoded.
  const { url: code } = (await givenOf(page)).code!
  // A page of the same context shares the `world` cookie and so the server state, which lets it
  // pay this order.
  const alipay = await context.newPage()
  await alipay.goto(code)
  await alipay.getByRole('button', { name: '确认付款' }).tap()
  await expect(alipay.getByText('付款成功')).toBeVisible()
  // Nothing is tapped in the first window; it has to notice the payment by itself.
  await expect(page).toHaveURL('/pages/user/money/money')
  await expect(page.getByText('338.75')).toBeVisible()

  await page.getByText('账单明细').tap()
  await page.getByRole('button', { name: /支付宝充值.*\+20.00/ }).tap()
  await expect(page.getByText('充值成功')).toBeVisible()
  await expect(page.getByText('¥318.75')).toBeVisible()
})

test('a withdrawal isn’t sent again without a warning after a lost response', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/money/withdraw')
  await follow(page)
  // The server carries out the withdrawal, but the page sees a failed request. The balance shown
  // below proves it: 268.50 - 68.50 = 200.00.
  await page.route(/pay\/withdrawal/, loseResponse)
  await amount(page).fill('68.5')
  await tap(page, '提现')
  await expect(page.getByText('暂时无法确认提现是否已经提交')).toBeVisible()
  await expect(page.getByText('可用余额¥200.00')).toBeVisible()
  await tap(page, '查看提现日志')
  await expect(page.getByText('¥68.50')).toBeVisible()
})

test('a withdrawal isn’t sent again without a warning after a reload', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/money/withdraw')
  await follow(page)
  let sent = 0
  // The route is neither fulfilled nor aborted, so the page is still waiting for an answer when it
  // is reloaded.
  await page.route(/pay\/withdrawal/, async (route) => {
    sent++
    // The request reaches the server, but the response gets lost.
    await route.fetch()
  })
  await amount(page).fill('68.5')
  await tap(page, '提现')
  // Reloading before the request has left would test nothing, so the count is awaited first.
  await expect.poll(() => sent).toBe(1)
  await page.reload()
  await expect(amount(page)).toHaveValue('68.5')
  await tap(page, '提现')
  await expect(page.getByText('暂时无法确认提现是否已经提交')).toBeVisible()
  // The second tap brought up the warning and sent no request.
  expect(sent).toBe(1)
})

test('the pages of the wallet work if fields are missing in the response', async ({ page, faults }) => {
  await logIn(page)
  // Set before the page loads, as the route affects later requests only. With an empty `bank`, the
  // user has to pick the account.
  await changeResponse(page, 'pay/initialWithdraw', (start) => ({ ...start, bank: [] }))
  await page.goto('/pages/user/money/withdraw')
  await page.getByText('选择提现账户').tap()
  await page.getByText('招商银行').tap()
  await expect(page.getByText('尾号 0520 储蓄卡')).toBeVisible()

  // Destructuring takes `handingfee` out and passes on the remaining fields.
  await changeResponse(page, 'pay/details', ({ handingfee: _, ...payout }) => payout)
  await page.goto('/pages/user/money/list')
  await page.getByRole('button', { name: /提现到支付宝账户/ }).tap()
  await expect(page.getByText('提现申请中')).toBeVisible()
  expect(faults).toEqual([])
})
