/*
 * Covers paying for orders and transferring money, mainly where a payment is interrupted, repeated
 * or made in two windows. The tests intercept requests between the app and the server, let the app
 * recover, and then often compare the balance, which shows how many times money was taken. The
 * balance is 268.50 before a payment, so 152.50 means one payment of 116.00 for order 1, and
 * 256.00 means one transfer of 12.50. Tests with several windows log in the whole context, and
 * wait until the cashiers are ready before they pay.
 */
import type { Page } from '@playwright/test'
import { expect, givenOf, logIn, openWithData, runInPage, test, collectErrors } from './world.ts'

const cashier = '/pages/petservices/money/pay?order_id=1&order_type=goods&ordertype=0&isyearcard=0'
/**
 * The `&` after the order number keeps orders such as 10 or 12 from matching.
 */
const paid = /page\/success\?order_type=goods&order_id=1&/
const transfer = { transfer: { money: '12.5', to_user_id: 2 } }

const choose = (page: Page, name: string) => page.getByRole('radio', { name }).tap()
const pay = (page: Page) => page.getByRole('button', { name: '确认支付' }).tap()
/**
 * Asks the server with the user's own token, so the result doesn't depend on what the page
 * displays.
 */
const balanceOf = async (page: Page) => {
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!))
  const response = await page.request.post('/api/v1/vururada/pay/getBalance', { headers: { token } })
  return (await response.json()).data
}

test('an order is paid with a payment app, after a cancelled and a failed payment', async ({ page, faults }) => {
  await logIn(page)
  await page.goto(cashier)
  await expect(page.getByRole('radio', { name: '余额支付' })).toBeChecked()
  // The balance is already chosen, so this second tap clears the choice, and paying then has to
  // ask for a payment method.
  await choose(page, '余额支付')
  await pay(page)
  await expect(page.getByRole('dialog', { name: '请选择支付方式' })).toBeVisible()
  await expect(page.getByText('正在支付中...')).toHaveCount(0)
  await page.getByRole('button', { name: '确定' }).tap()

  await choose(page, '微信支付')
  // The keys are the buttons of the payment app, the values are the reasons that the cashier must
  // give. After both outcomes the same order can still be paid.
  for (const [outcome, reason] of Object.entries({ 取消付款: '用户取消支付', 付款失败: '支付未完成' })) {
    await pay(page)
    await page.getByRole('button', { name: outcome }).tap()
    const question = page.getByRole('dialog', { name: `支付失败,原因为: ${reason}` })
    await question.getByRole('button').tap()
  }
  await pay(page)
  // The payment app takes the money, but returns no result.
  await page.getByRole('button', { name: '付款后未返回' }).tap()
  await expect(page).toHaveURL(paid)
  // The payment app took the money, so the balance is still the initial 268.50.
  expect(await balanceOf(page)).toBe('268.50')
  expect(faults).toEqual([])
})

test('an order that is paid after the user has left the cashier asks for no other payment', async ({ page }) => {
  await logIn(page)
  await page.goto('/')
  // The call is passed as a string because code that runs in the browser can't read the constant
  // `cashier` of this test.
  await runInPage(page, `({ to }) => to('${cashier}')`)
  const payLater = page.getByRole('button', { name: '立即支付' })
  // The request is held until the user is back on the order, whose pay button proves that the
  // cashier is closed. The success therefore arrives on another page, and has to remove that
  // button.
  await page.route('**/*order.pay/pay', async (route) => {
    await page.goBack()
    await expect(payLater).toBeVisible()
    await route.continue()
  })
  await pay(page)
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(payLater).toBeHidden()
})

test('after a lost connection the app finds out whether the order is paid, and pays once', async ({ page }) => {
  await logIn(page)
  await page.goto(cashier)
  // This request never reaches the server, so the app can tell for certain that nothing was paid.
  await page.route('**/*order.pay/pay', (route) => route.abort())
  await pay(page)
  await page
    .getByRole('dialog', { name: /这次没有支付成功/ })
    .getByRole('button')
    .tap()

  // The server gets the payment, but its response gets lost.
  await page.unroute('**/*order.pay/pay')
  await page.route('**/*order.pay/pay', async (route) => {
    await route.fetch()
    // The connection is cut before the request fails. Otherwise the app could ask the server at
    // once, and the message about an unknown result would not appear.
    await page.context().setOffline(true)
    await route.abort()
  })
  await pay(page)
  await page
    .getByRole('dialog', { name: /暂时无法确认是否已经支付/ })
    .getByRole('button')
    .tap()
  await page.context().setOffline(false)
  await page.unroute('**/*order.pay/pay')
  await pay(page)
  await expect(page).toHaveURL(paid)
  // The first request was already paid, so the second attempt must not cost anything: 268.50 −
  // 116.00 = 152.50, whereas two payments would leave 36.50.
  expect(await balanceOf(page)).toBe('152.50')
  // Going back after the success must not lead to the cashier of an order that is already paid.
  await page.goBack()
  await expect(page).not.toHaveURL(/money\/pay/)
})

