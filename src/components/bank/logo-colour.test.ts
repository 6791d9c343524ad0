/*
 * Checks which colour is taken from raw RGBA bytes and which gradient is built from it, without
 * decoding an image.
 */
import { expect, it } from 'vitest'
import { dominantColour, backgroundOf } from './logo-colour'

const pixels = (...colours: number[][]) => colours.flatMap((colour) => [...colour, 255])

// Colours whose sum reaches 400 are skipped: 200 + 200 + 0 is out, 200 + 199 + 0 counts.
it.each([
  ['the most frequent colour', [[0, 85, 170], [9, 9, 9], [0, 85, 170]], [0, 85, 170]],
  ['the last one of two equally frequent colours', [[9, 9, 9], [0, 85, 170], [9, 9, 9], [0, 85, 170]], [0, 85, 170]],
  ['no light colour', [[200, 200, 0], [200, 200, 0], [200, 199, 0]], [200, 199, 0]],
  ['nothing of a white logo', [[255, 255, 255]], undefined],
])('takes %s', (_, colours, taken) => expect(dominantColour(pixels(...colours))).toEqual(taken)) // prettier-ignore

it('returns a gradient from a lighter red and green to the colour itself', () => {
  expect(backgroundOf([0, 85, 170])).toContain('rgba(50, 135, 170, 1), rgba(0, 85, 170, 1)')
  // Red is capped: 230 + 50 would be 280.
  expect(backgroundOf([230, 20, 40])).toContain('rgba(255, 70, 40, 1)')
})
