import { setTimeout } from 'node:timers/promises'
import { gzipSync } from 'node:zlib'
import type { Page, Request } from '@playwright/test'
import { changeResponse, expect, logIn, runInPage, test } from './world.ts'

test('the home page needs little JavaScript for its first paint', async ({ page }) => {
  const scripts: Promise<{ size: number; url: string }>[] = []
  page.on('response', (response) => {
    if (response.request().resourceType() === 'script')
      scripts.push(response.body().then((body) => ({ size: gzipSync(body).length, url: response.url() })))
  })
  // Stops the timers, so that requests after the first paint don't count, even on a slow machine.
  await page.clock.install({ time: 0 })
  await page.clock.pauseAt(1000)
  await page.goto('/')
  await expect(page.getByText('上门喂猫').first()).toBeVisible()
  await page.waitForLoadState('networkidle')
  const came = await Promise.all(scripts)
  const total = came.reduce((sum, { size }) => sum + size, 0)
  expect(total, JSON.stringify(came)).toBeLessThanOrEqual(84_000)
})

for (const { path, calls, word, wait = 0 } of [
  // For this page, all responses and scripts are delayed.
  {
    path: '/',
    calls: /common\/index$|categoryInit$|goods\/index$|token\/check$|adverts$/,
    word: '上门喂猫',
    wait: 11_000,
  },
  { path: '/pages/petservices/product/goods?id=1&QRtype=goods', calls: /goods\/detail$/, word: '立即预约' },
  { path: '/pages/apps/groups/goods?id=1&groups_id=1', calls: /groups\/product\/goods$/, word: '单独购买' },
]) {
  test(`the first requests of ${path} start before its script has loaded, and only once`, async ({ page }) => {
    const count = path === '/' ? 5 : 1
    const asked: string[] = []
    page.on('request', (request) => {
      const { pathname } = new URL(request.url())
      if (calls.test(pathname)) asked.push(pathname)
    })
    const line = setTimeout(wait)
    await page.route('**/api/**', async (route) => {
      await line
      await route.continue()
    })
    await page.route(/\/assets\/.*\.js$/, async (route) => {
      await expect.poll(() => asked.length).toBe(count)
      await line
      await route.continue()
    })
    await page.goto(path)
    await expect(page.getByText(word).first()).toBeVisible()
    await page.waitForLoadState('networkidle')
    expect(asked).toHaveLength(count)
  })
}

test('the most visited pages load few files, each of them once', async ({ page }) => {
  await logIn(page)
  // Stops the timers, so that prefetching doesn't count, even on a slow machine.
  await page.clock.install({ time: 0 })
  await page.clock.pauseAt(1000)
  const filesOf = async (path: string) => {
    const files = new Set<string>()
    const note = (request: Request) => {
      if (/\.(js|css)$/.test(request.url())) files.add(request.url())
    }
    page.on('request', note)
    await page.goto(`/pages/${path}`)
    await page.waitForLoadState('networkidle')
    page.off('request', note)
    return files
  }
  const start = await filesOf('page/no_network')
  const paths = ['product/goods?id=1', 'servicesorder/order?state=0', 'servicesorder/details?id=1', 'cart']
  for (const path of [...paths.map((path) => `petservices/${path}`), 'apps/groups/goods?id=1']) {
    const own = [...(await filesOf(path))].filter((file) => !start.has(file))
    expect.soft(own.length, path).toBeGreaterThan(0)
    expect.soft(own.length, path).toBeLessThanOrEqual(20)
  }

  const cachingOf = async (file: string) => (await page.request.get(file)).headers()['cache-control']
  expect(await cachingOf([...start][0]!)).toContain('immutable')
  // For a missing file the server sends the home page, which the browser mustn't cache under this name.
  expect(await cachingOf('/assets/gone.js')).not.toContain('immutable')
})

test('the page of services is prefetched from the home page', async ({ page }) => {
  await page.clock.install()
  // Pages are prefetched one after the other. This request shows that the page of services has loaded.
  const nextPage = page.waitForRequest(/choosecity.*\.js/)
  await page.goto('/')
  await page.clock.fastForward(3000)
  await nextPage
  await page.route('**/assets/**', (route) => route.abort())
  await page.getByRole('button', { name: '上门喂猫' }).first().tap()
  await expect(page.getByRole('button', { name: '立即预约' })).toBeVisible()
})

