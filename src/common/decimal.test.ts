/*
 * Checks decimal arithmetic on texts, numbers and empty values.
 */
import { expect, test } from 'vitest'
import { bcadd, bcdiv, bcmul, bcsub } from './decimal'

test('amounts are calculated exactly and have at least two decimals', () => {
  expect(bcadd('0.1', 0.2)).toBe('0.30')
  expect(bcadd(0, '128')).toBe('128.00')
  expect(bcadd('', null)).toBe('0.00')
  expect(bcsub('19.9', '20')).toBe('-0.10')
  // All four decimals stay, because results are padded but never rounded.
  expect(bcmul('12.35', '0.95')).toBe('11.7325')
  expect(bcdiv('1', '8')).toBe('0.125')
})
