/*
 * Checks how errors reach the toast and the field, and which failures are thrown on instead. The
 * form errors are watched synchronously, so the tests change a field and look at `errors` in the
 * next line without waiting.
 */
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { RequestFailure } from '@/common/request/failure'
import { toastText } from '@/platform/ui'
import { useFormErrors } from './use-form-errors'

test('shows an error in a toast, and at its field until that field changes', () => {
  const form = reactive({ name: '', phone: '1' })
  const { errors, passes } = useFormErrors(() => form)
  const rules = [
    { name: 'name', type: 'required', errmsg: '请填写姓名' },
    { name: 'phone', type: 'phone', errmsg: '手机号有误' },
  ] as const

  // Both fields are invalid, but only the first error is shown.
  expect(passes(rules)).toBe(false)
  expect(toastText.value).toBe('请填写姓名')
  form.phone = '2'
  // Changing the phone clears only an error of the phone, so the one at the name stays.
  expect(errors).toEqual({ name: { text: '请填写姓名' } })
  form.name = '李娜'
  expect(errors).toEqual({})
  expect(passes(rules)).toBe(false)
  expect(errors).toEqual({ phone: { text: '手机号有误' } })
})

test('shows the message of the server at the field, but not a lost network or session', () => {
  const { errors, showRefusalAt } = useFormErrors(() => ({ code: '123456' }))
  const answer = (code: number) =>
    new RequestFailure({ statusCode: 200, data: { code, msg: '验证码不正确' }, errMsg: '' })

  // Only the code 0 counts as a refusal about the field. The code 401, and a failure without data,
  // are rethrown as the same object.
  expect(showRefusalAt('code')(answer(0))).toBe(false)
  expect(errors.code?.text).toBe('验证码不正确')
  for (const failure of [answer(401), new RequestFailure({ errMsg: 'request:fail' })]) {
    expect(() => showRefusalAt('code')(failure)).toThrow(failure)
  }
})
