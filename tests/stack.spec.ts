import { expect, logIn, test } from './world.ts'

const service = { name: '上门喂猫' }

test('pages go back, forward and reload like the pages of an app', async ({ page }) => {
  await page.goto('/')
  await page.getByLabel('消息').first().click()
  await expect(page).toHaveURL('/pages/notice/tvm-notice')
  await page.reload()
  await page.goBack()
  await expect(page).toHaveURL('/pages/index')
  await expect(page.getByText(service.name).first()).toBeVisible()
  await page.goForward()
  await expect(page).toHaveURL('/pages/notice/tvm-notice')
})

test('a page that a link opened leads home', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/currency')
  await page.getByLabel('返回').click()
  await expect(page).toHaveURL('/pages/index')

  await page.goto('/pages/user/setting/about')
  await page.goBack()
  await expect(page).toHaveURL('/pages/index')
})

test('an open panel holds the focus, and the back key closes it before it leaves the page', async ({ page }) => {
  await page.goto('/pages/index_new')
  await page.getByRole('button', { name: '圈子', exact: true }).click()
  const opener = page.getByRole('button', { name: '分类', exact: true })
  const panel = page.getByRole('dialog')
  for (const close of [() => page.keyboard.press('Escape'), () => page.goBack()]) {
    await opener.click()
    await expect(panel).toBeFocused()
    await close()
    await expect(panel).toBeHidden()
    await expect(opener).toBeFocused()
  }
  await expect(page).toHaveURL('/pages/index_new')
})
