/*
 * Checks that the app's own stack of pages and the browser's history agree, whichever of them
 * moves first. The tests open pages either by URL or by calling the app's navigation functions
 * through `runInPage`, then go back, forward or reload, and compare the address. Because the
 * address can change before a transition ends, `top` also waits until just one page is left in the
 * document. Later tests cover what has to survive a reload, and what must disappear after a
 * logout.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, openWithData, runInPage, test } from './world.ts'

const service = { name: '上门喂猫' }

/** Expects that only this page is visible. During a transition there are two. */
const top = (page: Page, path: string) =>
  expect
    .poll(() => page.locator('[data-path]').evaluateAll((pages) => pages.map((one) => one.getAttribute('data-path'))))
    .toEqual([path])

test('pages support back, forward and reload', async ({ page }) => {
  await page.goto('/')
  await page.getByLabel('消息').first().click()
  await expect(page).toHaveURL('/pages/notice/tvm-notice')
  // The reload discards the memory of the document, so going back must restore the home page
  // without it.
  await page.reload()
  await page.goBack()
  await expect(page).toHaveURL('/pages/index')
  await expect(page.getByText(service.name).first()).toBeVisible()
  await page.goForward()
  await expect(page).toHaveURL('/pages/notice/tvm-notice')
})

test('the back button of a directly opened page leads to the home page', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/currency')
  await page.getByLabel('返回').click()
  await expect(page).toHaveURL('/pages/index')

  await page.goto('/pages/user/setting/about')
  // The relative path is resolved against the current page: `./security` on
  // `/pages/user/setting/about` gives `/pages/user/setting/security`.
  await runInPage(page, ({ to }) => to('./security'))
  await expect(page).toHaveURL('/pages/user/setting/security')
  // The browser's history menu can go back several pages at once.
  await page.evaluate(() => history.go(-2))
  await expect(page).toHaveURL('/pages/index')
  await top(page, 'pages/index')
})

test('the back key leads from a directly opened page to the home page, and then to the previous site', async ({
  page,
}) => {
  // This gives the history an entry from before the app, on which the last step back can land.
  await page.goto('about:blank')
  await page.goto('/pages/user/help')
  await runInPage(page, ({ to }) => to('/pages/article/list'))
  await expect(page).toHaveURL('/pages/article/list')
  await page.getByRole('heading').first().tap()
  await page.reload()
  // The home page was never opened in this test, so the app itself has to provide it between the
  // help page and the previous site.
  for (const below of ['/pages/user/help', '/pages/index', 'about:blank']) {
    await page.goBack()
    await expect(page).toHaveURL(below)
  }
})

test('the back key closes an open dialog before it leaves the page', async ({ page }) => {
  await page.goto('/')
  await runInPage(page, ({ to }) => {
    void to('/pages/user/help')
    void to('/pages/page/applink')
  })
  await expect(page).toHaveURL('/pages/page/applink')
  // `void` drops the returned promise, so that the call doesn't wait for an answer to the dialog.
  await runInPage(page, ({ isauthentication }) => void isauthentication())
  await expect(page.getByRole('dialog')).toBeVisible()
  // Two steps back would reach the home page if no dialog were open. The dialog uses up the whole
  // jump, and the next single step leads to the help page as usual.
  await page.evaluate(() => history.go(-2))
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveURL('/pages/page/applink')
  await page.goBack()
  await expect(page).toHaveURL('/pages/user/help')
  await top(page, 'pages/user/help')
})

test('the back key cancels a dialog, and a double tap opens it only once', async ({ page }) => {
  await page.goto('/pages/user/help')
  // Both calls run before the page can react to either. The result is awaited only after the step
  // back, because the promises settle when the dialog is closed. With two dialogs, the button
  // below would match twice and the check would fail.
  const asked = runInPage(page, ({ toCourier }) => Promise.all([toCourier('/pages/mine'), toCourier('/pages/mine')]))
  await expect(page.getByRole('button', { name: '应用商城' })).toBeVisible()
  await page.goBack()
  await asked
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveURL('/pages/user/help')
})

test('the browser history stays correct if pages open and close in quick succession', async ({ page }) => {
  await page.goto('/')
  // None of the calls is awaited, so each starts while the earlier ones may still be changing the
  // history. `back(2)` removes the first two pages, and `redirectto` replaces the list of step 2.
  // What remains is help with step 1, applink with step 2 and the list with step 3, which the
  // steps back confirm from the top down.
  await runInPage(page, ({ to, back, on, redirectto }) => {
    to('/pages/article/list')
    to('/pages/page/applink')
    back(2)
    on('/pages/user/help?step=1')
    to('/pages/article/list?step=2')
    redirectto('/pages/page/applink?step=2')
    to('/pages/article/list?step=3')
  })
  await expect(page).toHaveURL('/pages/article/list?step=3')
  await page.goBack()
  await expect(page).toHaveURL('/pages/page/applink?step=2')
  await top(page, 'pages/page/applink')
  await page.reload()
  await page.goBack()
  await expect(page).toHaveURL('/pages/user/help?step=1')
  await top(page, 'pages/user/help')
})

