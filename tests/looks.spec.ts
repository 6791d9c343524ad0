/*
 * Measures rendered pages in the browser: contrast, text size, tap targets, layout shifts,
 * keyboard focus and the loading of hidden tabs. Styles, boxes and overflow are read by functions
 * that run inside the page, and the results are compared here in the test process. Such a reading
 * is taken once and isn't retried, so the tests first wait with a retrying `expect` until the
 * element is there. Network answers are delayed or replaced where a test depends on what happens
 * while a page is still loading.
 */
import { expect, bindOfficialAccount, logIn, test } from './world.ts'
import type { Page } from '@playwright/test'

/** Returns the contrast between an element's text and its background. */
const contrast = (page: Page, selector: string) =>
  page.locator(selector).evaluate((element) => {
    // The canvas turns whatever notation the computed style uses into plain bytes. Both colours
    // have to be opaque: a fully transparent background would leave the pixel of the text colour
    // in place, and the ratio would come out as 1.
    const canvas = document.createElement('canvas').getContext('2d')!
    const light = (colour: string) => {
      canvas.fillStyle = colour
      canvas.fillRect(0, 0, 1, 1)
      // The pixel has four bytes, of which alpha is ignored. Each byte becomes linear light by the
      // sRGB curve; 3294.6 is 255 × 12.92, which covers the straight part of the curve for dark
      // values.
      const [red = 0, green = 0, blue = 0] = [...canvas.getImageData(0, 0, 1, 1).data].map((value) =>
        value <= 10 ? value / 3294.6 : ((value / 255 + 0.055) / 1.055) ** 2.4,
      )
      // Adding 0.05 here keeps the ratio a plain division that can't divide by zero. Black on
      // white gives 1.05 / 0.05 = 21.
      return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05
    }
    const { color, backgroundColor } = getComputedStyle(element)
    // Sorting makes the result independent of which colour is lighter, so it is never below 1.
    const [low = 0, high = 0] = [light(color), light(backgroundColor)].sort((one, other) => one - other)
    return high / low
  })

test('texts have enough contrast with any theme colour', async ({ page }) => {
  await page.goto('/')
  await expect(page.locator('.service-row em').first()).toBeVisible()
  // The list ends with white as the hardest case: if the styles put white text on the theme colour
  // unchanged, the ratio would be 1. The page has to derive a darker shade from `--theme` to reach
  // 4.5.
  for (const colour of ['#f07c82', '#ffe57f', '#3fae6b', '#1b3f8b', '#ff00ff', '#00ffff', '#ffffff']) {
    await page.evaluate((theme) => document.documentElement.style.setProperty('--theme', theme), colour)
    // `nth=0` is needed because `evaluate` throws when a selector matches several elements. The
    // second argument names the colour in the failure message.
    expect(await contrast(page, '.service-row em >> nth=0'), `white on ${colour}`).toBeGreaterThanOrEqual(4.5)
    expect(await contrast(page, '.home-locate'), `${colour} on its soft shade`).toBeGreaterThanOrEqual(4.5)
  }
})

test('white titles have enough contrast with the header colours of their pages', async ({ page }) => {
  await logIn(page)
  for (const path of ['/pages/user/money/money', '/pages/questionnaire/index/accomplish']) {
    await page.goto(path)
    await expect(page.locator('.system-bar h1')).toBeVisible()
    expect(await contrast(page, '.system-bar'), path).toBeGreaterThanOrEqual(4.5)
  }
})

test('a toast is announced by screen readers, and doesn’t block taps', async ({ page }) => {
  await page.goto('/pages/user/setting/about')
  await page.getByRole('button', { name: '去评分' }).tap()
  const toast = page.getByRole('status').getByText('暂未上架应用商店')
  await expect(toast).toBeVisible()
  // A tap on the toast reaches the page below.
  const box = (await toast.boundingBox())!
  // `boundingBox` and `elementFromPoint` both count from the corner of the viewport, so the centre
  // can be passed on as it is: a box at x = 95 that is 200 wide gives 195. An element with
  // `pointer-events: none` is skipped there, as it is for a real tap.
  const under = await page.evaluate(
    ([x = 0, y = 0]) => document.elementFromPoint(x, y)?.closest('.page') !== null,
    [box.x + box.width / 2, box.y + box.height / 2],
  )
  expect(under).toBe(true)
})

