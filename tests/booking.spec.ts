/*
 * Follows bookings from the service page to the cashier, the cart or the list of orders. The
 * helpers fill in the form in the order a user would: service and pet, days, a time for each
 * visit, and the door code. A day has to be chosen before its times, and the calendar wants as
 * many days as the form has counted. In between, the tests change data through the API like a
 * second window, refuse or hold back requests, and reload pages, to see that the form keeps its
 * input and orders no more than it should.
 */
import type { Page } from '@playwright/test'
import { PET_SOURCE } from '../src/models/pet.ts'
import { platformDay } from '../src/common/time.ts'
import {
  changeResponse,
  setServerTime,
  expect,
  logIn,
  loseResponse,
  people,
  nonHoliday,
  tapDays,
  test,
} from './world.ts'

// A fixed position gives the form the same city in each run. One test below replaces it by hand.
test.use({ permissions: ['geolocation'], geolocation: { longitude: 121.437, latitude: 31.188 } })

/**
 * Panels that are closed may still be in the document, so the helpers look at the visible one.
 */
const panel = (page: Page) => page.locator('.popup-panel:visible')
const row = (page: Page, title: string) => page.getByRole('button', { name: title })

/** Opens a form that books a service with two visits a day. */
async function choose(page: Page, step: '立即预约' | '加入购物车') {
  await page.goto('/pages/petservices/product/goods?id=1')
  // The same label appears twice: on the page it opens the panel, and in the panel it confirms the
  // choice.
  await page.getByRole('button', { name: step }).tap()
  await panel(page).getByRole('radio', { name: '2', exact: true }).tap()
  await panel(page).getByRole('radio', { name: '45分钟' }).tap()
  await panel(page).getByRole('button', { name: step }).tap()
  await page.getByRole('checkbox', { name: /豆包/ }).tap()
}

/**
 * Raises the number of days from one to two and picks them. The button counts along and stays
 * disabled at 0/2, which shows that the calendar knows the new number.
 */
async function pickDates(page: Page) {
  await page.getByRole('button', { name: '增加服务天数' }).tap()
  await row(page, '上门日期').tap()
  await expect(panel(page).getByRole('button', { name: '确定（0/2天）' })).toBeDisabled()
  await tapDays(page, nonHoliday(1), nonHoliday(0))
  await panel(page).getByRole('button', { name: '确定（2/2天）' }).tap()
}

/**
 * The visit number is part of the row title when there are several visits a day, and '' stands for
 * a single one. The last parameter is an index from 0, so 2 taps the third option. The helper
 * waits until the panel has closed, even if the form then refuses the time.
 */
async function pickTime(page: Page, visit: number | '', windows: number) {
  await row(page, `期望上门时段${visit}`).tap()
  const options = panel(page).locator('.van-picker-column__item')
  await options.nth(windows).tap()
  await panel(page).getByRole('button', { name: '确认' }).tap()
  await expect(panel(page)).toHaveCount(0)
}

/** Adds a pet on its own page. The list then contains it. */
async function addPet(page: Page, id: number) {
  await row(page, '添加宠物').tap()
  await expect(page).toHaveURL(/pet\/addpet/)
  // No pet is saved on the server. The list simply gets one more entry from now on, so the change
  // is made after the form has been left.
  await changeResponse(page, 'rededa.templateinfo/index', (pets) => ({
    ...pets,
    data: [...(pets.data as object[]), { id, nickname: `宠物${id}` }],
  }))
  // The reload clears the memory of the app. Going back therefore has to rebuild the form and load
  // the list with the additional pet.
  await page.reload()
  await page.goBack()
  // A new pet appears in the list without being chosen.
  await expect(page.getByRole('checkbox', { name: `宠物${id}` })).not.toBeChecked()
}

async function writeDoorCode(page: Page) {
  await row(page, '服务备注').tap()
  // The number 4711 serves as a marker that the tests later look for in URLs and in the storage of
  // the browser.
  await page.getByPlaceholder('请输入门锁密码、存放位置等信息').fill('密码 4711')
  await page.getByRole('button', { name: '确认提交' }).tap()
  await expect(row(page, '服务备注')).toContainText('已填写')
}

