/*
 * Checks that characters which `btoa` alone rejects survive the round trip unchanged.
 */
import { expect, test } from 'vitest'
import { $base64 } from './base64'

test('Chinese texts and emoji survive encoding and decoding', () => {
  const text = '红色,大号 🐱'
  expect($base64.encode(text)).toMatch(/^[A-Za-z0-9+/=]+$/)
  expect($base64.decode($base64.encode(text))).toBe(text)
})
