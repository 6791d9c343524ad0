import type { Page } from '@playwright/test'
import { expect, logIn, people, test } from './world.ts'

test('a banned user appeals, is refused, and appeals again with the previous input', async ({ page, faults }) => {
  await logIn(page, people.zhouye)
  await page.goto('/pages/user/setting/securityCenter')
  const appeal = async () => {
    await page.getByRole('button', { name: '注销账户' }).tap()
    await page.getByRole('button', { name: '申请解封' }).tap()
  }
  await appeal()
  const reason = page.getByPlaceholder('请详细描述原因')
  await reason.fill('请驳回')
  // The wait has to start before the tap, or the chooser's event could fire with nobody listening.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '添加图片' }).tap(),
  ])
  // A screenshot supplies real PNG bytes, so the test needs no picture file on disk.
  await chooser.setFiles({ name: 'cat.png', mimeType: 'image/png', buffer: await page.screenshot() })
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page).toHaveURL('/pages/user/setting/securityCenter')

  await appeal()
  await page.getByRole('button', { name: '审核中' }).tap()
  await expect(page.getByText('正在审核中')).toBeVisible()
  await expect(reason).toBeHidden()

  await page.request.post('/stand-in/hurry')
  await page.reload()
  await expect(page.getByText('拒绝原因')).toBeVisible()
  await expect(reason).toHaveValue('请驳回')
  await expect(page.getByRole('button', { name: '第1张图片', exact: true })).toBeVisible()
  await reason.fill('我没有违规')
  await page.getByRole('button', { name: '再次提交' }).tap()
  await expect(page).toHaveURL('/pages/user/setting/securityCenter')

  await page.request.post('/stand-in/hurry')
  await page.goto('/pages/notice/system/tvm-system')
  await page.getByText('账号申诉已通过').tap()
  await expect(page).toHaveURL('/pages/service/user')
  await page.goto('/pages/user/setting/securityCenter')
  await page.getByRole('button', { name: '注销账户' }).tap()
  await expect(page).toHaveURL('/pages/user/setting/log_off/index')
  expect(faults).toEqual([])
})

/** Logs in as a user without orders, whose account can be closed. */
async function logInNewUser(page: Page) {
  const person = { account: '13522223333', password: 'wangwang2027' }
  // Each call asks for a text message for `event`, then takes the first six digits in a row from
  // the URI-decoded `phone-message` header as the code for the actual request.
  const post = async (path: string, event: string, data: object) => {
    const sent = await page.request.get('/api/v1/vururada/sms/send', { params: { event, mobile: person.account } })
    const captcha = /\d{6}/.exec(decodeURIComponent(sent.headers()['phone-message'] ?? ''))?.[0]
    await page.request.post(`/api/v1/rededa/${path}`, { data: { mobile: person.account, captcha, ...data } })
  }
  await post('login/register', 'register', {})
  // Registration sends no password, so this second step sets the one that the returned `person`
  // logs in with.
  await post('userinfo/resetpwd', 'resetpwd', { newpassword: person.password })
  return person
}

test('an account is closed once the platform has approved it', async ({ page }) => {
  const person = await logInNewUser(page)
  await logIn(page, person)
  await page.goto('/pages/user/setting/securityCenter')
  const entry = page.getByRole('button', { name: '注销账户' })
  await entry.tap()
  await page.getByRole('button', { name: '下一步' }).tap()
  await expect(page.getByRole('alert')).toHaveText('请先同意Tovimo注销须知')
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).tap()
  await page.getByRole('button', { name: '下一步' }).tap()
  await page.getByPlaceholder('请详细描述原因').fill('毛孩子去了新家')
  await page.getByRole('button', { name: '提交' }).tap()

  await expect(page).toHaveURL('/pages/user/setting/securityCenter')
  await expect(entry).toContainText('申请中')
  await page.request.post('/stand-in/hurry')
  await page.reload()
  await expect(entry).toContainText('可注销')
  const refusal = { code: 0, msg: '您的账户还有余额5.00元，请先提现或用完', data: null }
  // Only the first closing request gets this refusal. With `times: 1` used up, the second
  // confirmation reaches the server and succeeds.
  await page.route('**/cancellationAccount', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await entry.tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('注销失败')).toBeVisible()
  await entry.tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL('/pages/index')
  await expect(page.getByText('已注销')).toBeVisible()
  expect(await page.evaluate(() => localStorage.getItem('accessToken'))).toBeNull()
  // Waiting for the message to go gives a late login dialog time to appear; a count of 0 checked
  // straight away could pass too early.
  await expect(page.getByText('已注销')).toBeHidden()
  await expect(page.getByRole('dialog', { name: '提示' }), 'a question for a login').toHaveCount(0)

  const login = await page.request.post('/api/v1/rededa/login/login', { data: person })
  expect(await login.json()).toMatchObject({ code: 0, msg: '账号或密码不正确' })
})
