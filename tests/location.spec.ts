/*
 * Checks how the app finds its city. With a permitted position the city is located and can be
 * replaced through the index or the search, and without one the default city is used and a dialog
 * explains why.
 */
import { expect, test } from './world.ts'

const picker = '/pages/user/address/choosecity'

test.describe('with a position', () => {
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 30.27, longitude: 120.13 } })

  test('the city is located, and another one can be chosen', async ({ page, faults }) => {
    await page.goto('/')
    await page.getByText('点击此处定位').click()
    const city = page.getByRole('button', { name: '杭州' })
    await expect(city).toBeVisible()

    await city.click()
    const reached = page.locator('.van-index-bar__index--active')
    await expect(reached).toHaveText('顶部')
    await page.locator('.van-index-bar__index', { hasText: 'H' }).click()
    // The marker must follow the list after the jump, from the top entry to the letter H.
    await expect(reached).toHaveText('H')
    await page.getByRole('button', { name: '输入城市或拼音查询' }).click()
    await page.getByRole('searchbox').fill('hang')
    // The search finds the letters anywhere in the pinyin, not just at the start: shanghai,
    // hangzhou and changsha all contain hang.
    await expect(page.locator('.found .row')).toHaveText(['上海市', '杭州市', '长沙市'])
    await page.getByRole('searchbox').fill('beij')
    await page.getByRole('button', { name: '北京市' }).click()
    await expect(page.locator('.home-city')).toHaveText('北京')
    expect(faults).toEqual([])
  })
})

test('without a position the default city is used', async ({ page }) => {
  await page.goto(picker)
  // The permission is granted only inside the group above, so here the request for a position is
  // refused.
  await expect(page.getByRole('dialog')).toContainText('定位权限已经被拒绝，请前往设置中开启')
  await page.getByRole('button', { name: '取消' }).click()
  await expect(page.getByText('当前：上海')).toBeVisible()
})
