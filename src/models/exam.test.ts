/*
 * Checks that answers keep the question order despite numeric ids, that blank ones are omitted and
 * quotes escaped.
 */
import { expect, test } from 'vitest'
import { answerRecord } from './exam'

const question = (id: number, fldAnswer: string) => ({ id, fldAnswer, name: '', typestatus: 2 as const, option: [] })

test('answers keep the order of the questions', () => {
  const text = answerRecord([question(30, '7:"八"}'), question(4, ' '), question(2, '11,12')])
  expect(text).toBe('{"30":"7:\\"八\\"}","2":"11,12"}')
})
