/*
 * Follows coupons from being earned or taken to being used, held by an order and released again.
 * Tests that need friends share a link from the user's page and open it in further browser
 * contexts, where each friend registers and then helps. Other tests alter or drop responses before
 * the page asks for them, to see that the shown state still comes out right. A booking made by
 * request, past the app, lets a checkout go stale while it is open.
 */
import type { Browser, Page } from '@playwright/test'
import { dayFromNow } from '../server/base/time.ts'
import { changeResponse, draft, expect, logIn, loseResponse, openWithData, register, test } from './world.ts'

// The clipboard permissions are for share(), which reads the copied link back inside the page.
test.use({ permissions: ['geolocation', 'clipboard-read', 'clipboard-write'] })

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * Matches any text on the face, not just the coupon's name, so coupon(page, '去使用') finds the
 * coupons that can be used now.
 */
const coupon = (page: Page, name: string | RegExp) => page.locator('.coupon-face').filter({ hasText: name })
const sheet = (page: Page) => page.locator('.popup-panel:visible')

/** Registers a new user through the link, in another browser context. */
async function registerFriend(browser: Browser, page: Page, link: string, mobile: string): Promise<Page> {
  // A new context has its own localStorage, where the access token is kept, so the friend doesn't
  // act as the user of the given page. Only the cookies are carried over.
  const other = await browser.newContext()
  await other.addCookies(await page.context().cookies())
  const friend = await other.newPage()
  await friend.goto(link)
  // This first tap only leads to the registration. The help itself isn't given yet: callers tap
  // 帮好友助力 again on the returned page and then expect 助力成功.
  await button(friend, '帮好友助力').tap()
  await register(friend, mobile)
  await expect(button(friend, '帮好友助力')).toBeVisible()
  return friend
}

/** Copies the link, which also opens WeChat. */
async function share(page: Page, name: string): Promise<string> {
  await button(page, name).tap()
  await page.getByRole('dialog', { name: '微信小程序' }).getByRole('button').tap()
  return page.evaluate(() => navigator.clipboard.readText())
}

/** Books a visit by a request, without the app. */
async function book(page: Page, couponid: number) {
  // The stored token is JSON, so it must be parsed before it can serve as a header.
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!))
  const call = async (name: string, data: object) => {
    const response = await page.request.post(`/api/v1/rededa.store.order.order/${name}`, { data, headers: { token } })
    return (await response.json()).data
  }
  const goods = { goods_id: 1, sku_id: 101, number: 1, petnum: 1 }
  // Has to run before addorder, which takes the token of this appointment in its body. That token
  // is a different one from the access token in the header.
  const appointment = await call('makeappointment', { ...goods, cityid: 1, address_id: '' })
  await call('addorder', {
    token: appointment.token,
    cityid: 1,
    servicedate: dayFromNow(20),
    doortime: '10:00-12:00',
    pet_id: '1',
    keydetails: '密码 4711',
    order: { lists: [{ products: [goods] }], address_id: 1 },
    couponid,
  })
}

async function openForm(page: Page) {
  await openWithData(page, '/pages/petservices/servicesorder/addorder?petnum=1', { drafts: [draft] })
}

test('the user gets a coupon after friends have registered through the link', async ({ page, browser }) => {
  // Triples the time limit, as three browser contexts take part and two of them go through a
  // registration.
  test.slow()
  await logIn(page)
  await page.goto('/pages/user/coupon/share_index')
  await expect(page.getByText('还差2人可领')).toBeVisible()
  const link = await share(page, '分享领券')
  // The friends register at the same time, so their numbers must differ, which the last digit
  // takes care of.
  const friends = await Promise.all(['1', '2'].map((last) => registerFriend(browser, page, link, `1361111000${last}`)))
  for (const friend of friends) {
    await button(friend, '帮好友助力').tap()
    await expect(friend.locator('strong', { hasText: '助力成功' })).toBeVisible()
  }

  // The help was given in other contexts, so the page is loaded again to show it.
  await page.reload()
  await button(page, '立即领取').tap()
  await expect(page.getByText('领取成功')).toBeVisible()
  await button(page, '去使用').tap()
  await expect(coupon(page, '好友助力专享券')).toContainText('15.00')

  await openForm(page)
  await page.getByRole('button', { name: '优惠券' }).tap()
  await page.getByRole('checkbox', { name: /好友助力专享券/ }).tap()
  await button(page, '完成').tap()
  // The coupon takes off 15.00, so the visit costs 116.00 without it. The same price less the
  // 20.00 of 上门服务通用券 gives the 96.00 expected in a later test.
  await expect(page.locator('.booking-total')).toContainText('¥101.00')
})

test('a coupon that was taken isn’t offered again', async ({ page }) => {
  await logIn(page)
  // Only the coupon contains that the user has taken it, not the activity.
  await changeResponse(page, 'getCoupon', ({ receive: _, coupon, ...activity }) => ({
    ...activity,
    status: 1,
    coupon: Object.assign(coupon as object, { receive: 1 }),
  }))
  await page.goto('/pages/user/coupon/share_index')
  await expect(button(page, '去使用')).toBeVisible()
  await expect(page.locator('.progress')).toHaveText('已领取')
})

