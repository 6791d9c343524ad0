import { readdirSync, readFileSync } from 'node:fs'
import type { BrowserContext, CDPSession, Page } from '@playwright/test'
import { pageTable } from '../src/page-table.ts'
import { expect, logIn, test, collectErrors } from './world.ts'

/** Responses of the server to all requests, and the texts that the user should see then. */
const serverStates = [
  { server: 'a working server' },
  { server: 'a busy server', answer: { code: 0, msg: '服务繁忙', data: null }, errorText: '服务繁忙' },
  { server: 'a server without data', answer: { code: 1, msg: 'ok', data: null }, errorText: '出了点问题' },
]

/** These two pages are empty on purpose. */
const empty = /realname\/(auth_wx|shot)$/
const paths = [...pageTable.keys()].filter((path) => !empty.test(path))

/** Number of pages per test, and number of tabs that load them in parallel. */
const PAGES_PER_TEST = 30
const TABS_PER_TEST = 3

/** Returns whether a page has a text, a map or a document between its bars. Toasts and loading texts don't count. */
function hasContent() {
  const BAR_HEIGHT = 60
  if (document.querySelector('.leaflet-container, .certificate img')) return true
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
  while (texts.nextNode()) {
    const { currentNode: text } = texts
    if (!text.textContent?.trim() || text.parentElement?.closest('[role="status"]')) continue
    const range = document.createRange()
    range.selectNode(text)
    const { left, right, top, bottom } = range.getBoundingClientRect()
    if (right > Math.max(left, 0) && left < innerWidth && top > BAR_HEIGHT && bottom < innerHeight - BAR_HEIGHT)
      return true
  }
  return false
}

/** Returns where and how far a finger can scroll the largest scrollable element. */
function findScrollable() {
  const [largest] = [...document.querySelectorAll('.page *')]
    .filter((box) => box.scrollHeight > box.clientHeight + 1)
    .filter((box) => box.matches('.page-scroll') || /auto|scroll/.test(getComputedStyle(box).overflowY))
    .map((box) => {
      const { x, y, width, height } = box.getBoundingClientRect()
      return { box, size: width * height, x: x + width / 2, y: y + height / 2 }
    })
    .sort((one, other) => other.size - one.size)
  if (!largest) return undefined
  const { box, x, y } = largest
  box.addEventListener('scroll', () => Object.assign(window, { hasMoved: true }), { once: true })
  // A chat starts at its end, and scrolls in the other direction.
  const isAtEnd = box.scrollTop !== 0 || getComputedStyle(box).flexDirection === 'column-reverse'
  return { x, y, by: isAtEnd ? 100 : -100 }
}

/** Expects that a page longer than the screen can be scrolled with a finger, unless a dialog is open. */
async function expectToScroll(page: Page, finger: CDPSession) {
  const scrollable = await page.evaluate(findScrollable)
  if (!scrollable) return
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints })
  const { x, y, by } = scrollable
  await touch('touchStart', { x, y })
  for (const part of [0.3, 0.6, 1]) await touch('touchMove', { x, y: y + by * part })
  await touch('touchEnd')
  const question = page.getByRole('dialog').filter({ visible: true })
  await expect.poll(async () => (await page.evaluate('window.hasMoved')) || question.count()).toBeTruthy()
}

async function openPages(context: BrowserContext, todo: string[], errorText?: string) {
  const page = await context.newPage()
  const faults = collectErrors(page)
  const finger = await context.newCDPSession(page)
  for (let path = todo.shift(); path; path = todo.shift()) {
    await page.goto(`/${path}?id=1`)
    // Sometimes the browser never reports an embedded frame as idle.
    await page.waitForLoadState('networkidle', { timeout: 20_000 }).catch(() => undefined)
    // The last frame is the page itself, or an embedded frame, which may load later.
    const isFilled = async () => {
      const frame = page.frames().at(-1)!
      return frame.evaluate(hasContent).catch(() => false)
    }
    const filled = expect.poll(isFilled).toBe(true)
    await filled.catch(() => faults.push('blank'))
    if (!errorText) await expectToScroll(page, finger).catch(() => faults.push('stuck below a finger'))
    const times = errorText ? await page.getByText(errorText).filter({ visible: true }).count() : 0
    if (times > 1) faults.push(`${times} error messages`)
    if (!(await page.evaluate(() => localStorage.getItem('accessToken')))) faults.push('logged out')
    expect.soft(faults.splice(0), path).toEqual([])
  }
}

