/*
 * Checks that the favourites and the browsing history stay correct when entries are deleted in
 * bulk, cleared as unavailable or removed on the page of a service. Totals are compared with the
 * counters in the user centre, which are read again after each deletion there. Before a test
 * expects an entry to be gone, it mostly waits for a message or a neighbouring entry, because a
 * list that hasn't loaded hides everything.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, people, test } from './world.ts'

const userCentre = '/pages/service/user'

/**
 * Matches a number, an optional plus sign and the label, such as "20 收藏夹". The anchors keep out
 * buttons that merely contain the label.
 */
const counter = (page: Page, label: string) => page.getByRole('button', { name: new RegExp(`^\\d+\\+?\\s*${label}$`) })

test('deleted favourites disappear and aren’t counted', async ({ page, faults }) => {
  await logIn(page)
  await page.goto(userCentre)
  await expect(counter(page, '收藏夹')).toHaveText(/20/)
  await counter(page, '收藏夹').tap()

  // Looked up anew at each use, so it serves both dialogs of this test.
  const confirm = page.getByRole('dialog').getByRole('button', { name: '确定' })
  await page.getByRole('button', { name: '管理' }).tap()
  await expect(page.getByRole('button', { name: '删除', exact: true })).toBeDisabled()
  await page.getByRole('button', { name: /上门喂猫/ }).tap()
  await page.getByRole('button', { name: /上门遛狗/ }).tap()
  // The second tap deselects this entry. One of the two stays selected, hence 删除(1).
  await page.getByRole('button', { name: /上门喂猫/ }).tap()
  await page.getByRole('button', { name: '删除(1)' }).tap()
  await confirm.tap()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(page.getByRole('button', { name: /上门遛狗/ })).toBeHidden()
  await expect(page.getByRole('button', { name: /上门喂猫/ })).toBeVisible()

  // Two services of the platform and one of a sitter are unavailable.
  await page.getByRole('button', { name: '一键清除已下架商品' }).tap()
  await confirm.tap()
  await expect(page.getByText('（已下架）')).toHaveCount(0)
  await page.getByRole('tab', { name: '伴宠师服务' }).tap()
  // A rejected service isn't an unavailable one, so the clearing leaves it in the list.
  await expect(page.getByRole('button', { name: /上门剃毛造型（审核拒绝）/ })).toBeVisible()

  await page.goBack()
  // 20 at first, less 1 deleted by hand and 3 unavailable ones, makes 16.
  await expect(counter(page, '收藏夹')).toHaveText(/16/)
  expect(faults).toEqual([])
})

test('a favourite that was removed on the page of the service disappears from the list', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/tvm-collect')
  const service = page.getByRole('button', { name: /上门喂猫/ })
  await service.tap()
  await page.getByRole('button', { name: '已收藏' }).tap()
  // Going back before this shows could leave the page while the removal is still under way.
  await expect(page.getByRole('button', { name: '收藏', pressed: false })).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('button', { name: /上门遛狗/ })).toBeVisible()
  await expect(service).toBeHidden()
})

test('selected entries of several days can be deleted from the browsing history', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/tvm-footprint')
  const gone = page.getByRole('button', { name: /春节家庭寄养套餐/ })
  await gone.tap()
  await expect(page.getByText('该商品已下架！')).toBeVisible()

  await page.getByRole('button', { name: '管理' }).tap()
  // The same tap that just showed a notice selects the entry while the list is being managed, so
  // unavailable entries can be deleted too.
  await gone.tap()
  await page.getByRole('button', { name: /多猫家庭照料/ }).tap()
  await page.getByRole('button', { name: '删除(2)' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(gone).toBeHidden()

  await page.goto(userCentre)
  await expect(counter(page, '足迹')).toHaveText(/19/)
})

test('an empty list links to the services, and can’t be edited', async ({ page, context }) => {
  // The page of services would ask for this permission.
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ longitude: 121.47, latitude: 31.23 })
  await logIn(page, people.chenmo)
  for (const list of ['/pages/user/tvm-collect', '/pages/user/tvm-footprint']) {
    await page.goto(list)
    await page.getByRole('button', { name: '去看看服务' }).tap()
    await expect(page).toHaveURL('/pages/service/bookservices')
    await page.goBack()
    await expect(page.getByRole('button', { name: '去看看服务' })).toBeVisible()
    // Checked after the link is visible, since the button would also be hidden while the list
    // loads.
    await expect(page.getByRole('button', { name: '管理' })).toBeHidden()
  }
})
