/*
 * Tests the two ways in which a chat offers to send something: goods on the customer service page,
 * and goods on the page of a shop. The first test stops the clock while the offer is open, and
 * compares the bodies of the requests before and after an agent has replied.
 */
import { expect, logIn, openWithData, test } from './world.ts'

test('the older customer service page sends services and orders, and continues with the agent who replies', async ({
  page,
}) => {
  // The chat offers to send the service for a few seconds only, and loading may take longer.
  const start = Date.now()
  await page.clock.install({ time: start })
  // With the time standing still, the offer can't expire however long the login and the page take.
  await page.clock.pauseAt(start + 1000)
  await logIn(page)
  const goods = { id: 1, text: '上门喂猫一次', url: '/uploads/goods/feed-cat.png', price: '59.00' }
  await openWithData(page, '/pages/petservices/service', { goods })
  // Has to be called before the tap, because `waitForRequest` doesn't see requests that were made
  // earlier.
  const sent = () => page.waitForRequest(/goodsservice/).then((request) => request.postDataJSON())

  const [first] = await Promise.all([sent(), page.getByRole('button', { name: '发送商家' }).tap()])
  expect(first).toMatchObject({ to_id: 0, message: { type: 'goods', content: goods } })
  // The first message goes out under a visitor number. Once an agent has replied, `touristsid` is
  // empty, as the second request shows.
  expect(Number(first.touristsid)).toBeGreaterThan(0)

  // Timers must run again from here on.
  await page.clock.resume()

  const log = page.getByRole('log')
  await expect(log).toContainText('热门问题')
  await expect(log).toContainText('年卡可以给两只猫一起用吗？')

  await page.getByRole('button', { name: '更多' }).tap()
  await page.getByText('订单', { exact: true }).tap()
  const [second] = await Promise.all([sent(), page.getByRole('button', { name: '发送订单' }).first().tap()])
  expect(second).toMatchObject({ touristsid: '', message: { type: 'order' } })
  // The order number is taken from the request, so the log must show the very order that was sent.
  await expect(log).toContainText(second.message.content.order_no)
})

test('the chat with a shop offers to send the goods, and the message links to them', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/apps/groups/goods?id=3')
  await page.getByText('客服', { exact: true }).tap()
  await page.getByRole('button', { name: '发送商家' }).tap()
  await page.getByRole('log').getByText('鸡肉慕斯主食猫罐头').tap()
  await expect(page).toHaveURL('/pages/apps/groups/goods?id=3')
})
