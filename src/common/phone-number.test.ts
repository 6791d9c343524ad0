/*
 * Checks that differently typed or pasted numbers end up as the same plain digits.
 */
import { expect, it } from 'vitest'
import { normalisePhoneNumber } from './phone-number'

// "86138" keeps its 86, because no complete mobile number follows it.
it.each([
  ['138 0013 8000', '13800138000'],
  ['+86 138-0013-8000', '13800138000'],
  ['008613800138000', '13800138000'],
  ['１３８００１３８０００', '13800138000'],
  ['86138', '86138'],
  ['021-6888 8888', '02168888888'],
])('parses %s', (text, number) => expect(normalisePhoneNumber(text)).toBe(number))
