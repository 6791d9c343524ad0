/*
 * Goes through every way to log in and what happens around it. The login tests open the same
 * invitation link as a guest, tap a button that needs an account, log in by phone number, SMS
 * code, password or WeChat, and end in expectLoggedIn, which checks the return to that link. The
 * remaining tests cover leaving a login, unfinished forms, expired sessions and the logout. They
 * read and change the token in localStorage directly, because the app takes its session from
 * there.
 */
import { expect, logIn, nextCode, people, runInPage, test, typeCode } from './world.ts'
import type { Page } from '@playwright/test'

/**
 * Serves both as the starting point and as the expected address after the login, so a lost query
 * parameter makes the tests fail.
 */
const asking = '/pages/index?isAssistance=1&s=2&couponid=1&type=1'

/** Opens a friend's link as a guest, and taps a button that needs a login. */
async function askForLogin(page: Page) {
  await page.goto(asking)
  await page.getByRole('button', { name: '帮好友助力' }).tap()
}

async function expectLoggedIn(page: Page, nickname: string | RegExp) {
  await expect(page).toHaveURL(asking)
  // The pages of the login must be gone from the document, leaving the page that asked for it.
  await expect(page.locator('.page')).toHaveCount(1)
  // Without a stored user the empty object makes the comparison below fail with a readable
  // difference, where parsing null would fail less clearly.
  const user = await page.evaluate(() => JSON.parse(localStorage.getItem('vururada:user') ?? '{}'))
  // A plain string is looked for anywhere in the nickname, and a pattern can also exclude
  // something.
  expect(user).toMatchObject({ isLogin: true, nickname: expect.stringMatching(nickname) })
  // After the reload nothing is left in memory, so the session has to come from the storage.
  await page.reload()
  await expect(page).toHaveURL(asking)
  // The stored token is wrapped in JSON quotes, so it contains the user's token but doesn't equal
  // it.
  expect(await page.evaluate(() => localStorage.getItem('accessToken'))).toContain(user.token)
}

async function toCodeLogin(page: Page) {
  await page.getByRole('button', { name: '其他方式登录' }).tap()
  // The terms have to be accepted before a code can be requested or WeChat be used, so the callers
  // don't need to do it.
  await page.getByRole('checkbox', { name: '我已阅读' }).tap()
}

test('login with the phone’s own number', async ({ page }) => {
  await askForLogin(page)
  await page.getByRole('checkbox', { name: '同意协议' }).tap()
  await page.getByRole('button', { name: '本机号码一键登录' }).tap()
  await expectLoggedIn(page, '林小满')
})

test('closing the operator’s login sheet returns to the previous page', async ({ page }) => {
  await askForLogin(page)
  await page.getByRole('button', { name: '关闭' }).tap()
  await expect(page).toHaveURL(asking)
  await expect(page.locator('.page')).toHaveAttribute('data-path', 'pages/index')
  // Closing the sheet must not leave a session behind.
  expect(await page.evaluate(() => localStorage.getItem('accessToken'))).toBeNull()
})

test('login with an SMS code, after a wrong code', async ({ page }) => {
  await askForLogin(page)
  await toCodeLogin(page)
  // Numbers copied from an address book contain spaces and a country code.
  await page.getByPlaceholder('请输入手机号').fill('+86 138 0013 8000')
  const code = await nextCode(page, () => page.getByRole('button', { name: '获取验证码' }).tap())
  // Either text is accepted, since a second may have passed before the check.
  await expect(page.getByText('60秒后重新发送').or(page.getByText('59秒后重新发送'))).toBeVisible()

  // Changes the first digit only: a 1 becomes a 2, and anything else becomes a 1. The result has
  // the same length but can never be the right code.
  const wrong = code.startsWith('1') ? `2${code.slice(1)}` : `1${code.slice(1)}`
  await typeCode(page, wrong)
  await expect(page.getByRole('alert')).toHaveText('验证码不正确')
  // The wrong digits stay visible next to the message, and typing the right code replaces them.
  await expect(page.getByLabel('输入验证码')).toHaveText(wrong)
  await typeCode(page, code)
  await expectLoggedIn(page, '林小满')
})

