/*
 * Checks that price labels name points, money or both, and stay empty if there is neither.
 */
import { expect, it } from 'vitest'
import { priceLabel } from './mall'

it.each([
  [600, '12.90', '600积分+12.90元'],
  [200, '0.00', '200积分'],
  [0, '28.00', '28.00元'],
  [0, '0.00', ''],
  [0, '', ''],
])('returns the price label for %s points and %s yuan', (integral, price, label) =>
  expect(priceLabel({ integral, price })).toBe(label),
)
