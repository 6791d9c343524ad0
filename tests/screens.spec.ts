/*
 * Books and pays for a service on a low, wide screen and on a tablet, checking in each panel that
 * the controls needed next are fully in view. The same steps run for both sizes, from the choice
 * of options through date, time and remark to the payment. A separate test inspects the pixels of
 * a picture whose request failed.
 */
import { expect, bindOfficialAccount, logIn, test } from './world.ts'

// Applies to each test of the file, so pages that ask for the position get this one without a
// prompt.
test.use({ permissions: ['geolocation'], geolocation: { longitude: 121.437, latitude: 31.188 } })

const agent =
  'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/140.0.0.0 Mobile Safari/537.36'

for (const [screen, width, height] of [
  ['a phone that lies on its side', 844, 390],
  ['a tablet', 800, 1200],
] as const) {
  // Each size gets its own group, because `test.use` sets options for a whole group and can't be
  // called inside a test.
  test.describe(screen, () => {
    test.use({ viewport: { width, height }, userAgent: agent })

    test(`a service is booked and paid on ${screen}`, async ({ page }) => {
      await logIn(page)
      await bindOfficialAccount(page)
      const button = (name: string | RegExp) => page.getByRole('button', { name })
      const panel = page.locator('.popup-panel:visible')
      const inPanel = (name: string | RegExp) => panel.getByRole('button', { name })

      await button(/^上门喂猫/).tap()
      await button('立即预约').tap()
      // The panel is at most as wide as a large phone, and shows the options together with the button.
      expect((await panel.boundingBox())!.width).toBeLessThanOrEqual(430)
      // A ratio of 1 demands that the whole element is in view, not just a part of it. With a
      // height of 390 pixels, a panel that is too tall would push it out.
      await expect(panel.getByRole('radio', { name: '1', exact: true })).toBeInViewport({ ratio: 1 })
      await panel.getByRole('radio', { name: '1', exact: true }).tap()
      await panel.getByRole('radio', { name: '45分钟' }).tap()
      await expect(inPanel('立即预约')).toBeInViewport({ ratio: 1 })
      await inPanel('立即预约').tap()

      await page.getByRole('checkbox', { name: /豆包/ }).tap()
      await button('上门日期').tap()
      await expect(panel.locator('[role="gridcell"][tabindex]').first()).toBeInViewport({ ratio: 1 })
      // The 9th of next month lies ahead on whatever day the test runs, whereas the 9th of this
      // month may be over. `exact` keeps the name from also matching 19 or 29.
      await inPanel('下个月').tap()
      await panel.getByRole('gridcell', { name: '9', exact: true }).tap()
      await inPanel('确定').tap()
      await button('期望上门时段').tap()
      await expect(inPanel('以下时间都可以')).toBeInViewport({ ratio: 1 })
      await inPanel('06:00-08:00').tap()
      await inPanel('确认').tap()
      await button('服务备注').tap()
      await page.getByPlaceholder('请输入门锁密码、存放位置等信息').fill('密码 4711')
      await button('确认提交').tap()
      await button('去支付').tap()
      await button('确认勾选').tap()

      await button('确认支付').tap()
      await expect(page.getByText('支付已成功')).toBeVisible()
    })
  })
}

test('a picture that failed to load only shows its background', async ({ page }) => {
  await page.route('**/cdn/**', (route) => route.fulfill({ status: 404 }))
  await page.goto('/pages/petservices/product/list')
  const picture = page.locator('.goods-list img').first()
  // `complete` also turns true when loading has failed. Without this wait, the screenshot could
  // show a picture that is still loading.
  await expect(picture).toHaveJSProperty('complete', true)
  const drawn = (await picture.screenshot()).toString('base64')
  // The screenshot goes to the browser as base64 text, because arguments of `evaluate` are
  // serialised. There it is decoded and drawn on a canvas to get at its pixels.
  const colours = await page.evaluate(async (data) => {
    const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${data}`)).blob())
    const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d')!
    canvas.drawImage(image, 0, 0)
    // Leaves out the edges, because the corners are round.
    const pixels = canvas.getImageData(20, 20, image.width - 40, image.height - 40).data
    // A pixel takes four bytes, so reading the buffer as 32-bit numbers makes one number of each
    // pixel. The set keeps the distinct ones: a plain background gives 1, while an icon or text
    // drawn over it would give more.
    return new Set(new Uint32Array(pixels.buffer)).size
  }, drawn)
  expect(colours).toBe(1)
})
