/*
 * Follows the application of a pet carrier from the empty form through a refusal to the corrected,
 * accepted version, and then checks where the entry for pet transport leads in each state. The
 * first test sends real requests and reads the stored record back with state(). The tests made
 * from the table replace the response with a fixed record instead. Both rely on the login in
 * beforeEach.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, picture, test } from './world.ts'

const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).tap()

test.beforeEach(({ page }) => logIn(page))

test('a carrier applies, is refused, and corrects the application', async ({ page }) => {
  await page.goto('/pages/user/check/index?type=add')
  await tap(page, '我没有营业执照')
  // The form reports one problem at a time, so the test submits again after each correction and
  // expects the next message.
  const submit = () => tap(page, '提交')

  await submit()
  await expect(page.getByRole('alert')).toHaveText('请填写姓名')
  await expect(page.getByPlaceholder('姓名')).toBeFocused()
  // With this name the application ends up with status 1 below; after the change of name it gets
  // status 0.
  await page.getByPlaceholder('姓名').fill('驳回')
  await expect(page.getByRole('alert')).toBeHidden()
  // Ten digits, one too few. The same number with +86, spaces and its last digit is accepted
  // below.
  await page.getByPlaceholder('联系电话').fill('1680013800')
  await submit()
  await expect(page.getByRole('alert')).toHaveText('手机号格式错误,请重新输入！')
  await page.getByPlaceholder('联系电话').fill('+86 168 0013 8000')
  await expect(page.getByText('与登录手机号不一致，请检查是否填写正确！')).toBeVisible()
  // The differing phone number is just a warning: submitting moves on to the next missing field,
  // the departure city.
  await submit()
  await expect(page.getByRole('alert')).toHaveText('请填写出发城市')
  for (const city of ['出发城市', '到达城市']) {
    await page.getByText(city, { exact: true }).tap()
    // The optional e covers both fields, whose types are addressid and eaddressid.
    await expect(page).toHaveURL(/transport_address\?type=e?addressid&pages=registe/)
    // Going back without a choice must leave the field empty, so the list is opened a second time
    // to choose.
    await page.goBack()
    await expect(page.getByRole('button', { name: city })).toContainText('请选择地址')
    await page.getByText(city, { exact: true }).tap()
    await page.locator('.address-row', { hasText: '天平路168号' }).tap()
    await expect(page.getByRole('button', { name: city })).toContainText('上海市徐汇区天平路168号梧桐里小区')
  }
  // The wait for the file chooser has to start before the tap that opens it.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap(page, '添加图片')])
  await chooser.setFiles(picture('行驶证.png'))
  await submit()
  await expect(page.getByRole('alert')).toHaveText('请填写车型')
  await page.getByText('车型', { exact: true }).tap()
  await tap(page, '小型轿车')
  await submit()
  await expect(page).toHaveURL('/pages/user/check/examine')
  // The form must not be below the result page, where it could be sent again.
  await page.goBack()
  await expect(page).toHaveURL('/pages/index')
  await page.request.post('/stand-in/hurry')

  const state = () =>
    page.evaluate(async () => {
      const headers = { token: JSON.parse(localStorage.getItem('accessToken') ?? '""') as string }
      const response = await fetch('/api/v1/rededa/pet/business/detail', { headers })
      const { data } = (await response.json()) as { data: { status: number | string; name: string } }
      // The status can be a number or a string, so it is converted before it is compared.
      return { status: Number(data.status), name: data.name }
    })
  expect(await state()).toMatchObject({ status: 1 })

  await page.goto('/pages/user/check/apply?type=0&pagetype=look')
  await expect(page.getByPlaceholder('姓名')).toHaveValue('驳回')
  await expect(page.getByText('小型轿车')).toBeVisible()
  await tap(page, '编辑资料')
  await page.getByPlaceholder('姓名').fill('林小满')
  await submit()
  await expect(page).toHaveURL('/pages/user/check/examine')
  await page.request.post('/stand-in/hurry')
  expect(await state()).toMatchObject({ status: 0, name: '林小满' })
})

/**
 * Without a record there is no badge. Statuses 0, 1 and 2 stand for registered, refused and in
 * review, and each leads to a different page.
 */
const applications = [
  { record: null, badge: '', opened: '/pages/user/check/index?type=add' },
  {
    record: { id: 7, status: 0, modelsid: 3 },
    badge: '已注册',
    opened: '/pages/user/check/apply?type=0&pagetype=look&isshare=0',
  },
  { record: { id: 7, status: 1 }, badge: '已拒绝', opened: '/pages/user/check/index?type=edit&id=7' },
  { record: { id: 7, status: 2 }, badge: '审核中', opened: '/pages/notice/wx-notice' },
]
for (const { record, badge, opened } of applications) {
  test(`the entry for pet transport depends on the application: ${badge || 'none'}`, async ({ page }) => {
    await page.route('**/pet/business/detail', (route) => route.fulfill({ json: { code: 1, msg: 'ok', data: record } }))
    // Runs before the scripts of the page, so the app already finds the entry when it starts.
    await page.addInitScript(() => localStorage.setItem('phone:installed:courier', 'true'))
    await page.goto('/pages/service/user')
    // Without a badge, trim() removes the leading space and leaves 宠物托运. The exact match then also
    // fails if a badge appears unexpectedly.
    await page.getByRole('button', { name: [badge, '宠物托运'].join(' ').trim(), exact: true }).tap()
    await expect(page.getByRole('dialog')).toContainText(opened)
  })
}
