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
