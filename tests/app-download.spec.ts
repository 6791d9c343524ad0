/*
 * Downloads the package once as it is served and once with a replaced body, which must bring up a
 * message.
 */
import { expect, test } from './world.ts'

test('a package that differs from the announced one is not installed', async ({ page }) => {
  await page.goto('/pages/page/applink')
  await page.waitForLoadState('networkidle')
  const button = page.getByRole('button', { name: '立即下载' })
  // Wait before tapping, or a quick download could be missed.
  const [file] = await Promise.all([page.waitForEvent('download'), button.tap()])
  expect(file.suggestedFilename()).toBe('Tovimo.apk')

  await page.route('**/download/android', (route) => route.fulfill({ body: 'something else' }))
  await button.tap()
  await expect(page.getByText('安装包与官方发布的不一致')).toBeVisible()
})
