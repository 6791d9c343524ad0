/*
 * Tests that chat messages arrive once, in order and for the right person, when connections break,
 * windows close or accounts change. `logInFriend` acts as the other user by direct requests, while
 * the browser shows what the user of the app sees. Some tests wait for `vururada:chat_client_id`
 * in localStorage before something has to reach the page from the server. Requests are aborted,
 * delayed or stripped of their response to separate what the server knows from what the app knows.
 */
import type { APIRequestContext, Page } from '@playwright/test'
import { expect, bindOfficialAccount, logIn, loseResponse, people, runInPage, test } from './world.ts'

/**
 * The name is matched as a whole, so a count of 6 doesn't match 16 or 60.
 */
const unread = (page: Page, count: number) => page.getByRole('button', { name: new RegExp(`^消息\\s*${count}$`) })

/** Logs in as another user, who writes to the user of the app. */
async function logInFriend(request: APIRequestContext) {
  const post = async (url: string, data: object, token = '') =>
    (await request.post(`/api${url}`, { data, headers: { token } })).json()
  const { data } = await post('/v1/rededa/login/login', { ...people.chenmo, device: { deviceId: 'friend' } })
  const { token } = data.userinfo
  // Both functions keep the friend's token, and address user 1, who is logged in to the app.
  return {
    write: (text: string) =>
      post('/v1/vururada/chat/send', { to_id: 1, message: { type: 'text', content: { text } } }, token),
    read: () => post('/v2/im/chat/setMsgIsRead', { id: 1, isKefuRead: 0 }, token),
  }
}

test('a login on another phone ends the session on this phone', async ({ page, context, browser }) => {
  await logIn(page)
  await page.goto('/')
  await expect(unread(page, 6)).toBeVisible()
  // The second login must not come before the app has its chat client id, or there may be no
  // connection yet that can end this session.
  await page.waitForFunction(() => localStorage.getItem('vururada:chat_client_id'))

  // A separate context has its own localStorage, so the second login doesn't overwrite the token
  // of the first page. Only the cookies are copied.
  const other = await browser.newContext()
  await other.addCookies(await context.cookies())
  const otherPage = await other.newPage()
  await logIn(otherPage, people.xiaoman, 'other')

  await expect(page.getByText('您的账号在其他地方登录，已被迫下线')).toBeVisible()
  await expect(page).toHaveURL('/pages/user/auth/auth')
  expect(await page.evaluate(() => localStorage.getItem('accessToken'))).toBeNull()

  await otherPage.goto('/')
  await expect(unread(otherPage, 6)).toBeVisible()
  // The new session must stay intact when the old one ends.
  expect(await otherPage.evaluate(() => localStorage.getItem('accessToken'))).not.toBeNull()
  await other.close()
})

test('the number of unread messages is updated, also after a lost connection', async ({ page, context }) => {
  // The clock is installed before the app loads, so that its timers can be moved forward below.
  await page.clock.install()
  await logIn(page)
  await page.goto('/')
  await expect(unread(page, 6)).toBeVisible()
  const { write } = await logInFriend(page.request)

  await write('周六还去滨江吗？')
  await expect(unread(page, 7)).toBeVisible()

  await context.setOffline(true)
  // `page.request` doesn't go through the page, so the friend's message reaches the server
  // although the browser is offline.
  await write('带上豆包！')
  // Long enough for the app to reconnect, which fails.
  await page.clock.fastForward(4000)
  await expect(unread(page, 7)).toBeVisible()
  await context.setOffline(false)
  await page.clock.fastForward(4000)
  // The message missed offline is counted after the reconnection: 7 becomes 8. The next one must
  // arrive over the new connection without any change of the clock.
  await expect(unread(page, 8)).toBeVisible()

  await write('九点见')
  await expect(unread(page, 9)).toBeVisible()
})

const CHAT = '/pages/petservices/servicesorder/logistics?service_id=2&name=陈默'
const FAILED = '发送失败，点此重发'

test('messages written offline, or without a response, arrive once and in order', async ({ page, context }) => {
  await logIn(page)
  await page.goto(CHAT)
  await expect(page.getByText('好呀，周六上午见！')).toBeVisible()
  const say = async (text: string) => {
    await page.getByRole('textbox', { name: '输入消息' }).fill(text)
    await page.getByRole('button', { name: '发送' }).tap()
  }
  const arrived = page.waitForEvent('requestfailed', (request) => request.url().endsWith('sendMessageToUser'))
  // The server stores the first message, but the app can't know that. It has to find out without
  // sending a copy.
  await page.route('**/sendMessageToUser', loseResponse, { times: 1 })
  await say('钥匙在地垫下')
  // The connection may be cut only after the first request is over, otherwise that message might
  // never reach the server.
  await arrived
  await context.setOffline(true)
  await say('不对，在花盆里')
  await say('带上豆包的牵引绳')
  const log = page.getByRole('log')
  // The first message may already be marked as sent, because the history contains it.
  await expect(log.getByText('发送中…').nth(1)).toBeVisible()
  await context.setOffline(false)
  const inOrder = /钥匙在地垫下.*不对，在花盆里.*带上豆包的牵引绳/
  await expect(log.getByText('发送中…')).toHaveCount(0)
  await expect(log).toContainText(inOrder)

  await page.reload()
  await expect(log).toContainText(inOrder)
  // After the reload the history comes from the server, where a repeated message would show up
  // twice.
  for (const text of ['钥匙在地垫下', '不对，在花盆里', '带上豆包的牵引绳'])
    await expect(log.getByText(text)).toHaveCount(1)
})

