/*
 * Reads articles and adverts, cuts the network in two ways, and downloads the app package. One
 * offline test disconnects the whole browser after the page has loaded, the other lets the app
 * load and blocks its API from the start. The tests need no login.
 */
import { expect, test } from './world.ts'

test('the agreement links of the login page open real texts', async ({ page, faults }) => {
  // The configuration is late on a first start; the links don't wait for it.
  const isOpen = page.waitForURL(/article/)
  // The held request is released by the navigation itself, so a link that waited for it would
  // never open.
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

test('the news list pages on to its end and comes back to the place where it was left', async ({ page, faults }) => {
  await page.goto('/pages/article/list')
  const oldest = page.getByRole('button', { name: '欢迎来到 Tovimo' })
  // Repeats the scroll until the last page of the list has been loaded. Without the 500 ms limit
  // the first attempt would use up the waiting time.
  await expect(async () => {
    await page.locator('.list-end').scrollIntoViewIfNeeded()
    await expect(oldest).toBeVisible({ timeout: 500 })
  }).toPass()

  await oldest.tap()
  await expect(page.getByText('我们相信，每一只毛孩子')).toBeVisible()
  await page.getByLabel('返回').tap()
  // The oldest entry is at the far end, so seeing it again takes both the loaded pages and the
  // scroll position.
  await expect(oldest).toBeInViewport()
  expect(faults).toEqual([])
})

test('an advert shows its web page in a frame that cannot reach the app', async ({ page }) => {
  await page.goto('/pages/article/advert?id=2')
  const frame = page.locator('iframe')
  await expect(frame.contentFrame().getByRole('heading', { name: '夏日清凉洗护季' })).toBeVisible()
  await expect(frame).not.toHaveAttribute('sandbox', /allow-same-origin/)
})

test.describe('without a network', () => {
  test('a page that cannot be opened opens by itself once the network is back', async ({ page, context }) => {
    // The clock is replaced before the page loads, so that the timers of the app run on it and can
    // be advanced by five seconds at once.
    await page.clock.install()
    await page.goto('/pages/article/list')
    const news = page.getByRole('button', { name: '冬天遛狗' })
    await expect(news).toBeVisible()
    // A few seconds after the start the app has what it needs without a network.
    await Promise.all([page.waitForResponse(/no_network.*\.js/), page.clock.fastForward(5000)])
    // Requests that are still running must finish before the network is cut, or the page for this
    // case might not be complete.
    await page.waitForLoadState('networkidle')

    await context.setOffline(true)
    await news.tap()
    await expect(page.getByText('没有网络，请打开3G、4G或WIFI')).toBeVisible()
    await page.getByRole('button', { name: '刷新页面' }).tap()
    await expect(page.getByText('正在检测网络，请稍等')).toBeVisible()

    await context.setOffline(false)
    // No tap comes before this. The article has to open as a result of the connection alone.
    await expect(page.getByText('选择中午前后出门')).toBeVisible()
    // One step back reaches the list, so the failure page must not leave an entry of its own in
    // between.
    await page.getByLabel('返回').tap()
    await expect(news).toBeVisible()
  })

  test('the app waits on its start, and enters all the same after five tries', async ({ page }) => {
    // The app itself is on the phone, only the server is out of reach.
    await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { get: () => false }))
    // Going offline as above would also block the files of the app. Therefore the API alone is
    // aborted, and navigator.onLine is overridden before the scripts of the page run.
    await page.route('**/api/**', (route) => route.abort('internetdisconnected'))
    await page.goto('/')
    const refresh = page.getByRole('button', { name: '刷新页面' })
    // Each tap waits until the button can be used again, so these are five separate tries. The
    // dialog follows the fifth.
    for (let tries = 0; tries < 5; tries++) await refresh.tap()
    await page.getByRole('button', { name: '确定' }).tap()
    await expect(page).toHaveURL('/pages/index')
    await expect(refresh).toBeHidden()
  })
})

test('a package that is not the announced one is not installed', async ({ page }) => {
  await page.goto('/pages/page/applink')
  await page.waitForLoadState('networkidle')
  const button = page.getByRole('button', { name: '立即下载' })
  const [file] = await Promise.all([page.waitForEvent('download'), button.tap()])
  expect(file.suggestedFilename()).toBe('Tovimo.apk')

  // The first download has passed unchanged. From here on the body differs, and the page has to
  // notice that from the content.
  await page.route('**/download/android', (route) => route.fulfill({ body: 'something else' }))
  await button.tap()
  await expect(page.getByText('安装包与官方发布的不一致')).toBeVisible()
})
