/*
 * Tests the pieces of the booking form and the pages behind them: remarks, extra services, key
 * handover, sitters, coupons and addresses. Most tests begin with openForm, which logs in and
 * hands the form a prepared draft, then open a row, change something on its page and look at the
 * row again. The position of the phone influences prices and the list of sitters, so a test that
 * needs another city sets it before the form opens. The cart test skips the form and stores its
 * item through the API.
 */
import type { Page } from '@playwright/test'
import { platformDay } from '../src/common/time.ts'
import { setServerTime, draft, expect, logIn, openWithData, swipeLeft, test } from './world.ts'

// Granting the permission up front avoids a browser prompt. This is the position unless a test
// sets another one.
test.use({ permissions: ['geolocation'], geolocation: { longitude: 121.437, latitude: 31.188 } })

/**
 * The draft can't be part of the address, so openWithData has to pass it to the page.
 */
async function openForm(page: Page) {
  await logIn(page)
  await openWithData(page, '/pages/petservices/servicesorder/addorder?petnum=1', { drafts: [draft] })
}

/**
 * The name of a row also contains its current value. Matching by title alone finds it before and
 * after a choice.
 */
const row = (page: Page, title: string) => page.getByRole('button', { name: title })
const submit = (page: Page) => page.getByRole('button', { name: '确认提交' }).tap()
const goBack = (page: Page) => page.getByRole('button', { name: '返回' }).first().tap()
const keyDetails = (page: Page) => page.getByPlaceholder('请输入门锁密码、存放位置等信息')

test('remarks are restored, can only be discarded after a question, and are cleared after the booking', async ({
  page,
}) => {
  await openForm(page)
  await row(page, '服务备注').tap()
  const handover = page.getByRole('group', { name: '期望的钥匙交接方式' })
  // The first option is already chosen, and a tap deselects it.
  await handover.getByRole('button').first().tap()
  await expect(handover.getByRole('button').first()).toHaveAttribute('aria-pressed', 'false')
  await handover.getByRole('button', { name: '其他' }).tap()
  await page.getByPlaceholder('填写其他钥匙交接方式').fill('到了打电话')
  // 其他 has been described, but the key details are still empty, so the page stays open.
  await submit(page)
  await expect(page.getByRole('alert')).toHaveText('请填写钥匙信息')

  await keyDetails(page).fill('密码 4711')
  // Unsaved input makes the page ask. 继续编辑 stays on it with the input in place.
  await goBack(page)
  await page.getByRole('button', { name: '继续编辑' }).tap()
  await submit(page)
  await expect(row(page, '服务备注')).toContainText('已填写')

  await row(page, '服务备注').tap()
  await expect(keyDetails(page)).toHaveValue('密码 4711')
  await expect(handover.getByRole('button', { name: '其他' })).toHaveAttribute('aria-pressed', 'true')
  await expect(page.getByPlaceholder('填写其他钥匙交接方式')).toHaveValue('到了打电话')

  // A reload keeps the form below and the input on this page.
  await keyDetails(page).fill('密码 0815')
  await page.reload()
  await expect(keyDetails(page)).toHaveValue('密码 0815')
  await submit(page)
  await expect(row(page, '服务备注')).toContainText('已填写')
  await row(page, '服务备注').tap()
  await expect(keyDetails(page)).toHaveValue('密码 0815')

  // Opened by its address alone, the page has no booking to return to and says so.
  await page.goto('/pages/petservices/servicesorder/increment')
  await expect(page.getByText('请从预订页面打开')).toBeVisible()
})

test('an extra service can be added once per visit, and the total includes its price', async ({ page, context }) => {
  // Visits cost less in 杭州, where the phone is.
  await context.setGeolocation({ longitude: 120.15, latitude: 30.27 })
  await openForm(page)
  await expect(row(page, '当前定位城市')).toContainText('杭州')
  await row(page, '是否需要增值服务').tap()
  const medicine = page.getByRole('listitem').filter({ hasText: '喂药' })
  const more = medicine.locator('.van-stepper__plus')
  await more.tap()
  await more.tap()
  // The stepper ends at two, which makes 2 × 10.00 = ¥20.00 in the total below.
  await expect(more).toBeDisabled()
  await submit(page)
  await expect(medicine).toContainText(/10.00\s*\*2/)
  await expect(page.getByText('¥20.00', { exact: true })).toBeVisible()
})

