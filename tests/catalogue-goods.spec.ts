/*
 * Follows a service page from the choice of a variant to the booking form, for users and for
 * guests. The tests delay, abort or lose responses to check that the price, the favourite button
 * and the booking button never run ahead of the server. What the app hands to the booking form is
 * read with `givenOf`, so the chosen variant is compared by its `sku_id`.
 */
import { expect, givenOf, logIn, loseResponse, test } from './world.ts'

test.use({ permissions: ['geolocation'], geolocation: { longitude: 121.437, latitude: 31.188 } })

const goods = '/pages/petservices/product/goods'

test('a user finds a service, chooses a variant and sees its price', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/')
  await page.getByRole('button', { name: /上门喂猫.*58/ }).tap()
  await expect(page.getByRole('heading', { name: '上门喂猫' }).last()).toBeVisible()
  await page.getByRole('button', { name: '立即预约' }).tap()

  const panel = page.getByRole('dialog', { name: '选择规格' })
  // `exact` matters here: '3' would otherwise match '30分钟' as well.
  const item = (name: string) => panel.getByRole('radio', { name, exact: true })
  // The expectation comes first, so it is already watching when the tap brings up the short
  // message.
  await Promise.all([
    expect(page.getByText('请选择完成规格')).toBeVisible(),
    panel.getByRole('button', { name: '立即预约' }).tap(),
  ])

  await item('3').tap()
  // With 3 chosen, there is no variant of 60 minutes to book.
  await expect(item('60分钟')).toBeDisabled()

  // The price of the first choice arrives after that of the second.
  await page.route(/goods\/price.*sku_id=107/, async (route) => {
    await page.waitForResponse(/goods\/price.*sku_id=108/)
    await route.continue()
  })
  const late = page.waitForResponse(/goods\/price.*sku_id=107/)
  await item('30分钟').tap()
  await item('45分钟').tap()
  // The price is read only after the late response is complete. It must still be the 166.00 of 45
  // minutes.
  await (await late).finished()
  const price = panel.locator('.price-text')
  await expect(price).toHaveText('¥166.00')

  // The first stepper sets the number of pets: a second one raises the price from 166.00 to
  // 199.00, and `petnum` in the URL becomes 2, while `number` stays 1.
  await panel.locator('.van-stepper__plus').first().tap()
  await expect(price).toHaveText('¥199.00')
  await panel.getByRole('button', { name: '立即预约' }).tap()
  await expect(page).toHaveURL(/servicesorder\/addorder\?order_type=groups&petnum=2/)
  expect((await givenOf(page)).drafts).toMatchObject([
    { goods_id: 1, sku_id: 108, price: '199.00', number: 1, doorfrequencyNum: 3 },
  ])

  await page.goBack()
  await expect(page.getByRole('dialog', { name: '选择规格' })).toBeHidden()
  await page.getByRole('button', { name: '加入购物车' }).tap()
  // Going back closes the panel but keeps the choice for the next time it opens.
  await expect(item('45分钟')).toBeChecked()
  expect(faults).toEqual([])
})

test('a favourite is stored, and counted after the response of the server', async ({ page }) => {
  await logIn(page)
  await page.goto(`${goods}?id=20`)
  // Reads the number of favourites that the app keeps in localStorage, which must change only
  // after the server has confirmed.
  const kept = () =>
    page.evaluate(() => Number(JSON.parse(localStorage.getItem('vururada:statis') ?? '').dynamic.collection))
  const before = await kept()

  await page.route('**/kejcrmuser/follow', (route) => route.abort())
  await page.getByRole('button', { name: '收藏' }).tap()
  await expect(page.getByText(/网络异常/)).toBeVisible()
  expect(await kept()).toBe(before)

  // The server gets the request, but its response gets lost.
  await page.unroute('**/kejcrmuser/follow')
  await page.route('**/kejcrmuser/follow', loseResponse, {
    times: 1,
  })
  const tapped = page.waitForEvent('requestfailed')
  await page.getByRole('button', { name: '收藏' }).tap()
  await tapped
  // The button is busy while a request runs, so this waits for the app to settle. The server may
  // already have stored the favourite, and the second tap must neither undo it nor count it twice.
  await page.getByRole('button', { name: '收藏' }).and(page.locator(':not([aria-busy=true])')).tap()
  await expect(page.getByRole('button', { name: '已收藏' })).toBeVisible()
  expect(await kept()).toBe(before + 1)

  // The button is hidden until the server has sent whether the service is a favourite.
  let answer = () => {}
  const asked = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/isfollow*', (route) => asked.then(() => route.continue()))
  await page.reload()
  // The share button shows that the page has loaded, so a hidden favourite button is a decision of
  // the page and not a matter of timing.
  await expect(page.getByRole('button', { name: '分享' })).toBeVisible()
  await expect(page.getByRole('button', { name: '收藏' })).toBeHidden()
  answer()
  await expect(page.getByRole('button', { name: '已收藏' })).toBeVisible()
})

test('nothing can be booked before the service has loaded', async ({ page }) => {
  await page.route(/goods\/detail/, (route) => route.abort())
  await page.goto(`${goods}?id=20`)
  const retry = page.getByRole('button', { name: '重新加载' })
  await expect(retry).toBeVisible()
  await expect(page.getByRole('button', { name: '立即预约' })).toBeHidden()
  await page.unroute(/goods\/detail/)
  await retry.tap()
  // Without variants there is nothing to choose, so the login opens at once.
  await page.getByRole('button', { name: '立即预约' }).tap()
  await expect(page).toHaveURL('/pages/user/auth/auth')
})

test('the choice of a guest is kept during the login', async ({ page }) => {
  await page.goto(`${goods}?id=1`)
  await page.getByRole('button', { name: '立即预约' }).tap()
  const panel = page.getByRole('dialog', { name: '选择规格' })
  for (const name of ['2', '45分钟']) await panel.getByRole('radio', { name, exact: true }).tap()
  await panel.getByRole('button', { name: '立即预约' }).tap()
  await expect(page).toHaveURL('/pages/user/auth/auth')
  // The choice has to outlive a reload of the login page too, so memory alone is not enough to
  // keep it.
  await page.reload()
  await page.getByRole('checkbox', { name: '同意协议' }).tap()
  await page.getByRole('button', { name: '本机号码一键登录' }).tap()
  await expect(page.getByRole('button', { name: '已收藏' })).toBeAttached()
  await panel.getByRole('button', { name: '立即预约' }).tap()
  await expect(page).toHaveURL(/servicesorder\/addorder/)
  // 105 is the variant with 2 and 45 minutes. The panel was open again after the login, and
  // nothing had to be chosen a second time.
  expect((await givenOf(page)).drafts).toMatchObject([{ sku_id: 105 }])
})
