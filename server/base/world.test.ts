// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { inWorld, later, state } from './world'

it('lets go of the worlds that were unused for longest, and of what they had planned, but never of the shared one', () => {
  vi.useFakeTimers()
  const visits = state(() => ({ count: 0 }))
  const visit = (name: string) => inWorld(name, () => ++visits().count)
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
