/*
 * Follows the ways in which users promote the shop: links for friends, shares of their orders, and
 * posters with a QR code. Saved pictures are decoded in the browser, so a test can compare the
 * code with the link it should contain, or open it as a friend would. The test of the earnings
 * needs two sessions at once: the user's page shows what the friend's registration, order and
 * refund have caused. Much of the friend's order is made by direct requests, each of which uses
 * results of the previous ones.
 */
import { readFileSync } from 'node:fs'
import type { Download, Page } from '@playwright/test'
import { changeResponse, expect, logIn, openWithData, register, runInPage, test, collectErrors } from './world.ts'

/** Returns the text of the QR code in a saved picture. */
async function readCode(page: Page, download: Download): Promise<string | undefined> {
  // The script defines jsQR on the window of the current document, so it has to be added before
  // the evaluation below.
  await page.addScriptTag({ path: 'node_modules/jsqr/dist/jsQR.js' })
  return page.evaluate(
    async (file) => {
      // The file travels as base64, since only serializable values can be passed into the page.
      // Fetching it as a data URL turns it back into binary data.
      const picture = await createImageBitmap(await (await fetch(`data:image/png;base64,${file}`)).blob())
      const { width, height } = picture
      const context = new OffscreenCanvas(width, height).getContext('2d')!
      context.drawImage(picture, 0, 0)
      const { jsQR } = window as unknown as { jsQR: typeof import('jsqr').default }
      // The result is undefined if no code is found in the picture.
      return jsQR(context.getImageData(0, 0, width, height).data, width, height)?.data
    },
    readFileSync(await download.path(), 'base64'),
  )
}

test('a friend who registers through a shared link can help once', async ({ page }) => {
  await page.goto('/pages/index?isAssistance=1&s=1&couponid=1&type=0')
  await expect(page.getByText('我正在Tovimo领专属优惠券，帮我点一下！')).toBeVisible()
  await page.getByRole('button', { name: '帮好友助力' }).tap()

  await register(page, '13611112222')

  // After a lost connection the user can retry, unlike after a refusal.
  await page.route('**/addInviteUserTuan', (route) => route.abort(), { times: 1 })
  await page.getByRole('button', { name: '帮好友助力' }).tap()
  await expect(page.getByText('网络异常')).toBeVisible()
  await page.getByRole('button', { name: '帮好友助力' }).tap()
  await expect(page.locator('strong', { hasText: '助力成功' })).toBeVisible()

  // The success has to outlast the page's own state, so it is checked again after a reload.
  await page.reload()
  await expect(page.locator('strong', { hasText: '助力成功' })).toBeVisible()
  await page.getByRole('button', { name: '自己赚钱' }).tap()
  await expect(page).toHaveURL('/pages/user/promote/index')
})

