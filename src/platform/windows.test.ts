/*
 * Checks that a task still runs, without a lock, when the browser's lock manager rejects its
 * query.
 */
import { expect, it, vi } from 'vitest'
import { runInTurn } from './windows'

it('runs a task even if the user blocks site data', async () => {
  const refuse = () => Promise.reject(new DOMException('denied', 'SecurityError'))
  vi.stubGlobal('navigator', { locks: { query: refuse, request: refuse } })
  expect(await runInTurn('pay', async () => 'paid')).toBe('paid')
})
