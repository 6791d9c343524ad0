/*
 * Changes orders that already exist through their edit forms, and reads the result on the order's
 * details page. The forms save to the server and lead back to the details, so the later steps
 * build on what the earlier ones stored. Orders and addresses are chosen by their ids in the
 * links.
 */
import { expect, logIn, test } from './world.ts'

test('keys, notes and address of an order are corrected, and the order shows it', async ({ page, faults }) => {
  await logIn(page)
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).tap()
  const details = /servicesorder\/details\?id=15$/

  await page.goto('/pages/user/editorder/editremarklist?id=15')
  await page.getByPlaceholder('请输入门锁密码').fill('0000')
  await tap('确认提交')
  // A door code alone is refused until a kind of key is chosen too. The code isn't typed again
  // afterwards, so the form has to keep it after the error.
  await expect(page.getByRole('alert')).toHaveText('请填写订单钥匙信息')
  await tap('钥匙盒')
  await tap('确认提交')
  await expect(page).toHaveURL(details)
  await expect(page.getByText('0000', { exact: true })).toBeVisible()
  await expect(page.getByText('订单钥匙信息不完整')).toHaveCount(0)

  await page.goto('/pages/user/editorder/editremarklist_all?id=15')
  // This other form must start with the kind of key that the first one saved.
  await expect(page.getByRole('button', { name: '钥匙盒' })).toHaveAttribute('aria-pressed', 'true')
  await tap('放回原处')
  await page.getByRole('textbox', { name: '宠物粮喂食量' }).fill('一天两勺')
  await tap('确认提交')
  await expect(page).toHaveURL(details)
  await expect(page.getByText('一天两勺')).toBeVisible()
  // The second form was submitted without touching the code, so saving it must not erase what it
  // didn't change.
  await expect(page.getByText('0000', { exact: true })).toBeVisible()

  await page.goto('/pages/user/editorder/editaddress?address_id=3&order_id=15')
  await page.getByRole('textbox', { name: '楼栋房号' }).fill('3栋201')
  await tap('完成')
  await expect(page).toHaveURL(details)
  await expect(page.getByText('3栋201').first()).toBeVisible()
  expect(faults).toEqual([])
})

test('an order keeps an address that is deleted from the book, and takes another one', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/address/address')
  await page.locator('.address-row', { hasText: '万和创意园' }).getByRole('button', { name: '删除' }).press('Enter')
  await expect(page.getByText('已经下的订单仍会按它上门')).toBeVisible()

  // A locator searches again at each use, so this one serves for the details page before and after
  // the change.
  const place = page.locator('.order-address')
  await page.goto('/pages/petservices/servicesorder/details?id=15')
  await expect(place).toContainText('万和创意园')
  await page.getByRole('button', { name: '修改具体位置' }).tap()
  await expect(page.getByText('这个地址已从地址簿删除')).toBeVisible()
  await page.getByText('换成地址簿里的其他地址').tap()
  await page.getByRole('button', { name: /梧桐里小区/ }).tap()
  await expect(place).toContainText('梧桐里小区')
})

test('once a sitter has accepted, an address keeps its place, and takes a missing room number', async ({ page }) => {
  await logIn(page)
  const room = page.getByRole('textbox', { name: '楼栋房号' })
  // Order 11 is opened with two addresses. With address 1 the room number is locked like the
  // contact, while with address 3 it stays open for input.
  await page.goto('/pages/user/editorder/editaddress?address_id=1&order_id=11')
  await expect(page.getByRole('textbox', { name: '联系人' })).toBeDisabled()
  await expect(room).toBeDisabled()
  await page.getByText('所在地区').tap()
  await expect(page.getByText('伴宠师已接单，只可修改房号')).toBeVisible()
  await page.goto('/pages/user/editorder/editaddress?address_id=3&order_id=11')
  await expect(room).toBeEnabled()
})
