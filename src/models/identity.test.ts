/*
 * Checks the helpers for identity numbers, from format and age to masking and reading a card's
 * lines. Format and check digit are tested apart, because `isIdNumber` doesn't calculate the last
 * character.
 */
import { expect, test } from 'vitest'
import { ageOf, hasCheckDigit, isIdNumber, maskedIdNumber, readIdCard } from './identity'

// The pattern limits months and days but knows no calendar, so 31 February (`0231`) passes, while
// month `13` and day `00` fail.
test.each([
  ['310104199011023713', true],
  ['31010419980807362x', true],
  ['500104199011023713', true],
  ['310104199002313713', true],
  ['100104199011023713', false],
  ['310104199013023713', false],
  ['310104199011003713', false],
  ['31010419901102371', false],
  ['3101041990110237133', false],
])('%s is a well-formed number: %s', (idNumber, isOne) => {
  expect(isIdNumber(idNumber)).toBe(isOne)
})

// Months in `Date` count from 0: month 10 is November, and the birthday in the number is 2
// November 2008.
test.each([
  ['the day before the birthday', new Date(2026, 10, 1), 17],
  ['the birthday', new Date(2026, 10, 2), 18],
  ['a later month with an earlier day', new Date(2026, 11, 1), 18],
])('calculates the age on %s', (_, today, age) => {
  expect(ageOf('310104200811023713', today)).toBe(age)
})

test('the check digit detects one wrong digit', () => {
  expect(['310104199011023713', '31010419980807362X', '31010419980807362x'].map(hasCheckDigit)).toEqual([
    true,
    true,
    true,
  ])
  expect(['310104199011023703', '310104199010123713'].map(hasCheckDigit)).toEqual([false, false])
})

test('a masked number shows its first and last digits', () => {
  expect(maskedIdNumber('310104199011023713')).toBe('3101**********3713')
  expect(maskedIdNumber('')).toBe('')
})

// The line after a label's last occurrence is its value. A label on the final line has no value
// and is skipped, so the fourth case falls back to the first 姓名.
test.each([
  [['姓名', '陈默', '公民身份号码', '310104199011023713'], '陈默', '310104199011023713'],
  [['姓名', '陈', '姓名', '陈默'], '陈默', ''],
  [['公民身份号码', '310104199011023713', '姓名'], '', '310104199011023713'],
  [['姓名', '陈默', '姓名'], '陈默', ''],
])('%j', (lines, name, idNumber) => {
  expect(readIdCard(lines)).toEqual({ name, idNumber })
})
