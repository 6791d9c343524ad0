/*
 * Changes what users can set about themselves, from the nickname and avatar to privacy, and takes
 * an account through appeals and closing. The tests compare the page with the stored session, so
 * that a refused or interrupted change shows up in neither. Decisions of the platform are brought
 * about by a request from the test, after which the page has to show the next state.
 */
import { expect, logIn, people, test } from './world.ts'
import type { Page } from '@playwright/test'

/**
 * Reads the stored user anew at each call, so it can be compared before and after a change.
 */
const user = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem('vururada:user') ?? '{}'))

test('a nickname that is taken stays in the form until a free one is saved', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/user')
  const nickname = page.getByPlaceholder('请输入昵称')
  const save = page.getByRole('button', { name: '保存' })
  await nickname.fill('周野的橘猫')
  await save.tap()
  await expect(page.getByText('该昵称已被使用')).toBeVisible()
  await expect(nickname).toHaveValue('周野的橘猫')
  expect(await user(page)).toMatchObject({ nickname: '林小满' })

  // The name in the form was never saved, so leaving raises a question, and 继续编辑 returns to the
  // form.
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByRole('button', { name: '继续编辑' }).tap()
  await nickname.fill('满满和猫')
  await save.tap()
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(await user(page)).toMatchObject({ nickname: '满满和猫' })
  expect(faults).toEqual([])
})

test('only what was typed and not saved keeps the user on the page of a form', async ({ page }) => {
  await logIn(page)
  // An expression as text, to be put into the scripts below. It reaches the running Vue app
  // through its root element, and from there the navigation and the store.
  const helper = `document.querySelector('#app').__vue_app__.config.globalProperties`
  // Navigates inside the app, since `page.goto` would load a new document and pass by the app's
  // own question. `void` drops the result, so `evaluate` has nothing to wait for or serialise.
  const home = () => page.evaluate(`void ${helper}.$vururada.on('/pages/index')`)
  await page.goto('/pages/user/setting/user')
  const nickname = page.getByPlaceholder('请输入昵称')
  const question = page.getByRole('dialog').filter({ hasText: '填写的内容还没有保存' })

  // The session is refreshed from elsewhere, and an edit is taken back.
  await nickname.fill('满满')
  // Changes the name in the store but not in the form. When 林小满 is typed again, the form equals
  // what it was opened with, although the store now says 小满, and leaving must raise no question.
  await page.evaluate(`${helper}.$pinia.state.value.user.nickname = '小满'`)
  await nickname.fill('林小满')
  await home()
  await expect(page).toHaveURL('/pages/index')

  await page.goto('/pages/user/setting/user')
  await nickname.fill('满满')
  await home()
  await question.getByRole('button', { name: '继续编辑' }).tap()
  // The question has to be gone before the next step back, or the following tap could hit the
  // first dialog again.
  await expect(question).toBeHidden()
  // The back key is a second way to leave, and must raise the same question and keep the text as
  // well.
  await page.goBack()
  await question.getByRole('button', { name: '继续编辑' }).tap()
  await expect(page).toHaveURL('/pages/user/setting/user')
  await expect(nickname).toHaveValue('满满')
  await home()
  await question.getByRole('button', { name: '离开' }).tap()
  await expect(page).toHaveURL('/pages/index')
})

test('an avatar is cropped, and sent again after the network was down', async ({ page, context }) => {
  await logIn(page)
  await page.goto('/pages/user/portrait/portrait')
  // A screenshot of the page serves as the picture, which needs no file on disk.
  const picture = { name: 'cat.png', mimeType: 'image/png', buffer: await page.screenshot() }
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '点击修改头像' }).tap(),
  ])
  await chooser.setFiles(picture)
  const done = page.getByRole('button', { name: '完成' })
  await expect(done).toBeEnabled()
  await context.setOffline(true)
  await done.tap()
  const retry = page.getByRole('button', { name: '头像没有保存，点击重试' })
  await expect(retry).toBeVisible()
  // The upload failed, so the session must still have the old avatar.
  expect(await user(page)).toMatchObject({ avatar: '/uploads/avatar/1.png' })

  await context.setOffline(false)
  await retry.tap()
  await expect(retry).toBeHidden()
  // Polls, because the button may disappear a moment before the new address is stored.
  await expect.poll(async () => (await user(page)).avatar).toMatch(/^\/uploads\/user\/1\//)
})

test('a privacy switch goes back when the server refuses it', async ({ page }) => {
  await logIn(page)
  // Answers with status 200 but `code: 0`, which the page has to treat as a refusal. It applies to
  // each attempt until the routes are removed below.
  await page.route('**/kejcrmuser/updateUserData', (route) =>
    route.fulfill({ json: { code: 0, msg: '操作过于频繁', data: null } }),
  )
  await page.goto('/pages/user/setting/privacy')
  const row = page.getByRole('button', { name: '展示本年消费' })
  await expect(row).toHaveText('关闭')
  const change = async () => {
    await row.tap()
    await page.getByRole('dialog').getByRole('button', { name: '开启' }).tap()
  }
  await change()
  await expect(page.getByText('操作过于频繁')).toBeVisible()
  await expect(row).toHaveText('关闭')

  await page.unrouteAll()
  await change()
  await expect(page.getByText('操作成功')).toBeVisible()
  // After the reload the row can't show what the page merely remembered, so 开启 means that the
  // change was stored.
  await page.reload()
  await expect(row).toHaveText('开启')
})

