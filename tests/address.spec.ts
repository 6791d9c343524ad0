/*
 * Drives the address list and the address form in a phone-like browser, from the first saved
 * address to refused, slow and parallel requests. The tests log in, open the list and reach the
 * form from there by adding or editing. Those that log in as people.chenmo rely on an account
 * without addresses, while the default login brings four rows. Server failures are played by
 * routes, which are set just before the tap that triggers the request, so that the steps before it
 * still get real answers.
 */
import type { Page, Route } from '@playwright/test'
import { expect, logIn, people, test } from './world.ts'

/**
 * The exact match matters, because a name otherwise matches as a substring and a short one could
 * hit several buttons.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
const field = (page: Page, name: string) => page.getByRole('textbox', { name })
const rows = (page: Page) => page.locator('.address-row')

/**
 * Taps one button per level of the region, so the number of names varies: 湖北省 has 仙桃市 directly
 * below it, and an address that is being edited may need just a new district. At least one name is
 * required. Waiting for the last name on the region button ensures that the form has taken the
 * choice before the caller goes on.
 */
async function pickRegion(page: Page, ...names: string[]) {
  await page.getByText('所在地区').tap()
  for (const name of names) await tap(page, name)
  await expect(page.getByRole('button', { name: '所在地区' })).toContainText(names.at(-1)!)
}

test('a new user saves addresses, and the address book shows them', async ({ page, faults }) => {
  await logIn(page, people.chenmo)
  await page.goto('/pages/user/address/address')
  await expect(page.getByText('还没添加任何地址')).toBeVisible()

  await tap(page, '+ 增加地址')
  await field(page, '联系人').fill('陈默')
  await field(page, '手机号').fill('+86 139 0013 9000')
  await pickRegion(page, '浙江省', '杭州市', '西湖区')
  await field(page, '详细地址').fill('翠苑')
  // Tapping the suggestion replaces the typed 翠苑 with a full street that ends in 号翠苑花园.
  await page.getByText('翠苑花园').tap()
  const street = await field(page, '详细地址').inputValue()
  expect(street).toMatch(/号翠苑花园$/)
  await field(page, '楼栋房号').fill('6幢801')
  await tap(page, '完成')
  await expect(page.getByText('地址添加成功')).toBeVisible()
  // The phone number is stored without its prefix and spaces, and the first address becomes the
  // default without the switch being touched.
  await expect(rows(page)).toContainText(/陈默\s*13900139000\s*默认\s*浙江省 杭州市 西湖区 翠苑花园/)

  // Two rounds, because the second one checks that the first has left the street alone. It also
  // restores the name 陈默, which the end of the test looks for.
  for (const name of ['陈先生', '陈默']) {
    await rows(page).getByLabel('编辑').tap()
    await expect(field(page, '详细地址')).toHaveValue(street)
    await field(page, '联系人').fill(name)
    await field(page, '详细地址').focus()
    await tap(page, '确定')
    await tap(page, '完成')
    await expect(rows(page)).toContainText(name)
  }

  await tap(page, '+ 增加地址')
  // The address book below saves the address, so it has to be restored after a reload.
  await page.reload()
  await field(page, '联系人').fill('外婆')
  await field(page, '手机号').fill('13907220516')
  await pickRegion(page, '湖北省', '仙桃市')
  await field(page, '详细地址').fill('沔阳大道56号')
  await field(page, '详细地址').press('Enter')
  await page.getByRole('switch', { name: '设为默认' }).tap()
  await tap(page, '完成')
  await expect(rows(page)).toHaveCount(2)
  // The new default address moves to the top and takes over the 默认 mark.
  await expect(rows(page).first()).toContainText(/外婆.*默认.*湖北省 仙桃市\s+沔阳大道56号/)

  await rows(page).first().getByRole('button', { name: '删除' }).press('Enter')
  await expect(rows(page)).toHaveCount(1)
  await page.reload()
  await expect(rows(page)).toContainText('陈默')
  expect(faults).toEqual([])
})

test('an address that the server refuses stays in the form, which asks before it is left', async ({ page }) => {
  await logIn(page, people.chenmo)
  await page.goto('/pages/user/address/address')
  await tap(page, '+ 增加地址')
  await tap(page, '完成')
  await expect(page.getByRole('alert')).toHaveText('请填写联系人姓名')
  await field(page, '联系人').fill('陈默')
  await field(page, '手机号').fill('13900139000')
  await pickRegion(page, '上海市', '上海市', '徐汇区')
  await field(page, '详细地址').fill('天平路168号')
  // The other fields are hidden while the street is being edited. The first step back just ends
  // that and shows the form again.
  await expect(field(page, '联系人')).toBeHidden()
  await page.goBack()
  await expect(field(page, '联系人')).toBeVisible()

  // A refusal arrives as a normal response with code 0. The address of the page itself matches
  // this pattern too, so the route has to follow page.goto.
  await page.route('**/address/address', (route) => route.fulfill({ json: { code: 0, msg: '地址已满', data: null } }))
  await tap(page, '完成')
  await expect(page.getByText('地址已满')).toBeVisible()
  await expect(field(page, '详细地址')).toHaveValue('天平路168号')
  await page.goBack()
  await tap(page, '继续编辑')
  await expect(field(page, '联系人')).toHaveValue('陈默')
})

test('a region is used as soon as it is chosen, even if the map is slow', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/address/address')
  await rows(page).filter({ hasText: '林阿姨' }).getByLabel('编辑').tap()

  // Without the geocoder the region can still be chosen, but saving fails with an alert and keeps
  // the input.
  await page.route('**/ws/geocoder/**', (route) => route.abort())
  await pickRegion(page, '滨江区')
  await field(page, '详细地址').fill('江南大道1号')
  await tap(page, '确定')
  await tap(page, '完成')
  await expect(page.getByRole('alert')).toContainText('暂时查不到这个地区的位置')
  await expect(field(page, '详细地址')).toHaveValue('江南大道1号')

  await page.unroute('**/ws/geocoder/**')
  // The handler returns at once and lets the request go on 800 ms later, which leaves time to see
  // the form inert while it saves.
  const slowly = async (route: Route) => setTimeout(() => void route.continue(), 800)
  await page.route(/geocoder|address\/address$/, slowly)
  await tap(page, '完成')
  await expect(page.locator('.address-form')).toHaveAttribute('inert')
  await expect(rows(page).filter({ hasText: '林阿姨' })).toContainText('滨江区 江南大道1号')
})

test('several addresses can be deleted at the same time', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/address/address')
  await expect(rows(page)).toHaveCount(4)
  await page.route('**/deladdress', (route) => setTimeout(() => void route.continue(), 800))
  // The second deletion starts while the first is still held back for 800 ms. Both must take
  // effect, which leaves two of the four rows.
  for (const name of ['林阿姨', '外婆'])
    await rows(page).filter({ hasText: name }).getByRole('button', { name: '删除' }).press('Enter')
  await expect(rows(page)).toHaveCount(2)
})
