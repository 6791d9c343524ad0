import { expect, register, test } from './world.ts'

test('a friend who registers through a share link helps once', async ({ page }) => {
  await page.goto('/pages/index?isAssistance=1&s=1&couponid=1&type=0')
  await expect(page.getByText('我正在Tovimo领专属优惠券，帮我点一下！')).toBeVisible()
  await page.getByRole('button', { name: '帮好友助力' }).tap()

  await register(page, '13611112222')

  // Only the server's refusal ends the help, not a lost connection.
  await page.route('**/addInviteUserTuan', (route) => route.abort(), { times: 1 })
  await page.getByRole('button', { name: '帮好友助力' }).tap()
  await expect(page.getByText('网络异常')).toBeVisible()
  await page.getByRole('button', { name: '帮好友助力' }).tap()
  await expect(page.locator('strong', { hasText: '助力成功' })).toBeVisible()

  await page.reload()
  await expect(page.getByText('助力失败，需要新用户助力')).toBeVisible()
  await page.getByRole('button', { name: '自己赚钱' }).tap()
  await expect(page).toHaveURL('/pages/user/promote/index')
})
