/*
 * Runs a broadcast with several phones at once: a shop sends its camera picture, viewers watch and
 * comment, the connection breaks and returns, and finally the shop ends it. Each viewer gets a
 * browser context of its own, so logins and network state stay separate. The order matters, since
 * every step relies on the broadcast that is still running.
 */
import type { BrowserContext, Page } from '@playwright/test'
import { findBrowser } from './browser.mjs'
import { expect, logIn, people, picture, test } from './world.ts'

// The browser supplies an artificial camera picture and grants access to it without asking, so the
// test needs neither a device nor a dialog.
test.use({
  launchOptions: {
    executablePath: findBrowser(),
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
})

/** Logs in as another user, on another phone. */
async function otherPhone(context: BrowserContext, owner = people.chenmo) {
  const other = await context.browser()!.newContext({ storageState: await context.storageState() })
  await logIn(other, owner)
  return other.newPage()
}

/**
 * Returns a function so that expect.poll can call it repeatedly. The width stays 0 until the video
 * has received its first data.
 */
const width = (phone: Page) => () => phone.locator('video').evaluate((video: HTMLVideoElement) => video.videoWidth)

test('a shop broadcasts to viewers who comment, and reconnects after an interruption', async ({ page, context }) => {
  const viewer = await otherPhone(context)
  await logIn(page, people.shentang)
  await page.goto('/pages/shoppets/live/live')
  const start = page.getByRole('button', { name: '开始直播' })
  await start.tap()
  await expect(page.getByText('直播商品至少2件')).toBeVisible()
  for (const at of [0, 1]) await page.getByRole('checkbox').nth(at).tap()
  await page.getByRole('button', { name: '完成' }).tap()
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '直播封面' }).tap(),
  ])
  await chooser.setFiles(picture('cover.png'))
  await expect(page.getByRole('button', { name: '第1张图片', exact: true })).toBeVisible()
  // The upload's percentage must be gone before the start, or the cover might not be ready.
  await expect(page.getByText('%')).toBeHidden()
  await expect.poll(width(page)).toBeGreaterThan(0)
  await start.tap()
  await expect(page.getByText('0人在看')).toBeVisible()

  await viewer.goto('/pages/apps/find/list')
  await viewer.getByRole('button', { name: '哇~直播间上新啦！' }).tap()
  await expect.poll(width(viewer)).toBeGreaterThan(0)
  await expect(page.getByText('1人在看')).toBeVisible()
  // Safari doesn't play endless videos automatically.
  const iphone = await otherPhone(context, people.xiaoman)
  // Has to be registered before the page is opened, because the script runs ahead of the app's own
  // code.
  await iphone.addInitScript(() => Object.defineProperty(navigator, 'vendor', { value: 'Apple Computer, Inc.' }))
  await iphone.goto(viewer.url())
  await expect.poll(width(iphone)).toBeGreaterThan(0)
  await iphone.close()

  const words = viewer.getByLabel('评论', { exact: true }).last()
  await words.fill('牵引绳有红色的吗')
  await words.press('Enter')
  await expect(page.getByText('牵引绳有红色的吗')).toBeVisible()

  // Cuts off only the shop's context. The viewer stays online and can be told about the
  // interruption.
  await context.setOffline(true)
  await expect(viewer.getByText('主播暂时离开，马上回来')).toBeVisible()
  // The owner stays after the question whether to leave. After the interruption the broadcast continues.
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByRole('button', { name: '取消' }).tap()
  await context.setOffline(false)
  await expect.poll(width(viewer)).toBeGreaterThan(0)

  await words.fill('还没写完')
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(viewer.getByText('直播已结束')).toBeVisible()
  // The text was typed during the broadcast but is sent after its end. It must be refused with a
  // message and stay in the field.
  await words.press('Enter')
  await expect(viewer.getByText('直播已结束，评论没有发出')).toBeVisible()
  await expect(words).toHaveValue('还没写完')
})
