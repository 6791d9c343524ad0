/*
 * Walks through the user centre as a guest and as a logged-in user. The guest sees a zero balance
 * and taps an entry that needs a login. The test then goes through the real login page and expects
 * to land back here with the user's name and balance. The second test skips that page by calling
 * `logIn` before the first navigation, then opens one entry after another and returns each time.
 */
import { expect, logIn, test } from './world.ts'

const userCentre = '/pages/service/user'

test('after the login a guest returns to the user centre', async ({ page, faults }) => {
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
  // Listeners fill `faults` while the page runs, so it is compared last.
  expect(faults).toEqual([])
})

test('each entry of the user centre opens its page', async ({ page }) => {
  test.slow()
  await logIn(page)
  await page.goto(userCentre)
  await page.getByRole('button', { name: '展开全部订单' }).tap()
  // `all()` below doesn't wait for elements, so the expanded list has to be visible first.
  await expect(page.getByText('待使用服务')).toBeVisible()
  for (const entry of await page.locator('.user-entries').getByRole('button').all()) {
    const name = await entry.innerText()
    // These entries open the sitters' app or the phone's settings.
    if (/我要接单|宠物托运|消息通知/.test(name)) continue
    await entry.tap()
    // The entry's text is the assertion's message, so a failure tells which entry didn't open.
    await expect(page, name).not.toHaveURL(userCentre)
    if (/待使用服务/.test(name)) await page.getByRole('button', { name: '我已知晓' }).tap()
    await page.goBack()
    await expect(page).toHaveURL(userCentre)
  }
})
