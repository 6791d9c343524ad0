import { expect, test as base, type BrowserContext, type Locator, type Page, type Route } from '@playwright/test'
import { dayFromNow } from '../server/base/time.ts'
import { isHoliday } from '../server/seeds/holidays.ts'
import type { $vururada } from '../src/helpers/vururada.ts'
import type { BookingDraft } from '../src/types/booking.ts'
import type { Given } from '../src/types/given.ts'

/** Users of the stand-in server. The third is banned, the fourth has a shop. */
export const people = {
  xiaoman: { account: '13800138000', password: 'maomao2026' },
  chenmo: { account: '13900139000', password: 'wangwang2026' },
  zhouye: { account: '13700137000', password: 'miaomiao2026' },
  shentang: { account: '13600136000', password: 'tuantuan2026' },
}

/** Logs in without the login page, for tests about other subjects. */
export async function logIn(browser: Page | BrowserContext, person = people.xiaoman, deviceId = 'test') {
  const response = await browser.request.post('/api/v1/rededa/login/login', {
    data: { ...person, device: { deviceId, deviceBrand: 'Test', deviceModel: 'Phone' } },
  })
  const { data } = await response.json()
  await browser.addInitScript(
    ({ userinfo, statistics, deviceId, login }) => {
      // Embedded web pages don't need a login.
      if (self !== top || localStorage.getItem('accessToken') !== null) return
      // A user who has logged out since stays logged out.
      if (localStorage.getItem(login)) return
      localStorage.setItem(login, 'done')
      localStorage.setItem('deviceId', JSON.stringify(deviceId))
      localStorage.setItem('accessToken', JSON.stringify(userinfo.token))
      localStorage.setItem('vururada:user', JSON.stringify({ ...userinfo, isLogin: true }))
      localStorage.setItem('vururada:statis', JSON.stringify(statistics))
    },
    { ...data, deviceId, login: crypto.randomUUID() },
  )
}

/** Binds the official account, so that no page asks for it. */
export async function bindOfficialAccount(page: Page) {
  await page.goto('/')
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!))
  await page.request.post('/stand-in/official-account', { headers: { token } })
}

/** Runs a function in the page, with the app's `$vururada` object. */
export async function runInPage<T>(page: Page, step: string | ((helper: typeof $vururada) => T)): Promise<T> {
  await page.waitForFunction(() => '__vue_app__' in document.querySelector('#app')!)
  return page.evaluate(`(${step})(document.querySelector('#app').__vue_app__.config.globalProperties.$vururada)`)
}

/** A part of a record, with the fields that a test needs. */
type Part<T> = T extends readonly (infer Row)[]
  ? Part<Row>[]
  : T extends object
    ? { [Name in keyof T]?: Part<T[Name]> }
    : T

/** Opens an address with data that only the app's own pages can pass on, not links. */
export async function openWithData(page: Page, address: string, given: Part<Given>) {
  await page.goto('/')
  await runInPage(page, `({ to }) => to(${JSON.stringify(address)}, ${JSON.stringify(given)})`)
}

/** Two days of 上门喂猫, as its page hands them to the booking form. */
export const draft: Part<BookingDraft> = {
  goods_id: 1,
  sku_id: 101,
  spec_type: 1,
  yearcard: 0,
  category: 1101,
  number: 2,
  doorfrequencyNum: 1,
}

/** Returns the data that was passed to the top page. */
export const givenOf = (page: Page) => page.evaluate((): Given => history.state.pages.at(-1).given)

/** For `page.route`: the server gets the request, but the response gets lost. */
export const loseResponse = (route: Route) => route.fetch().then(() => route.abort())

/** Changes the responses of an endpoint, since other servers may omit fields that this one sends. */
export const changeResponse = (page: Page, call: string, change: (data: Record<string, unknown>) => unknown) =>
  page.route(`**/${call}*`, async (route) => {
    const response = await (await route.fetch()).json()
    await route.fulfill({ json: { ...response, data: change(response.data) } })
  })

