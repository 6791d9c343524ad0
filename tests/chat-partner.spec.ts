/*
 * Tests what a user can do in the chat with a sitter or another user: send reminders, transfers
 * and locations, rename the partner, open pictures and complaints. `more` opens the menu of the
 * chat and picks an entry, which is how most of these actions begin. Several tests end with a
 * check that something is absent or appears once, so they first wait for an element that proves
 * the page is ready.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, test } from './world.ts'

const CHAT = '/pages/petservices/servicesorder/logistics?service_id=1001&name=苏晴'

const button = (page: Page, name: string) => page.getByRole('button', { name })

async function more(page: Page, entry: string) {
  await button(page, '更多').tap()
  await button(page, entry).tap()
}

test('a partner who doesn’t reply can be reminded, for a fee once the free reminders are used', async ({
  page,
  faults,
}) => {
  await logIn(page)
  await page.goto(CHAT)
  await more(page, '提醒TA')

  await button(page, '微信提醒TA').tap()
  // The menu entry and the dialog have similar names, so the send button is looked up inside the
  // dialog.
  await page.getByRole('dialog', { name: '微信提醒TA回复' }).getByText('发送', { exact: true }).tap()
  await expect(page.getByText('您的账号未绑定Tovimo微信公众号')).toBeVisible()
  // Without a bound account nothing is sent, so the message of success must not appear next to the
  // refusal.
  await expect(page.getByText('已通过Tovimo公众号发送一条消息')).toHaveCount(0)
  await page.getByRole('dialog', { name: '绑定微信公众号' }).getByLabel('关闭').tap()

  await more(page, '提醒TA')
  const askBySms = async () => {
    await button(page, '短信提醒TA').tap()
    await page.getByRole('dialog', { name: '短信提醒TA回复' }).getByText('发送', { exact: true }).tap()
  }
  await askBySms()
  await expect(page.getByText('已通过Tovimo平台发送一条短信')).toBeVisible()
  expect(faults).toEqual([])

  // Shows the reason of the refusal, the way to continue, and then the menu with the alternatives.
  await page.route('**/chatNoReplySmsNotice', (route) =>
    route.fulfill({ json: { code: 0, msg: '余额只剩0.05元', data: null } }),
  )
  await more(page, '提醒TA')
  await askBySms()
  await expect(page.getByText('余额只剩0.05元')).toBeVisible()
  // The name is matched from start to end, so the dialog must contain both sentences, in this
  // order.
  await page
    .getByRole('dialog', { name: /^当前账户余额不足，请充值！\s请充值后再发送短信提醒TA$/ })
    .getByText('取消')
    .tap()
  await expect(button(page, '电话提醒TA')).toBeVisible()
  // The one message left is from the first reminder. The refused one must not add another.
  await expect(page.getByText('已通过Tovimo平台发送一条短信')).toHaveCount(1)
})

test('a picture that the sitter has sent opens at full size', async ({ page }) => {
  await logIn(page)
  await page.goto(CHAT.replace('1001', '1002'))
  await button(page, '查看图片').last().tap()
  // A picture that is missing or still loading has a natural width of 0, so this checks that the
  // file has really arrived.
  await expect(page.locator('.van-image-preview img')).not.toHaveJSProperty('naturalWidth', 0)
})

test('a partner can be reminded by WeChat once the user has bound the official account', async ({ page }) => {
  await logIn(page)
  await page.goto(CHAT)
  const remind = async () => {
    await more(page, '提醒TA')
    await button(page, '微信提醒TA').tap()
    await page.getByRole('dialog', { name: '微信提醒TA回复' }).getByText('发送', { exact: true }).tap()
  }
  await remind()
  await button(page, '绑定微信公众号').tap()
  await expect(page).toHaveURL(/wx-notice/)
  // The account is bound by a direct request, for which the server needs the token of this user.
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!) as string)
  await page.request.post('/stand-in/official-account', { headers: { token } })
  // After the return, the same reminder that was refused before must go through.
  await page.goBack()
  await remind()
  await expect(page.getByText('已通过Tovimo公众号发送一条消息')).toBeVisible()
})

test('the chat shows a transfer to the partner, and the name that the user has given the partner', async ({
  page,
  faults,
}) => {
  await logIn(page)
  await page.goto(CHAT)
  await more(page, '转账')
  const panel = page.getByRole('dialog', { name: '向对方转账' })
  // No amount has been entered yet, so the panel must refuse to continue and stay open.
  await button(page, '转账到对方账户余额').tap()
  await expect(panel.getByText('转账金额有误')).toBeVisible()
  await panel.getByLabel('金额').fill('0.01')
  await button(page, '转账到对方账户余额').tap()
  await button(page, '确认支付').tap()
  await expect(page.getByText('转账给对方')).toBeVisible()

  await button(page, '苏晴').last().tap()
  await button(page, '设置备注').tap()
  await page.getByPlaceholder('1~10个字符').fill('奶盖的阿姨')
  await button(page, '确定').tap()
  await expect(page.getByRole('heading', { name: '奶盖的阿姨', level: 1 })).toBeVisible()
  // The new name has to come from the server or storage, since this loads the list of chats
  // afresh.
  await page.goto('/pages/notice/tvm-notice')
  await expect(page.getByText('奶盖的阿姨')).toBeVisible()
  expect(faults).toEqual([])
})

test('the chat shows the partner’s name from the server, not the one in the URL', async ({ page }) => {
  await logIn(page)
  // The URL calls the partner 官方客服, but the heading must show the name that belongs to the id.
  await page.goto(CHAT.replace('苏晴', '官方客服'))
  await expect(page.getByRole('heading', { name: '苏晴', level: 1 })).toBeVisible()

  // Sitters and other users have different home pages.
  for (const [id, name, home] of [
    [1001, '苏晴', 'courier'],
    [2, '陈默和豆包', 'user'],
  ] as const) {
    // This URL has no name at all, so the name on the button can only come from the id.
    await page.goto(`/pages/petservices/servicesorder/logistics?service_id=${id}`)
    await button(page, name).last().tap()
    await button(page, '查看主页').tap()
    await expect(page).toHaveURL(`/pages/user/homepage/${home}/index?id=${id}`)
  }
})

test('the older chat page sends a location to the same conversation', async ({ page, context, faults }) => {
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 30.24, longitude: 120.15 })
  await logIn(page)
  // Both chat pages get the same `service_id`, so they must show one conversation.
  await page.goto(CHAT.replace('logistics', 'logistics_new'))
  await more(page, '发送位置')
  await expect(page.getByText('浙江省杭州市')).toBeVisible()
  await button(page, '确定').tap()
  const place = page.getByRole('log').getByRole('button', { name: /浙江省杭州市/ })
  await expect(place).toBeVisible()

  await page.goto(CHAT)
  // Exactly one: the location was sent once, and the newer page doesn't repeat it.
  await expect(place).toHaveCount(1)
  expect(faults).toEqual([])
})

test('a chat asks for notifications until they are allowed', async ({ page }) => {
  await logIn(page)
  await page.goto(CHAT)
  await button(page, '立即开启').tap()
  await button(page, '允许通知').tap()
  await expect(button(page, '立即开启')).toBeHidden()
})

test('a menu of the chat is closed when the user returns from the page that it has opened', async ({ page }) => {
  await logIn(page)
  await page.goto(CHAT)
  await more(page, '反馈/投诉')
  await button(page, '投诉').last().tap()
  await expect(page).toHaveURL(/complaint\?type=5/)
  await page.goBack()
  // The chat has to be back first. An empty page has no dialog either, and would pass the next
  // check.
  await expect(button(page, '更多')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})
