/*
 * Compares one answer with a smaller declaration to see which field names are reported.
 */
import { expect, it } from 'vitest'
import { undeclared } from './undeclared'

it('names the undeclared fields of a response unless they are empty', () => {
  const answer = {
    id: '1',
    user: { name: '陈默', mobile: '139' },
    rows: [
      { a: 1, b: 2 },
      { a: 1, b: 3 },
    ],
    none: null,
  }
  const known = { id: 1, user: { name: '陈默' }, rows: [{ a: 1 }, { a: 1 }] }
  // Both rows have an undeclared b but it is named once, and the null field is skipped.
  expect(undeclared(answer, known)).toEqual(['user.mobile', 'rows[].b'])
})