test('a message is marked as read even if that happened before the response to it', async ({ page }) => {
  await logIn(page)
  await page.goto(CHAT)
  await expect(page.getByText('好呀，周六上午见！')).toBeVisible()
  const { read } = await logInFriend(page.request)
  await page.route('**/sendMessageToUser', async (route) => {
    // The message is stored and then read by the friend while its response is held back. The pause
    // gives the news of the reading time to reach the page first.
    const response = await route.fetch()
    await read()
    await page.waitForTimeout(300)
    await route.fulfill({ response })
  })
  await page.getByRole('textbox', { name: '输入消息' }).fill('钥匙在地垫下')
  const answered = page.waitForResponse(/sendMessageToUser/)
  await page.getByRole('button', { name: '发送' }).tap()
  await answered
  // The late response must not reset the message to unread.
  await expect(page.getByRole('log')).toContainText(/钥匙在地垫下\s*已读/)
})

test('the user is told if a message fails after the chat was closed', async ({ page }) => {
  await logIn(page)
  await bindOfficialAccount(page)
  await page.goto('/pages/notice/tvm-notice')
  await page.getByRole('button', { name: /陈默和豆包/ }).tap()
  await page.route('**/sendMessageToUser', (route) => route.abort())
  await page.getByRole('textbox', { name: '输入消息' }).fill('钥匙在地垫下')
  await page.getByRole('button', { name: '发送' }).tap()
  // The message must still be under way when the user leaves, so that its failure falls into the
  // time after the chat was closed.
  await expect(page.getByText('发送中…')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('给陈默和豆包的消息没有发出')).toBeVisible()
})

test('an unsent picture survives a restart, and two windows send it once', async ({ page, context }) => {
  await logIn(context)
  await bindOfficialAccount(page)
  await page.goto(CHAT)
  // Set on the context, so that uploads fail in both windows.
  await context.route('**/v1/common/upload', (route) => route.abort())
  await page.getByRole('button', { name: '更多' }).tap()
  // The tap opens the file dialog, so the event is awaited before it.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '照片' }).tap(),
  ])
  await chooser.setFiles({ name: 'cat.png', mimeType: 'image/png', buffer: await page.screenshot() })
  await expect(page.getByText('发送中…')).toBeVisible()

  const other = await context.newPage()
  await other.goto(CHAT)
  // The second window knows of a picture that never reached the server, so the windows share their
  // unsent messages within the browser.
  await expect(other.getByText('发送中…')).toBeVisible()
  // Closes the window that was sending the picture.
  await page.goto('/pages/notice/tvm-notice')
  // Nobody is sending the picture now, so both the list of chats and the other window must offer
  // it as failed.
  await expect(page.getByRole('button', { name: /陈默和豆包.*发送失败.*图片消息/ })).toBeVisible()
  await expect(other.getByText(FAILED)).toBeVisible()

  await context.unroute('**/v1/common/upload')
  await other.getByText(FAILED).tap()
  await expect(other.getByText(FAILED)).toBeHidden()
  await page.getByRole('button', { name: /陈默和豆包/ }).tap()
  const pictures = page.getByRole('log').locator('img[src*="/uploads/user/"]')
  // The retry in the other window must also clear the failed copy here, and not add a second
  // picture.
  await expect(pictures).toHaveCount(1)
  await expect(page.getByText(FAILED)).toBeHidden()

  // A message that was sent in one window appears in the other.
  await page.getByRole('textbox', { name: '输入消息' }).fill('看到奶盖了吗')
  await page.getByRole('button', { name: '发送' }).tap()
  await expect(other.getByRole('log').getByText('看到奶盖了吗')).toBeVisible()
  // A message that was recalled in one window disappears from the other.
  await page.getByRole('log').getByText('看到奶盖了吗').dispatchEvent('contextmenu')
  await page.getByRole('button', { name: '撤回' }).tap()
  await expect(other.getByText('你撤回了一条消息')).toBeVisible()
  await expect(other.getByRole('log').getByText('看到奶盖了吗')).toBeHidden()
})

