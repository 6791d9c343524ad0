/*
 * Opens a sitter's diary from the goods page and from the sitter's own page. The first test goes
 * into one record, plays its film, views a picture and likes it, then looks for the like in the
 * list and after a reload. The second alters the server's response before the page loads, to see
 * which fields the pictures come from.
 */
import { expect, logIn, test } from './world.ts'

test("a sitter's diary shows its pictures, plays its film and keeps a like", async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/petservices/product/goods?id=1')
  await page.getByRole('tab', { name: '伴宠日记' }).tap()
  const row = page.locator('.diary-row').first()
  const like = row.getByRole('button', { name: '点赞' })
  // Serves as the base for all later checks: 7 likes must become 8 in the record, in the list and
  // after the reload.
  const likes = Number(await like.textContent())
  await row.locator('.diary-open').tap()

  const diary = page.locator('[data-path="pages/petservices/product/diarydetail"]')
  await diary.getByRole('button', { name: '播放视频' }).tap()
  const film = page.locator('.video-screen video')
  // A visible player may still be standing still, so the playback position has to move.
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
  await page.getByRole('button', { name: '关闭' }).tap()
  await expect(film).toBeHidden()

  await diary.getByRole('button', { name: '查看图片 1' }).tap()
  await expect(page.locator('.van-image-preview')).toContainText(/^1 \/ \d/)
  // Closes only the preview, as the diary below it is used next.
  await page.goBack()

  // The list below shows the same record, and the server has stored the like.
  await diary.getByRole('button', { name: '点赞' }).tap()
  await expect(diary.getByRole('button', { name: '点赞' })).toHaveText(String(likes + 1))
  await page.goBack()
  await expect(like).toHaveText(String(likes + 1))
  await page.reload()
  await page.getByRole('tab', { name: '伴宠日记' }).tap()
  await expect(like).toHaveText(String(likes + 1))
  expect(faults).toEqual([])
})

test("a sitter's diaries show the pictures that lists are for", async ({ page }) => {
  await logIn(page)
  await page.route('**/*goods/diary?**', async (route) => {
    const response = await (await route.fetch()).json()
    const [first, second] = response.data.diary.data
    // The first record has to get its picture from another field than images, and the second has
    // neither pictures nor a film but must still get a row.
    first.images = null
    Object.assign(second, { imagesArr: null, videoArr: null })
    await route.fulfill({ json: response })
  })
  await page.goto('/pages/user/homepage/courier/index?id=1001')
  await page.getByRole('tab', { name: '日记' }).tap()
  const rows = page.locator('.diary-row')
  await expect(rows.nth(0).locator('img').first()).toHaveJSProperty('complete', true)
  await expect(rows.nth(1)).toBeVisible()
  await expect(rows.nth(1).locator('img')).toHaveCount(0)
})
