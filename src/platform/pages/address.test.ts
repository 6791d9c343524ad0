/*
 * Tests `readRecord` with JSON text: a bad value at a listed path such as `goods.id` rejects the
 * whole record, while one in an unlisted text field reads as empty.
 */
import { expect, it } from 'vitest'
import { readRecord } from './address'

interface Purchase {
  id: number
  memo: string
  goods: { id: number; title: string }
}

it.each([
  ['is whole', { id: 1, goods: { id: 2 } }, true],
  ['lacks a field', { id: 1, goods: {} }, false],
  ['has a record in the place of an id', { id: 1, goods: { id: {} } }, false],
])('a record of an address that %s', (_, record, isWhole) => {
  const read = readRecord<Purchase>(JSON.stringify(record), 'id', 'goods.id')
  expect(read).toEqual(isWhole ? record : undefined)
})

it('reads a record in the place of a text as no text', () => {
  const { memo, goods } = readRecord<Purchase>('{"memo":{},"goods":{"title":{"a":1}}}')!
  // A plain object would print as `[object Object]` here, and a missing value as `undefined`.
  expect(`${memo}${goods.title}`).toBe('')
})