test('a banned user appeals, is refused, and appeals again with what was sent before', async ({ page, faults }) => {
  await logIn(page, people.zhouye)
  await page.goto('/pages/user/setting/securityCenter')
  // The way to the appeal starts at the entry for closing the account, which offers a banned user
  // 申请解封.
  const appeal = async () => {
    await page.getByRole('button', { name: '注销账户' }).tap()
    await page.getByRole('button', { name: '申请解封' }).tap()
  }
  await appeal()
  const reason = page.getByPlaceholder('请详细描述原因')
  await reason.fill('请驳回')
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '添加图片' }).tap(),
  ])
  await chooser.setFiles({ name: 'cat.png', mimeType: 'image/png', buffer: await page.screenshot() })
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page).toHaveURL('/pages/user/setting/securityCenter')

  await appeal()
  await page.getByRole('button', { name: '审核中' }).tap()
  await expect(page.getByText('正在审核中')).toBeVisible()
  // While the appeal is being examined, its form must not be shown, so it can't be sent twice.
  await expect(reason).toBeHidden()

  // Has the pending appeal decided at once. The page learns of it through the reload, and then
  // shows the refusal together with the earlier text and picture.
  await page.request.post('/stand-in/hurry')
  await page.reload()
  await expect(page.getByText('拒绝原因')).toBeVisible()
  await expect(reason).toHaveValue('请驳回')
  await expect(page.getByRole('button', { name: '第1张图片', exact: true })).toBeVisible()
  await reason.fill('我没有违规')
  await page.getByRole('button', { name: '再次提交' }).tap()
  await expect(page).toHaveURL('/pages/user/setting/securityCenter')

  await page.request.post('/stand-in/hurry')
  // The same entry that led to the appeal now opens the page for closing the account, so the ban
  // has been lifted.
  await page.getByRole('button', { name: '注销账户' }).tap()
  await expect(page).toHaveURL('/pages/user/setting/log_off/index')
  expect(faults).toEqual([])
})

/** Somebody without orders, who may therefore leave. */
async function newcomer(page: Page) {
  // Sets up the account through requests alone, without logging the page in through the app, so
  // the caller still has to use `logIn` with the returned data.
  const person = { account: '13522223333', password: 'wangwang2027' }
  // Requests a code for the event, takes its six digits from the percent-encoded header and sends
  // them with the data. Each step needs a code of its own, as codes are requested per event.
  const post = async (path: string, event: string, data: object) => {
    const sent = await page.request.get('/api/v1/vururada/sms/send', { params: { event, mobile: person.account } })
    const captcha = /\d{6}/.exec(decodeURIComponent(sent.headers()['phone-message'] ?? ''))?.[0]
    await page.request.post(`/api/v1/rededa/${path}`, { data: { mobile: person.account, captcha, ...data } })
  }
  // The registration sends no password, so the second step sets one. It has to come second, since
  // it needs the account to exist.
  await post('login/register', 'register', {})
  await post('userinfo/resetpwd', 'resetpwd', { newpassword: person.password })
  return person
}

test('an account is closed once the platform has approved it', async ({ page }) => {
  const person = await newcomer(page)
  await logIn(page, person)
  await page.goto('/pages/user/setting/securityCenter')
  const entry = page.getByRole('button', { name: '注销账户' })
  await entry.tap()
  // The terms aren't accepted yet, so this tap must only bring up the reminder.
  await page.getByRole('button', { name: '下一步' }).tap()
  await expect(page.getByText('请先同意Tovimo注销须知')).toBeVisible()
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).tap()
  await page.getByRole('button', { name: '下一步' }).tap()
  await page.getByPlaceholder('请详细描述原因').fill('毛孩子去了新家')
  await page.getByRole('button', { name: '提交' }).tap()

  await expect(page).toHaveURL('/pages/user/setting/securityCenter')
  // The entry shows the state of the request: 申请中 until the platform has decided, then 可注销. Only
  // in the second state does the tap below lead to the final confirmation.
  await expect(entry).toContainText('申请中')
  await page.request.post('/stand-in/hurry')
  await page.reload()
  await expect(entry).toContainText('可注销')
  await entry.tap()
  await page.getByRole('button', { name: '确定' }).tap()
  // Allows up to ten seconds for the way back to the start page.
  await expect(page).toHaveURL('/pages/index', { timeout: 10_000 })
  expect(await page.evaluate(() => localStorage.getItem('accessToken'))).toBeNull()

  // The same data worked for the login at the start, so the refusal shows that the account is gone
  // on the server and not only on this page.
  const login = await page.request.post('/api/v1/rededa/login/login', { data: person })
  expect(await login.json()).toMatchObject({ code: 0, msg: '账号或密码不正确' })
})
