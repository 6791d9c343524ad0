import type { APIRequestContext, Page } from '@playwright/test'
import { expect, logIn, people, test } from './world.ts'

const unread = (page: Page, count: number) => page.getByRole('button', { name: new RegExp(`^消息\\s*${count}$`) })

/** Another user, who writes to the one whom the app belongs to. */
async function friend(request: APIRequestContext) {
  const post = async (url: string, data: object, token = '') =>
    (await request.post(`/api${url}`, { data, headers: { token } })).json()
  const { data } = await post('/v1/rededa/login/login', { ...people.chenmo, device: { deviceId: 'friend' } })
  return (text: string) =>
    post('/v1/vururada/chat/send', { to_id: 1, message: { type: 'text', content: { text } } }, data.userinfo.token)
}

test('a login on another phone ends the session on this one', async ({ page, context, browser }) => {
  await logIn(page)
  await page.goto('/')
  await expect(unread(page, 6)).toBeVisible()
  await page.waitForFunction(() => localStorage.getItem('vururada:chat_client_id'))

  const other = await browser.newContext()
  await other.addCookies(await context.cookies())
  const otherPage = await other.newPage()
  await logIn(otherPage, people.xiaoman, 'other')

  await expect(page.getByText('您的账号在其他地方登录，已被迫下线')).toBeVisible()
  await expect(page).toHaveURL('/pages/user/auth/auth')
  expect(await page.evaluate(() => localStorage.getItem('accessToken'))).toBeNull()

  await otherPage.goto('/')
  await expect(unread(otherPage, 6)).toBeVisible()
  expect(await otherPage.evaluate(() => localStorage.getItem('accessToken'))).not.toBeNull()
  await other.close()
})

test('the count of unread messages follows what arrives, also after an outage', async ({ page, context }) => {
  await page.clock.install()
  await logIn(page)
  await page.goto('/')
  await expect(unread(page, 6)).toBeVisible()
  const write = await friend(page.request)

  await write('周六还去滨江吗？')
  await expect(unread(page, 7)).toBeVisible()

  await context.setOffline(true)
  await write('带上豆包！')
  // Long enough for another attempt, which fails.
  await page.clock.fastForward(4000)
  await expect(unread(page, 7)).toBeVisible()
  await context.setOffline(false)
  await page.clock.fastForward(4000)
  await expect(unread(page, 8)).toBeVisible()

  await write('九点见')
  await expect(unread(page, 9)).toBeVisible()
})

test('a message whose answer is lost stays in its chat, and arrives once', async ({ page }) => {
  await logIn(page)
  const chat = '/pages/petservices/servicesorder/logistics?service_id=2&name=陈默'
  await page.goto(chat)
  const box = page.getByRole('textbox', { name: '输入消息' })
  await expect(page.getByText('好呀，周六上午见！')).toBeVisible()

  await page.route('**/sendMessageToUser', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await box.fill('带上豆包的牵引绳')
  await box.press('Enter')
  await expect(box).toHaveValue('')
  const resend = page.getByRole('button', { name: '发送失败，点此重发' })
  await expect(resend).toBeVisible()
  await page.unroute('**/sendMessageToUser')

  // It outlives the app.
  await page.reload()
  await resend.tap()
  await expect(resend).toBeHidden()
  await expect(page.getByText('带上豆包的牵引绳')).toHaveCount(1)
})

test('the assistant answers until a person takes over', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/service')
  const box = page.getByRole('textbox', { name: '输入消息' })
  for (const question of ['上门喂猫多少钱？', '积分怎么用？']) {
    await box.fill(question)
    await box.press('Enter')
  }
  await expect(page.getByText(/上门喂猫 \d+ 元起.*以下单页为准/)).toBeVisible()
  await expect(page.getByText(/每天签到.*幸运抽奖/)).toBeVisible()

  // An answer that breaks off can be asked for again.
  await page.route('**/aiToUserStream', (route) => route.abort())
  await box.fill('人工客服')
  await box.press('Enter')
  await expect(page.getByText('服务器繁忙，请稍后再试。或联系人工客服。')).toBeVisible()
  await page.unroute('**/aiToUserStream')
  await page.getByRole('button', { name: '重新提问' }).tap()
  await expect(page.getByText('您刚才的对话我看到了')).toBeVisible()

  await page.reload()
  await expect(page.getByText(/以下单页为准/)).toHaveCount(1)
})
