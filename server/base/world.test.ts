// @vitest-environment node
import { EventEmitter } from 'node:events'
import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import type { WebSocket } from 'ws'
import { afterEach, expect, it, vi } from 'vitest'
import { memoryInUse } from './memory'
import { inWorld, later, state, trackSocket } from './world'

// Reads 0 by default, below the 0.6 at which worlds start to be removed, so only `fill` simulates
// a lack of memory.
vi.mock('./memory', () => ({ memoryInUse: vi.fn(() => 0) }))
vi.spyOn(console, 'error').mockImplementation(() => {})
afterEach(() => vi.useRealTimers())

const visits = state(() => ({ count: 0 }))
/**
 * A result of 1 means that the world was just created, perhaps anew after its removal.
 */
const visit = (name: string) => inWorld(name, () => ++visits().count)

/** Visits the shared world while this part of the memory is in use. */
function fill(inUse: number) {
  // Holds for one reading, which `inWorld` takes before it looks up the world, so removals precede
  // the count.
  vi.mocked(memoryInUse).mockReturnValueOnce(inUse)
  return visit('shared')
}

it('removes the least recently used worlds with their planned steps, but never the shared one', () => {
  vi.useFakeTimers()
  const planned = vi.fn()
  visit('shared')
  visit('old')
  inWorld('old', () => later(1, planned))
  for (let at = 0; at < 1000; at++) {
    visit(`guest-${at}`)
    visit('in-use')
  }
  vi.advanceTimersByTime(2000)
  expect(planned).not.toHaveBeenCalled()
  expect(['shared', 'in-use', 'old'].map(visit)).toEqual([2, 1001, 1])
})

// With four other worlds, 0.65 removes the oldest ceil(4 × 3 × 0.15) = 2. At 0.9 the result is 5,
// so all four go, but the shared one stays because there were others to remove.
it.each<[inUse: number, kept: string[]]>([
  [0.5, ['shared', 'first', 'second', 'third', 'fourth']],
  [0.65, ['shared', 'first', 'fourth']],
  [0.9, ['shared']],
])('with %d of the memory in use, keeps %j', (inUse, kept) => {
  fill(1)
  const names = ['shared', 'first', 'second', 'third', 'fourth']
  const before = names.map(visit)
  // Messages from a phone keep its world in use.
  const socket = Object.assign(new EventEmitter(), { terminate: vi.fn() })
  inWorld('first', () => trackSocket(socket as unknown as WebSocket))
  // Makes `first` the least recently used again, so that only the message below can save it.
  names.slice(2).forEach(visit)
  socket.emit('message')

  fill(inUse)
  const isKept = (name: string, at: number) => visit(name) > before[at]!
  expect(names.filter(isKept)).toEqual(kept)
  expect(socket.terminate).toHaveBeenCalledTimes(kept.includes('first') ? 0 : 1)
})

it('resets the shared world if it fills the memory alone, before the process runs out of it', () => {
  // Removes all other worlds, since ceil(n × 1.5) is at least n. Only when the shared one is alone
  // can a reading above 0.8 reset it.
  fill(1)
  const before = fill(0.7)
  expect([fill(0.7), fill(0.9)]).toEqual([before + 1, 1])
})

it('measures the memory in use after each garbage collection', async () => {
  const memory = await vi.importActual<typeof import('./memory')>('./memory')
  setFlagsFromString('--expose-gc')
  // The flag only affects contexts created after it is set, hence the new one.
  runInNewContext('gc')()
  await vi.waitFor(() => expect(memory.memoryInUse()).toBeGreaterThan(0))
})
