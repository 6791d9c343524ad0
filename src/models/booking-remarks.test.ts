import { expect, test } from 'vitest'
import { finishedRemarks, OTHER, remarksForm } from './booking-remarks'

const options = {
  keyhandover: [
    { id: 1, name: '门锁密码' },
    { id: OTHER, name: '其他' },
  ],
  keyreturn: [{ id: 5, name: '无需归还' }],
  pettype: [{ id: 11, name: '厨房' }],
  watertype: [],
}

test.each([
  ['untouched sections stand at their first option', {}, { keyhandovertype: 1, keyreturntype: 5, watertype: -1 }],
  ['a choice that was given back stays empty', { keyhandovertype: -1 }, { keyhandovertype: -1 }],
  [
    'words go along with "其他"',
    { keyhandovertype: OTHER, otherkeyhandover: '打电话' },
    { keyhandovertype: OTHER, otherkeyhandover: '打电话' },
  ],
])('%s', (_, filled, expected) => {
  expect(finishedRemarks(remarksForm(filled), options)).toMatchObject(expected)
})

test('words for another choice are left out, and what else a booking holds', () => {
  const booking = { keyhandovertype: 1, otherkeyhandover: '打电话', servicedate: '2099-05-01' }
  const remarks = finishedRemarks(remarksForm(booking), options)
  expect(Object.keys(remarks)).not.toContain('otherkeyhandover')
  expect(Object.keys(remarks)).not.toContain('servicedate')
})
