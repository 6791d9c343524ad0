/*
 * Picks a location in two map pickers, one built into the app and one in an iframe, and checks
 * what the page below receives. `receivePosition` puts a `sendPosition` function on that page,
 * which stores the place in `window.picked`, and `receivedPosition` reads it from there. The
 * picker has to be open before `receivePosition` is called, and the document must not be reloaded
 * in between, or the stored place is lost.
 */
import type { Page } from '@playwright/test'
import type { MapPickResult } from '../src/types/map.ts'
import { expect, runInPage, test } from './world.ts'

test.use({ permissions: ['geolocation'], geolocation: { latitude: 31.2013, longitude: 121.4367 } })

type WindowWithPosition = Window & { picked?: Partial<MapPickResult> }

/** Lets the page below the picker receive the location. */
const receivePosition = (page: Page) =>
  runInPage(page, ({ prePage }) => {
    Object.assign(prePage()!, {
      sendPosition: (place: MapPickResult) => ((window as WindowWithPosition).picked = place),
    })
  })
/**
 * Gives undefined as long as no location was passed on.
 */
const receivedPosition = (page: Page) => page.evaluate(() => (window as WindowWithPosition).picked)

test('a location can be picked by typing and by dragging the map', async ({ page, faults }) => {
  await page.goto('/')
  // The picker is opened from within the app, since `goto` would load a new document without a
  // page below it.
  await runInPage(page, ({ to }) => to('/pages/service/tmap'))
  await receivePosition(page)
  await expect(page.getByText('天平路168号梧桐里小区')).toBeVisible()

  await page.getByPlaceholder('输入关键字选取地点').fill('东秀')
  await page.getByRole('button', { name: '东秀公园' }).first().click()
  const line = page.getByRole('paragraph').filter({ hasText: '当前位置:' })
  await expect(line).toContainText('东秀公园')

  await page.mouse.move(200, 400)
  await page.mouse.down()
  // Eight steps produce a series of move events, as a real drag does. The button stays pressed, so
  // that the hint for releasing can be checked.
  await page.mouse.move(320, 200, { steps: 8 })
  await expect(page.getByText('松开后显示这里的地址')).toBeVisible()
  await page.mouse.up()
  await expect(line).toBeVisible()
  await expect(line).not.toContainText('东秀公园')
  // The text is read before confirming, because the picker closes then.
  const said = await line.textContent()

  await page.getByRole('button', { name: '确定' }).click()
  await expect(page).toHaveURL('/pages/index')
  const place = await receivedPosition(page)
  // Longitude comes first, as in 121.4367,31.2013.
  expect(place?.position).toMatch(/^121\.4\d+,31\.2\d+$/)
  expect(place?.address).toMatch(/^上海市.+号$/)
  expect(said).toContain(place?.address)
  expect(faults).toEqual([])
})

test('a reloaded picker asks the user to open it again', async ({ page }) => {
  await page.goto('/')
  await runInPage(page, ({ to }) => to('/pages/service/tmap'))
  await expect(page).toHaveURL('/pages/service/tmap')
  // The reload discards the page that was waiting for the location, so confirming has no receiver
  // and must say so.
  await page.reload()
  await expect(page.getByText('天平路168号梧桐里小区')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('请返回上一页重新打开地图')).toBeVisible()
})

test('the packaged picker passes on its location, and messages of other windows are ignored', async ({
  page,
  faults,
}) => {
  await page.goto('/')
  await runInPage(page, ({ to }) => to('/pages/service/map'))
  await receivePosition(page)
  const frame = page.frameLocator('iframe')
  await expect(frame.getByText('天平路168号梧桐里小区')).toBeVisible()
  // This message has the right form, but comes from the window itself and not from the iframe. If
  // it were accepted, the address would be 别处.
  await page.evaluate(() => postMessage({ data: { type: 'confirm', address: '别处', position: '0,0' } }))

  await frame.getByRole('button', { name: '确定' }).click()
  await expect(page).toHaveURL('/pages/index')
  expect(await receivedPosition(page)).toMatchObject({
    type: 'confirm',
    address: expect.stringMatching(/^当前位置：上海市徐汇区/),
  })
  expect(faults).toEqual([])
})
