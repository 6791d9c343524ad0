/*
 * Checks the single patterns, the rule list of validate and the simpler list of check. The first
 * reports its outcome in the returned object. The second returns a boolean and leaves its message
 * in a field of the shared $validate object.
 */
import { expect, test } from 'vitest'
import { $validate, type ValidationRule } from './validate'

test.each([
  ['isInt', { '0': false, '-12': true, '012': false }],
  ['isNumber', { '0.5': true, '128.50': true, '1a5': false, '1.': false }],
  ['isPhone', { '13800138000': true, '1380013800': false, '23800138000': false }],
  ['isEmail', { 'li.na@mail.example.com': true, 'li na@example.com': false, 'li@example': false }],
  ['isWxNum', { a12345: true, a1234: false, '1abcdef': false, 'tovimo_cat-2026-long-enough-for-anyone': true }],
] as const)('%s', (check, cases) => {
  // Building the answers in the shape of the table makes a failure show which text was judged
  // wrongly.
  const answers = Object.keys(cases).map((text) => [text, $validate[check](text)])
  expect(Object.fromEntries(answers)).toEqual(cases)
})

// The bad character comes last, so a pattern that backtracks heavily would retry the 2000 letters
// in many ways before refusing.
test('a long invalid WeChat name is refused without delay', () => {
  const start = performance.now()
  expect($validate.isWxNum(`a${'b'.repeat(2000)}!`)).toBe(false)
  expect(performance.now() - start).toBeLessThan(1000)
})

const phone: ValidationRule = { name: 'phone', type: 'phone', errmsg: '请输入手机号' }

// An empty message stands for success. Sixteen cats are 32 UTF-16 units but 16 code points,
// exactly the longest password. The short text has no message of its own and gets the general one.
test.each<[string, Record<string, unknown>, ValidationRule[], string]>([
  ['no rules', {}, [], ''],
  ['an optional field left empty', { phone: '' }, [phone], ''],
  ['a required field left empty', { phone: '' }, [{ ...phone, required: true }], '请输入手机号'],
  ['an emoji that counts as one letter', { name: '🐱🐶' }, [{ name: 'name', type: 'lengthRange', min: 2, max: 2 }], ''],
  ['the same in a password', { pwd: '🐱'.repeat(16) }, [{ name: 'pwd', type: 'pwd' }], ''],
  ['a short text', { pwd: 'abc' }, [{ name: 'pwd', type: 'lengthRange', min: 6 }], '请正确输入所有数据'],
  [
    'a number out of range',
    { price: '12' },
    [{ name: 'price', type: 'range', min: 1, max: 10, errmsg: '超出' }],
    '超出',
  ],
  [
    'a repetition that differs',
    { one: 'a', two: 'b' },
    [{ name: 'two', type: 'eq', eqName: 'one', errmsg: '不一致' }],
    '不一致',
  ],
])('%s', (_, values, rules, errmsg) => {
  // toEqual treats an undefined name like a missing one, so successful results match too.
  expect($validate.validate(values, rules)).toEqual({
    isOk: !errmsg,
    errmsg,
    name: errmsg ? rules[0]!.name : undefined,
  })
})

test('a form is checked up to its first error', () => {
  const rules = [
    { name: 'name', checkType: 'notnull', errorMsg: '请填写姓名' },
    { name: 'phone', checkType: 'phoneno', errorMsg: '手机号有误' },
  ] as const
  // Both fields are wrong here, but only the message of the first is kept.
  expect($validate.check({ name: ' ', phone: '1' }, rules)).toBe(false)
  expect($validate.error).toBe('请填写姓名')
  expect($validate.check({ name: '李娜', phone: '13800138000' }, rules)).toBe(true)
  // A check that passes must clear the message left by the one before.
  expect($validate.error).toBe('')
})