test('the keys can be handed over on another day, even after the first visit', async ({ page }) => {
  // The browser and the server must agree on the time. With both at 09:10 in the platform's time
  // zone, the offered days and times don't depend on when the test runs.
  const morning = Date.parse(`${platformDay()}T09:10:00+08:00`)
  await page.clock.setFixedTime(morning)
  await setServerTime(page, () => morning)
  await logIn(page)
  const drafts = [{ ...draft, number: 1, handover: 1 }]
  await openWithData(page, '/pages/petservices/servicesorder/addorder?petnum=1', { drafts })
  // Closed panels may remain in the document, so only the visible one counts.
  const panel = page.locator('.popup-panel:visible')
  // Moves the calendar forward and takes the 8th, a future day whatever today is. The panel must
  // be gone before the next row is tapped, because the same locator would otherwise still find the
  // old one.
  async function pickDay(title: string) {
    await row(page, title).tap()
    await panel.locator('.van-calendar__header-action').last().tap()
    await panel.getByRole('gridcell', { name: '8', exact: true }).tap()
    await panel.getByRole('button', { name: '确定' }).tap()
    await expect(panel).toHaveCount(0)
  }
  async function pickTime(title: string, time: string) {
    await row(page, title).tap()
    await panel.getByText(time, { exact: true }).tap()
    await panel.getByRole('button', { name: '确认' }).tap()
    await expect(panel).toHaveCount(0)
  }
  await page.getByRole('checkbox', { name: /豆包/ }).tap()
  await pickDay('上门日期')
  await pickTime('期望上门时段', '08:00-10:00')
  await page.getByRole('switch', { name: '是否需要交接服务' }).tap()
  await page.getByRole('button', { name: '去支付' }).tap()
  await expect(page.getByRole('dialog')).toBeVisible()
  // Nothing is sent before the user has confirmed.
  await expect(page.getByText('提交中...')).toHaveCount(0)
  await page.getByRole('button', { name: '确认勾选' }).tap()
  // The visit itself is complete by now. The switch has made the day of the handover mandatory.
  await expect(page.getByRole('alert')).toHaveText('请选择上门交接日期')
  await pickDay('上门交接日期')
  // The visit is on the same 8th from 08:00 to 10:00, so this handover comes after it.
  await pickTime('上门交接时段', '10:00-12:00')

  // Today has an urgent fee. The user had another day before, and is told so.
  await row(page, '上门交接日期').tap()
  // Goes back to the current month, where the first day that can be chosen is today.
  await panel.locator('.van-calendar__header-action').first().tap()
  await panel.locator('.van-calendar__day:not(.van-calendar__day--disabled)').first().tap()
  await panel.getByRole('button', { name: '确定' }).tap()
  const notice = page.getByRole('dialog', { name: '提示' })
  await expect(notice).toContainText('含当天加急费用20')
  await notice.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('请重新选择时间')).toBeVisible()
  // A new day discards the time that was chosen for the old one.
  await expect(row(page, '上门交接时段')).toContainText('请选择')

  // A later day brings no notice, but the time has to be chosen again. After that the form goes
  // straight to the cashier.
  await pickDay('上门交接日期')
  await pickTime('上门交接时段', '10:00-12:00')
  await page.getByRole('button', { name: '去支付' }).tap()
  await expect(page).toHaveURL(/money\/pay/)
})

test('no sitter can be both preferred and excluded, and a list that fails to load changes nothing', async ({
  page,
  context,
}) => {
  // Nobody has served the user in 杭州.
  await context.setGeolocation({ longitude: 120.15, latitude: 30.27 })
  await openForm(page)
  await row(page, '优先派送给谁').tap()
  await page.getByRole('checkbox').first().tap()
  await page.getByRole('button', { name: '确定' }).tap()

  await row(page, '不派送给谁').tap()
  await page.getByRole('checkbox').first().tap()
  await expect(page.getByText('该伴宠师已在“优先派送”名单，不可同时选择')).toBeVisible()
  // 全选 leaves out the preferred sitter, who is first in the list, and selects the last one.
  await page.getByRole('button', { name: '全选' }).tap()
  await expect(page.getByRole('checkbox').first()).not.toBeChecked()
  await expect(page.getByRole('checkbox').last()).toBeChecked()
  await page.getByRole('button', { name: '确定' }).tap()

  // Both choices are saved by now. Confirming a list that couldn't load must not overwrite them
  // with an empty selection.
  await page.route(/orderhistorycourier/, (route) => route.abort())
  await row(page, '不派送给谁').tap()
  await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(row(page, '优先派送给谁')).toContainText('已选择')
  await expect(row(page, '不派送给谁')).toContainText('已选择')
})