test('digits typed after the code page was closed aren’t submitted as a code', async ({ page }) => {
  const logins: string[] = []
  // Listens from the beginning, so that a login request sent at any point of the test is recorded.
  page.on('request', (request) => request.url().endsWith('/mobilelogin') && logins.push(request.postData()!))
  await askForLogin(page)
  await toCodeLogin(page)
  const number = page.getByPlaceholder('请输入手机号')
  await number.fill('13800138000')
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await expect(page.getByLabel('输入验证码')).toBeVisible()
  await page.goBack()
  await number.fill('')
  // Types key by key, because fill would set the value without pressing any digit keys, and a code
  // page that still listened to the keyboard would notice nothing.
  await number.pressSequentially('13900139000')
  // The request for a new code comes after all the typing. Once it is sent, a login caused by the
  // digits would already be in the list.
  await Promise.all([page.waitForRequest(/sms\/send/), page.getByRole('button', { name: '获取验证码' }).tap()])
  expect(logins).toEqual([])
})

test('a new number is registered with an SMS code', async ({ page }) => {
  await askForLogin(page)
  await toCodeLogin(page)
  await page.getByPlaceholder('请输入手机号').fill('13611112222')
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await expect(page.getByText('账号不存在，是否注册？')).toBeVisible()
  // For an unknown number the code is sent only after the question is confirmed, so the tap on
  // that button is what triggers the SMS.
  await typeCode(page, await nextCode(page, () => page.getByRole('button', { name: '确定' }).tap()))
  // The new nickname starts with 宠友 and must not contain 2222, the end of the phone number, as
  // other users can see it.
  await expectLoggedIn(page, /^宠友(?!.*2222)/)
})

test('no registration is offered while the network is down', async ({ page, context }) => {
  await askForLogin(page)
  await toCodeLogin(page)
  await page.getByPlaceholder('请输入手机号').fill(people.xiaoman.account)
  // The connection is cut only now, because the pages before this step have to load.
  await context.setOffline(true)
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await expect(page.getByText('网络异常！请稍后重试！或返回重新打开！')).toBeVisible()
  // Checked after the error has appeared. Before that, the question could be missing just because
  // no answer had come yet.
  await expect(page.getByText('是否注册')).toBeHidden()
})

test('login with a password, after a wrong password', async ({ page }) => {
  await askForLogin(page)
  await page.getByRole('button', { name: '其他方式登录' }).tap()
  await page.getByRole('button', { name: '密码登录' }).tap()
  const account = page.getByPlaceholder('请输入手机号或用户名')
  await account.fill(people.chenmo.account)
  // The number is kept when the user switches to the login by code and back.
  await page.getByRole('button', { name: '手机号登录' }).tap()
  // Needs an exact match, since this placeholder is also the beginning of the one for the password
  // login.
  await expect(page.getByPlaceholder('请输入手机号', { exact: true })).toHaveValue(people.chenmo.account)
  // The number that was carried over must also count as valid, not just be displayed.
  await expect(page.getByRole('button', { name: '获取验证码' })).toBeEnabled()
  await page.getByRole('button', { name: '密码登录' }).tap()
  await expect(account).toHaveValue(people.chenmo.account)
  await page.getByPlaceholder('请输入登录密码').fill('wrong-password')
  const submit = page.getByRole('button', { name: '登 录' })
  // The terms aren't accepted yet, so the wrong password isn't even judged. The second tap gets
  // the answer about it.
  await submit.tap()
  await expect(page.getByText('请先同意用户协议和隐私保护声明')).toBeVisible()

  await page.getByRole('checkbox', { name: '我已阅读' }).tap()
  await submit.tap()
  await expect(page.getByRole('alert')).toHaveText('账号或密码不正确')
  await page.getByPlaceholder('请输入登录密码').fill(people.chenmo.password)
  await submit.tap()
  await expectLoggedIn(page, '陈默和豆包')
})

