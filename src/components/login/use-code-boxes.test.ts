/*
 * Drives the code boxes with single key presses, as a keypad would, and checks the digits, the
 * focus and the reported code.
 */
import { expect, it, vi } from 'vitest'
import { useCodeBoxes } from './use-code-boxes'

const type = (boxes: ReturnType<typeof useCodeBoxes>, digits: string) =>
  [...digits].forEach((digit) => boxes.inputCode(Number(digit)))

it('reports the code after the sixth digit, and keeps the digits until they are overwritten', () => {
  const completed = vi.fn()
  const boxes = useCodeBoxes(completed)
  type(boxes, '12345')
  expect(completed).not.toHaveBeenCalled()
  type(boxes, '6')
  expect(completed).toHaveBeenCalledExactlyOnceWith('123456')
  expect(boxes.focus.value).toBe(0)

  // The focus is back on the first box, so 9 and 0 replace 1 and 2, and 123456 becomes 903456.
  type(boxes, '90')
  expect(boxes.code.value).toBe('903456')
  type(boxes, '3456')
  expect(completed).toHaveBeenLastCalledWith('903456')
})

it('deletes box by box, and stays on the first box when all are empty', () => {
  const boxes = useCodeBoxes(() => {})
  type(boxes, '12')
  // The third call finds no digit, and the focus stays at 0.
  for (let times = 0; times < 3; times++) boxes.deleteCode()
  expect(boxes.focus.value).toBe(0)
  type(boxes, '7')
  expect(boxes.code.value).toBe('7')
})

it('lets the user correct the last digit of a refused code', () => {
  const completed = vi.fn()
  const boxes = useCodeBoxes(completed)
  type(boxes, '123456')
  // Removes the 6 and moves the focus from box 0 to index 5.
  boxes.deleteCode()
  type(boxes, '7')
  expect(completed).toHaveBeenLastCalledWith('123457')
})