test('settings and dialogs can be used with the keyboard', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/currency')
  const rotation = page.getByRole('switch', { name: '开启屏幕旋转' })
  // `press` focuses the switch before it sends the key. One press has to turn the rotation off, so
  // the test relies on a switch that starts turned on.
  await rotation.press('Space')
  await expect(rotation).toHaveAttribute('aria-checked', 'false')

  await page.goto('/pages/user/setting/setting')
  const entry = page.getByRole('button', { name: '清除缓存' })
  await entry.press('Enter')
  const question = page.getByRole('dialog')
  await expect(question).toBeVisible()
  // The focus stays inside the dialog.
  for (const name of ['取消', '确定', '取消']) {
    // With two buttons in the dialog, the third Tab is the one that matters: it has to wrap from
    // the last button to the first instead of leaving for the page behind.
    await page.keyboard.press('Tab')
    await expect(question.getByRole('button', { name })).toBeFocused()
  }
  await page.keyboard.press('Escape')
  // Escape may close the dialog, but must not leave the page as well. The focus goes back to the
  // button that opened the dialog, so that keyboard users don't start again from the top.
  await expect(question).toBeHidden()
  await expect(entry).toBeFocused()
  await expect(page).toHaveURL('/pages/user/setting/setting')
})

test('a list only loads further pages while its tab is open', async ({ page }) => {
  await logIn(page)
  const asked: number[] = []
  let answer = () => {}
  // The executor runs at once, so `answer` is the real resolver before any request comes in.
  // Calling it releases the waiting request, and later ones no longer wait.
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route(/getfollow\?.*courierorder/, async (route) => {
    const current_page = Number(new URL(route.request().url()).searchParams.get('page'))
    // The page number is noted before the wait, so `asked` also contains requests that are still
    // unanswered.
    asked.push(current_page)
    await held
    const row = {
      id: current_page,
      goods_id: 1,
      followArr: { title: `第${current_page}页`, status: 1, goods_price_min: 1 },
    }
    // One row per page is too short to fill the screen, so an open list goes on asking until it
    // reaches `last_page`, which is 3.
    await route.fulfill({ json: { code: 1, msg: 'ok', data: { data: [row], total: 3, current_page, last_page: 3 } } })
  })
  await page.goto('/pages/user/tvm-collect')
  await page.getByRole('tab', { name: '伴宠师服务' }).tap()
  await expect.poll(() => asked).toEqual([1])
  // Otherwise the Tab key would scroll to the hidden tab.
  await expect(page.locator('.van-tab__panel-wrapper').first()).toHaveJSProperty('inert', true)
  await page.getByRole('tab', { name: '商品收藏' }).tap()
  // A ratio of 1 means that the whole button is in view, so the change of tabs has finished before
  // the answer arrives for the hidden list.
  await expect(page.getByRole('button', { name: /上门喂猫/ })).toBeInViewport({ ratio: 1 })
  answer()
  await expect(page.getByText('第1页')).toBeAttached()
  // The absence of a request can't be waited for. The pause gives a hidden list the time to ask
  // for page 2 by mistake.
  await page.waitForTimeout(500)
  expect(asked).toEqual([1])
  await page.getByRole('tab', { name: '伴宠师服务' }).tap()
  // Back in view, the list continues with pages 2 and 3, and doesn't ask for page 1 again.
  await expect.poll(() => asked).toEqual([1, 2, 3])
})

test('texts follow the font size of the browser', async ({ page }) => {
  await page.goto('/pages/service/bookservices')
  const growth = await page.getByRole('button', { name: '上门喂养' }).evaluate((element) => {
    // Reading the computed style makes the browser apply pending style changes, so the second call
    // sees the new size without waiting.
    const size = () => parseFloat(getComputedStyle(element).fontSize)
    const before = size()
    document.documentElement.style.fontSize = '150%'
    return size() / before
  })
  // A size in pixels would give 1, and one that follows the root fully gives 1.5, such as 14px to
  // 21px. The limit leaves room for sizes that grow a little less.
  expect(growth).toBeGreaterThan(1.3)
})

