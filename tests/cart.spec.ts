/*
 * Checks the service cart through its API and on its pages. The first test stores a booking with
 * the token from localStorage, then follows it through reloads, the cart page and a logout. The
 * second holds back the `synchro` response to look at the cart page while it loads.
 */
import { expect, logIn, test } from './world.ts'

const cart = '/api/v1/rededa.store.order.cart'

/**
 * The add-ons travel as a JSON string in `goodsaddedidjson`, with numbers. `synchro` returns them
 * parsed in `goodsaddedidArr`, with strings: 3 and 2 become '3' and '2'.
 */
const booking = {
  goods_id: 1,
  sku_id: 101,
  sku: { id: 101, difference: ['1', '30分钟'] },
  title: '上门喂猫',
  image: '/uploads/service/feed-cat.png',
  number: 1,
  sum: '78.00',
  petnum: 1,
  orderdata: { servicedate: '2099-05-01', doortime: '10:00-12:00', goodsaddedidjson: '[{"id":3,"num":2}]' },
}

test('the service cart survives a restart, and belongs to the user', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/service/user')
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken') ?? '') as string)
  const post = async (call: string, data: object) =>
    (await page.request.post(`${cart}/${call}`, { data, headers: { token } })).json()
  await post('storage', { type: 'add', data: booking })
  // The response contains all that the pages need to show and change a booking.
  expect(await post('synchro', { cart: null })).toMatchObject({
    data: [
      {
        sku: { difference: ['每日上门次数1', '30分钟'] },
        orderdata: {
          id: expect.any(String),
          goods: { category: '1101', doorfrequency: '1' },
          goodsaddedidArr: [{ id: '3', num: '2' }],
        },
      },
    ],
  })

  await page.reload()
  await expect(page.getByRole('button', { name: '1 购物车' })).toBeVisible()
  // Ticking the box is part of what has to survive, so the page is reloaded before the checkout
  // button must count 1.
  await page.goto('/pages/petservices/cart')
  await page.getByRole('checkbox').first().tap()
  await page.reload()
  await expect(page.getByRole('button', { name: '去结算 (1)' })).toBeEnabled()

  await page.goto('/pages/user/setting/setting')
  await page.getByRole('button', { name: '退出登录' }).tap()
  // Leaving the page before the token is gone could interrupt the logout.
  await page.waitForFunction(() => !localStorage.getItem('accessToken'))
  await page.goto('/pages/service/user')
  await expect(page.getByRole('button', { name: '0 购物车' })).toBeVisible()
})

test('the cart shows no count and no total while it is loading', async ({ page }) => {
  await logIn(page)
  let answer = () => {}
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route(`**${cart}/synchro`, (route) => held.then(() => route.continue()))
  await page.goto('/pages/petservices/cart')
  // Without `exact`, the heading of the loaded cart would match too, since it starts with the same
  // word.
  await expect(page.getByRole('heading', { name: '购物车', exact: true })).toBeVisible()
  await expect(page.getByText('合计')).toBeHidden()
  answer()
  await expect(page.getByRole('heading', { name: '购物车（共0件宝贝）' })).toBeVisible()
  await expect(page.getByText('合计')).toBeVisible()
})
