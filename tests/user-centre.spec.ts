import type { Page } from '@playwright/test'
import { expect, logIn, test } from './world.ts'

const userCentre = '/pages/service/user'

const counter = (page: Page, label: string) => page.getByRole('button', { name: new RegExp(`^\\d+\\+?\\s*${label}$`) })

test('a guest taps what needs a login and comes back as a user', async ({ page, faults }) => {
  await page.goto(userCentre)
  await expect(page.getByText('Hi，欢迎登录')).toBeVisible()
  await expect(page.getByRole('button', { name: '0.00 余额' })).toBeVisible()
  await expect(page.getByText('待使用服务')).toBeHidden()

  await page.getByRole('button', { name: '我的宠物' }).tap()
  await expect(page).toHaveURL('/pages/user/auth/auth')
  await page.getByRole('checkbox', { name: '同意协议' }).tap()
  await page.getByRole('button', { name: '本机号码一键登录' }).tap()

  await expect(page).toHaveURL(userCentre)
  await expect(page.getByRole('button', { name: '林小满' })).toBeVisible()
  await expect(page.getByRole('button', { name: '268.50 余额' })).toBeVisible()
  await expect(page.getByRole('button', { name: '可用3次 待使用服务' })).toBeVisible()
  await expect(page.getByText('会员详情')).toBeVisible()
  expect(faults).toEqual([])
})

test('each entry opens its page', async ({ page }) => {
  test.slow()
  await logIn(page)
  await page.goto(userCentre)
  await page.getByRole('button', { name: '展开全部订单' }).tap()
  await expect(page.getByText('待使用服务')).toBeVisible()
  for (const entry of await page.locator('.user-entries').getByRole('button').all()) {
    const name = await entry.innerText()
    // These belong to the sitters' app and to the phone.
    if (/我要接单|宠物托运|消息通知/.test(name)) continue
    await entry.tap()
    await expect(page, name).not.toHaveURL(userCentre)
    await page.goBack()
    await expect(page).toHaveURL(userCentre)
  }
})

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
  test(`pet transport leads on from the application: ${badge || 'none'}`, async ({ page }) => {
    await page.route('**/pet/business/detail', (route) => route.fulfill({ json: { code: 1, msg: 'ok', data: record } }))
    await page.addInitScript(() => localStorage.setItem('phone:installed:courier', 'true'))
    await logIn(page)
    await page.goto(userCentre)
    await page.getByRole('button', { name: [badge, '宠物托运'].join(' ').trim(), exact: true }).tap()
    await expect(page.getByRole('dialog')).toContainText(opened)
  })
}

test('deleted favourites are gone and no longer counted', async ({ page, faults }) => {
  await logIn(page)
  await page.goto(userCentre)
  await expect(counter(page, '收藏夹')).toHaveText(/20/)
  await counter(page, '收藏夹').tap()

  const confirm = page.getByRole('dialog').getByRole('button', { name: '确定' })
  await page.getByRole('button', { name: '管理' }).tap()
  await expect(page.getByRole('button', { name: '删除', exact: true })).toBeDisabled()
  await page.getByRole('button', { name: /上门喂猫/ }).tap()
  await page.getByRole('button', { name: /上门遛狗/ }).tap()
  await page.getByRole('button', { name: /上门喂猫/ }).tap()
  await page.getByRole('button', { name: '删除(1)' }).tap()
  await confirm.tap()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(page.getByRole('button', { name: /上门遛狗/ })).toBeHidden()
  await expect(page.getByRole('button', { name: /上门喂猫/ })).toBeVisible()

  // Two services and one of a sitter are off the shelf.
  await page.getByRole('button', { name: '一键清除已下架商品' }).tap()
  await confirm.tap()
  await expect(page.getByText('（已下架）')).toHaveCount(0)
  await page.getByRole('tab', { name: '伴宠师服务' }).tap()
  await expect(page.getByRole('button', { name: /上门剃毛造型（审核拒绝）/ })).toBeVisible()

  await page.goBack()
  await expect(counter(page, '收藏夹')).toHaveText(/16/)
  expect(faults).toEqual([])
})

test('the footprint forgets what is chosen on any day', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/tvm-footprint')
  const gone = page.getByRole('button', { name: /春节家庭寄养套餐/ })
  await gone.tap()
  await expect(page.getByText('该商品已下架！')).toBeVisible()

  await page.getByRole('button', { name: '管理' }).tap()
  await gone.tap()
  await page.getByRole('button', { name: /多猫家庭照料/ }).tap()
  await page.getByRole('button', { name: '删除(2)' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(gone).toBeHidden()

  await page.goto(userCentre)
  await expect(counter(page, '足迹')).toHaveText(/19/)
})