test('a service is booked once, and the cashier asks for the price that the form has shown', async ({ page }) => {
  await logIn(page)
  await choose(page, '立即预约')
  const pay = page.getByRole('button', { name: '去支付' })
  await pay.tap()
  await page.getByRole('button', { name: '确认勾选' }).tap()
  // The confirmation comes first and the check of the form after it, so a missing time is reported
  // only now.
  await expect(page.getByRole('alert')).toHaveText('请填写服务时间')

  await pickDates(page)
  await pickTime(page, 1, 2)
  // The second visit can't be at the time of the first.
  await pickTime(page, 2, 2)
  await expect(page.getByText('不能选择同一时间段')).toBeVisible()
  await pickTime(page, 2, 6)
  await writeDoorCode(page)
  // The browser stores the door code as long as the form is open.
  await page.reload()
  await expect(row(page, '服务备注')).toContainText('已填写')

  await row(page, '权益卡包').tap()
  await panel(page).getByRole('radio', { name: /^年卡/ }).tap()
  await panel(page).getByRole('button', { name: '完成' }).tap()
  const lines = page.locator('.amount-lines dl > div')
  // Two days with two visits each are four visits at 62.00, which makes 248.00. The card takes off
  // a tenth, 24.80, and leaves 223.20.
  await expect(lines).toHaveText(['商品价格¥248.00', '优惠金额-¥24.80'])
  await expect(page.locator('.booking-total')).toContainText('¥223.20')

  // Leaving a filled form asks first, and 继续编辑 returns to it.
  await page.goBack()
  await page.getByRole('button', { name: '继续编辑' }).tap()

  // A refusal keeps the input, and a double tap places one order.
  let sent = 0
  // The counter is 0 for the first request, which is refused with code 0. Later ones go to the
  // server and are counted as well.
  await page.route('**/*.order/addorder', (route) =>
    sent++ ? route.continue() : route.fulfill({ json: { code: 0, msg: '伴宠师已约满', data: null } }),
  )
  // Acts as another window: it deletes a pet and edits the address past the app, which learns of
  // both when the form loads its data again.
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!))
  const deleted = { data: { ids: '2', sources: PET_SOURCE }, headers: { token } }
  await page.request.post('/api/v1/rededa.templateinfo/del', deleted)
  const home = await page.request.get('/api/v1/vururada/address/detail?id=1', { headers: { token } })
  // The edit sends the complete record back with just the street changed, so the other fields keep
  // their values.
  const moved = { type: 'edit', data: { ...(await home.json()).data, address: '天平路170号' } }
  await page.request.post('/api/v1/vururada/address/address', { data: moved, headers: { token } })
  await pay.tap()
  await page.getByRole('button', { name: '确认勾选' }).tap()
  await expect(page.getByText('伴宠师已约满')).toBeVisible()
  // The form follows changes of another window: a deleted pet, and an edited address.
  await expect(page.getByRole('checkbox', { name: /年糕/ })).toHaveCount(0)
  await expect(page.locator('.booking-address')).toContainText('天平路170号')
  await expect(row(page, '服务备注')).toContainText('已填写')
  await pay.dblclick()
  await expect(page).toHaveURL(/money\/pay/)
  // One request was refused and one was accepted, so the second tap of the double tap has sent
  // nothing.
  expect(sent).toBe(2)
  await expect(page.getByText('223')).toBeVisible()
  // Once the order is placed, the door code must be gone from both storages and from the state of
  // the history entry.
  const storedData = await page.evaluate(() =>
    JSON.stringify([{ ...localStorage }, { ...sessionStorage }, history.state]),
  )
  expect(storedData).not.toContain('4711')

  // The back key leads from the cashier to the order, not to the form.
  await page.goBack()
  await expect(page).toHaveURL(/servicesorder\/details/)
})

// The zones lie on both sides of the platform's. At 09:10 there, it is still the evening before in
// New York and already afternoon in Auckland, so a date taken from the phone would be wrong in at
// least one of them.
for (const timezoneId of ['America/New_York', 'Europe/Paris', 'Pacific/Auckland'])
  test.describe(`from ${timezoneId}`, () => {
    test.use({ timezoneId })
    test('dates and times are those of the platform’s time zone', async ({ page }) => {
      const today = platformDay()
      const morning = Date.parse(`${today}T09:10:00+08:00`)
      // The clocks of the browser and the server are set to the same moment, as the form may use
      // either.
      await page.clock.setFixedTime(morning)
      await setServerTime(page, () => morning)
      await logIn(page)
      await page.goto('/pages/petservices/product/goods?id=20')
      await page.getByRole('button', { name: '加入购物车' }).tap()
      await row(page, '上门日期').tap()
      // The first day that can be chosen has to be the platform's today, even where the phone
      // shows yesterday.
      await page.locator('.van-calendar__day:not(.van-calendar__day--disabled)').first().tap()
      await panel(page).getByRole('button', { name: '确定' }).tap()
      await expect(panel(page)).toHaveCount(0)
      await expect(row(page, '上门日期')).toContainText(today)
      await row(page, '期望上门时段').tap()
      await panel(page).getByRole('button', { name: '确认' }).tap()
      // At 09:10 the first window on offer starts at 10:00.
      await expect(row(page, '期望上门时段')).toContainText('10:00 - 22:00')
    })
  })

