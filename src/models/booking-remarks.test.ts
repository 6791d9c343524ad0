/*
 * Checks how the remarks of a booking are completed for a request, and in which order states they
 * can still be edited. Partial remarks pass through `remarksForm` and then `completedRemarks`,
 * which fills in missing choices from the shared options.
 */
import { expect, test } from 'vitest'
import { OrderState } from '@/types/order'
import { areNotesEditable, completedRemarks, OTHER_OPTION, remarksForm } from './booking-remarks'

/**
 * The empty `watertype` list leads to the fallback -1. A cleared choice is also -1, but it comes
 * from the form and is kept, since only a null or undefined choice takes the first option.
 */
const options = {
  keyhandover: [
    { id: 1, name: '门锁密码' },
    { id: OTHER_OPTION, name: '其他' },
  ],
  keyreturn: [{ id: 5, name: '无需归还' }],
  pettype: [{ id: 11, name: '厨房' }],
  watertype: [],
}

test.each([
  ['a section without a choice uses its first option', {}, { keyhandovertype: 1, keyreturntype: 5, watertype: -1 }],
  ['a cleared choice stays empty', { keyhandovertype: -1 }, { keyhandovertype: -1 }],
  [
    'the text for "其他" is kept',
    { keyhandovertype: OTHER_OPTION, otherkeyhandover: '打电话' },
    { keyhandovertype: OTHER_OPTION, otherkeyhandover: '打电话' },
  ],
])('%s', (_, filled, expected) => {
  expect(completedRemarks(remarksForm(filled), options)).toMatchObject(expected)
})

test('the text for "其他" is dropped with another choice, and so are other fields of the booking', () => {
  const booking = { keyhandovertype: 1, otherkeyhandover: '打电话', servicedate: '2099-05-01' }
  const remarks = completedRemarks(remarksForm(booking), options)
  // Keys are compared because the field must be absent, not just undefined.
  expect(Object.keys(remarks)).not.toContain('otherkeyhandover')
  expect(Object.keys(remarks)).not.toContain('servicedate')
})

test('notes can be changed until the sitter arrives, notes about keys also while the platform looks for a sitter', () => {
  const states = Object.values(OrderState)
  expect(states.filter((state) => areNotesEditable({ state }))).toEqual([1, 2, 3, 4])
  expect(states.filter((state) => areNotesEditable({ state }, true))).toEqual([1, 2, 3, 4, 12, 13])
})
