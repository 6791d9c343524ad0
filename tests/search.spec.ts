/*
 * Types into the search box and follows the results, the history and the errors. The first test
 * fills the history with two searches, uses one entry again and then deletes them. The second
 * controls when and whether responses arrive, to show that the results belong to the text typed
 * last and that a failure can be repeated.
 */
import { expect, logIn, test } from './world.ts'

const searchPage = '/pages/petservices/product/search'

test('a search finds services, is stored in the history, and reports if there are no results', async ({
  page,
  faults,
}) => {
  await logIn(page)
  await page.goto(searchPage)
  await expect(page.getByText('暂无更多搜索记录')).toBeVisible()
  const box = page.getByPlaceholder('请输入搜索关键词')
  await box.fill('洗澡')
  const found = page.locator('.service-card')
  await expect(found.first()).toContainText('洗澡')
  await box.fill('恐龙')
  await expect(page.getByText('未找到任何服务商品信息')).toBeVisible()

  await page.reload()
  await expect(box).toHaveValue('恐龙')

  // Unlike the reload, which keeps the typed text, coming back by way of another page offers the
  // stored searches again.
  await page.goto('/')
  await page.goto(searchPage)
  await page.getByRole('button', { name: '洗澡', exact: true }).tap()
  await expect(box).toHaveValue('洗澡')
  await found.first().tap()
  await expect(page).toHaveURL(/product\/goods\?id=\d+$/)

  await page.goto(searchPage)
  await page.getByRole('button', { name: '编辑' }).tap()
  // Removes a single entry. 洗澡 is still stored, so there is something left for 清空 to clear.
  await page.getByRole('button', { name: '删除 恐龙' }).tap()
  await expect(page.getByText('恐龙')).toBeHidden()
  await page.getByRole('button', { name: '清空' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('暂无更多搜索记录')).toBeVisible()
  expect(faults).toEqual([])
})

test('late responses for earlier texts are ignored, and a failed search can be retried', async ({ page }) => {
  await page.goto(searchPage)
  const box = page.getByPlaceholder('请输入搜索关键词')
  const found = page.locator('.service-card')
  // The words are percent-encoded in the address of a request, so the pattern must contain them in
  // that form too.
  const searchFor = (words: string) => `**/*goods/index?*search=${encodeURIComponent(words)}*`
  // The response for the first text arrives after the one for the second.
  await page.route(searchFor('喂猫'), async (route) => {
    // Holds the request for 喂猫 until the response for 洗澡 has arrived, which fixes the order that
    // the test is about.
    await page.waitForResponse(searchFor('洗澡'))
    await route.continue()
  })
  // Starts to listen before anything is typed, so the response can't be missed.
  const late = page.waitForResponse(searchFor('喂猫'))
  await box.fill('喂猫')
  await box.fill('洗澡')
  // Waits for the whole body of the late response. Checking earlier would pass even if that
  // response replaced the results a moment later.
  await (await late).finished()
  await expect(found.first()).toContainText('洗澡')
  await expect(found.filter({ hasText: '上门喂猫' })).toHaveCount(0)

  await page.goto('/')
  await page.goto(searchPage)
  await page.route(searchFor('遛狗'), (route) => route.abort())
  await box.fill('遛狗')
  const retry = page.getByRole('button', { name: '重新加载' })
  await expect(retry).toBeVisible()
  // With the route gone, the same search reaches the server when it is repeated.
  await page.unroute(searchFor('遛狗'))
  await retry.tap()
  await expect(found.first()).toContainText('遛狗')
})
