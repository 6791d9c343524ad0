/*
 * Checks how blockStyle filters and converts server styles.
 */
import { expect, test } from 'vitest'
import { blockStyle } from './page-blocks'

test('lengths scale with the width of the phone', () => {
  // One px counts as two rpx, so -7.5px becomes -15, while the bare 0 stays.
  expect(blockStyle({ height: '20rpx', margin: '-7.5px 10px 0', backgroundColor: '#fff' })).toEqual({
    height: 'calc(var(--rpx) * 20)',
    margin: 'calc(var(--rpx) * -15) calc(var(--rpx) * 20) 0',
    backgroundColor: '#fff',
  })
})

test('styles can’t move a block or load resources', () => {
  // The first three fail on their names, the last two on their values.
  const style = {
    position: 'fixed',
    zIndex: 99,
    transform: 'scale(9)',
    background: 'url(https://example.com/x.png)',
    borderImage: 'image-set("x.png" 1x)',
  }
  expect(blockStyle(style)).toEqual({})
})
