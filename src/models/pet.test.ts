/*
 * Pins down what pets with empty, zero or missing values show, since each helper treats these
 * differently. Ages are computed against a frozen clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { PetField } from '@/types/pet'
import { choiceText, isMale, petAge } from './pet'

beforeEach(() => {
  vi.useFakeTimers()
  // Months count from 0, so this is 20 March 2026, and a birth on 2022-03-01 gives 4 years.
  vi.setSystemTime(new Date(2026, 2, 20))
})
afterEach(() => vi.useRealTimers())

test.each([
  ['2022-03-01', '4岁', '4岁'],
  [0, '未知年龄', ''],
  ['0', '未知年龄', ''],
  ['', '未知年龄', ''],
  ['0000-00-00', '未知年龄', ''],
  [undefined, '未知年龄', '未知年龄'],
])('the age for %j is %j, or %j in a list', (birth, age, inList) => {
  expect([petAge({ birth }), petAge({ birth }, true)]).toEqual([age, inList])
})

// An empty string converts to 0 and so counts as male, while undefined falls back to 1.
test.each([0, 2, '0', '2', ''])('sex %j is male', (sex) => expect(isMale({ sex })).toBe(true))
test.each([1, '1', undefined])('sex %j is female', (sex) => expect(isMale({ sex })).toBe(false))

/**
 * Option 3 exists only in content_list, so choosing it tests the fallback after contentArr has no
 * match.
 */
const sex: PetField = {
  name: 'sex',
  title: '性别',
  type: 'select',
  contentArr: [{ label: '母', value: 1 }],
  content_list: { 1: '母', 3: '不详' },
  value: '0',
}
const birth: PetField = { name: 'birth', title: '出生日期', type: 'date', value: '' }

test.each([
  ['nothing', sex, undefined, '请选择'],
  ['an option', sex, '1', '母'],
  ['an option that is no longer available', sex, 3, '不详'],
  ['an unknown option', sex, 4, ''],
  ['nothing, with an initial value', { ...sex, value: '随缘' }, '', '随缘'],
  ['no day', birth, 0, '请选择'],
  ['a day of zeros', birth, '0000-00-00', '请选择'],
  ['a day', birth, '2022-03-01', '2022-03-01'],
])('returns the text for %s', (_, field, chosen, text) => expect(choiceText(field, chosen)).toBe(text))
