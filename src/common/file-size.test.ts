/*
 * Checks sizes around the unit steps: one byte below 1 MB still counts as KB, and GB is the last
 * unit.
 */
import { expect, it } from 'vitest'
import { fileSize } from './file-size'

it.each([
  [0, '0 B'],
  [1023, '1023 B'],
  [1024, '1.00 KB'],
  [1024 ** 2 - 1, '1024.00 KB'],
  [1024 ** 2, '1.00 MB'],
  [1.5 * 1024 ** 3, '1.50 GB'],
  [1024 ** 4, '1024.00 GB'],
])('%i bytes are shown as %s', (bytes, text) => expect(fileSize(bytes)).toBe(text))
