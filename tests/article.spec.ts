/*
 * Opens agreements, news and adverts without logging in, and checks their titles, contents and the
 * way back to where the reader came from. The first tests read what the server delivers, while the
 * last one replaces its answers to cover sparse records.
 */
import { expect, test } from './world.ts'

test('the agreement links of the login page open real texts', async ({ page, faults }) => {
  // The configuration is slow on a first start. The links don't wait for it.
  const isOpen = page.waitForURL(/article/)
  // If a link waited for the configuration, neither could proceed and the test would time out.
  await page.route('**/common/init*', (route) => isOpen.then(() => route.continue()))
  await page.goto('/pages/user/auth/tvm-phone')
  await page.getByRole('button', { name: '用户协议', exact: true }).tap()
  await expect(page).toHaveTitle('用户协议')
  await expect(page.getByRole('heading', { name: '三、预约与支付' })).toBeVisible()

  await page.getByLabel('返回').tap()
  await page.getByRole('button', { name: '隐私权保护声明' }).tap()
  await expect(page).toHaveTitle('隐私保护')
  await expect(page.getByRole('heading', { name: '二、门锁密码如何保护' })).toBeVisible()
  expect(faults).toEqual([])
})

test('the news list loads all pages, and keeps its scroll position', async ({ page, faults }) => {
  await page.goto('/pages/article/list')
  const oldest = page.getByRole('button', { name: '欢迎来到 Tovimo' })
  // One scroll to the end may load just one more page. The short timeout lets an attempt fail
  // quickly, so that the scroll is repeated until the oldest entry is there.
  await expect(async () => {
    await page.locator('.list-end').scrollIntoViewIfNeeded()
    await expect(oldest).toBeVisible({ timeout: 500 })
  }).toPass()

  await oldest.tap()
  await expect(page.getByText('我们相信，每一只毛孩子')).toBeVisible()
  await page.getByLabel('返回').tap()
  await expect(oldest).toBeInViewport()
  expect(faults).toEqual([])
})

test('an advert shows its web page in a frame that cannot reach the app', async ({ page }) => {
  await page.goto('/pages/article/advert?id=2')
  const frame = page.locator('iframe')
  await expect(frame.contentFrame().getByRole('heading', { name: '夏日清凉洗护季' })).toBeVisible()
  await expect(frame).not.toHaveAttribute('sandbox', /allow-same-origin/)
})

test('articles may be empty, and adverts may only have a web page', async ({ page }) => {
  const answer = (data: object) => ({ json: { code: 1, msg: '', data } })
  await page.route('**/api/**/article/details*', (route) => route.fulfill(answer({ content: null })))
  // The answer has no title, so the page has to take it from its address.
  await page.goto('/pages/article/details?id=20&title=认证流程')
  await expect(page).toHaveTitle('认证流程')
  await expect(page.locator('.brix-empty')).toBeVisible()
  // Missing content is a valid answer and gives the empty placeholder, not an error.
  await expect(page.getByRole('alert')).toBeHidden()

  await page.route('**/api/**/article/adDetails*', (route) =>
    route.fulfill(answer({ url: new URL('/', page.url()).href })),
  )
  await page.goto('/pages/article/advert?id=2')
  await expect(page.locator('iframe')).toBeVisible()
})
