/*
 * Covers passwords, phone numbers, email, devices and sessions, mostly by sending a code and
 * typing it in. `nextCode` gets the action that requests a code, and its result is handed to
 * `typeCode`. The outcome is read from the page and from the session in `localStorage`, which
 * shows who is logged in. Several tests also count requests or look at their headers, since a code
 * sent twice or a session left open wouldn't be visible on the page.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, nextCode, people, test, typeCode } from './world.ts'

/**
 * Gives an empty object if nothing is stored, so a logged-out page can be compared with `{}`.
 */
const session = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem('vururada:user') ?? '{}'))

/** Allows several devices of one account to be logged in at the same time. */
async function allowLogins(page: Page) {
  // Fetches the real response and replaces one setting in it, so the rest of the configuration
  // stays as the server sent it. It affects only requests made afterwards, so it has to be called
  // before the login.
  await page.route('**/v1/vururada/common/init*', async (route) => {
    const response = await route.fetch()
    const body = await response.json()
    body.data.appConfig.multi_platform_login = 0
    await route.fulfill({ response, json: body })
  })
}

test('a forgotten password is reset with a code, and the new one logs in', async ({ page }) => {
  await page.goto('/pages/user/auth/tvm-name')
  await page.getByRole('button', { name: '忘记密码' }).tap()
  await page.getByPlaceholder('要找回的手机号').fill(people.xiaoman.account)
  // The tap is passed as a function, so that `nextCode` decides when it happens. Tapping first
  // would send the code before anything could wait for it.
  await typeCode(page, await nextCode(page, () => page.getByRole('button', { name: '下一步' }).tap()))

  const password = page.getByPlaceholder('请填写您的新密码')
  const save = page.getByRole('button', { name: '修改密码' })
  // These are 22 characters, more than the 12 allowed, so the form refuses them. The next password
  // has 10 and is accepted.
  await password.fill('a-password-of-20-chars')
  await save.tap()
  await expect(page.getByRole('alert')).toHaveText('密码应为6-12个字符')
  await password.fill('doubao2027')
  await save.tap()

  await expect(page).toHaveURL('/pages/service/user')
  // No login form was filled in: saving the new password has already logged the user in.
  expect(await session(page)).toMatchObject({ isLogin: true, nickname: '林小满' })
})

test('a reload sends no further code, and the back key doesn’t return to the form after the reset', async ({
  page,
}) => {
  let codes = 0
  // Adds 1 for a request that sends a code and 0 for others, since `Number` turns true and false
  // into 1 and 0.
  page.on('request', (request) => (codes += Number(request.url().includes('sms/send'))))
  // The phone's clock is two hours ahead, which doesn't change the wait for another code.
  await page.clock.install({ time: Date.now() + 7_200_000 })
  await logIn(page)
  await page.goto('/pages/user/setting/security')
  const entry = page.getByRole('button', { name: '修改登录密码' })
  await entry.tap()
  // Matches a countdown with two digits, such as 58秒后重新发送.
  const wait = page.getByText(/^\d\d秒后重新发送/)
  await expect(wait).toBeVisible()
  await page.reload()
  await expect(wait).toBeVisible()
  expect(codes).toBe(1)
  await page.goBack()
  // Requests the second code from the settings page, which makes the total of 2 that is expected
  // below. The first code was never typed in.
  await typeCode(page, await nextCode(page, () => entry.tap()))
  await expect(page).toHaveURL(/resetpwd/)
  // The page where the code was typed still has it after a reload.
  await page.reload()
  await page.getByPlaceholder('请填写您的新密码').fill('doubao2027')
  await page.getByRole('button', { name: '修改密码' }).tap()
  await expect(page).toHaveURL('/pages/service/user')
  expect(codes).toBe(2)

  // The form for the new password must have left the history, so one step back leads to the
  // settings.
  await page.goBack()
  await expect(page).toHaveURL('/pages/user/setting/security')
  // After a code was used, the next one can be sent at once.
  await nextCode(page, () => entry.tap())
})

test('an unused phone number replaces the old one', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/auth/mobilebind')
  await page.getByPlaceholder('请输入手机号').fill('13611112222')
  await page.getByRole('checkbox', { name: '我已阅读' }).tap()
  await typeCode(page, await nextCode(page, () => page.getByRole('button', { name: '获取验证码' }).tap()))
  await expect(page.getByText('绑定成功')).toBeVisible()
  await expect(page).toHaveURL('/pages/service/user')
  // The nickname shows that it is still the same account, now with another number.
  expect(await session(page)).toMatchObject({ nickname: '林小满', mobile: '13611112222' })
})

