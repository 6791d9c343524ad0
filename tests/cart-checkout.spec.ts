/*
 * Tests the checkout of several cart items, from the choice of cards and addresses to the cashier,
 * with a focus on orders that must be neither lost nor placed twice. Most tests start with
 * checkOut, which fills the cart through the API and opens the checkout in the page. They then act
 * through choose, total and order, and compare the page with the cart on the server, read by
 * left(). Aborted, delayed and lost addCartOrder requests stand for a bad connection.
 */
import type { Page } from '@playwright/test'
import {
  changeResponse,
  expect,
  givenOf,
  logIn,
  loseResponse,
  openWithData,
  nonHoliday,
  runInPage,
  test,
} from './world.ts'

// Granting the permission keeps the browser from asking, and the fixed position keeps results
// independent of the machine.
test.use({ permissions: ['geolocation'], geolocation: { latitude: 31.2, longitude: 121.44 } })

/**
 * The counts are derived from the lists, so they can't contradict the booking: pets '1,2' on two
 * dates give petnum 2 and number 2.
 */
const booked = (goods_id: number, sku_id: number | '', pets: string, dates: string[]) => ({
  goods_id,
  sku_id,
  title: `服务${goods_id}`,
  number: dates.length,
  sum: '78.00',
  petnum: pets.split(',').length,
  orderdata: { servicedate: dates.join(','), doortime: '10:00-12:00', pet_id: pets, servicemode: 1, usetools: 1 },
})
/**
 * The order matters: checkOut takes items from the front, and tests recognise what is left in the
 * cart by goods_id 11 or 20.
 */
const items = [
  booked(1, 101, '1,2', [nonHoliday(0), nonHoliday(1)]),
  booked(11, 1104, '2', [nonHoliday(2)]),
  booked(20, '', '1', [nonHoliday(3), nonHoliday(4), nonHoliday(5)]),
]

async function openCheckout(page: Page, chosenItems: typeof items) {
  // Just the keys and counts are handed to the page, without the booking details in orderdata.
  const cartLines = chosenItems.map(({ goods_id, sku_id, number, petnum }) => ({ goods_id, sku_id, number, petnum }))
  await openWithData(page, '/pages/petservices/servicesorder/cart_addorder?type=cart', { cartLines })
}

/** Fills the cart, and opens the checkout of its first items from the page of the user's orders. */
async function checkOut(page: Page, count: number, inCart: object[] = items) {
  await logIn(page)
  await page.goto('/pages/service/user')
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken') ?? '') as string)
  const post = async (call: string, data: object) =>
    (await page.request.post(`/api/v1/rededa.store.order.cart/${call}`, { data, headers: { token } })).json()
  // Items are added one after the other, so that their order in the cart is certain.
  for (const data of inCart) await post('storage', { type: 'add', data })

  // Opens lines from items, not from inCart. A caller that passes its own cart must therefore keep
  // the goods_id and sku_id of the first items.
  await openCheckout(page, items.slice(0, count))
  await expect(page.getByText('上门喂猫')).toBeVisible()
  const call = async (name: string, data: object) =>
    (await page.request.post(`/api/v1/rededa.store.order.order/${name}`, { data, headers: { token } })).json()
  // Without a cart to merge, synchro serves to read the lines that the server still holds.
  return { post, call, left: async () => (await post('synchro', { cart: null })).data }
}

async function order(page: Page) {
  await page.getByRole('button', { name: '去支付' }).tap()
  await page.getByRole('button', { name: '确认勾选' }).tap()
  // The cashier must be open before the orders handed to it can be read.
  await expect(page).toHaveURL(/money\/cart_pay/)
  return (await givenOf(page)).orders!
}

/** Chooses cards and credits in the card pack. */
async function choose(page: Page, ...names: (string | RegExp)[]) {
  await page.getByText('权益卡包').tap()
  // The card pack mixes both kinds of options, so a name is looked up among radio buttons and
  // checkboxes alike.
  const options = page.getByRole('radio').or(page.getByRole('checkbox'))
  for (const name of names) await options.filter({ hasText: name }).tap()
  await page.getByRole('button', { name: '完成' }).tap()
}