// The two forms send their orders to different calls, which is why the patterns below name both.
for (const { address, pet } of [
  { address: '/pages/petservices/product/goods?id=20', pet: /豆包/ },
  { address: '/pages/user/homepage/courier/serviceindex?id=10002', pet: /面包/ },
]) {
  test(`the form of ${address} closes once its order is found after a lost response`, async ({ page }) => {
    await logIn(page)
    await page.goto(address)
    await page.getByRole('button', { name: '立即预约' }).tap()
    await page.getByRole('checkbox', { name: pet }).tap()
    await pickDates(page)
    await pickTime(page, '', 1)
    await writeDoorCode(page)
    const pay = page.getByRole('button', { name: '去支付' })
    const look = page.getByRole('button', { name: '查看订单' })
    const order = page.locator('.order-card').first()

    // The phone is still where the file has put it. The city that is chosen by hand must win, and
    // the order has to carry it.
    await row(page, '当前定位城市').tap()
    await page.getByRole('button', { name: '手动切换' }).tap()
    await page.getByRole('button', { name: '杭州', exact: true }).first().tap()
    await expect(row(page, '当前定位城市')).toContainText('杭州')

    // The request doesn't reach the server, so the form stays open.
    await page.route(/addorder|addCourierOrder/, (route) => route.abort())
    // Start waiting before the tap, or the request could be gone already.
    const sent = page.waitForRequest(/addorder|addCourierOrder/)
    await pay.tap()
    await page.getByRole('button', { name: '确认勾选' }).tap()
    expect((await sent).postDataJSON()).toMatchObject({ cityid: 3 })
    // The list shows some order, but not this one. The form must therefore still be there, with
    // its input, after the step back.
    await look.tap()
    await expect(order).toBeVisible()
    await page.goBack()
    await expect(row(page, '服务备注')).toContainText('已填写')

    // Playwright asks the latest matching route first, so this one replaces the abort above. Now
    // the order is placed, but the page doesn't get the answer.
    await page.route(/addorder|addCourierOrder/, loseResponse)
    await pay.tap()
    await look.tap()
    // Paying the first order in the list to the end shows that it really exists on the server.
    await order.getByRole('button', { name: '立即支付' }).tap()
    await page.getByRole('button', { name: '确认支付' }).tap()
    await expect(page).toHaveURL(/page\/success/)
  })
}

test('a booking in the cart can be changed, and its door code appears in no URL', async ({ page }) => {
  await logIn(page)
  await choose(page, '加入购物车')
  // A booking for the cart doesn't ask for an address yet.
  await expect(page.locator('.booking-address')).toHaveCount(0)
  const pet = page.getByRole('checkbox', { name: /豆包/ })
  await addPet(page, 90)
  // The form comes back with 豆包 unchecked, so the test has to choose it again.
  await expect(pet).not.toBeChecked()
  await pet.tap()
  await pickDates(page)
  await pickTime(page, 1, 0)
  await pickTime(page, 2, 0)
  await writeDoorCode(page)
  await page.getByRole('button', { name: '确认', exact: true }).tap()
  await expect(page.getByText('加入购物车成功')).toBeVisible()
  await expect(page).toHaveURL(/product\/goods/)

  await page.goto('/pages/petservices/cart')
  await page.getByRole('button', { name: '增加天数' }).tap()
  await expect(page).not.toHaveURL(/4711/)
  await addPet(page, 91)
  // Here the pet belongs to the stored booking and stays chosen after the same detour.
  await expect(pet).toBeChecked()
  await row(page, '服务备注').tap()
  const doorCode = page.getByPlaceholder('请输入门锁密码、存放位置等信息')
  await expect(doorCode).toHaveValue('密码 4711')
  await doorCode.fill('密码 0815')
  // The remarks haven't been submitted yet, so the reload tests the input of this page and not the
  // stored booking.
  await page.reload()
  await expect(doorCode).toHaveValue('密码 0815')
  await page.getByRole('button', { name: '确认提交' }).tap()
  // With fewer days the chosen dates no longer fit. 完成 is refused until the number of dates
  // matches again, and the times have to be chosen anew as well.
  await page.getByRole('button', { name: '减少服务天数' }).tap()
  await expect(page.getByText('请重新选择日期')).toBeVisible()
  await page.getByRole('button', { name: '完成' }).tap()
  await expect(page.getByRole('alert')).toHaveText('请核对上门日期')
  await row(page, '上门日期').tap()
  await tapDays(page, nonHoliday(2))
  await panel(page).getByRole('button', { name: '确定' }).tap()
  await pickTime(page, 1, 0)
  await pickTime(page, 2, 0)
  await page.getByRole('button', { name: '完成' }).tap()
  await expect(page).toHaveURL(/petservices\/cart$/)
  // One day with two visits remains: 2 × 62.00 = 124.
  await expect(page.locator('.cart-sum')).toContainText('124')
})

