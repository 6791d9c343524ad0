/*
 * Walks through the home page as a guest and as a visitor with a position. The tests check that
 * going back restores the scroll position, that orders ask for a login, that a slow answer for a
 * previous city can't replace the current prices, and that a retry recovers from failed requests.
 * Requests are delayed or aborted with page routes, which have to be in place before the action
 * that triggers them.
 */
import type { Response } from '@playwright/test'
import { expect, test } from './world.ts'

test('a guest finds a service and comes back to the same place', async ({ page, faults }) => {
  await page.goto('/')
  await expect(page.getByRole('button', { name: '定位失败' })).toBeVisible()
  await expect(page.getByRole('heading', { name: '热门服务' })).toBeVisible()

  await page.getByRole('button', { name: '上门喂养', exact: true }).tap()
  await expect(page.getByRole('heading', { name: '小宠异宠' })).toBeAttached()
  const service = page.getByRole('button', { name: /爬宠上门喂养/ })
  await service.scrollIntoViewIfNeeded()
  // Measured after scrolling and before leaving, as the reference for the comparison after the
  // return.
  const place = (await service.boundingBox())?.y

  await service.tap()
  await expect(page).toHaveURL(/product\/goods\?id=10$/)
  await page.goBack()
  await expect(service).toBeInViewport()
  // Polled because the scroll position may be restored after the button is back. Precision 0
  // accepts a difference below half a pixel, and the fallback of -1 only satisfies the type if
  // there was no box.
  await expect.poll(async () => (await service.boundingBox())?.y).toBeCloseTo(place ?? -1, 0)
  expect(faults).toEqual([])
})

test('orders are for logged-in users', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '订单' }).tap()
  await expect(page.getByText('请登录后操作')).toBeVisible()
  await expect(page).toHaveURL('/pages/index')
})

test.describe('with a position', () => {
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 31.23, longitude: 121.47 } })

  test('a late response for an earlier city is ignored', async ({ page }) => {
    await page.goto('/')
    await expect(page.getByRole('button', { name: /上门喂猫.*58/ })).toBeVisible()

    // The response for the first city arrives after the one for the second.
    let arrived: Promise<Response> | undefined
    await page.route(/categoryInit\?cityid=2/, async (route) => {
      // Each wait is registered before the request goes on, so that its response can't be missed.
      arrived = page.waitForResponse(/categoryInit\?cityid=2/)
      await page.waitForResponse(/categoryInit\?cityid=3/)
      await route.continue()
    })
    for (const city of ['北京', '杭州']) {
      await page.locator('.home-city').tap()
      await page.getByRole('button', { name: city, exact: true }).first().tap()
      await expect(page.locator('.home-city')).toHaveText(city)
    }
    // The held response must have arrived completely before the price is checked. Otherwise the
    // check could pass simply because the late data hadn't come yet.
    await (await arrived)?.finished()
    // Prices are lower there.
    await expect(page.getByRole('button', { name: /上门喂猫.*52/ })).toBeVisible()
  })
})

test('the page offers a retry after a failed request', async ({ page }) => {
  await page.route('**/api/**', (route) => route.abort())
  await page.goto('/')
  const retry = page.getByRole('button', { name: '重新加载' })
  await expect(retry).toBeVisible()
  // The block has to go before the tap, or the retry would be aborted as well.
  await page.unroute('**/api/**')
  await retry.tap()
  await expect(page.getByRole('heading', { name: '热门服务' })).toBeVisible()
  // The retry also loads the adverts, which failed to load at the start.
  await expect(page.locator('.home-banner img').first()).toBeVisible()
})