test('a transfer is reported as successful, even if the server failed before its response', async ({ page }) => {
  await logIn(page)
  await openWithData(page, '/pages/petservices/money/pay_transfer', transfer)
  await page.route('**/*order.pay/transfer', async (route) => {
    // The server makes the transfer here, and only then is its answer replaced by an error.
    await route.fetch()
    await route.fulfill({ status: 500, json: { code: 0, msg: '服务器开小差了', data: null } })
  })
  await pay(page)
  await expect(page.getByText('转账成功')).toBeVisible()
  expect(await balanceOf(page)).toBe('256.00')
})

test('after an unknown result, the app looks for the transfer before it pays again', async ({ page }) => {
  await logIn(page)
  await openWithData(page, '/pages/petservices/money/pay_transfer', transfer)
  const asked: string[] = []
  // The listener belongs to the page object and outlives the reload below, so it counts the
  // transfer requests of the whole test.
  page.on('request', (request) => request.url().endsWith('pay/transfer') && asked.push(request.url()))
  await choose(page, '微信支付')
  await pay(page)
  const silent = page.getByRole('button', { name: '付款后未返回' })
  await silent.waitFor()
  // Blocked only now, when the payment app is already open, so that the app can't look up the
  // transfer in the chat history once the payment app stays silent.
  await page.route('**/chat/history', (route) => route.abort())
  await silent.tap()
  const question = page.getByRole('dialog', { name: /暂时无法确认是否已经转账/ })
  await question.getByRole('button').tap()
  await page.unroute('**/chat/history')
  // The app must remember the unsettled transfer across a reload. The next tap on pay then finds
  // it in the history and sends no second request.
  await page.reload()
  await pay(page)
  await expect(page.getByText('转账成功，没有重复扣款')).toBeVisible()
  expect(asked).toHaveLength(1)
})

test('a transfer that is confirmed in two windows at the same time is made once', async ({ page, context }) => {
  await logIn(context)
  const other = await context.newPage()
  for (const each of [page, other]) {
    await openWithData(each, '/pages/petservices/money/pay_transfer', transfer)
    await expect(each.getByRole('radio', { name: '余额支付' })).toBeChecked()
  }
  // The toasts of both windows show only for a moment.
  const told = [page, other].map((each) => expect(each.getByText('转账成功')).toBeVisible())
  await Promise.all([page, other].map(pay))
  await Promise.all(told)
  // A second transfer would leave 243.50.
  expect(await balanceOf(page)).toBe('256.00')
})

test('links can’t set the amount of a transfer', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/petservices/money/pay_transfer?money=5&to_user_id=2')
  await expect(page.getByText('转账金额有误，请回到聊天重新转账')).toBeVisible()
  expect(faults).toEqual([])
})

test('two windows that pay the same order at the same time pay it once', async ({ page, context }) => {
  await logIn(context)
  const [other, list] = [await context.newPage(), await context.newPage()]
  await list.goto('/pages/petservices/servicesorder/order?state=1')
  const card = list.locator('.order-card', { hasText: '上门喂猫' })
  // The card must have been there before the payment, or its absence at the end would prove
  // nothing.
  await expect(card).toBeVisible()
  await Promise.all([page, other].map((each) => each.goto(cashier)))
  // Both cashiers have to show the order as payable first. If one loaded after the other had paid,
  // the two payments would not compete.
  for (const each of [page, other]) await expect(each.getByRole('radio', { name: '余额支付' })).toBeChecked()
  await Promise.all([page, other].map(pay))
  for (const each of [page, other]) await expect(each).toHaveURL(paid)
  expect(await balanceOf(page)).toBe('152.50')
  // The list is notified when the state of the order changes.
  await page.request.post('/stand-in/hurry')
  await expect(card).toHaveCount(0)
})

const payable = (order_id: number) => ({ order_id, order_no: '', pay_no: '', price: '58.00', type: 'goods' })

test('if another window has paid some of the orders, the cashier asks for the rest', async ({ page }) => {
  await logIn(page)
  // The result has to name order 1, and 116.00 is taken as when that order is paid alone. The
  // 58.00 in the data passed to the page doesn't decide the amount.
  await openWithData(page, '/pages/petservices/money/pay', { orders: [payable(2), payable(1)] })
  await expect(page.getByRole('button', { name: '合并支付' })).toHaveCount(0)
  await pay(page)
  await expect(page).toHaveURL(paid)
  expect(await balanceOf(page)).toBe('152.50')
})