test('messages that are unsent at a logout are only visible to their author', async ({ page }) => {
  await logIn(page)
  await page.goto(CHAT)
  await page.route('**/sendMessageToUser', (route) => route.abort())
  await page.getByRole('textbox', { name: '输入消息' }).fill('钥匙在地垫下')
  await page.getByRole('button', { name: '发送' }).tap()
  await expect(page.getByText('发送中…')).toBeVisible()
  const logOut = async () => {
    await page.goto('/pages/user/setting/setting')
    await page.getByRole('button', { name: '退出登录' }).tap()
    await page.waitForFunction(() => !localStorage.getItem('accessToken'))
  }
  await logOut()
  await page.unroute('**/sendMessageToUser')

  // Starts after the block is lifted, so it records whether the waiting message is sent under the
  // wrong account.
  const sent: string[] = []
  page.on('request', (request) => request.url().endsWith('sendMessageToUser') && sent.push(request.url()))
  await logIn(page, people.chenmo)
  await page.goto('/pages/notice/tvm-notice')
  // The list must be loaded before the absence of the text means something.
  await expect(page.getByRole('button', { name: /林小满/ })).toBeVisible()
  await expect(page.getByText('钥匙在地垫下')).toHaveCount(0)
  await logOut()
  // Checked after the second logout, so it covers the whole session of the other user.
  expect(sent).toEqual([])

  await logIn(page)
  await page.goto(CHAT)
  // The message was kept for its author as failed, and goes out only when the author taps it.
  await page.getByText(FAILED).tap()
  await expect(page.getByText(FAILED)).toBeHidden()
  await expect(page.getByRole('log').getByText('钥匙在地垫下')).toHaveCount(1)
  // The list fills as requests are made, so it is polled until it holds exactly one.
  await expect.poll(() => sent).toHaveLength(1)
})

test('customer service asks guests to log in', async ({ page }) => {
  await page.goto('/pages/user/service')
  await page.getByRole('button', { name: '去登录' }).tap()
  await expect(page).toHaveURL('/pages/user/auth/auth')
})

test('an order shows unread messages of its sitter', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicesorder/order')
  const news = page.getByRole('button', { name: /联系宠托师\s*有新消息/ })
  // Waits for the orders, because the count of 0 below would also be true for an empty page.
  await expect(page.getByRole('button', { name: '联系宠托师' }).first()).toBeVisible()
  await expect(news).toHaveCount(0)
  await page.waitForFunction(() => localStorage.getItem('vururada:chat_client_id'))
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!))
  const message = { type: 'text', content: { text: '明天几点到？' } }
  await page.request.post('/api/v1/vururada/chat/send', { headers: { token }, data: { to_id: 1001, message } })
  await page.request.post('/stand-in/hurry')
  // Only the order of the sitter who was written to may show the news, although several orders
  // have a contact button.
  await expect(news).toHaveCount(1)
  await news.tap()
  await expect(page.getByText('明天几点到？')).toBeVisible()
  await page.goBack()
  // Opening the chat marks its messages as read, so the order must have lost its mark on the
  // return.
  await expect(news).toHaveCount(0)
})

test('the user can write to the sitter as soon as the order is accepted', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicesorder/details?id=1')
  await page.getByRole('button', { name: '立即支付' }).tap()
  await page.getByRole('button', { name: '确认支付' }).tap()
  await expect(page.getByText('支付已成功')).toBeVisible()
  // The chat is opened by the number of the order, since it has no sitter yet.
  await runInPage(page, ($vururada) => $vururada.to('/pages/petservices/servicesorder/logistics?id=1'))
  await expect(page.getByText('还没有人接单')).toBeVisible()
  // Two steps lead from the paid order to the accepted one. The chat is not reloaded, so the input
  // box has to appear by itself.
  for (const _ of ['dispatched', 'accepted']) await page.request.post('/stand-in/hurry')
  await expect(page.getByRole('textbox', { name: '输入消息' })).toBeVisible()
})

test('the assistant replies until an agent takes over', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/service')
  const box = page.getByRole('textbox', { name: '输入消息' })
  // The server gets the first question, but its response gets lost.
  await page.route('**/userToAi', loseResponse, { times: 1 })
  // The second question is sent without waiting for an answer to the first, so both must be
  // answered although the first response is lost.
  for (const question of ['上门喂猫多少钱？', '积分怎么用？']) {
    await box.fill(question)
    await box.press('Enter')
  }
  await expect(page.getByText(/上门喂猫 \d+ 元起.*以下单页为准/)).toBeVisible()
  await expect(page.getByText(/每天签到.*幸运大抽奖/)).toBeVisible()

  // A question can be asked again if its response is interrupted.
  await page.route('**/aiToUserStream', (route) => route.abort())
  await box.fill('人工客服')
  await box.press('Enter')
  await expect(page.getByText('服务器繁忙，请稍后再试。或联系人工客服。')).toBeVisible()
  await page.unroute('**/aiToUserStream')
  // The block is lifted first, so the same question now gets through and is passed on to an agent.
  await page.getByRole('button', { name: '重新提问' }).tap()
  await expect(page.getByText('您刚才的对话我看到了')).toBeVisible()

  await page.reload()
  // Had the app asked again after the lost response without the server noticing, the question and
  // its answer would appear twice here.
  await expect(page.getByText('上门喂猫多少钱？', { exact: true })).toHaveCount(1)
  await expect(page.getByText(/以下单页为准/)).toHaveCount(1)
})
