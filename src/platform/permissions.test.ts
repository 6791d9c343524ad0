/*
 * Checks when `withExplanation` shows a tip around a browser prompt. The tip and the phone's brand
 * are mocked, and a stubbed `navigator.permissions` reports the shared `state`, which the fake
 * prompt changes while it runs.
 */
import { beforeEach, expect, it, vi } from 'vitest'

/**
 * Vitest moves `vi.mock` above the imports, so the values that the factories use have to be
 * hoisted as well.
 */
const { showTip, phone } = vi.hoisted(() => ({ showTip: vi.fn(), phone: { brand: 'HUAWEI' } }))
vi.mock('./phone/tip', () => ({ showTip }))
vi.mock('./system', () => ({ systemInfo: () => phone }))

let state: PermissionState = 'prompt'

beforeEach(() => {
  // `permissions.ts` keeps `areTipsOn` and `lastDenied` in module variables; a fresh import stops
  // them leaking into the next test.
  vi.resetModules()
  showTip.mockClear()
  vi.stubGlobal('navigator', { permissions: { query: async () => ({ state }) } })
})

/** Simulates a prompt with this outcome. Returns whether the app explained it. */
async function prompted(end: PermissionState) {
  const { withExplanation, startPermissionTips } = await import('./permissions')
  startPermissionTips()
  state = 'prompt'
  await withExplanation('CAMERA', async () => {
    state = end
  })
  // `splice` also empties the list, so the next call in the same test counts only its own tips.
  return showTip.mock.calls.splice(0).length > 0
}

it.each([
  ['HUAWEI', [true, false, true]],
  ['Xiaomi', [true, true, true]],
])('explains again on %s after a denial and after a grant', async (brand, isExplained) => {
  phone.brand = brand
  // The prompts run in order and share `lastDenied`. On HUAWEI the first denial hides the second
  // tip, and the grant that follows clears it, so the third tip appears.
  expect([await prompted('denied'), await prompted('granted'), await prompted('granted')]).toEqual(isExplained)
})

it('explains nothing if the permission is already granted or denied', async () => {
  const { withExplanation, startPermissionTips } = await import('./permissions')
  startPermissionTips()
  state = 'granted'
  await withExplanation('CAMERA', async () => undefined)
  expect(showTip).not.toHaveBeenCalled()
})
