/*
 * Opens a category directly by its URL as a guest, then changes the city and books from another
 * category.
 */
import { expect, test } from './world.ts'

test.use({ permissions: ['geolocation'], geolocation: { latitude: 31.23, longitude: 121.47 } })

test('services are booked from their category, at the prices of the chosen city', async ({ page, faults }) => {
  await page.goto('/pages/service/bookservices?type=numcard')
  await expect(page.getByRole('button', { name: '年卡次卡' })).toHaveAttribute('aria-current', 'true')
  await expect(page.getByRole('button', { name: /喂猫次卡.*490/ })).toBeVisible()

  // The location of the browser selects Shanghai at first. Switching to Hangzhou must reload the
  // prices: the card for 490 then costs 441.
  await page.getByRole('button', { name: '上海' }).tap()
  await page.getByRole('button', { name: '杭州', exact: true }).first().tap()
  await expect(page.getByRole('button', { name: /喂猫次卡.*441/ })).toBeVisible()
  await page.getByRole('button', { name: '热门' }).tap()
  await page.getByRole('button', { name: /上门喂猫.*52/ }).tap()
  await expect(page).toHaveURL(/product\/goods\?id=1$/)
  expect(faults).toEqual([])
})