test('texts of twice the size fit into buttons, tabs and tiles', async ({ page }) => {
  await logIn(page)
  const cases = [
    ['/pages/apps/groups/goods?id=3', '.purchase-button'],
    ['/pages/petservices/product/list', '.goods-list nav .tap'],
    ['/pages/service/bookservices', '.service-foot'],
    ['/pages/service/bookservices', '.service-row strong'],
    ['/pages/user/coupon/tvm-list', '.coupon-face strong'],
    ['/pages/user/signin/addorder?id=5', '.booking-address strong'],
    ['/pages/petservices/product/goods?id=1', '.action-row .van-button'],
    ['/pages/user/feedback/feedback', '.add-image-more'],
    ['/pages/service/dtdservices', '.service-chooser li span'],
    ['/pages/user/address/address', '.address-who'],
    ['/pages/petservices/product/check_hall', '.place-mark'],
  ] as const
  for (const [address, part] of cases) {
    await page.goto(address)
    // The size is set after the navigation because it is an inline style of the document, which
    // `goto` replaces.
    await page.evaluate(() => (document.documentElement.style.fontSize = '200%'))
    // `evaluateAll` doesn't wait and accepts an empty list, so without this line a selector that
    // matches nothing would pass.
    await expect(page.locator(part).first()).toBeVisible()
    const overflowing = await page.locator(part).evaluateAll((boxes) =>
      boxes.flatMap((box) => {
        // Both heights are rounded to whole pixels, hence the tolerance of 1: content of 41 in a
        // box of 40 passes, 42 is reported. The texts are collected so that a failure shows which
        // boxes are too small.
        const isHigh = box.scrollHeight > box.clientHeight + 1
        return isHigh || box.scrollWidth > box.clientWidth + 1 ? box.textContent.trim() : []
      }),
    )
    expect(overflowing, address).toEqual([])
  }
})

test('stepper buttons are large enough to tap, and text fields show no focus ring after a tap', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/product/goods?id=1')
  await page.getByRole('button', { name: '立即预约' }).tap()
  const pets = page.getByRole('spinbutton', { name: '宠物数量' })
  await pets.tap()
  // A field without focus has no ring either, so the next check means something only after this
  // one. Browsers treat a focused text field as `:focus-visible` even after a tap, so the ring
  // doesn't go away by itself.
  await expect(pets).toBeFocused()
  await expect(pets).toHaveCSS('outline-style', 'none')
  const more = page.getByRole('button', { name: '增加宠物数量' })
  const { width, height } = (await more.boundingBox())!
  // The smaller side counts: a button of 60 by 30 would fail.
  expect(Math.min(width, height)).toBeGreaterThanOrEqual(44)

  await page.goto('/pages/apps/find/user/add?type=want')
  const text = page.locator('[contenteditable]')
  await text.tap()
  await expect(text).toHaveCSS('outline-style', 'none')
})

test('a new page gets the focus, which returns to the previous element on the way back', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/setting')
  const entry = page.getByRole('button', { name: '隐私' })
  // `press` focuses the entry first, which makes it the element that has to regain the focus after
  // going back.
  await entry.press('Enter')
  await expect(page.getByRole('main', { name: '隐私' })).toBeFocused()
  await page.goBack()
  await expect(entry).toBeFocused()

  // The filter panel is created when it opens for the first time.
  await page.goto('/pages/petservices/product/list')
  const filter = page.getByRole('button', { name: '筛选' })
  await filter.press('Enter')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).press('Enter')
  await expect(filter).toBeFocused()
})

test('the message centre doesn’t shift while it loads slowly', async ({ page }) => {
  await logIn(page)
  await bindOfficialAccount(page)
  // A delay of 400 ms for each API request keeps the page in its loading state long enough for
  // late content to push other content around.
  await page.route('**/api/**', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 400))
    await route.continue()
  })
  // The script has to be registered before `goto`, since it runs ahead of the page's own scripts
  // in each new document.
  await page.addInitScript(() => {
    const shifts = { sum: 0 }
    new PerformanceObserver((list) => {
      for (const shift of list.getEntries() as (PerformanceEntry & { value: number })[]) shifts.sum += shift.value
    }).observe({ type: 'layout-shift', buffered: true })
    // The window holds the same object that the observer adds to, so a later read gets the current
    // sum. Shifts add up: 0.02 and 0.04 make 0.06 and fail.
    Object.assign(window, { shifts })
  })
  await page.goto('/pages/notice/tvm-notice')
  await expect(page.locator('.sessions')).toBeVisible()
  await expect(page.getByText('微信通知')).toBeHidden()
  expect(await page.evaluate(() => (window as unknown as { shifts: { sum: number } }).shifts.sum)).toBeLessThan(0.05)
})
