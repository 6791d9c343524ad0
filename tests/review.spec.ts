/*
 * Exercises reviews from both sides: reading them, with filters, pictures and likes, and writing
 * one with ratings, an upload and a single edit. Like counts are compared across reloads and
 * pages, so the tests depend on locators that find their element anew at each use. Some requests
 * are refused, delayed or cut off on purpose, to see what the page shows until the server has
 * answered, or when its answer never arrives.
 */
import { expect, logIn, loseResponse, picture, test } from './world.ts'

test('reviews can be filtered by tag, viewed and liked', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/petservices/product/comment?id=1&tag=figure')
  // Tag buttons carry their count, as in "差评 (3)". The anchored pattern accepts any number but no
  // other text around the name.
  const tag = (name: string) => page.getByRole('button', { name: new RegExp(`^${name} \\(\\d+\\)$`) })
  const rows = page.locator('.review-row')
  await expect(tag('有图')).toHaveAttribute('aria-pressed', 'true')
  await expect(rows.first().getByRole('button', { name: '查看图片 1' })).toBeVisible()

  await tag('差评').tap()
  // Takes the number out of the label, so "差评 (3)" gives 3 and the list must then have exactly
  // three rows.
  const bad = Number(/\d+/.exec((await tag('差评').textContent()) ?? '')?.[0])
  await expect(rows).toHaveCount(bad)
  // Allows two full stars per bad review on average: three reviews have at most six, at indexes 0
  // to 5, so index 6 must not exist. `toBeHidden` also passes for an element that is absent.
  await expect(rows.locator('.van-rate__icon--full').nth(2 * bad)).toBeHidden()

  const like = rows.first().getByRole('button', { name: '点赞' })
  const likes = Number(await like.textContent())
  await like.tap()
  await expect(like).toHaveText(String(likes + 1))
  // The reload discards what the page held in memory, so a count that is still one higher was
  // really stored. The filter is tapped again because `like` means the first row of whatever list
  // is shown.
  await page.reload()
  await tag('差评').tap()
  await expect(rows).toHaveCount(bad)
  await expect(like).toHaveText(String(likes + 1))
  await expect(like).toHaveAttribute('aria-pressed', 'true')
  await like.tap()
  await expect(like).toHaveText(String(likes))

  // A picture opens in full size, above the page of the review.
  await tag('有图').tap()
  await rows.first().getByRole('button', { name: '查看图片 2' }).tap()
  await expect(page.locator('.van-image-preview')).toContainText(/^2 \/ \d/)
  // Going back closes only the preview. The page below it must be the detail page of the review,
  // not the list where the picture was tapped.
  await page.goBack()
  await expect(page.locator('.van-image-preview')).toBeHidden()
  await expect(page).toHaveURL(/comment_detail\?id=\d+$/)
  await expect(page.getByRole('heading', { name: '评论详情' })).toBeVisible()
  expect(faults).toEqual([])
})

test('a like appears on all open pages after the response of the server', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/product/goods?id=1')
  await page.getByRole('tab', { name: '服务评价' }).tap()
  // One locator serves both pages, since it is evaluated at each use: first on the service, then
  // on the full list, then on the service again. `:visible` skips rows that are in the document
  // but not shown.
  const like = page.locator('.review-row:visible').first().getByRole('button', { name: '点赞' })
  await expect(like).toHaveAttribute('aria-pressed', 'false')
  await page.getByRole('button', { name: '查看全部' }).tap()
  await expect(page).toHaveURL(/product\/comment/)

  // Only the first tap is refused. The button has to stay unpressed then, while the second tap
  // reaches the server and succeeds.
  await page.route('**/addOrCancelUp', (route) => route.fulfill({ json: { code: 0, msg: '内容不存在' } }), { times: 1 })
  await like.tap()
  await expect(page.getByText('内容不存在')).toBeVisible()
  await expect(like).toHaveAttribute('aria-pressed', 'false')
  await like.tap()
  await expect(like).toHaveAttribute('aria-pressed', 'true')
  await page.goBack()
  await expect(page.getByRole('tab', { name: '服务评价' })).toBeVisible()
  await expect(like).toHaveAttribute('aria-pressed', 'true')
})

test('an order can be reviewed once with pictures, which earns points, and the review edited once', async ({
  page,
}) => {
  await logIn(page)
  const tap = (name: string) => page.getByRole('button', { name }).tap()
  const rate = (title: string, stars: number) =>
    page
      .getByRole('radiogroup', { name: title })
      .getByRole('radio', { name: `${stars}星` })
      .tap()
  const words = page.getByPlaceholder('评价一下服务')
  const address = '/pages/petservices/servicesorder/comment?order_id=4'

  await page.goto(address)
  await words.fill('准时，细心')
  await rate('专业程度', 4)
  await rate('准时抵达', 5)
  await tap('发布评论')
  await tap('确定')
  // 服务态度 has no stars yet, so the form is stopped even after the confirmation. The text and the
  // other two ratings are kept for the next attempt.
  await expect(page.getByRole('alert')).toHaveText('请给服务评分')

  await rate('服务态度', 3)
  // The comment is sent after its picture was uploaded.
  await page.route('**/uploadData', (route) => setTimeout(() => void route.continue(), 500))
  // Waiting for the chooser starts together with the tap, because an event that fires before
  // anyone waits for it is missed.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap('添加图片')])
  await chooser.setFiles(picture('猫.png'))
  await tap('发布评论')
  await tap('确定')
  await expect(page.getByText(/^任务完成 积分\+\d+$/)).toBeVisible()
  await expect(page).toHaveURL('/pages/page/success')

  await page.goto(address)
  await expect(page.getByText('准时，细心')).toBeVisible()
  await expect(page.getByRole('button', { name: '第1张图片', exact: true })).toBeVisible()
  // Until 编辑评论 is tapped, the saved review must ignore input. The five stars and the checkbox are
  // therefore tapped first, and afterwards the box is still unchecked and 一般 is still shown.
  await rate('服务态度', 5)
  await page.getByRole('checkbox', { name: /匿名/ }).tap()
  await tap('编辑评论')
  await expect(page.getByRole('checkbox', { name: /匿名/ })).not.toBeChecked()
  await expect(page.getByText('一般', { exact: true })).toBeVisible()
  await words.fill('准时，细心，还会再约')
  // The comment reaches the server, but the response gets lost.
  await page.route('**/editordercomment', loseResponse)
  await tap('提交评论')
  await tap('确定')
  await expect(page).toHaveURL('/pages/page/success')

  await page.goto(`${address}&type=edit`)
  await expect(page.getByText('准时，细心，还会再约')).toBeVisible()
  // Even with `type=edit` in the address, no button to edit or send may remain. The new text is
  // awaited first, since a count of 0 would also hold on a page that is still empty.
  await expect(page.getByRole('button', { name: /评论/ })).toHaveCount(0)
})
