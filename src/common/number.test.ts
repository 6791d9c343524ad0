/*
 * Pins down how amounts and counts are rounded, which differs between the functions, and the
 * format of random identifiers.
 */
import { expect, test } from 'vitest'
import { guid, inWan, money, toFormat } from './number'

test.each([
  ['11.7325', '11.73'],
  [1.005, '1.01'],
  [null, '0.00'],
  ['12800', '12800.00'],
])('%s yuan are shown as %s', (amount, text) => expect(money(amount)).toBe(text))

// 9999 isn't above the limit for "w", so 9.999 is rounded up to 10.0k. Counts below the limits
// come back unchanged, as numbers.
test.each([
  [12345, 'thousand', '1.2w'],
  [9999, 'thousand', '10.0k'],
  [999, 'thousand', 999],
  [150, 'hundred', '99+'],
  [99, 'hundred', 99],
] as const)('%i in "%s" is %s', (count, kind, text) => expect(toFormat(count, kind)).toBe(text))

// Unlike `toFormat`, this never rounds up: 99999 loses its last 999 and becomes 9.9万.
test.each([
  [9999, 9999],
  [10_000, '1万'],
  [12_345, '1.2万'],
  [99_999, '9.9万'],
])('%i viewers are %s', (count, text) => expect(inWan(count)).toBe(text))

test('an identifier has the requested length, letters and format', () => {
  expect(guid()).toMatch(/^u[0-9A-Za-z]{31}$/)
  expect(guid(200, false, 2)).toMatch(/^[01]{200}$/)
  // The "u" replaces the first digit, so the first group has only seven left.
  expect(guid(0)).toMatch(/^u[0-9A-F]{7}-[0-9A-F]{4}-4[0-9A-F]{3}-[89AB][0-9A-F]{3}-[0-9A-F]{12}$/)
})