/** Returns the total, once the app has calculated it. */
async function total(page: Page) {
  const amount = page.locator('.booking-total .price-now')
  // Returns text such as '0.00'. The amount changes after a choice, so callers poll it rather than
  // read it once.
  return (await amount.innerText()).replace('¥', '')
}

test('cart items are ordered once, at the price that was shown last', async ({ page }) => {
  const { left } = await checkOut(page, 2)
  const pay = page.getByRole('button', { name: '去支付' })

  await choose(page, /喂猫次卡/, /上门遛狗/)
  await expect(page.getByText('待使用服务抵扣金额')).toBeVisible()
  // The card and the credit cover the whole price.
  await expect.poll(() => total(page)).toBe('0.00')
  await choose(page, /年卡/)
  await expect.poll(() => total(page)).not.toBe('0.00')
  // Kept as the expected price: the same card is chosen again below, and the orders must add up to
  // this amount.
  const discounted = await total(page)
  await choose(page, '不使用')
  // Waits until the price without a discount is shown. Otherwise the old amount could still be
  // there when the card is chosen again.
  await expect.poll(() => total(page)).not.toBe(discounted)

  // The user taps before the price of the last choice has loaded.
  await page.route('**/calculateCartPrice', (route) => setTimeout(() => void route.continue(), 500))
  await choose(page, /年卡/)
  let sent = 0
  // sent++ yields 0 for the first request, which is aborted, and a higher number for later ones,
  // which pass.
  await page.route('**/addCartOrder', (route) => (sent++ ? route.continue() : route.abort()))
  await pay.tap()
  await page.getByRole('button', { name: '确认勾选' }).tap()
  await expect(page.getByText('网络异常')).toBeVisible()
  await page.getByRole('button', { name: '留在此页' }).tap()
  // The aborted request never reached the server, so all three items must still be in the cart.
  expect(await left()).toHaveLength(3)
  // A double tap must send one request. With the aborted one, that makes 2.
  await pay.dblclick()
  await expect(page).toHaveURL(/money\/cart_pay/)
  expect(sent).toBe(2)
  const { orders = [] } = await givenOf(page)
  expect(orders).toHaveLength(2)
  expect(orders.reduce((sum, { price }) => sum + Number(price), 0).toFixed(2)).toBe(discounted)
  await expect.poll(left).toMatchObject([{ goods_id: '20' }])

  // There is no page below the cashier on which the items could be ordered again.
  await page.goBack()
  await expect(page).not.toHaveURL(/cart_addorder|cart_pay/)
})

for (const isReloaded of [false, true]) {
  const when = isReloaded ? ', also after a reload' : ''
  test(`after a lost response the order is found, and not placed twice${when}`, async ({ page }) => {
    // The phone's clock is a little ahead.
    await page.clock.install({ time: Date.now() + 120_000 })
    const { left } = await checkOut(page, 1)
    // Applies once, so a repeated request would get through and place a second order, which the
    // cart and the list would then not hide.
    await page.route('**/addCartOrder', loseResponse, { times: 1 })
    await page.getByRole('button', { name: '去支付' }).tap()
    await page.getByRole('button', { name: '确认勾选' }).tap()
    // Without a reload, the dialog itself offers the way to the orders. With one, the app has to
    // remember the open question.
    if (isReloaded) {
      await page.getByRole('button', { name: '留在此页' }).tap()
      await page.reload()
      await expect(page.getByText('请先查看我的订单')).toBeVisible()
    }
    await page.getByRole('button', { name: '查看订单' }).tap()
    await expect(page.locator('.order-card').first()).toContainText('上门喂猫')
    // The items can't be ordered again, neither from the cart nor from a page below the list.
    await expect.poll(left).toHaveLength(2)
    await page.goBack()
    await expect(page).toHaveURL('/pages/index')
  })
}

