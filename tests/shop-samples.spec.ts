/*
 * Follows a visitor through the sample shop: from a card in the goods list to its reviews, along
 * the shelves of a shop, and from a search to a keeper who gets a follower and a comment. Each
 * part starts with its own page load. The `faults` fixture must still be empty after all of them.
 */
import { expect, test } from './world.ts'

test('samples lead from the goods to their reviews, and from a keeper to the people around', async ({
  page,
  faults,
}) => {
  // The exact name keeps `关注` from also matching `已关注`, and the filter leaves out hidden buttons
  // of the same name.
  const button = (name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true })

  await page.goto('/pages/shopgoods/index')
  const [first, second] = [1, 2].map((at) => page.locator('.discovery').nth(at))
  const held = page.getByText('不喜欢该商品')
  await first!.dispatchEvent('pointerdown', { pointerType: 'touch' })
  await expect(first!.filter({ has: held })).toBeVisible()
  await first!.getByRole('button').first().dispatchEvent('click')
  await expect(page).toHaveURL('/pages/shopgoods/index')
  await second!.dispatchEvent('contextmenu')
  // The locator covers all cards, so a count of 1 means that the panel of the first card is gone.
  await expect(held).toHaveCount(1)
  await second!.getByRole('button', { name: '关闭' }).tap()
  await second!.tap()
  await expect(page.getByText('宝贝评论(11)')).toBeVisible()
  await button('评价').tap()
  // Text far down the page already counts as visible, so only the viewport check proves that the
  // tap has scrolled.
  await expect(page.getByText('宝贝评论(11)')).toBeInViewport()
  await page.goBack()

  // Two shelves have this name. The page scrolls to the one that was tapped.
  await page.goto('/pages/shoppets/list/business')
  await button('全部').tap()
  await button('狗狗主粮').last().tap()
  await expect(page.getByRole('heading', { name: '狗狗主粮' }).last()).toBeInViewport()
  await expect(page.locator('[aria-current="true"]').filter({ visible: true })).toHaveCount(1)

  await page.goto('/pages/shoppets/list/keySea')
  await page.getByRole('tab', { name: '用户' }).tap()
  await button('关注').first().tap()
  await page.getByText('粉丝:5').tap()
  await expect(button('已关注')).toBeVisible()
  await button('评论...').first().tap()
  await button('发送').tap()
  await expect(page.getByText('请输入评论内容')).toBeVisible()
  await page.getByPlaceholder('说点什么吧~').fill('好可爱')
  await button('发送').tap()
  await expect(page.locator('.keeper-post').first()).toContainText('好可爱')
  await page.getByRole('button', { name: '粉丝' }).tap()
  await expect(page.getByRole('heading', { name: '他的粉丝' })).toBeVisible()
  expect(faults).toEqual([])
})
