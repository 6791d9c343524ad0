import { pageTable } from '../src/page-table.ts'
import { expect, logIn, test } from './world.ts'

/** Opens every page as a logged-in user. In groups, so that they run side by side. */
const GROUPS = 16
const paths = [...pageTable.keys()]

for (let group = 0; group < GROUPS; group++) {
  test(`pages open without a fault (${group + 1} of ${GROUPS})`, async ({ page, context, faults }) => {
    // A question about the position would lie over the pages that come next.
    await context.grantPermissions(['geolocation'])
    await context.setGeolocation({ longitude: 121.47, latitude: 31.23 })
    await logIn(page)
    await page.goto('/')
    for (const path of paths.filter((_, at) => at % GROUPS === group)) {
      await test.step(path, async () => {
        await page.evaluate((url) => {
          const state = { pages: [{ id: '', url }] }
          history.pushState(state, '', url)
          dispatchEvent(new PopStateEvent('popstate', { state }))
        }, `/${path}?id=1`)
        await expect(page.locator(`[data-path="${path}"] .page-body > *`).first()).toBeAttached()
        await page.waitForLoadState('networkidle')
        expect(faults, path).toEqual([])
      })
    }
  })
}