test('an order that never reached the server isn’t confused with another order', async ({ page, context }) => {
  const { left } = await checkOut(page, 1)
  await order(page)
  await openCheckout(page, items.slice(1, 2))
  // Affects this page alone; the second window opened below can still order.
  await page.route('**/addCartOrder', (route) => route.abort())
  await page.getByRole('button', { name: '去支付' }).tap()
  await page.getByRole('button', { name: '确认勾选' }).tap()
  const look = page.getByRole('button', { name: '查看订单' })
  await expect(look).toBeVisible()

  // A page of the same context shares the login, so its order belongs to the same user and appears
  // in the same list.
  const other = await context.newPage()
  await openCheckout(other, items.slice(2))
  await order(other)
  await look.tap()
  // The order of the other window comes first and the earlier one second. Neither may be taken for
  // the aborted order.
  await expect(page.locator('.order-card').nth(1)).toContainText('上门喂猫')
  await page.goBack()
  // As no matching order was found, the checkout must still be there to try again, and its item
  // still in the cart.
  await expect(page).toHaveURL(/cart_addorder/)
  expect(await left()).toMatchObject([{ goods_id: '11' }])
})

test('the checkout works with responses that don’t contain the bookings', async ({ page }) => {
  // Has to be set up before checkOut, which opens the page that loads this response.
  await changeResponse(page, 'getordergoodslist', (checkout) => {
    const { lists } = checkout.orderData as { lists: { orderdata?: unknown }[] }
    for (const group of lists) delete group.orderdata
    return checkout
  })
  await checkOut(page, 1)
  await choose(page, /喂猫次卡/)
  // The card can cover the price only if the app still knows the pets and dates of the booking.
  await expect.poll(() => total(page)).toBe('0.00')
  expect(await order(page)).toHaveLength(1)
})

test('the checkout orders what it shows, even if another window changes the cart meanwhile', async ({ page }) => {
  const { post, call, left } = await checkOut(page, 1)
  const [first, , third] = await left()
  // The same cart line with other dates: days 5 and 6 instead of 0 and 1, which the open checkout
  // still shows.
  const moved = { ...first, orderdata: { ...first.orderdata, servicedate: [nonHoliday(5), nonHoliday(6)].join(',') } }
  await post('storage', { type: 'update', data: moved })
  // Requests a checkout of another item for the same user, while the page keeps showing the first.
  await call('getordergoodslist', { data: [third], cityid: 1 })
  const [made] = await order(page)
  await page.goto(`/pages/petservices/servicesorder/details?id=${made!.order_id}`)
  // The order must have the dates from the time the checkout was opened, not those of the changed
  // cart line.
  await expect(page.getByText(`${nonHoliday(0)} ${nonHoliday(1)} 10:00-12:00`)).toBeVisible()
})

test('several orders can be paid together after a reload, even if only one is left', async ({ page }) => {
  const { call } = await checkOut(page, 2)
  const [first] = await order(page)
  await page.reload()
  await expect(page.getByText('合并支付 2个订单')).toBeVisible()
  // Cancelled behind the back of the page, which still announces 2 orders. Paying must go on with
  // the remaining one.
  await call('cancelorder', { id: first!.order_id })
  await page.getByRole('button', { name: '合并支付' }).tap()
  await expect(page.getByRole('button', { name: '确认支付' })).toBeVisible()
  await page.goBack()
  await expect(page.getByText('订单已提交，请到我的订单中支付')).toBeVisible()
})

test('a slow response doesn’t open the cashier after the user has left, but closes the form', async ({ page }) => {
  await checkOut(page, 1)
  let answer = () => {}
  const asked = new Promise<void>((resolve) => {
    void page.route('**/addCartOrder', async (route) => {
      // The handler sets answer right after this call, before the test continues from its await,
      // so answer() surely releases the request.
      resolve()
      await new Promise<void>((go) => (answer = go))
      await route.continue()
    })
  })
  await page.getByRole('button', { name: '去支付' }).tap()
  await page.getByRole('button', { name: '确认勾选' }).tap()
  await asked
  await runInPage(page, ({ to }) => to('/pages/user/help'))
  await expect(page).toHaveURL('/pages/user/help')
  answer()
  // The user is still told about the order, but stays on the help page.
  await expect(page.getByText('订单已提交，请到我的订单中支付')).toBeVisible()
  await expect(page).toHaveURL('/pages/user/help')
  // The form below the help page must be gone, because its items have been ordered.
  await page.goBack()
  await expect(page).not.toHaveURL(/cart_addorder|cart_pay/)
})

/** Returns an item that was booked for the given address. */
const bookedFor = (address_id: number, item = items[0]!) => ({
  ...item,
  orderdata: { ...item.orderdata, order: { address_id } },
})

