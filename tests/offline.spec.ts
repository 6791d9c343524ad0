/*
 * Cuts the network at different moments and checks what the user can still see and do. Two tests
 * disconnect the whole browser context once a page has loaded, and then tap something that needs
 * the server. The last test leaves the connection alone and makes the app believe that it is
 * offline, by a faked browser flag and aborted API calls.
 */
import { expect, logIn, test } from './world.ts'

test('a page that failed to load opens after another tap once the network is back', async ({ page, context }) => {
  await page.clock.install()
  // A few seconds after the start the app has loaded what it needs offline, and prefetches other pages.
  const otherPage = page.waitForRequest(/\/goods-[^/]*\.js/)
  // The wait for the prefetch has already started above, so a request sent during this load isn't
  // missed.
  await page.goto('/pages/article/list')
  const news = page.getByRole('button', { name: '冬天遛狗' })
  await expect(news).toBeVisible()
  await page.clock.fastForward(3000)
  await otherPage

  await context.setOffline(true)
  await news.tap()
  await expect(page.getByText('页面没有打开，请检查网络后重试')).toBeVisible()

  await context.setOffline(false)
  await page.getByRole('button', { name: '重新打开' }).tap()
  await expect(page.getByText('选择中午前后出门')).toBeVisible()
  await page.getByLabel('返回').tap()
  await expect(news).toBeVisible()
})

test('errors are shown even if the network fails before the app has loaded its dialogs', async ({ page, context }) => {
  await logIn(page)
  await page.goto('/pages/petservices/money/pay?order_id=1&order_type=goods')
  const pay = page.getByRole('button', { name: '确认支付' })
  await expect(pay).toBeEnabled()
  await context.setOffline(true)
  await pay.tap()
  await expect(page.getByRole('dialog')).toContainText('网络')
})

test('the offline page lets the user enter the app after five retries', async ({ page }) => {
  await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { get: () => false }))
  await page.route('**/api/**', (route) => route.abort('internetdisconnected'))
  await page.goto('/pages/page/no_network')
  const refresh = page.getByRole('button', { name: '刷新页面' })
  await refresh.tap()
  await expect(page.getByText('正在检测网络，请稍等')).toBeVisible()
  // The tap above was the first try, and the loop adds four (1 to 4), which makes five.
  for (let tries = 1; tries < 5; tries++) await refresh.tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL('/pages/index')
  await expect(refresh).toBeHidden()
})
