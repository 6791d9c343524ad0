/*
 * Checks that the app can be used without touch or mouse. The helper tabTo presses Tab until a
 * control has the focus, and press adds a check of the visible focus and the key itself. The tests
 * chain these calls, so every step also proves that the next control can be reached from where the
 * last one left the focus. They cover a whole booking, two calendars, scrolling and the cascading
 * choice of a region.
 */
import type { Locator, Page } from '@playwright/test'
import { changeResponse, expect, logIn, test } from './world.ts'

test.use({ permissions: ['geolocation'], geolocation: { longitude: 121.437, latitude: 31.188 } })

/** Presses Tab until the control has the focus. */
async function tabTo(page: Page, control: Locator) {
  await expect(control).toBeVisible()
  const isThere = () => control.evaluate((element) => element === document.activeElement)
  // Looks before each key, so a control that already has the focus costs no Tab. After 60 stops
  // the loop gives up, and the check below fails the test instead of running forever.
  for (let stops = 0; stops < 60 && !(await isThere()); stops++) await page.keyboard.press('Tab')
  await expect(control).toBeFocused()
}

async function press(page: Page, control: Locator, key = 'Enter') {
  await tabTo(page, control)
  // The focus is visible.
  await expect(control).not.toHaveCSS('outline-style', 'none')
  // The outline is checked before the key is pressed, because the key may close or replace the
  // control.
  await page.keyboard.press(key)
}

test('a visit is booked and paid with the keyboard alone', async ({ page }) => {
  await logIn(page)
  await page.goto('/')
  const button = (name: string | RegExp) => page.getByRole('button', { name })
  // Only the visible panel counts, as closed ones can remain in the document with buttons of the
  // same name.
  const panel = page.locator('.popup-panel:visible')
  const inPanel = (name: string) => panel.getByRole('button', { name })
  await press(page, button(/^上门喂猫/))
  await press(page, button('立即预约'))
  for (const name of ['1', '45分钟']) await press(page, panel.getByRole('radio', { name }), 'Space')
  await press(page, inPanel('立即预约'))

  await press(page, button(/天平路/))
  await press(page, button(/万和/))
  await press(page, page.getByRole('checkbox', { name: /豆包/ }), 'Space')
  await press(page, button('上门日期'))
  // All days of the next month lie in the future, so the days used below can be chosen whatever
  // today's date is.
  await press(page, inPanel('下个月'))
  // The arrows move through the grid: down one week from 1 to 8, then right to 9. Enter chooses
  // that day, which is why the button later shows -09.
  await press(page, panel.getByRole('gridcell', { name: '1', exact: true }), 'ArrowDown')
  await page.keyboard.press('ArrowRight')
  await page.keyboard.press('Enter')
  await press(page, inPanel('确定'))
  // The panel returns the focus to the button that has opened it.
  await expect(button('上门日期')).toBeFocused()
  await expect(button('上门日期')).toContainText('-09')
  await press(page, button('期望上门时段'))
  // The arrow moves on from the option for any time to the first slot, 06:00-08:00, without a
  // separate key to choose it.
  await press(page, inPanel('以下时间都可以'), 'ArrowDown')
  await press(page, inPanel('确认'))
  await expect(button('期望上门时段')).toContainText('06:00-08:00')
  await press(page, button('服务备注'))
  // Only the focus is needed here. The press helper would also send a key to the field.
  await tabTo(page, page.getByPlaceholder('请输入门锁密码、存放位置等信息'))
  await page.keyboard.type('4711')
  await press(page, button('确认提交'))
  await expect(button('服务备注')).toContainText('已填写')
  await press(page, page.getByRole('checkbox', { name: '我已阅读' }), 'Space')
  await press(page, button('去支付'))

  await press(page, page.getByRole('radio', { name: '微信' }), 'Space')
  await press(page, button('确认支付'))
  await press(page, button('确认付款'))
  await expect(page).toHaveURL(/page\/success/)
})

test('birthdays and missed sign-ins can be chosen with the keyboard', async ({ page }) => {
  await logIn(page)
  const first = page.getByRole('gridcell', { name: '1', exact: true })
  // Keeps the first eight characters, year and month with their hyphens, and appends 15. So today
  // is always the 15th and the 16th can't be chosen yet. The change must be set up before the page
  // asks for its data.
  await changeResponse(page, 'signin/getSignin', (data) => ({ ...data, date: `${String(data.date).slice(0, 8)}15` }))
  await page.goto('/pages/user/signin/signin')
  await expect(page.getByRole('gridcell', { name: '16', exact: true })).toBeDisabled()
  await press(page, page.getByRole('button', { name: '上个月' }))
  await press(page, first, 'Space')
  await expect(page.getByRole('dialog')).toContainText(/补签日期：\d{4}-\d\d-01/)

  await page.goto('/pages/user/pet/addpet')
  const birthday = page.getByRole('button', { name: '出生日期' })
  await press(page, birthday)
  // One step back from the current year, so the check below expects this year minus one.
  await press(page, page.getByRole('button', { name: '上一年' }))
  await press(page, first)
  await expect(birthday).toContainText(`${new Date().getFullYear() - 1}-`)
})

test('a page without controls can be scrolled with the keyboard', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/signin/rank')
  const main = page.getByRole('main')
  await expect(main).toContainText('积分')
  await tabTo(page, main)
  await page.keyboard.press('End')
  // Polled because the scrolling may still be under way after the key.
  await expect.poll(() => main.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(0)
})

test('a region can be chosen with the keyboard', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/address/addressManage?type=newadd')
  const region = page.getByRole('button', { name: '所在地区' })
  await press(page, region)
  // Firefox focuses scrollable elements before their content.
  await page.locator('.van-cascader__options').evaluate((box) => {
    // With -1 the box can be focused by script but is no longer a Tab stop. The next Tab therefore
    // goes to the first option in any browser.
    box.tabIndex = -1
    box.focus()
  })
  await page.keyboard.press('Tab')
  await expect(page.getByRole('button', { name: '北京市' })).toBeFocused()
  await press(page, page.getByRole('button', { name: '天津市' }))
  // Tianjin is both a province and its only city here, so it is chosen twice. Each choice must
  // move the focus into the next column by itself, and last() picks the newer of two equal names.
  for (const name of ['天津市', '和平区']) {
    await expect(page.getByRole('button', { name }).last()).toBeFocused()
    await page.keyboard.press('Enter')
  }
  await expect(region).toBeFocused()
  await expect(region).toContainText('和平区')
})