test('the bookings of a cart item are read-only', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/service/user')
  // The requests below bypass the app, so they have to send its token themselves. The app keeps it
  // as JSON.
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken') ?? '') as string)
  // The day is far ahead, so that the item doesn't lie in the past.
  const orderdata = { servicedate: '2099-05-01', keydetails: '密码 4711', keyhandovertype: 3 }
  const line = { goods_id: 1, sku_id: 101 }
  const item = { ...line, title: '上门喂猫', number: 1, sum: '78.00', orderdata }
  await page.request.post('/api/v1/rededa.store.order.cart/storage', {
    data: { type: 'add', data: item },
    headers: { token },
  })

  // The ids have to be those of the stored item, because the page finds it by them.
  await page.goto('/pages/petservices/cart/remarklist?type=lock&goods_id=1&sku_id=101')
  await expect(page.locator('textarea').first()).toHaveValue('密码 4711')
  await expect(page.locator('textarea').first()).not.toBeEditable()
  // The tap explains where to change the choice and leaves it as it was.
  await page.getByRole('button', { name: '钥匙盒' }).tap()
  await expect(page.getByText('请返回购物车修改')).toBeVisible()
  await expect(page.getByRole('button', { name: '当面交接' })).toHaveAttribute('aria-pressed', 'true')
  await expect(page.getByRole('button', { name: '确认提交' })).toHaveCount(0)
})

test('a coupon stays chosen without a discount when the order becomes too small for it', async ({ page }) => {
  await openForm(page)
  await row(page, '优惠券').tap()
  // The coupon is found whether the list offers it as a radio button or as a checkbox.
  await page
    .getByRole('radio', { name: /满100.00元可用/ })
    .or(page.getByRole('checkbox', { name: /满100.00元可用/ }))
    .tap()
  await page.getByRole('button', { name: '完成' }).tap()
  await expect(page.locator('.booking-total')).toContainText('¥104.00')
  // The reload shows that the chosen coupon is stored with the form and still counts.
  await page.reload()
  await expect(page.locator('.booking-total')).toContainText('¥104.00')
  // The card pays for the visits and brings the total to ¥0.00, below the 100.00 that the coupon
  // requires.
  await row(page, '权益卡包').tap()
  await page
    .getByRole('radio', { name: /喂猫次卡/ })
    .first()
    .tap()
  await page.getByRole('button', { name: '完成' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.locator('.booking-total')).toContainText('¥0.00')
  await row(page, '优惠券').tap()
  // Nothing is changed in the list. Confirming it keeps the coupon, even though it can't reduce
  // the price now.
  await page.getByRole('button', { name: '完成' }).tap()
  await expect(row(page, '优惠券')).toContainText('已选择')
})

test('a booking asks for another address if its address was deleted meanwhile', async ({ page }) => {
  await openForm(page)
  const address = page.locator('.booking-address')
  await address.tap()
  // Found by its street, because the name of the contact changes during the test.
  const own = page.locator('.address-row', { hasText: '天平路' })
  await own.getByRole('button', { name: '编辑' }).first().tap()
  await page.getByLabel('联系人').fill('林先生')
  await page.getByRole('button', { name: '完成' }).tap()
  await expect(own).toContainText('林先生')
  await goBack(page)
  // The form shows the new name without the address being chosen again.
  await expect(address).toContainText('林先生')

  await address.tap()
  // The swipe uncovers the button for the tap.
  await swipeLeft(own)
  await own.getByRole('button', { name: '删除' }).tap()
  await expect(own).toHaveCount(0)
  await goBack(page)
  // The form doesn't switch to another address by itself, but waits for the user to choose one.
  await expect(page.getByText('所选地址已删除，请重新选择')).toBeVisible()
  await address.tap()
  await page.locator('.address-row', { hasText: '康定路' }).tap()
  await expect(address).toContainText('康定路')
})
