import { expect, it, vi } from 'vitest'
import { storage } from './storage'

it.each([
  ['full', () => vi.spyOn(Storage.prototype, 'setItem'), 'QuotaExceededError'],
  ['blocked', () => vi.spyOn(window, 'localStorage', 'get'), 'SecurityError'],
])('has what a %s storage refuses until the app ends', (_, spy, name) => {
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

it.each(['{', '5', '{"a":1}'])('keeps the things of a user, also where %s has taken the place of their list', (odd) => {
  localStorage.setItem('userKeys', odd)
  storage.setOfUser('drafts', 'x')
  storage.removeOfUser()
  expect(storage.get('drafts')).toBeUndefined()
})