test('the cashback of an order is paid to the balance when the order is completed', async ({ page, browser }) => {
  await logIn(page)
  await page.goto('/pages/user/coupon/cashback?orderid=21')
  await expect(page.getByText('还差1人可领')).toBeVisible()
  const friend = await registerFriend(browser, page, await share(page, '分享领取'), '13611110001')
  await button(friend, '帮好友助力').tap()
  await expect(friend.locator('strong', { hasText: '助力成功' })).toBeVisible()

  await page.reload()
  await button(page, '立即领取').tap()
  // Once claimed, the cashback no longer shows a time at which it expires, but it isn't paid
  // either. It waits for the order, and tapping the same button leads to where the service can be
  // confirmed as completed.
  await expect(button(page, '订单完成后到账')).toBeVisible()
  await expect(page.getByText('后失效')).toBeHidden()
  await button(page, '订单完成后到账').tap()
  await button(page, '确认服务完成').tap()
  await button(page, '确定').tap()
  await expect(page).toHaveURL(/comment/)

  await page.goto('/pages/user/coupon/cashback_list')
  await page
    .getByRole('button', { name: /已到账/ })
    .first()
    .tap()
  await button(page, '已到账').tap()
  await expect(page.locator('.page').last()).toContainText('订单返现')
})

test('a coupon can be taken and used, and its current state is shown', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/coupon/tvm-list')
  // A folded list shows two of the three usable coupons. Taking 周末出行券 puts it first and raises the
  // count on the button from 3 to 4.
  await expect(coupon(page, '去使用')).toHaveCount(2)
  await page.getByRole('button', { name: '展开全部(3张)' }).first().tap()
  await expect(coupon(page, '去使用')).toHaveCount(3)
  await coupon(page, '周末出行券').tap()
  await expect(coupon(page, '去使用').first()).toContainText('周末出行券')
  await expect(page.getByRole('button', { name: '展开全部(4张)' })).toBeVisible()

  // The same coupon is chosen in two checkouts.
  await openForm(page)
  await page.getByRole('button', { name: '优惠券' }).tap()
  await page.getByRole('checkbox', { name: /上门服务通用券/ }).tap()
  await button(page, '完成').tap()
  await expect(page.locator('.booking-total')).toContainText('¥96.00')
  // Coupon 1 is spent here while the open form still has it selected, so the form learns of this
  // only when it is submitted.
  await book(page, 1)
  await page.getByRole('button', { name: '是否需要增值服务' }).tap()
  await page.getByRole('listitem').filter({ hasText: '喂药' }).locator('.van-stepper__plus').tap()
  await button(page, '确认提交').tap()
  await expect(page.getByText('优惠券已使用或已过期，请重新选择')).toBeVisible()
  await page.getByRole('button', { name: '优惠券' }).tap()
  await expect(sheet(page).getByRole('checkbox', { name: /老客回馈券/ })).toBeVisible()
  // The spent coupon must be gone from the choice, while others can still be picked.
  await expect(sheet(page).getByRole('checkbox', { name: /上门服务通用券/ })).toHaveCount(0)
  await button(page, '完成').tap()
  // More than the 116.00 of the plain visit, so the added 喂药 has survived the refusal.
  await expect(page.locator('.booking-total')).toContainText('¥126.00')

  await page.goto('/pages/user/coupon/historylist')
  // An unpaid order holds its coupon, which is therefore listed in the history. Cancelling the
  // order makes it usable again.
  await expect(coupon(page, '订单待支付')).toContainText('20.00')
  await page.goto('/pages/petservices/servicesorder/order?state=1')
  // Waiting starts together with the tap, so a quick response can't be missed, and the next page
  // isn't opened before the cancellation has been answered.
  await Promise.all([page.waitForResponse(/cancelorder/), button(page, '取消订单').first().tap()])
  await page.goto('/pages/user/coupon/tvm-list')
  await expect(coupon(page, '上门服务通用券')).toContainText('去使用')
  expect(faults).toEqual([])
})

test('a shop coupon can be taken, and links to its goods', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/coupon/apply?id=6')
  await button(page, '立即领取').tap()
  await expect(page.getByAltText('已领取')).toBeVisible()
  await page.goto('/pages/user/coupon/mycard')
  await coupon(page, '会员猫砂立减').getByRole('button', { name: '立即使用' }).tap()
  await expect(page.locator('.page').last()).toContainText('原味豆腐混合猫砂')
  await expect(page.getByAltText('已领取')).toBeVisible()
  expect(faults).toEqual([])
})

test('a coupon is shown as taken even if the response got lost', async ({ page }) => {
  await logIn(page)
  // The app gets no reply to its request, so it has to find out in another way that the coupon was
  // taken.
  await page.route(/coupon\/receive$/, loseResponse)
  await page.goto('/pages/user/coupon/tvm-list')
  await coupon(page, '周末出行券').tap()
  await expect(page.getByRole('button', { name: '展开全部(4张)' })).toBeVisible()
  await page.goto('/pages/user/coupon/apply?id=6')
  await button(page, '立即领取').tap()
  await expect(page.getByAltText('已领取')).toBeVisible()
  // Another server may send the coupon's state as a number.
  await changeResponse(page, 'vururada/coupon/apply', ({ coupon, ...more }) => ({
    ...more,
    coupon: { ...Object(coupon), state: '1' },
  }))
  // The changed response takes effect only when the page asks for the coupon again.
  await page.reload()
  await expect(page.getByAltText('已领取')).toBeVisible()
})

test('existing users get no coupon for new users, but see their own coupons', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/coupon/tvm-list?newuser=1')
  await expect(page.getByText('新人优惠仅限首次下单前领取')).toBeVisible()
  await expect(coupon(page, '上门服务通用券')).toBeVisible()
})
