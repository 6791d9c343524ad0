/*
 * Tests the input bar of a chat: drafts, emoji, the length limit and voice messages. Before each
 * test the user logs in and opens the help page, from which `openChat` enters the chat inside the
 * running app. It returns a locator, which is looked up anew at each use and so stays valid when
 * the chat is closed, reopened or reloaded.
 */
import type { Page } from '@playwright/test'
import { findBrowser } from './browser.mjs'
import { expect, logIn, runInPage, test } from './world.ts'

// The flags give Chromium an artificial microphone and accept its permission prompt.
// `launchOptions` replaces a configured value as a whole, so the path of the browser has to be
// given here too.
test.use({
  permissions: ['microphone'],
  launchOptions: {
    executablePath: findBrowser(),
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
})

async function openChat(page: Page) {
  await runInPage(page, ({ auth }) => auth('/pages/petservices/servicesorder/logistics?service_id=1006'))
  return page.getByRole('textbox', { name: '输入消息' })
}

test.beforeEach(async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/help')
})

test('an unsent text is kept in its chat, and emoji use the font of the device', async ({ page }) => {
  const box = await openChat(page)
  await box.fill('奶盖今天乖吗')
  await page.getByRole('button', { name: '表情' }).tap()
  await page.getByRole('button', { name: '宠物' }).tap()
  await page.getByRole('button', { name: '猫头' }).tap()
  // The box holds the emoji as its name in brackets. Only the sent message shows the character.
  await expect(box).toHaveValue('奶盖今天乖吗[猫头]')

  await page.getByRole('button', { name: '返回' }).tap()
  await expect(box).toBeHidden()
  await openChat(page)
  await expect(box).toHaveValue('奶盖今天乖吗[猫头]')
  await page.reload()
  await expect(box).toHaveValue('奶盖今天乖吗[猫头]')

  // The first Enter confirms the word of the Chinese input method, only the next one sends.
  await box.dispatchEvent('keydown', { key: 'Enter', isComposing: true })
  await expect(box).toHaveValue('奶盖今天乖吗[猫头]')
  await box.press('Enter')
  await expect(box).toHaveValue('')
  await expect(page.getByRole('log')).toContainText('奶盖今天乖吗🐱')
})

test('the length limit of messages counts emoji like letters, and the user is told if text was cut off', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const box = await openChat(page)
  const paste = async (text: string) => {
    // The text is passed as an argument, because the function runs in the browser and can't see
    // variables of the test.
    await page.evaluate((copied) => navigator.clipboard.writeText(copied), text)
    await box.press('ControlOrMeta+v')
  }
  await box.fill('乖吗')
  await box.press('Home')
  // 298 emoji and the 2 letters make exactly 300. In UTF-16 units, which `length` counts, they
  // would be 598, so a limit in those units would cut this text.
  await paste('🐱'.repeat(298))
  await expect(box).toHaveValue(`${'🐱'.repeat(298)}乖吗`)
  await expect(page.getByText('多出的没有写入')).toHaveCount(0)
  await box.press('ControlOrMeta+a')
  // One more than the limit: the last emoji is dropped whole, and the user is told.
  await paste('🐶'.repeat(301))
  await expect(box).toHaveValue('🐶'.repeat(300))
  await expect(page.getByText('多出的没有写入')).toBeVisible()
})

test('a voice message is recorded while the button is pressed, and discarded by sliding up', async ({ page }) => {
  await openChat(page)
  await page.getByRole('button', { name: '语音输入' }).tap()
  const button = page.getByRole('button', { name: '按住 说话' })
  const voices = page.getByRole('button', { name: /^播放语音/ })
  // Measured in advance, because the button changes its name while it is pressed and the locator
  // would no longer find it.
  const { x, y } = (await button.boundingBox())!

  const talk = async (slide: number) => {
    await page.mouse.move(x + 50, y + 20)
    await page.mouse.down()
    // Waits for a full second of recording, so that the message isn't lost for being too short.
    await expect(page.getByText('1"', { exact: true })).toBeVisible()
    // Up means a smaller y: a slide of 120 ends 100 pixels above the button, and 0 stays on it.
    await page.mouse.move(x + 50, y + 20 - slide)
    await expect(page.getByText(slide ? '松开手指 取消发送' : '手指上滑 取消发送')).toBeVisible()
    await page.mouse.up()
  }
  await talk(120)
  await expect(button).toBeVisible()
  await expect(voices).toHaveCount(0)
  await talk(0)
  await expect(voices).toHaveCount(1)

  // The button gets no `keyup` event after it has lost the focus.
  await button.focus()
  await page.keyboard.down('Space')
  await expect(page.getByText('松开 结束')).toBeVisible()
  await page.keyboard.press('Tab')
  // The old name of the button is back, so the recording has ended although the key is still down.
  await expect(button).toBeVisible()
})