test('a long list keeps its scroll position', async ({ page }) => {
  await page.goto('/pages/petservices/product/comment?id=1')
  const rows = page.locator('.review-row')
  // The loop scrolls to the rows with index 9, 19 and 29, each near the end of what is loaded, and
  // waits for more rows before it goes on. Afterwards there are at least 31, so index 25 exists.
  for (const count of [11, 21, 31]) {
    await rows.nth(count - 2).scrollIntoViewIfNeeded()
    await expect.poll(() => rows.count()).toBeGreaterThanOrEqual(count)
  }
  const row = rows.nth(25)
  // Waits until the row has stopped moving.
  await row.tap({ trial: true })
  // The box is measured from the viewport, so an equal box after the return means an equal scroll
  // position. The comparison is polled because the page may need a moment to settle.
  const place = await row.boundingBox()
  await runInPage(page, ({ to }) => void to('/pages/user/help'))
  await expect(row).toBeHidden()
  await page.goBack()
  await expect.poll(() => row.boundingBox()).toEqual(place)
})

test('a search text that is too long for a URL survives a reload', async ({ page }) => {
  await page.goto('/')
  await runInPage(page, ({ to }) =>
    to(`/pages/petservices/product/list?search=${encodeURIComponent('猫'.repeat(3000))}`),
  )
  await expect(page).toHaveURL('/pages/petservices/product/list')
  // The browser requests the short address without the search text, so the server can answer
  // normally.
  expect((await page.reload())?.status()).toBe(200)
  await top(page, 'pages/petservices/product/list')
  // The full URL is kept in the history state, where index 1 is the page above the home page. Each
  // `猫` takes 9 characters when encoded, so 3000 of them make 27,000, and a shortened text would
  // fail this check.
  expect(await page.evaluate(() => history.state.pages[1].url.length)).toBeGreaterThan(20_000)
})

test('after a reload, a page still gets the result of the page above, and keeps its input', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/money/withdraw')
  await page.getByRole('textbox').fill('12')
  await page.getByRole('button', { name: /支付宝账户/ }).tap()
  await expect(page).toHaveURL('/pages/user/bank/bank?choice=1')
  // Reloading here also discards the form below, so both its amount and the way to receive the
  // chosen account must be restored from stored state.
  await page.reload()
  await page.getByRole('button', { name: /招商银行/ }).tap()
  await expect(page).toHaveURL('/pages/user/money/withdraw')
  await expect(page.getByRole('button', { name: /招商银行 尾号/ })).toBeVisible()
  await expect(page.getByRole('textbox')).toHaveValue('12')
})

test('after a logout in another window, the back key doesn’t show the user’s data', async ({ context, page }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/setting')
  const other = await context.newPage()
  await other.goto('/pages/user/bank/bank')
  await other.getByRole('button', { name: /招商银行/ }).tap()
  await expect(other.getByText('6225 8800 2026 0520')).toBeVisible()
  await runInPage(other, ({ to }) => to('/pages/user/help'))
  await expect(other).toHaveURL('/pages/user/help')

  // The listener is set up before the tap, since the other window may reload before the tap has
  // returned.
  const restarted = other.waitForEvent('load')
  await page.getByRole('button', { name: '退出登录' }).tap()
  await restarted
  await top(other, 'pages/user/help')
  await other.goBack()
  await expect(other).toHaveURL(/bank\/details/)
  await expect(other.getByText('去登录')).toBeVisible()
})

test('data that was passed to a page isn’t shown to another user', async ({ page }) => {
  await logIn(page)
  const bill = { type: 'sys', memo: '猫咪手术', money: '-880.00', service_ids: '' } as const
  // The address doesn't contain the bill, so the reload below shows that it is stored outside the
  // URL.
  await openWithData(page, '/pages/user/money/details', { bill })
  await expect(page.getByText('猫咪手术')).toBeVisible()
  await expect(page).toHaveURL('/pages/user/money/details')
  await page.reload()
  await expect(page.getByText('猫咪手术')).toBeVisible()

  await page.goto('/pages/user/setting/setting')
  await page.getByRole('button', { name: '退出登录' }).tap()
  await top(page, 'pages/index')
  // `waitForEvent` comes first in the array, so the load can't be missed. The step back must load
  // the document anew, which also drops whatever the old one had in memory.
  await Promise.all([page.waitForEvent('load'), page.goBack()])
  await expect(page).toHaveURL('/pages/index')
  await expect(page.getByText('猫咪手术')).toHaveCount(0)
})

test('another app can open a page of this app', async ({ page }) => {
  // The target has a query of its own. Encoding the whole JSON keeps its special characters from
  // being read as part of the outer URL.
  const words = JSON.stringify({ isapp: 1, path: '/pages/user/help?from=courier' })
  await page.goto(`/#launch=${encodeURIComponent(words)}`)
  await expect(page).toHaveURL('/pages/user/help?from=courier')
  await page.goBack()
  await top(page, 'pages/index')
})

test('URLs open their page in any notation, and invalid ones are refused', async ({ page }) => {
  await page.goto('/pages/user/help/')
  await top(page, 'pages/user/help')
  // `%2F` is an encoded slash, so the path only matches a page after decoding.
  await page.goto('/pages/user%2Fhelp?from=%E5%BE%AE')
  await top(page, 'pages/user/help')

  // Each URL fails for a different reason: no such page, no host, a foreign origin although the
  // path exists, a broken percent sign, and a scheme that would run script. `to` reports a refusal
  // as `false` and leaves the current page open.
  const opened = await runInPage(page, ({ to }) =>
    ['/pages/product/goods?id=1', 'http://', 'https://example.com/pages/index', '/%', 'javascript:alert(1)'].map(
      (url) => to(url),
    ),
  )
  expect(opened).toEqual([false, false, false, false, false])
  await top(page, 'pages/user/help')

  await page.goto('/pages/product/goods')
  await expect(page).toHaveURL('/pages/index')
})
