import { expect, logIn, test } from './world.ts'

test('reviews are read by their tags, seen in full size and liked', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/petservices/product/comment?id=1&tag=figure')
  const tag = (name: string) => page.getByRole('button', { name: new RegExp(`^${name} \\(\\d+\\)$`) })
  const rows = page.locator('.review-row')
  await expect(tag('有图')).toHaveAttribute('aria-pressed', 'true')
  await expect(rows.first().getByRole('button', { name: '查看图片 1' })).toBeVisible()

  await tag('差评').tap()
  const bad = Number(/\d+/.exec((await tag('差评').textContent()) ?? '')?.[0])
  await expect(rows).toHaveCount(bad)
  await expect(rows.locator('.van-rate__icon--full').nth(2 * bad)).toBeHidden()

  const like = rows.first().getByRole('button', { name: '点赞' })
  const likes = Number(await like.textContent())
  await like.tap()
  await expect(like).toHaveText(String(likes + 1))
  await page.reload()
  await tag('差评').tap()
  await expect(rows).toHaveCount(bad)
  await expect(like).toHaveText(String(likes + 1))
  await expect(like).toHaveAttribute('aria-pressed', 'true')
  await like.tap()
  await expect(like).toHaveText(String(likes))

  // A picture opens in full size, over the review's own page.
  await tag('有图').tap()
  await rows.first().getByRole('button', { name: '查看图片 2' }).tap()
  await expect(page.locator('.van-image-preview')).toContainText(/^2 \/ \d/)
  await page.goBack()
  await expect(page.locator('.van-image-preview')).toBeHidden()
  await expect(page).toHaveURL(/comment_detail\?id=\d+$/)
  await expect(page.getByRole('heading', { name: '评论详情' })).toBeVisible()
  expect(faults).toEqual([])
})
