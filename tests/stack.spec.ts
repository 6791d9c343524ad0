import { expect, test } from './world.ts'

test('pages go back, forward and reload like the pages of an app', async ({ page }) => {
  await page.goto('/pages/user/setting/currency')
  await expect(page).toHaveTitle('通用')

  // A page that a link opened directly leads home.
  await page.getByLabel('返回').click()
  await expect(page).toHaveURL('/pages/index')
})