test('a booking can’t be added to the cart if another window has added the same service', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/product/goods?id=20')
  await page.getByRole('button', { name: '加入购物车' }).tap()
  await page.getByRole('checkbox', { name: /豆包/ }).tap()
  await pickDates(page)
  await pickTime(page, '', 0)
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken') ?? '') as string)
  // Writes to the cart directly, as a second window would, while the form stays open and knows
  // nothing of it.
  const change = (data: object) =>
    page.request.post('/api/v1/rededa.store.order.cart/storage', { data, headers: { token } })
  // It is the same service as in the form, which is enough for a conflict even though the booking
  // data is empty.
  const item = { goods_id: 20, sku_id: '', title: '剪指甲清耳朵', number: 1, sum: '49.00', orderdata: {} }
  await change({ type: 'add', data: item })
  const confirm = page.getByRole('button', { name: '确认', exact: true })
  await confirm.tap()
  await expect(page.getByText('服务已存在，请前往购物车编辑')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).tap()
  // The refusal has kept the form. Once the cart is empty, the same input is accepted without
  // being typed again.
  await change({ type: 'empty' })
  await confirm.tap()
  await expect(page.getByRole('button', { name: /1 购物车/ })).toBeVisible()
})

test('users without an address see the price of their choice', async ({ page }) => {
  await logIn(page, people.chenmo)
  await page.goto('/pages/petservices/product/goods?id=20')
  await page.getByRole('button', { name: '加入购物车' }).tap()
  await expect(page).toHaveURL(/addressManage/)
  // The user goes back without adding an address, and the form still works out a price.
  await page.goBack()
  const total = page.locator('.booking-total')
  await expect(total).toContainText('¥49.00')
  await page.getByRole('button', { name: '增加服务天数' }).tap()
  // One visit costs 49.00, so two days make 98.00.
  await expect(total).toContainText('¥98.00')

  // The address of a sitter's own service is chosen from the address book.
  await page.goto('/pages/user/homepage/courier/serviceindex?id=10002')
  await page.getByRole('button', { name: '立即预约' }).tap()
  await expect(page).toHaveURL(/address\/address\?source=1/)
})

test('an unpaid extra service can be paid from the list of orders', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/product/goods?id=35')
  await page.getByRole('button', { name: '选择订单' }).tap()
  await page.getByRole('radio').first().tap()
  await page.getByRole('button', { name: '去支付' }).tap()
  await expect(page.getByRole('button', { name: '确认支付' })).toBeVisible()
  // Leaving the cashier without paying keeps the order, which can then be paid later.
  await page.goBack()
  await expect(page.getByRole('button', { name: '立即支付' })).toBeVisible()

  await page.goto('/pages/petservices/servicesorder/order?state=1')
  const order = page.locator('.order-card', { hasText: '深度清洗猫砂盆' })
  await order.getByRole('button', { name: '立即支付' }).tap()
  await page.getByRole('button', { name: '确认支付' }).tap()
  await expect(page).toHaveURL(/page\/success/)
  await page.goto('/pages/petservices/servicesorder/order?state=1')
  // Wait for another order first. While the list is loading it is empty, and the check below would
  // pass too early.
  await expect(page.locator('.order-card').first()).toBeVisible()
  await expect(order).toHaveCount(0)
})

test('the price of cards is multiplied by their number, and leaving the form orders none', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/service/annualcard')
  await page.getByRole('button', { name: '续费VIP年卡' }).tap()
  const total = page.locator('.booking-total')
  await expect(total).toContainText('¥199.00')
  await page.getByRole('button', { name: '增加购买数量' }).tap()
  // Two cards at 199.00 make 398.00.
  await expect(total).toContainText('¥398.00')

  // Nothing is ordered if the user leaves while the price is loading.
  let sent = 0
  await page.route('**/addorder', (route) => (sent++, route.continue()))
  let answer = () => {}
  // Holds back the price requests until answer is called, so that the user can leave while one is
  // pending.
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/calculateprice', (route) => held.then(() => route.continue()))
  await page.getByRole('button', { name: '增加购买数量' }).tap()
  await page.getByRole('button', { name: '去支付' }).tap()
  await page.getByRole('button', { name: '确认勾选' }).tap()
  await page.goBack()
  await page.getByRole('button', { name: '离开' }).tap()
  // Register the wait before the release, or the response could arrive unnoticed.
  const priced = page.waitForResponse('**/calculateprice')
  answer()
  await (await priced).finished()
  // One more round trip gives the app time to send an order if the late price still triggers one.
  // Counting right after the response might be too early.
  await page.evaluate(() => fetch('/api/v1/common/index'))
  expect(sent).toBe(0)
})