test('login with WeChat, after a cancelled attempt', async ({ page }) => {
  await askForLogin(page)
  await toCodeLogin(page)
  await page.getByRole('button', { name: '微信登录' }).tap()
  await page.getByRole('button', { name: '取消登录' }).tap()
  await expect(page.getByText('用户取消登录')).toBeVisible()
  // The cancelled attempt must leave the button usable and the accepted terms in place.
  await page.getByRole('button', { name: '微信登录' }).tap()
  await page.getByRole('button', { name: '以「小满」登录' }).tap()
  await expectLoggedIn(page, '小满')
})

/** Returns all data of the app: its stores, the browser's storage and the text on the screen. */
const everything = (page: Page) =>
  page.evaluate<string>(`JSON.stringify([
    document.querySelector('#app').__vue_app__.config.globalProperties.$pinia.state.value,
    { ...localStorage },
    Array.from(document.querySelectorAll('.page'), ({ innerText }) => innerText),
  ])`)

test('no data of a user is left after the logout', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/service/user')
  // Waits until the user's data is on the screen. The test would prove little if there was nothing
  // to remove.
  await expect(page.getByText('已认证')).toBeVisible()
  // Has to be read before the logout, which removes it.
  const token = await page.evaluate(() => localStorage.getItem('accessToken'))
  await runInPage(page, ({ to }) => to('/pages/petservices/servicesorder/logistics?service_id=1003&name=我的阿姨'))
  // Aborting the request keeps the message unsent, so the app holds on to its text. Such waiting
  // messages have to disappear with the user too.
  await page.route('**/sendMessageToUser', (route) => route.abort())
  await page.getByRole('textbox', { name: '输入消息' }).fill('我的阿姨，您好')
  await page.getByRole('button', { name: '发送' }).tap()
  await expect(page.getByText('发送中…')).toBeVisible()
  // Opened below the settings, this page is where the next user is expected to arrive after
  // logging in.
  await runInPage(page, ({ to }) => to('/pages/user/tvm-collect'))
  await page.waitForLoadState('networkidle')
  await runInPage(page, ({ to }) => to('/pages/user/setting/setting'))
  await page.getByRole('button', { name: '退出登录' }).tap()
  await page.getByRole('alert').getByRole('button', { name: '去登录' }).click()

  // Traces of the user in any form: account names and number, the key of the user, the token and
  // the name used in the chat.
  const ofXiaoman = new RegExp(`xiaoman|${people.xiaoman.account}|"user1"|${token}|我的阿姨`)
  // Using match instead of a yes-or-no test makes a failure show which trace was found.
  expect((await everything(page)).match(ofXiaoman)).toBeNull()

  await page.getByRole('button', { name: '其他方式登录' }).tap()
  await page.getByRole('button', { name: '密码登录' }).tap()
  await page.getByPlaceholder('请输入手机号或用户名').fill(people.chenmo.account)
  await page.getByPlaceholder('请输入登录密码').fill(people.chenmo.password)
  await page.getByRole('checkbox', { name: '我已阅读' }).tap()
  await page.getByRole('button', { name: '登 录' }).tap()
  await expect(page).toHaveURL('/pages/user/tvm-collect')
  await runInPage(page, ({ on }) => on('/pages/service/user'))
  await expect(page.getByText('待认证')).toBeVisible()
  // Repeated after the second user's data has loaded, as old data could come back from a cache or
  // a page that was kept.
  expect((await everything(page)).match(ofXiaoman)).toBeNull()
})

