import { expect, givenOf, logIn, people, nonHoliday, tapDays, test } from './world.ts'

test.use({ permissions: ['geolocation'], geolocation: { longitude: 121.437, latitude: 31.188 } })

test("a sitter's home page leads from a diary to a visit on two days, which the sitter takes", async ({
  page,
  faults,
}) => {
  await logIn(page)
  await page.goto('/pages/petservices/product/goods?id=11')
  await page.getByRole('tab', { name: '伴宠日记' }).tap()
  await page.locator('.diary-row').getByRole('button', { name: '顾小北' }).first().tap()
  // Limits the queries to this one page by its path, so equal names on other pages in the document
  // don't match.
  const home = page.locator('[data-path="pages/user/homepage/courier/index"]')
  await expect(home.getByRole('heading', { name: '顾小北' })).toBeVisible()

  await home.getByRole('button', { name: '关注', exact: true }).tap()
  await expect(page.getByText('关注成功')).toBeVisible()
  await home.getByRole('button', { name: /粉丝/ }).tap()
  // The new follower has to be the logged-in user, which shows that the follow has reached the
  // list of fans.
  await expect(page.locator('.usercard').first()).toContainText('林小满')
  await page.goBack()

  await home.getByRole('tab', { name: '评价' }).tap()
  await home.getByRole('button', { name: /^有图/ }).tap()
  await expect(home.locator('.review-row .picture-grid').first()).toBeVisible()
  await home.getByRole('tab', { name: '服务', exact: true }).tap()
  await home.getByRole('button', { name: /滨江晨跑遛狗/ }).tap()
  await page.getByRole('button', { name: '立即预约' }).tap()

  // A pet has to be ticked and a second day added before the dates are chosen, as the button of
  // the calendar counts the chosen days against the wanted ones: 2/2.
  await page.getByRole('checkbox', { name: /面包/ }).tap()
  await page.getByRole('button', { name: '增加服务天数' }).tap()
  await page.getByRole('button', { name: '上门日期' }).tap()
  await tapDays(page, nonHoliday(1), nonHoliday(0))
  await page.getByRole('button', { name: '确定（2/2天）' }).tap()
  await page.getByRole('button', { name: '期望上门时段' }).tap()
  await page.getByRole('button', { name: '确认', exact: true }).tap()
  const pay = page.getByRole('button', { name: '去支付' })
  await pay.tap()

  // The sitter has withdrawn the service meanwhile.
  await page.request.post('/stand-in/services/10002/off')
  await page.getByRole('button', { name: '确认勾选' }).tap()
  await expect(page.getByText('该服务已下架，暂时不能预约')).toBeVisible()
  // The refusal leaves the filled form open, so once the service is back the same button can be
  // tapped again without entering anything anew.
  await page.request.post('/stand-in/services/10002/on')
  await pay.tap()

  // The price is for two days, without fees for urgency or more pets.
  await expect(page).toHaveURL(/money\/pay/)
  await expect(page.getByText('176').first()).toBeVisible()
  // Read while the order is at the top of the list and before the payment, because the details are
  // opened by this number later. With no order at all, the line throws and the test ends here.
  const id = (await givenOf(page)).orders![0]!.order_id
  await page.getByRole('button', { name: '确认支付' }).tap()
  await expect(page).toHaveURL(/page\/success/)
  await page.goto(`/pages/petservices/servicesorder/details?id=${id}`)
  await expect(page.getByText('待接单')).toBeVisible()
  await page.request.post('/stand-in/hurry')
  // There is no reload after the post, so the open page has to fetch the new state by itself.
  await expect(page.getByText('已接单（待上门）')).toBeVisible()
  expect(faults).toEqual([])
})

test('a custom name and a follow are updated on all open pages', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/homepage/user/likelist?id=1&isown=1')
  // A locator is looked up anew on each use, so it also finds the row after the list was redrawn.
  // It keeps matching after the renaming because the row shows the custom name next to the
  // nickname.
  const row = page.locator('.usercard', { hasText: '陈默和豆包' })
  await row.getByRole('button', { name: '更多' }).tap()
  await page.getByRole('button', { name: '设置备注' }).tap()
  // Confirms the empty field first: a name needs at least one character, and the dialog must stay
  // open for the second try.
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('请填写备注')).toBeVisible()
  await page.getByPlaceholder('1~10个字符').fill('老陈')
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(row).toContainText('(老陈)')

  await row.getByText('陈默和豆包').tap()
  await expect(page.getByRole('heading', { name: '老陈' })).toBeVisible()
  await page.getByRole('button', { name: '取消关注' }).tap()
  await expect(page.getByText('取消关注成功')).toBeVisible()
  await page.goBack()
  // The list below was not reloaded, so the row can only vanish if the profile page's change
  // reaches it.
  await expect(row).toHaveCount(0)

  // 陈默 still follows the user, and can be followed back.
  await page.goto('/pages/user/homepage/user/likelist?id=1&isown=1&navlev=1')
  await row.getByRole('button', { name: '回关' }).tap()
  await expect(row.getByRole('button', { name: '互相关注' })).toBeVisible()
  // Tapping the mutual follow asks for confirmation and then ends only the user's own side, so the
  // button offers to follow back again.
  await row.getByRole('button', { name: '互相关注' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(row.getByRole('button', { name: '回关' })).toBeVisible()
  expect(faults).toEqual([])
})

test('the link of a profile is copied as the server has sent it, and a refusal is shown', async ({ context, page }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await logIn(page)
  await page.goto('/pages/user/homepage/courier/index?id=3001')
  const copy = page.getByRole('button', { name: '复制主页链接' })
  await copy.tap()
  await expect(page.getByText('复制成功')).toBeVisible()
  // The link carries the page's query percent-encoded: id=3001 becomes id%3D3001.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toContain('id%3D3001')

  // Set up after the first copy, which needs the real answer. The refusal is an ordinary response
  // whose code is 0, not a failed request.
  await page.route('**/generatescheme', (route) =>
    route.fulfill({ json: { code: 0, msg: '链接生成失败', data: null } }),
  )
  await copy.tap()
  await expect(page.getByText('链接生成失败')).toBeVisible()
})

test('a banned user’s profile is hidden from others', async ({ page, context }) => {
  const own = '/pages/user/homepage/user/index_own?id=3'
  await page.goto(own)
  // The first visit is made without a login, the second to the same address by the profile's
  // owner.
  await expect(page.getByText('该用户状态异常')).toBeVisible()
  await logIn(context, people.zhouye)
  await page.goto(own)
  await expect(page.getByRole('heading', { name: '周野的橘猫' })).toBeVisible()
})
