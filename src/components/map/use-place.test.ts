/*
 * Checks how a pinned place copes with slow, late and failed address lookups. A fake provider
 * holds back each response until the test calls `answer`, so the tests decide the order in which
 * lookups finish.
 */
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import type { MapPoint } from '@/types/map'
import type { FoundAddress, MapProvider } from './providers'
import { usePlace } from './use-place'

const home = { lat: 31.201, lng: 121.437 }
const park = { lat: 31.21, lng: 121.44 }

/** Creates a map provider that responds when `answer` is called. */
function open() {
  // Keyed by the point object itself, so tests must pass `home` and `park`, not copies. A repeated
  // lookup of a point replaces its resolver.
  const answers = new Map<MapPoint, (found?: FoundAddress) => void>()
  const provider = {
    find: (point: MapPoint) => new Promise<FoundAddress | undefined>((resolve) => answers.set(point, resolve)),
  } as MapProvider
  const answer = async (point: MapPoint, address?: string) => {
    answers.get(point)!(address === undefined ? undefined : { address, pickResult: {}, response: {} })
    // Gives the pending promise callbacks time to run before the test goes on.
    await vi.waitFor(() => {})
  }
  // The scope is needed because `usePlace` registers a cleanup with `onScopeDispose`.
  return { answer, ...effectScope().run(() => usePlace(provider, home))! }
}

it('ignores the address of an earlier point that arrives late', async () => {
  const { place, caption, moveTo, answer } = open()
  moveTo(park)
  await answer(park, '春珍公园')
  await answer(home, '天平路168号')
  expect([place.value.point, caption.value]).toEqual([park, '春珍公园'])
  moveTo(home)
  expect(caption.value).toBe('')
})

it('has the address of a chosen suggestion at once, and waits for that of any other point', async () => {
  const { address, moveTo, waitForAddress, answer } = open()
  moveTo(park, { title: '春珍公园', detail: '', address: '丰平路春珍公园', point: park, pickResult: {} })
  await waitForAddress()
  expect(address.value).toBe('丰平路春珍公园')

  moveTo(home)
  const settled = waitForAddress()
  await answer(home, undefined)
  await settled
  expect(address.value).toBe('')
  // The lookup has failed, so this call starts a new one, which the next line answers.
  const again = waitForAddress()
  await answer(home, '天平路168号')
  await again
  expect(address.value).toBe('天平路168号')
})
