/*
 * Checks which picture addresses count as being on one of two hosts.
 */
import { expect, test } from 'vitest'
import { isOnHost } from './own-host'

// An empty address is the first host itself. Appending ":x" gives an invalid port, so `URL` throws
// and the result is false.
test.each([
  ['/uploads/1.png', true],
  ['https://cdn.tovimo.example/uploads/1.png', true],
  ['https://www.tovimo.example/1.png', true],
  ['', true],
  ['https://elsewhere.example/1.png', false],
  // Appended to the first host, these become another host.
  ['.elsewhere.example/1.png', false],
  ['@elsewhere.example/1.png', false],
  [':x', false],
])('%s is on one of the hosts: %s', (address, expected) =>
  expect(isOnHost(['https://cdn.tovimo.example', 'https://www.tovimo.example'], address)).toBe(expected),
)