test('the user earns a share of the orders of invited friends, unless they are refunded', async ({
  page,
  faults,
  browser,
  context,
}) => {
  await logIn(page)
  await page.goto('/pages/user/promote/index')
  // The wait begins before the taps, and isn't awaited until the code is read. Otherwise the
  // download could start unnoticed.
  const saved = page.waitForEvent('download')
  await page.getByRole('button', { name: '保存二维码' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  const link = (await readCode(page, await saved))!
  await expect(page.locator('.link')).toContainText(link)

  // The new context gets the cookies but not the localStorage, which holds the access token. So
  // the friend opens the link without being logged in.
  const other = await browser.newContext()
  await other.addCookies(await context.cookies())
  const friend = await other.newPage()
  const faultsOfFriend = collectErrors(friend)
  await friend.goto(link)
  await runInPage(friend, ({ auth }) => auth('/pages/user/coupon/tvm-list'))
  await register(friend, '13611113333')
  // The wait goes on while the token is missing, because null counts as not finished.
  const session = await friend.waitForFunction(
    () => JSON.parse(localStorage.getItem('accessToken') ?? 'null') as string,
  )
  const token = await session.jsonValue()
  // Unwraps the data of a response and doesn't check its code, so a refused request shows up only
  // in a later step.
  const call = async (name: string, data: object) =>
    (await (await friend.request.post(`/api/v1/${name}`, { data, headers: { token } })).json()).data
  const home = { name: '新朋友', mobile: '13611113333', city: '上海市', address: '示例路 1 号', default: 1 }
  await call('vururada/address/address', { type: 'add', data: home })
  const addresses = await friend.request.get('/api/v1/vururada/address/getaddress', { headers: { token } })
  const address_id = (await addresses.json()).data.data[0].id

  const card = { goods_id: 25, sku_id: 2501, number: 1, petnum: 1 }
  // The booking returns the token that addorder needs. The address must exist by then too, since
  // the order refers to its id.
  const booking = await call('rededa.store.order.order/makeappointment', { ...card, cityid: 1, address_id: '' })
  const { list } = await call('rededa.store.order.order/addorder', {
    token: booking.token,
    cityid: 1,
    order: { lists: [{ products: [card] }], address_id },
  })
  const { order_id } = list[0]
  await friend.goto(`/pages/petservices/money/pay?order_id=${order_id}&order_type=goods`)
  await expect(friend.getByRole('radio', { name: '微信支付' })).toBeChecked()
  await friend.getByRole('button', { name: '确认支付' }).tap()
  await friend.getByRole('button', { name: '确认付款' }).tap()
  await expect(friend).toHaveURL(/success/)

  await page.getByRole('button', { name: '我的收益' }).tap()
  // The 49.00 of the new order is still pending, so the total stays at 30.00. The share is a tenth
  // of the 490 that is refunded below.
  await expect(page.getByText('累计推广收益：30.00')).toBeVisible()
  const earning = page.getByRole('listitem').filter({ hasText: '喂猫次卡' })
  await expect(earning).toContainText(/来源:好友首单（待入账）.*\+49.00/)

  await call('rededa.store.order.refund/addapply', {
    order_id,
    reason: 2,
    refund_content: '用不上了',
    images: [],
    money: '490',
  })
  // The income page is opened only after both requests, since it has to show the refund as
  // settled: +0.00 for this order, and an unchanged total of 30.00.
  for (let step = 0; step < 2; step++) await page.request.post('/stand-in/hurry')
  await page.goto('/pages/user/promote/income')
  await expect(page.getByText('累计推广收益：30.00')).toBeVisible()
  await expect(earning).toContainText(/好友订单（已退款）.*\+0.00/)
  await page.goto('/pages/user/promote/rank')
  await expect(page.getByRole('listitem').filter({ hasText: '林小满' })).toContainText('¥30.00')
  expect([...faults, ...faultsOfFriend]).toEqual([])
  await other.close()
})

test('the poster of goods uses a picture in full resolution, and goods without a picture can be shared', async ({
  page,
}) => {
  // Opens the page of the goods anew on each call, so the response that is changed between the two
  // calls takes effect.
  const share = async (way: string) => {
    await page.goto('/pages/apps/groups/goods?id=1')
    await page.getByRole('button', { name: '分享' }).first().tap()
    await page.getByRole('button', { name: way }).tap()
  }
  await logIn(page)
  // The size in the address tells the full picture from a smaller preview. The request is expected
  // before the tap that causes it.
  const drawn = page.waitForRequest(/goods\/1\.png.*w_1500,h_2001/)
  await share('生成海报')
  await drawn
  await changeResponse(page, 'groups/product/goods', (goods) => ({ ...goods, image: '' }))
  await share('微信好友')
  await expect(page.getByRole('dialog', { name: '微信' })).toContainText('发送给好友')
})

test('each template of a poster has its own background', async ({ page, faults }) => {
  const images = ['/uploads/service/feed-cat.png', '/uploads/service/walk-dog.png']
  const url = 'https://tovimo.example/pages/petservices/product/goods?id=1'
  await openWithData(page, '/pages/user/qrcode/qrcode', { poster: { text: '上门喂猫', images, url } })
  const poster = page.getByAltText('上门喂猫的海报')
  // Collects the address of each poster. If two templates gave the same picture, the set would
  // hold fewer than three.
  const seen = new Set<string>()
  for (const at of [1, 2, 3]) {
    const template = page.getByRole('button', { name: `模板${at}` })
    await template.tap()
    await expect(template).toHaveAttribute('aria-pressed', 'true')
    await expect(poster).toBeVisible()
    seen.add((await poster.getAttribute('src'))!)
  }
  expect(seen.size).toBe(3)
  const saved = page.waitForEvent('download')
  await page.getByRole('button', { name: '保存到相册' }).tap()
  // Reads the code from the poster of the last template, which has to lead to the address that was
  // passed in.
  expect(await readCode(page, await saved)).toBe(url)
  expect(faults).toEqual([])

  await page.route('**/common/qrcode', (route) => route.fulfill({ json: { code: 1, msg: 'ok', data: [] } }))
  await page.goto('/pages/user/promote/rank')
  // Moves within the app, so the ranking stays in the history and closing the notice can return to
  // it.
  await runInPage(page, ({ to }) => to('/pages/user/qrcode/qrcode'))
  await page.getByRole('dialog', { name: '重要提示' }).getByRole('button').tap()
  await expect(page).toHaveURL('/pages/user/promote/rank')
})