test('a form keeps its input if the user has to log in again after the session has expired', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/user')
  const nickname = page.getByPlaceholder('请输入昵称')
  await nickname.fill('满满和猫')
  // Replaces the token with one the server doesn't know, in the same quoted form the app uses. The
  // app still takes the user for logged in, and only the server's answer reveals the end of the
  // session.
  await page.evaluate(() => localStorage.setItem('accessToken', '"ended"'))
  await page.getByRole('button', { name: '保存' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '去登录' }).tap()
  await page.getByRole('checkbox', { name: '同意协议' }).tap()
  await page.getByRole('button', { name: '本机号码一键登录' }).tap()
  // The form must have stayed alive during the login. Saving again then uses the new token.
  await expect(nickname).toHaveValue('满满和猫')
  await page.getByRole('button', { name: '保存' }).tap()
  await expect(page.getByText('保存成功')).toBeVisible()
})

test('a form keeps its input if a guest has to log in to submit it', async ({ page }) => {
  await page.goto('/pages/user/help')
  await page.getByRole('button', { name: '意见反馈' }).tap()
  await page.getByRole('button', { name: '功能异常' }).tap()
  const text = page.getByPlaceholder('请详细描述你的问题和意见')
  await text.fill('收不到验证码')
  const send = page.getByRole('button', { name: '提交', exact: true })
  // A guest may fill in the whole form, and the login is asked for only when it is sent.
  await send.tap()
  await page.getByRole('dialog').getByRole('button', { name: '去登录' }).tap()
  await page.getByRole('checkbox', { name: '同意协议' }).tap()
  await page.getByRole('button', { name: '本机号码一键登录' }).tap()
  // The text must be there without being typed again, and the second tap sends it under the new
  // session.
  await expect(text).toHaveValue('收不到验证码')
  await send.tap()
  await expect(page.getByText('反馈已成功')).toBeVisible()
})

test('the user stays logged in when the back key returns from another site', async ({ page }) => {
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).tap()
  await page.goto('/')
  await tap('我')
  await tap('我的宠物')
  await page.getByRole('checkbox', { name: '同意协议' }).tap()
  await tap('本机号码一键登录')
  const user = page.getByRole('button', { name: '林小满' })
  await expect(user).toBeVisible()
  await tap('首页')
  await expect(page).toHaveURL('/pages/index')
  await page.goto('about:blank')
  // Leaving for another document ends the running app, so coming back tests whether the session is
  // restored from outside its memory.
  await page.goBack()
  await expect(page.getByText('上门喂猫').first()).toBeVisible()
  // Lets all requests finish first, because a late answer could still log the user out after the
  // page has appeared.
  await page.waitForLoadState('networkidle')
  await tap('我')
  await expect(user).toBeVisible()
})

test('a page that failed to load is reloaded after the login', async ({ page }) => {
  await logIn(page)
  await page.goto('/')
  await page.evaluate(() => localStorage.setItem('accessToken', '"ended"'))
  await runInPage(page, ({ to }) => to('/pages/service/numcard_details?id=101'))
  await page.getByRole('button', { name: '去登录' }).tap()
  await page.getByRole('checkbox', { name: '同意协议' }).tap()
  await page.getByRole('button', { name: '本机号码一键登录' }).tap()
  // Nobody reloads the page here. Its first request failed for lack of a session, so it must load
  // its content itself after the login.
  await expect(page.getByText('喂猫次卡 10次')).toBeVisible()
  await expect(page.getByText('使用明细')).toBeVisible()
})

test('an invitation is removed when the user logs out', async ({ page }) => {
  const invitation = () => page.evaluate(() => localStorage.getItem('vururada:assistance'))
  await logIn(page)
  await page.goto(asking)
  // The invitation is stored some time after the page opens. Seeing it first gives the check for
  // null after the logout its meaning.
  await expect.poll(invitation).toContain('couponid')
  await runInPage(page, ({ to }) => to('/pages/user/setting/setting'))
  await page.getByRole('button', { name: '退出登录' }).tap()
  await expect(page).toHaveURL('/pages/index')
  expect(await invitation()).toBeNull()
})
