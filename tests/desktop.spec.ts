/*
 * Checks the app with a mouse and keyboard on a wide screen without touch. Albums must follow a
 * drag, the full-size preview and the date picker must follow the arrow keys.
 */
import { expect, logIn, test } from './world.ts'

test.use({ viewport: { width: 1200, height: 850 }, isMobile: false, hasTouch: false })

test('galleries can be dragged with the mouse and moved with the arrow keys', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/product/goods?id=1')
  const album = page.locator('.goods-album')
  await expect(album).toContainText('1/6')
  // boundingBox() gives null for an invisible element, so the album must have been found before
  // this.
  const { x, y, width } = (await album.boundingBox())!
  // The code for dragging with the mouse loads after the first page.
  await expect(async () => {
    // The drag runs from 20 pixels inside the right edge to 20 inside the left.
    await page.mouse.move(x + width - 20, y + 99)
    await page.mouse.down()
    await page.mouse.move(x + 20, y + 99, { steps: 5 })
    await page.mouse.up()
    await expect(album).toContainText('2/6', { timeout: 500 })
  }).toPass()
  // Dragging the picture didn't open it in full size.
  const place = page.locator('.van-image-preview__index')
  await expect(place).toHaveCount(0)

  await album.getByRole('button').nth(1).click()
  await expect(place).toHaveText('2 / 6')
  await page.keyboard.press('ArrowRight')
  await expect(place).toHaveText('3 / 6')

  await page.goto('/pages/user/setting/user')
  await page.getByRole('button', { name: '日期选择' }).click()
  const chosen = page.locator('.van-picker-column__item--selected').first()
  // Read from the page, so that any preselected year works: 2000 must become 2001.
  const year = Number(await chosen.textContent())
  await page.keyboard.press('ArrowDown')
  await expect(chosen).toHaveText(String(year + 1))
})
