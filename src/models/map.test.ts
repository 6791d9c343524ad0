/*
 * Checks that encoded routes become points and that only valid position texts are parsed,
 * longitude first.
 */
import { expect, it } from 'vitest'
import { decodeRoute, readPosition } from './map'

it('decodes a route from the differences between its points', () => {
  // Differences add up separately for latitude and longitude: 30.5 plus 500 millionths is
  // 30.50050, plus 100 more is 30.50060.
  const points = decodeRoute([30.5, 120.2, 500, -250, 100, 750]).map(({ lat, lng }) => [lat.toFixed(5), lng.toFixed(5)])
  expect(points).toEqual([
    ['30.50000', '120.20000'],
    ['30.50050', '120.19975'],
    ['30.50060', '120.20050'],
  ])
  expect(decodeRoute([30.5, 120.2])).toHaveLength(1)
})

// The swapped pair fails because 121.437 exceeds the latitude limit of 90.
it.each([
  ['121.437,31.201', { lng: 121.437, lat: 31.201 }],
  ['0,0', { lng: 0, lat: 0 }],
  ['31.201,121.437', undefined],
  ['121.437', undefined],
  ['121.437,', undefined],
  ['121.437,31.201,5', undefined],
  ['121.437,31.201&key=x', undefined],
  ['Infinity,NaN', undefined],
  [undefined, undefined],
])('reads the position %s', (text, point) => {
  expect(readPosition(text)).toEqual(point)
})