test.describe('a phone number of another account', () => {
  // Takes the steps that both merging tests share, from the settings to the typed code, and leaves
  // the outcome to the caller. The page must be logged in already. The code is requested by the
  // tap on 确定, after the warning was shown, so that tap is the one passed to `nextCode`.
  async function bind(page: Page, mobile: string, warning: string) {
    await page.goto('/pages/user/setting/security')
    await page.getByRole('button', { name: '修改手机号码' }).tap()
    await page.getByPlaceholder('请输入手机号').fill(mobile)
    await page.getByRole('checkbox', { name: '我已阅读' }).tap()
    await page.getByRole('button', { name: '获取验证码' }).tap()
    await expect(page.getByRole('dialog')).toContainText(warning)
    await typeCode(page, await nextCode(page, () => page.getByRole('button', { name: '确定' }).tap()))
  }

  test('merges that account into the current one', async ({ page }) => {
    await logIn(page)
    await bind(page, people.chenmo.account, '该账号将注销，余额、积分和订单转入当前账号')
    await expect(page.getByText('账号已合并')).toBeVisible()
    await expect(page).toHaveURL('/pages/service/user')
    // The current account survives: it keeps its nickname and takes over the number of the other
    // one.
    expect(await session(page)).toMatchObject({ nickname: '林小满', mobile: people.chenmo.account })
  })

  test('merges the current account into that one if its name is verified', async ({ page }) => {
    await logIn(page, people.chenmo)
    // The direction is the reverse of the test above. This time the account that is logged in is
    // the one to go, and the warning has to say so.
    await bind(page, people.xiaoman.account, '当前账号将注销，余额、积分和订单转入该账号')
    await expect(page.getByText('该账号已注销，请重新登录')).toBeVisible()
    await expect(page).toHaveURL('/pages/service/user')
    // Reads the key directly, because `session` would return the same empty object for a missing
    // key and for a stored `{}`.
    expect(await page.evaluate(() => localStorage.getItem('vururada:user'))).toBeNull()
  })

  test('can’t be bound by a link', async ({ page }) => {
    await logIn(page, people.chenmo)
    let codes = 0
    page.on('request', (request) => request.url().includes('sms/send') && codes++)
    // The address names the event, the number and `merges=1`, as if the earlier steps were done.
    // The page must still start with an empty field and send nothing.
    await page.goto(`/pages/user/auth/tvm-validcode?event=bind&mobile=${people.xiaoman.account}&merges=1`)
    // Waits until the page is there, so the count below isn't read before a request could have
    // been made.
    await expect(page.getByPlaceholder('请输入手机号')).toHaveValue('')
    expect(codes).toBe(0)
  })
})

test('the user can log out other devices', async ({ page, context, browser }) => {
  // A new context has a `localStorage` of its own, so it acts as a second device.
  const other = await browser.newContext()
  await other.addCookies(await context.cookies())
  const old = await other.newPage()
  await allowLogins(old)
  await logIn(old, people.xiaoman, 'old')
  await old.goto('/')
  await old.waitForFunction(() => localStorage.getItem('vururada:chat_client_id'))

  await logIn(page, people.xiaoman, 'new')
  await page.goto('/pages/user/setting/deviceManage')
  const devices = page.getByRole('checkbox', { name: 'Tovimo用户端' })
  await expect(devices).toHaveCount(4)
  expect(await session(old)).toMatchObject({ isLogin: true })

  await page.getByRole('checkbox', { name: '全选' }).tap()
  // Selecting all leaves out the device in use, so 3 of the 4 are checked and 1 is left after the
  // deletion. `and` keeps the elements that match both locators.
  await expect(devices.and(page.locator('[aria-checked=true]'))).toHaveCount(3)
  await page.getByRole('button', { name: '删除' }).tap()
  await typeCode(page, await nextCode(page, () => page.getByRole('button', { name: '确定' }).tap()))

  await expect(devices).toHaveCount(1)
  // Going forward must not lead back to the page where the code was typed.
  await page.goForward()
  await expect(page).toHaveURL('/pages/user/setting/deviceManage')
  // Nothing is tapped on the old device: it has to notice the end of its session and move to the
  // login by itself.
  await expect(old).toHaveURL('/pages/user/auth/auth')
  expect(await session(old)).toEqual({})
  expect(await session(page)).toMatchObject({ isLogin: true })
  await other.close()
})

test('a login as another user ends the current session', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/auth/tvm-name')
  // Read before the login, which replaces the stored session and its token.
  const { token } = await session(page)
  await page.getByPlaceholder('请输入手机号或用户名').fill(people.chenmo.account)
  await page.getByPlaceholder('请输入登录密码').fill(people.chenmo.password)
  await page.getByRole('checkbox', { name: '我已阅读' }).tap()
  const [end] = await Promise.all([
    page.waitForResponse(/login\/logout/),
    page.getByRole('button', { name: '登 录' }).tap(),
  ])
  // The logout must carry the token of the earlier session. With the new one it would end the
  // session that has just begun.
  expect(end.request().headers().token).toBe(token)
  await expect(page).toHaveURL('/pages/index')
  expect(await session(page)).toMatchObject({ isLogin: true, nickname: '陈默和豆包' })
})

test('an email code can be requested again after a failure', async ({ page, context }) => {
  await logIn(page)
  await page.goto('/pages/user/auth/tvm-email?type=bind')
  await page.getByPlaceholder('请填写邮箱', { exact: true }).fill('xiaoman@example.com')
  await context.setOffline(true)
  await page.getByRole('button', { name: '获取验证码' }).tap()
  const failure = page.getByRole('button', { name: '网络异常' })
  await expect(failure).toBeVisible()

  await context.setOffline(false)
  const [answer] = await Promise.all([page.waitForResponse(/ems\/send/), failure.tap()])
  await expect(page.getByText(/\d+秒后重新发送/)).toBeVisible()
  // The code comes percent-encoded in a response header, and the first six digits in a row are
  // taken. A missing header gives an empty string.
  const code = /\d{6}/.exec(decodeURIComponent((await answer.headerValue('phone-message')) ?? ''))?.[0] ?? ''
  // The phone has closed the app while the user was reading the email.
  await page.reload()
  await expect(page.getByPlaceholder('请填写邮箱', { exact: true })).toHaveValue('xiaoman@example.com')
  await expect(page.getByText(/\d+秒后重新发送/)).toBeVisible()
  await page.getByRole('checkbox', { name: '我已阅读' }).tap()
  // The wrong code comes first, to show that a failed attempt doesn't use up the right one.
  for (const [typed, outcome] of [
    ['000000', '验证码不正确'],
    [code, '绑定成功'],
  ] as const) {
    await page.getByPlaceholder('请填写邮箱验证码').fill(typed)
    await page.getByRole('button', { name: '保存' }).tap()
    await expect(page.getByRole('status').getByText(outcome)).toBeVisible()
  }
})
