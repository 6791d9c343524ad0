import { expect, it, vi } from 'vitest'
import { inTurn } from './windows'

it('does what needs its turn also where the user blocks what windows share', async () => {
  const refuse = () => Promise.reject(new DOMException('denied', 'SecurityError'))
  vi.stubGlobal('navigator', { locks: { query: refuse, request: refuse } })
  expect(await inTurn('pay', async () => 'paid')).toBe('paid')
})
