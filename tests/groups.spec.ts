/*
 * Buys goods alone and in teams, and checks what the checkout does when stock, address, coupon or
 * answers change under it. Many tests open the checkout directly with a draft of the order, then
 * act for the same user through post, behind the back of the page. Such a change has to come after
 * the page has loaded, or the page would start out with the new state. The rest cover the page of
 * the goods: its teams, the follow button and incomplete data.
 */
import type { Page, Route } from '@playwright/test'
import { DAY } from '../src/common/time.ts'
import { expect, logIn, loseResponse, openWithData, people, test } from './world.ts'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })

/** Sends a request for the user of the page, without the app. */
async function post(page: Page, path: string, data: object) {
  // The page must be open and logged in, because the token is read from its storage, where it is
  // kept as JSON.
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!))
  const response = await page.request.post(`/api/v1/vururada/${path}`, { data, headers: { token } })
  return (await response.json()).data
}

/**
 * The address of the friend in the first test, added by request before the checkout is opened.
 */
const home = {
  name: '陈默',
  mobile: '13900139000',
  province: '上海市',
  city: '上海市',
  district: '徐汇区',
  address: '天平路',
}

test('a guest starts a team after the login, and a friend completes it', async ({ page, faults, browser, context }) => {
  await page.goto('/pages/apps/groups/goods?id=3')
  await button(page, /^2人成团/).tap()
  await page.getByRole('radio', { name: '金枪鱼慕斯' }).tap()
  await expect(page.getByText(/库存\d+件/)).toBeVisible()
  await button(page, '增加购买数量').tap()
  await button(page, '发起拼团').tap()
  await page.getByRole('checkbox', { name: '同意协议' }).tap()
  await button(page, '本机号码一键登录').tap()

  // The previous choice is kept.
  await button(page, '发起拼团').tap()
  // Two pieces at ¥83.90 each, so the quantity survived the login. The coupon then takes off ¥20,
  // which leaves ¥147.80.
  await expect(page.getByText('小计：¥167.80')).toBeVisible()
  await button(page, /^优惠券/).tap()
  await button(page, '立即使用').first().tap()
  await expect(page.getByText('小计：¥147.80')).toBeVisible()
  await button(page, '提交订单').tap()
  await expect(page.locator('.cashier')).toContainText('¥147.80')
  await button(page, '确认支付').tap()
  await expect(page.getByText('支付已成功')).toBeVisible()
  await page.goto('/pages/apps/groups/order/order?state=2')
  await button(page, '邀请参团').first().tap()
  await button(page, '邀请好友拼团').tap()
  // Granted before the link is copied, as the test reads the clipboard itself further down.
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.getByRole('button', { name: '链接' }).tap()
  await expect(page.getByText('复制成功')).toBeVisible()
  const link = await page.evaluate(() => navigator.clipboard.readText())

  // A separate context has its own storage, so both users can be logged in at once. It starts
  // without cookies, which is why they are copied.
  const other = await browser.newContext()
  await other.addCookies(await context.cookies())
  const friend = await other.newPage()
  await logIn(friend, people.chenmo, 'friend')
  // The first page stays on its team, which is the page the friend opens.
  await friend.goto(page.url())
  await post(friend, 'address/address', { type: 'add', data: home })
  await button(friend, '参与好友的拼团').tap()
  await button(friend, /^2人成团/).tap()
  // This comparison doesn't retry. It stands after the tap on 2人成团, when the friend has surely
  // arrived at the goods.
  expect(link).toContain(friend.url())
  await friend.getByRole('radio', { name: '鸡肉慕斯' }).tap()
  await button(friend, '参与 林小满 的拼团').tap()
  await button(friend, '提交订单').tap()
  await friend.getByRole('radio', { name: '支付宝' }).first().tap()
  await button(friend, '确认支付').tap()
  await button(friend, '确认付款').tap()
  await expect(friend.getByText('支付已成功')).toBeVisible()
  // The first page hasn't been reloaded: it has to notice the payment of the friend by itself.
  await expect(page.getByText('拼团成功', { exact: true })).toBeVisible()
  expect(faults).toEqual([])
  await other.close()
})

