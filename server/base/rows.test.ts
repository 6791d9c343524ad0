/*
 * Checks both row helpers on a list longer than a function's arguments can be.
 */
import { expect, it } from 'vitest'
import { grouped, retainOnly } from './rows'

it('removes rows from a list of any length, and finds the others by their keys', () => {
  const rows = Array.from({ length: 200_000 }, (_, id) => ({ id, user_id: id % 3 }))
  retainOnly(rows, ({ user_id }) => user_id !== 1)
  expect(rows.slice(0, 3).map(({ id }) => id)).toEqual([0, 2, 3])
  const rowsOf = grouped(rows, ({ user_id }) => user_id)
  // 200,000 ids modulo 3 give 66,667, 66,667 and 66,666 rows; the removed user gets an empty list.
  expect([0, 1, 2].map((user_id) => rowsOf(user_id).length)).toEqual([66_667, 0, 66_666])
})
