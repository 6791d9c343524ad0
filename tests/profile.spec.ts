/*
 * Changes a user's nickname, avatar and privacy settings, and checks what remains after a refusal,
 * a lost connection or an attempt to leave. Several tests compare the form with the copy of the
 * user in localStorage, which must change only once the server has accepted the input.
 */
import { expect, logIn, test } from './world.ts'
import type { Page } from '@playwright/test'

/**
 * Reads the browser's stored copy without asking the server. It gives an empty object if nobody is
 * stored, so a comparison fails with a readable difference.
 */
const user = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem('vururada:user') ?? '{}'))

test('a nickname that is already used stays in the form until another one is saved', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/user')
  const nickname = page.getByPlaceholder('请输入昵称')
  const save = page.getByRole('button', { name: '保存' })
  await nickname.fill('周野的橘猫')
  await save.tap()
  await expect(page.getByRole('alert')).toHaveText('该昵称已被使用')
  await expect(nickname).toHaveValue('周野的橘猫')
  expect(await user(page)).toMatchObject({ nickname: '林小满' })

  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByRole('button', { name: '继续编辑' }).tap()
  await nickname.fill('满满和猫')
  await save.tap()
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(await user(page)).toMatchObject({ nickname: '满满和猫' })
  expect(faults).toEqual([])
})

test('leaving a form asks for confirmation only if there is unsaved input', async ({ page }) => {
  await logIn(page)
  // Code for the page, as a string: it reaches the global properties of the running Vue app
  // through its root element.
  const helper = `document.querySelector('#app').__vue_app__.config.globalProperties`
  // Navigates inside the app, without loading a new document. The void operator discards the
  // result, so evaluate doesn't wait for it or try to transfer it.
  const home = () => page.evaluate(`void ${helper}.$vururada.on('/pages/index')`)
  await page.goto('/pages/user/setting/user')
  const nickname = page.getByPlaceholder('请输入昵称')
  const question = page.getByRole('dialog').filter({ hasText: '填写的内容还没有保存' })

  // The stored user is updated meanwhile, and the input is changed back.
  await nickname.fill('满满')
  // Changes the store but not the form. The input then returns to the name that the form was
  // opened with, and leaving must not raise the question, although the store now holds another
  // name.
  await page.evaluate(`${helper}.$pinia.state.value.user.nickname = '小满'`)
  await nickname.fill('林小满')
  await home()
  await expect(page).toHaveURL('/pages/index')

  await page.goto('/pages/user/setting/user')
  await nickname.fill('满满')
  await home()
  await question.getByRole('button', { name: '继续编辑' }).tap()
  await expect(question).toBeHidden()
  // The browser's back button has to ask as well, not just navigation by the app.
  await page.goBack()
  await question.getByRole('button', { name: '继续编辑' }).tap()
  await expect(page).toHaveURL('/pages/user/setting/user')
  await expect(nickname).toHaveValue('满满')
  await home()
  await question.getByRole('button', { name: '离开' }).tap()
  await expect(page).toHaveURL('/pages/index')
})

test('an avatar is cropped, and its upload can be retried', async ({ page, context }) => {
  await logIn(page)
  await page.goto('/pages/user/portrait/portrait')
  const picture = { name: 'cat.png', mimeType: 'image/png', buffer: await page.screenshot() }
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '点击修改头像' }).tap(),
  ])
  await chooser.setFiles(picture)
  const done = page.getByRole('button', { name: '完成' })
  // The picture has to be ready for cropping before the connection is cut, so that only the upload
  // fails.
  await expect(done).toBeEnabled()
  await context.setOffline(true)
  await done.tap()
  const retry = page.getByRole('button', { name: '头像没有保存，点击重试' })
  await expect(retry).toBeVisible()
  expect(await user(page)).toMatchObject({ avatar: '/uploads/avatar/1.png' })

  await context.setOffline(false)
  await retry.tap()
  await expect(retry).toBeHidden()
  // The stored avatar may change a moment after the button has gone, so the value is polled.
  await expect.poll(async () => (await user(page)).avatar).toMatch(/^\/uploads\/user\/1\//)
})

test('a privacy setting is reverted if the server refuses the change', async ({ page }) => {
  await logIn(page)
  // The refusal arrives as a normal HTTP response; only the code 0 in its body marks it.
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

  // Lets the same change reach the server, and the reload below then proves that it was saved
  // there.
  await page.unrouteAll()
  await change()
  await expect(page.getByText('操作成功')).toBeVisible()
  await page.reload()
  await expect(row).toHaveText('开启')
  await expect(row).toHaveAccessibleName('展示本年消费 开启')
})