test('a shared link shows the open teams on a phone whose clock is a day ahead', async ({ page }) => {
  // DAY is in seconds, the clock in milliseconds. It is set before the page loads, so the scripts
  // of the page see the wrong time from the start. Teams ending within a day would look expired if
  // the page trusted this clock.
  await page.clock.install({ time: Date.now() + DAY * 1000 })
  await page.goto('/pages/apps/groups/goods?id=1')
  await expect(page.getByText('人正在拼团，可直接参与')).toBeVisible()
})

test('the button to follow goods changes at once, and changes back after a failure', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/apps/groups/goods?id=3')
  // The handler just hands over the route, so the request stays unanswered until the test aborts
  // it. The button must change during that time.
  const followRequest = new Promise<Route>((resolve) => void page.route('**/product/follow', resolve))
  await page.getByRole('button', { name: '关注' }).tap()
  await expect(page.getByRole('button', { name: '取关' })).toBeVisible()
  await (await followRequest).abort()
  await expect(page.getByRole('button', { name: '关注' })).toBeVisible()
})

test('the last item is sold while the checkout is open', async ({ page }) => {
  await logIn(page)
  const draft = { goods_id: 8, number: 1, sku_id: 802, groups_id: 0, ladder_id: null, type: 'alone' } as const
  await openWithData(page, '/pages/apps/groups/order/confirm', { groupDrafts: [draft] })
  // Filling the field also waits until the checkout has loaded, while the item is still in stock.
  await page.getByPlaceholder('订单备注可选').fill('周末送')
  // An order needs the token from this answer, so the two calls belong together in this order.
  const { token } = await post(page, 'groups/order/getOrderGoodsList', { data: [draft] })
  const products = [{ ...draft, groupType: 'alone' }]
  await post(page, 'groups/order/addOrder', { token, order: { lists: [{ shop_id: 1, products }], address_id: 1 } })

  await button(page, '提交订单').tap()
  await expect(page.locator('.brix-empty')).toContainText('您选的规格已售罄')
  await button(page, '重新选择').tap()
  await expect(page).toHaveURL('/pages/apps/groups/goods?id=8')
})

test('users can change their choice after a refusal, and still join the team', async ({ page }) => {
  await logIn(page)
  await page.goto('/')
  const found = await page.request.get('/api/v1/vururada/groups/product/goods?id=1')
  const { id: groups_id } = (await found.json()).data.groups.list[0]
  // 999 pieces provoke the refusal, while groups_id names a team that really is open.
  const draft = { goods_id: 1, number: 999, sku_id: 101, groups_id, ladder_id: null, type: 'group' } as const
  await openWithData(page, '/pages/apps/groups/order/confirm', { groupDrafts: [draft] })
  await button(page, '重新选择').tap()
  await button(page, /^\d人成团/).tap()
  // The offer to join, instead of to start a team, shows that the team was kept through the
  // refusal.
  await expect(button(page, /^参与 .+ 的拼团$/)).toBeVisible()
})

test('no other address is chosen automatically if the chosen one was deleted', async ({ page }) => {
  await logIn(page)
  const draft = { goods_id: 1, number: 1, sku_id: 101, groups_id: 0, ladder_id: null, type: 'alone' } as const
  await openWithData(page, '/pages/apps/groups/order/confirm', { groupDrafts: [draft] })
  // The address must be selected before it is deleted, otherwise the page would load without it.
  await expect(button(page, /天平路168号/)).toBeVisible()
  await post(page, 'address/deladdress', { id: 1 })
  await button(page, '提交订单').tap()
  await expect(page.getByText('所选地址已删除，请重新选择')).toBeVisible()
  // The second attempt proves that nothing took the place of the deleted address: the form asks
  // for one.
  await button(page, '提交订单').tap()
  await expect(page.getByRole('alert')).toHaveText('请填写地址')
})