test('after a QR code was paid with another phone, the result opens automatically', async ({ page, context }) => {
  await logIn(page)
  await page.goto(cashier)
  await choose(page, '支付宝二维码支付')
  await pay(page)
  await expect(page.getByRole('img', { name: '付款二维码' })).toBeVisible()
  // The download is awaited from before the tap, because an event that fires earlier than its
  // listener would be missed.
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: '保存图片' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  expect((await download).suggestedFilename()).toMatch(/\.png$/)

  const phone = await context.newPage()
  const faults = collectErrors(phone)
  // Opens the address behind the QR code in a second page, which plays the other phone. The first
  // page gets no further taps and must move on by itself.
  await phone.goto((await givenOf(page)).code!.url)
  await phone.getByRole('button', { name: '确认付款' }).tap()
  await expect(phone.getByRole('heading')).toHaveText('付款成功')
  await expect(page).toHaveURL(paid)
  expect(faults).toEqual([])
})

test('a friend pays the price that the server sets, not the one in the link', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/money/paymentOnBehalf?id=202&order_id=2&token=share-juzuo&price=1')
  await page.getByRole('button', { name: '立即支付' }).tap()
  await page.getByRole('button', { name: '我已知晓' }).tap()
  await expect(page.locator('.cashier')).toContainText('¥55.00')
  await pay(page)
  await expect(page).toHaveURL(/success$/)
  // 268.50 − 55.00 = 213.50, so the `price=1` of the link has no effect.
  expect(await balanceOf(page)).toBe('213.50')
  // `isWarned` is passed as page data, not in the URL, and opens the cashier without the warning.
  // The test below shows that a link alone doesn't get that far.
  await openWithData(page, '/pages/petservices/money/pay_replace?order_id=2&token=share-juzuo', { isWarned: true })
  await expect(page.getByRole('button', { name: '已支付' })).toBeDisabled()
  await page.goto('/pages/petservices/money/paymentOnBehalf?order_id=2&token=share-juzuo')
  await page.getByRole('button', { name: '立即支付' }).tap()
  await page.getByRole('button', { name: '我已知晓' }).tap()
  await expect(page.getByText('该订单已支付', { exact: true })).toBeVisible()
})

test('no link skips the warning about strangers who ask for a payment', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/money/pay_replace?order_id=2&token=share-juzuo')
  await page.getByRole('button', { name: '立即支付' }).tap()
  await page.getByRole('button', { name: '我已知晓' }).tap()
  await expect(page.locator('.cashier')).toContainText('¥55.00')
  // Once the user has confirmed the warning, a reload returns to the cashier and doesn't ask
  // again.
  await page.reload()
  await expect(page.getByRole('button', { name: '确认支付' })).toBeVisible()
})

test('the order opens if the user leaves the cashier before or during the payment', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicesorder/order')
  // A handler that neither continues nor aborts leaves the request pending, so the payment is
  // still running when the user goes back.
  await page.route('**/*order.pay/pay', () => {})
  for (const isPaying of [false, true]) {
    await runInPage(page, ({ to }) => to('/pages/petservices/money/pay?order_id=1&order_type=goods'))
    await expect(page.getByRole('button', { name: '确认支付' })).toBeVisible()
    if (isPaying) await pay(page)
    await page.goBack()
    await expect(page).toHaveURL('/pages/petservices/servicesorder/details?id=1')
    // The second step back must reach the list, which is also where the next round of the loop
    // starts.
    await page.goBack()
    await expect(page).toHaveURL('/pages/petservices/servicesorder/order')
  }
})

test('the cashier of an order that was cancelled in another window says so, and takes no money', async ({
  page,
  context,
}) => {
  await logIn(context)
  await page.goto('/pages/petservices/money/pay?order_id=1&order_type=goods')
  // Within this test, `pay` is the button itself and hides the function of the same name above.
  const pay = page.getByRole('button', { name: '确认支付' })
  // The cashier has to be loaded while the order can still be paid. It then learns of the
  // cancellation only from its attempt to pay.
  await expect(page.getByRole('radio', { name: '余额支付' })).toBeChecked()

  const other = await context.newPage()
  await other.goto('/pages/petservices/servicesorder/order?state=1')
  const card = other.locator('.order-card', { hasText: '上门喂猫' })
  await card.getByRole('button', { name: '取消订单' }).tap()
  await expect(card).toHaveCount(0)

  await pay.tap()
  await expect(pay).toHaveCount(0)
  await expect(page.locator('.page').getByText('订单已取消，无法支付')).toBeVisible()
  await page.getByRole('button', { name: '查看订单' }).tap()
  await expect(page).toHaveURL('/pages/petservices/servicesorder/order')
})