for (const { server, answer, errorText } of serverStates) {
  // Sample pages send no requests, except for those in `shopgoods`.
  const sendsRequests = (path: string) => !pageTable.get(path)!.isSample || path.startsWith('pages/shopgoods/')
  const asking = answer ? paths.filter(sendsRequests) : paths
  for (let first = 0; first < asking.length; first += PAGES_PER_TEST) {
    const group = asking.slice(first, first + PAGES_PER_TEST)
    test(`${group[0]} and ${group.length - 1} more pages open with ${server}`, async ({ context }) => {
      test.slow()
      await context.grantPermissions(['geolocation'])
      await context.setGeolocation({ longitude: 121.47, latitude: 31.23 })
      await logIn(context)
      // The page creates the responses itself, since Playwright's routes disable the cache and double the time.
      await context.addInitScript((body) => {
        const { fetch } = window
        if (body)
          window.fetch = async (url, init) => (/\/api\//.test(String(url)) ? Response.json(body) : fetch(url, init))
      }, answer)
      const todo = [...group]
      await Promise.all(Array.from({ length: TABS_PER_TEST }, () => openPages(context, todo, errorText)))
    })
  }
}

/** Names of all query parameters that pages read, and others that a link might try. */
const queryTypes = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.vue') || file.endsWith('.ts'))
  .flatMap((file) => readFileSync(`src/${file}`, 'utf8').match(/usePage<[^(]+/g) ?? [])
const names = new Set([
  ...queryTypes.flatMap((query) => query.match(/\w+(?=\??:)/g) ?? []),
  ...'data list obj goods url msg title name text image price money mobile event code'.split(' '),
])
// Links may contain names, titles and texts to search for.
for (const name of ['id', 'search', 'keyword', 'title', 'name', 'category_name', 'nickName', 'addpet'])
  names.delete(name)

const FALSE_TEXT = '恭喜中奖88888'
const fields = 'title name nickname text content msg memo label url price money mobile cardCode address'.split(' ')
const record = { id: 1, ...Object.fromEntries(fields.map((field) => [field, FALSE_TEXT])) }
const records = new Set(['data', 'list', 'obj', 'goods'])
const falseQuery = new URLSearchParams(
  [...names].map((name) => [name, records.has(name) ? ` ${JSON.stringify(record)}` : FALSE_TEXT]),
)

for (let first = 0; first < paths.length; first += PAGES_PER_TEST) {
  const group = paths.slice(first, first + PAGES_PER_TEST)
  test(`texts in a link don’t appear as the platform’s own on ${group[0]} and ${group.length - 1} more pages`, async ({
    context,
  }) => {
    test.slow()
    await logIn(context)
    const todo = [...group]
    const acceptedBy: string[] = []
    context.on('response', async (response) => {
      const isLookup = /generatescheme|getComplaintList/.test(response.url())
      if (isLookup || !response.request().postData()?.includes(FALSE_TEXT)) return
      const { code } = (await response.json().catch(() => ({}))) as { code?: number }
      if (code === 1) acceptedBy.push(response.url())
    })
    const openOne = async () => {
      const page = await context.newPage()
      for (let path = todo.shift(); path; path = todo.shift()) {
        await page.goto(`/${path}?id=1&${falseQuery}`)
        await page.waitForLoadState('networkidle', { timeout: 20_000 }).catch(() => undefined)
        const seen = [await page.locator('body').innerText()]
        const main = page.locator('.van-button--primary').filter({ visible: true }).last()
        if (await main.count()) await main.click({ timeout: 1000 }).catch(() => undefined)
        await page.waitForLoadState('networkidle', { timeout: 20_000 }).catch(() => undefined)
        seen.push(await page.locator('body').innerText())
        const shownTexts = seen
          .join('\n')
          .split('\n')
          .filter((line) => line.includes(FALSE_TEXT))
        const codes = await page.getByAltText('付款二维码').count()
        expect.soft([...shownTexts, ...acceptedBy.splice(0), ...(codes ? ['a code to pay'] : [])], path).toEqual([])
      }
    }
    await Promise.all(Array.from({ length: TABS_PER_TEST }, openOne))
  })
}