test('opening and closing pages doesn’t leak memory', async ({ page }) => {
  test.slow()
  await page.goto('/')
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable')

  const openAndClose = async (times: number) => {
    for (let time = 0; time < times; time++) {
      // The long query parameter is kept in memory as long as the page exists.
      await runInPage(page, ({ to }) => to(`/pages/petservices/product/search?record=${'x'.repeat(50_000)}`))
      await expect(page).toHaveURL('/pages/petservices/product/search')
      await page.goBack()
      await expect(page).toHaveURL('/pages/index')
    }
    await page.requestGC()
    const { metrics } = await session.send('Performance.getMetrics')
    const value = (name: string) => metrics.find((metric) => metric.name === name)?.value ?? 0
    return { nodes: value('Nodes'), megabytes: value('JSHeapUsedSize') / 2 ** 20 }
  }

  const before = await openAndClose(10)
  const after = await openAndClose(60)
  expect(after.nodes).toBeLessThan(before.nodes * 1.2)
  expect(after.megabytes).toBeLessThan(before.megabytes + 1.5)
})

/** Returns a function that measures how long the page is busy with given texts in a post and the list below. */
async function measurePost(page: Page) {
  test.slow()
  const session = await page.context().newCDPSession(page)
  // Measures the processor time of the page, which doesn't depend on other load of the machine.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  let [text, below]: [text: string, below: string[]] = ['', []]
  await changeResponse(page, 'find/find/getDetails', (post) => ({ ...post, ...(text && { content: text }) }))
  await changeResponse(page, 'find/find/getList', (posts) => ({
    ...posts,
    data: (posts.data as object[]).map((post, at) => ({ ...post, ...(below[at] && { content: below[at] }) })),
  }))
  return async (...texts: [text: string, below: string[]]) => {
    ;[text, below] = texts
    await page.goto('/pages/apps/find/details/details?id=990')
    // Below a long text the list only loads once it is visible.
    await expect(page.locator('article.card')).toHaveCount(text ? 0 : 10)
    await expect(page.locator('.rich-text').first()).toBeVisible()
    await page.waitForLoadState('networkidle')
    const { metrics } = await session.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'TaskDuration')!.value
  }
}

const full = (text: string) => text.repeat(20_000 / text.length)

test('large texts of users keep a page busy for less than twice as long as others', async ({ page }) => {
  const renderTime = await measurePost(page)
  const largestTexts = [
    `<p>${Array.from({ length: 200 }, (_, at) => `<b a${at}>`).join('')}${full('<p>1').slice(3000)}`,
    `文<xmp><x-/xmp><p>${full('<b a><p>1').slice(100)}`,
    full('<video controls src=/uploads/video/walk-dog.mp4></video>'),
    full('<img src=/uploads/scene/1.png>'),
    full('<details open>'),
    full('<ul><li>1'),
    full('<pre>1</pre>'),
    full('ب'),
    full('aب'),
    full('<b>ក</b>'),
  ]
  const [usual, heavy]: [number[], number[]] = [[], []]
  // On a busy machine even the processor time varies, so measurements that are too long are repeated.
  await expect(async () => {
    for (let time = 0; time < 3; time++) {
      usual.push(await renderTime('', []))
      heavy.push(await renderTime('', largestTexts))
    }
    expect(Math.min(...heavy)).toBeLessThan(2 * Math.min(...usual))
  }).toPass()
})

test('no script or alphabet makes the rendering of a post twice as slow as others', async ({ page }) => {
  const renderTime = await measurePost(page)
  const texts = ['今天带毛球去公园。', 'aب', 'aбبกქእក', 'a&#x628;', '。', '　☺', '<section>ب1'].map(full)
  const least = texts.map(() => Infinity)
  await expect(async () => {
    for (const [at, text] of texts.entries()) least[at] = Math.min(least[at]!, await renderTime(text, []))
    expect(Math.max(...least), JSON.stringify(least)).toBeLessThan(2 * least[0]!)
  }).toPass()
})