test('the checkout uses the address of the booking', async ({ page }) => {
  // The address is stored just in the cart line; the data passed to the checkout page doesn't
  // contain it.
  await checkOut(page, 1, [bookedFor(3)])
  await expect(page.locator('.booking-address')).toContainText('康定路1018号')
  const [made] = await order(page)
  await page.goto(`/pages/petservices/servicesorder/details?id=${made!.order_id}`)
  await expect(page.getByText('康定路1018号').first()).toBeVisible()
})

test('for bookings with different addresses, the checkout uses the default address until another is chosen', async ({
  page,
}) => {
  // Addresses 3 and 2 contradict each other, so neither is taken, and the default one appears.
  await checkOut(page, 2, [bookedFor(3), bookedFor(2, items[1])])
  const place = page.locator('.booking-address')
  await expect(place).toContainText('天平路168号')
  await place.tap()
  await page.locator('.address-row', { hasText: '杭州市' }).tap()
  await expect(place).toContainText('文三路298号')
  // The chosen address has to survive a reload, rather than fall back to the default.
  await page.reload()
  await expect(place).toContainText('文三路298号')
  expect(await order(page)).toHaveLength(2)
})

test('a card is deselected if it isn’t valid in the city of a new address', async ({ page }) => {
  await checkOut(page, 1)
  // The pattern also requires the row to state 2 pets, as many as the first item was booked for.
  await choose(page, /喂猫次卡.*已选2只/)
  // The rows stay in place once the total is there.
  await expect.poll(() => total(page)).toBe('0.00')
  await page.getByText('优惠可以在以下城市使用：').tap()
  await expect(page.getByText('深圳市')).toBeVisible()

  await page.locator('.booking-address').tap()
  await page.locator('.address-row', { hasText: '杭州市' }).tap()
  await expect(page.getByText('所选权益卡不能用于当前地址，请重新选择')).toBeVisible()
  await page.getByText('权益卡包').tap()
  await expect(page.getByText('不可用原因：当前城市不可选').first()).toBeVisible()
  // Checked after the reason is visible. In a list that hasn't loaded, a count of 0 would pass
  // without proving anything.
  await expect(page.getByRole('checkbox', { name: /喂猫次卡/ })).toHaveCount(0)
})

test('extra services are shown in the checkout, and can be changed in the cart', async ({ page }) => {
  const [item] = items
  const place = { cityid: 3, order: { address_id: 1 } }
  // Differs from the first item in its details alone, so the checkout still finds it by goods_id
  // and sku_id. The extra service is booked twice, which gives x2 below.
  await checkOut(page, 1, [
    { ...item, orderdata: { ...item!.orderdata, ...place, goodsaddedidjson: [{ id: 2, num: 2 }] } },
  ])
  await page.getByRole('button', { name: '查看更多' }).tap()
  await page.getByRole('button', { name: /^增值服务/ }).tap()
  // Evaluated at each use, so it also finds the service on the edit page and in its chooser.
  const medicine = page.getByRole('listitem').filter({ hasText: '喂药' })
  await expect(medicine).toContainText(/10.00\s*x2/)

  await page.goto('/pages/petservices/cart/editcart?id=1&sku_id=101')
  await expect(medicine).toContainText(/10.00\s*\*2/)
  await page.getByRole('button', { name: '是否需要增值服务' }).tap()
  await expect(medicine.getByRole('spinbutton')).toHaveValue('2')
  await expect(medicine).toContainText('10.00')
  // Changes also apply without a tap on the button.
  await medicine.locator('.van-stepper__minus').tap()
  // Going back closes the chooser and not the edit page, where the amount must now be 2 - 1 = 1.
  await page.goBack()
  await expect(medicine).toContainText(/10.00\s*\*1/)

  // The user is told when an added service is gone.
  await changeResponse(page, '*.goodsadded/index', () => ({ data: [] }))
  // The page is opened anew, so that it loads the empty list of services while the booking still
  // contains one.
  await page.goto('/pages/petservices/cart/editcart?id=1&sku_id=101')
  await expect(page.getByText('部分增值服务已下架，请重新选择')).toBeVisible()
})
