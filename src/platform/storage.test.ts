import { expect, it, vi } from 'vitest'
import { storage } from './storage'

it('has what a full storage refuses until the app ends', () => {
  storage.set('accessToken', 'former')
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  storage.setOfUser('accessToken', 'present')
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
