import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import type { MapPoint } from '@/types/map'
import type { Found, MapProvider } from './providers'
import { usePlace } from './use-place'

const home = { lat: 31.201, lng: 121.437 }
const park = { lat: 31.21, lng: 121.44 }

/** Creates a map provider that responds when `answer` is called. */
function open() {
  const answers = new Map<MapPoint, (found?: Found) => void>()
  const provider = {
    find: (point: MapPoint) => new Promise<Found | undefined>((resolve) => answers.set(point, resolve)),
  } as MapProvider
  const answer = async (point: MapPoint, address?: string) => {
    answers.get(point)!(address === undefined ? undefined : { address, handOn: {}, answer: {} })
    await vi.waitFor(() => {})
  }
  return { answer, ...effectScope().run(() => usePlace(provider, home))! }
}

it('ignores the address of an earlier point that arrives late', async () => {
  const { place, line, moveTo, answer } = open()
  moveTo(park)
  await answer(park, '春珍公园')
  await answer(home, '天平路168号')
  expect([place.value.point, line.value]).toEqual([park, '春珍公园'])
  moveTo(home)
  expect(line.value).toBe('')
})

it('has the address of a chosen suggestion at once, and waits for that of any other point', async () => {
  const { address, moveTo, settle, answer } = open()
  moveTo(park, { title: '春珍公园', detail: '', address: '丰平路春珍公园', point: park, handOn: {} })
  await settle()
  expect(address.value).toBe('丰平路春珍公园')

  moveTo(home)
  const settled = settle()
  await answer(home, undefined)
  await settled
  expect(address.value).toBe('')
  const again = settle()
  await answer(home, '天平路168号')
  await again
  expect(address.value).toBe('天平路168号')
})