/** Sets the `Date` header of all responses, from which the app gets the server's time. */
export const setServerTime = (page: Page, time: () => number) =>
  page.route('**/api/**', async (route) => {
    const response = await route.fetch()
    await route.fulfill({ response, headers: { ...response.headers(), date: new Date(time()).toUTCString() } })
  })

// Begins in two days, so that the days are still to come if a test runs over midnight.
const nonHolidays = Array.from({ length: 30 }, (_, at) => dayFromNow(at + 2)).filter((day) => !isHoliday(day))

/** Returns a future day that isn't a holiday, since holidays cost more. `at` counts such days from 0. */
export const nonHoliday = (at: number) => nonHolidays[at]!

/** Taps days of the current and the next month in the open calendar, whichever month it shows. */
export async function tapDays(page: Page, ...days: string[]) {
  for (const day of days) {
    const [, month = 0, date] = day.split('-').map(Number)
    const title = await page.locator('.van-calendar__header-subtitle-text').innerText()
    const shown = Number(/(\d+)月/.exec(title)?.[1])
    const turn = shown === (month % 12) + 1 ? '上个月' : '下个月'
    if (shown !== month) await page.getByRole('button', { name: turn }).tap()
    await page.getByRole('gridcell', { name: String(date), exact: true }).tap()
  }
}

/** Types a code on the keypad of the code page. */
export async function typeCode(page: Page, code: string) {
  for (const digit of code) await page.getByRole('button', { name: digit, exact: true }).tap()
}

/** Returns the SMS code that `ask` requests. */
export async function nextCode(page: Page, ask: () => Promise<void>) {
  const [answer] = await Promise.all([page.waitForResponse(/sms\/send/), ask()])
  const message = decodeURIComponent((await answer.headerValue('phone-message')) ?? '')
  return /\d{6}/.exec(message)?.[0] ?? ''
}

/** Registers a new number, starting at the login page. */
export async function register(page: Page, mobile: string) {
  await page.getByRole('button', { name: '其他方式登录' }).tap()
  await page.getByRole('checkbox', { name: '我已阅读' }).tap()
  await page.getByPlaceholder('请输入手机号').fill(mobile)
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await typeCode(page, await nextCode(page, () => page.getByRole('button', { name: '确定' }).tap()))
}

const onePixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAADElEQVR4nGP4PzMNAASZAf+cSItDAAAAAElFTkSuQmCC'

/** Returns a picture file for an upload. */
export const picture = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from(onePixel, 'base64') })

/** Swipes a row to the left, to show its buttons. */
export async function swipeLeft(row: Locator) {
  const { x, y, width } = (await row.boundingBox())!
  const touch = (clientX: number) => [{ identifier: 0, clientX, clientY: y + 20 }]
  await row.dispatchEvent('touchstart', { touches: touch(x + width - 80) })
  for (const by of [60, 120]) await row.dispatchEvent('touchmove', { touches: touch(x + width - 80 - by) })
  await row.dispatchEvent('touchend', { changedTouches: touch(x + width - 200) })
}

/** Collects the errors of a page: uncaught errors, unknown endpoints and missing pictures. */
export function collectErrors(page: Page): string[] {
  const faults: string[] = []
  page.on('pageerror', (error) => faults.push(String(error)))
  page.on('console', (message) => message.type() === 'error' && faults.push(message.text()))
  page.on('response', (response) => response.status() >= 400 && faults.push(`${response.status()} ${response.url()}`))
  return faults
}

/** Each test has its own server state, in which sitters, staff and sellers only act after `/stand-in/hurry`. */
export const test = base.extend<{ faults: string[] }>({
  context: async ({ context, baseURL }, use, info) => {
    await context.addCookies([{ name: 'world', value: `test-${info.testId}-${Date.now()}`, url: baseURL ?? '' }])
    await context.request.post('/stand-in/patience/4')
    await use(context)
    // A response that the test has delayed may still be pending.
    for (const routed of [context, ...context.pages()]) await routed.unrouteAll({ behavior: 'ignoreErrors' })
  },
  faults: ({ page }, use) => use(collectErrors(page)),
})

export { expect }
