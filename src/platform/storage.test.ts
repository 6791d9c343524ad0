/*
 * Checks that storage still works when the browser rejects writes or the list of user keys is
 * damaged.
 */
import { expect, it, vi } from 'vitest'
import { storage } from './storage'

it.each([
  ['full', () => vi.spyOn(Storage.prototype, 'setItem'), 'QuotaExceededError'],
  ['blocked', () => vi.spyOn(window, 'localStorage', 'get'), 'SecurityError'],
])('keeps values in memory that a %s storage rejects', (_, spy, name) => {
  // Reaches localStorage before the spies exist, so the later read proves that memory wins over an
  // older stored value.
  storage.set('accessToken', 'former')
  vi.spyOn(console, 'warn').mockReturnValue()
  spy().mockImplementation(() => {
    throw new DOMException('refused', name)
  })
  storage.setOfUser('accessToken', 'present')
  storage.remove('vururada:invite')
  expect(storage.get('accessToken')).toBe('present')
  storage.removeOfUser()
  expect(storage.get('accessToken')).toBeUndefined()
})

// The first text fails to parse and the others aren't arrays, so each counts as an empty list.
it.each(['{', '5', '{"a":1}'])('stores data of the user even if the list of their keys is corrupted: %s', (odd) => {
  localStorage.setItem('userKeys', odd)
  storage.setOfUser('drafts', 'x')
  storage.removeOfUser()
  expect(storage.get('drafts')).toBeUndefined()
})