test('a coupon is deselected if another order has used it', async ({ page }) => {
  await logIn(page)
  const draft = { goods_id: 13, number: 2, sku_id: 1301, groups_id: 0, ladder_id: null, type: 'alone' } as const
  await openWithData(page, '/pages/apps/groups/order/confirm', { groupDrafts: [draft] })
  await button(page, /^优惠券/).tap()
  await button(page, '立即领取').tap()
  await button(page, '立即使用').tap()
  // Two pieces cost ¥104.00, and the coupon takes off ¥11.76. The full price has to return once
  // the coupon is gone.
  await expect(page.getByText('小计：¥92.24')).toBeVisible()

  const { token, orderData } = await post(page, 'groups/order/getOrderGoodsList', { data: [draft] })
  const products = [{ ...draft, groupType: 'alone' }]
  // Spends the coupon that was just received in a second order, while the page still has it
  // selected.
  const lists = [{ products, coupon_id: orderData.lists[0].coupon[0].id }]
  await post(page, 'groups/order/addOrder', { token, order: { lists, address_id: 1 } })
  await button(page, '提交订单').tap()
  await expect(page.getByText('优惠券已使用或已过期，请重新选择')).toBeVisible()
  await expect(page.getByText('小计：¥104.00')).toBeVisible()
  // The refusal may not block the checkout: the next attempt goes through at the full price.
  await button(page, '提交订单').tap()
  await expect(page.locator('.cashier')).toContainText('¥104.00')
})

test('requests whose responses were lost aren’t repeated', async ({ page }) => {
  await logIn(page)
  // Applies to the next matching request only, so a later attempt gets its answer.
  const loseNext = (name: string) => page.route(`**/${name}`, loseResponse, { times: 1 })
  const draft = { goods_id: 3, number: 1, sku_id: 301, groups_id: 0, ladder_id: null, type: 'alone' } as const
  await openWithData(page, '/pages/apps/groups/order/confirm', { groupDrafts: [draft] })
  await button(page, /^优惠券/).tap()
  await loseNext('coupon/receive')
  await button(page, '立即领取').tap()
  // The coupon counts as received although the page never saw the answer.
  await expect(button(page, '立即领取')).toBeHidden()
  await button(page, '立即使用').last().tap()
  await expect(page.getByText('小计：¥111.00')).toBeVisible()

  await loseNext('addOrder')
  await button(page, '提交订单').tap()
  await button(page, '留在此页').tap()
  // The first order did reach the server, so this attempt must be recognised as a repetition
  // instead of creating a second order.
  await button(page, '提交订单').tap()
  await expect(page.locator('.brix-empty')).toContainText('订单已提交或已失效')
  await button(page, '查看订单').tap()
  const newOrder = page.getByRole('article').filter({ hasText: '¥111.00' })
  // One order with this total shows that nothing was bought twice.
  await expect(newOrder).toHaveCount(1)
  await button(page, '取消拼团').first().tap()
  await newOrder.getByText('订单已关闭').tap()
  await loseNext('delOrder')
  await newOrder.getByRole('button', { name: '删除订单' }).tap()
  // The order has to leave the list even though the answer to its deletion was lost.
  await expect(newOrder).toHaveCount(0)
})

test('a team size can be chosen for goods with incomplete data', async ({ page }) => {
  await logIn(page)
  await page.route('**/groups/product/goods?*', async (route) => {
    const response = await (await route.fetch()).json()
    const unknown = { people_num: 0, brand: null, category_attribute: [], isLive: [], comment_list: null, coupon: null }
    // The real answer is kept except for the fields listed above, which are spread last and
    // therefore win.
    await route.fulfill({ json: { ...response, data: { ...response.data, ...unknown } } })
  })
  await page.goto('/pages/apps/groups/goods?id=4')
  await button(page, /^阶梯拼团/).tap()
  // An empty isLive may not be shown as a running broadcast.
  await expect(page.getByText('在直播')).toBeHidden()
  await page.getByRole('radio', { name: '三文鱼' }).tap()
  await page.getByRole('radio', { name: '10 人团' }).tap()
  await button(page, '发起拼团').tap()
  // The chosen size of 10 must reach the checkout although people_num was 0.
  await expect(page.getByText('10人 阶梯价')).toBeVisible()
})
