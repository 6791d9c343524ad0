/*
 * Runs turnTo against a flag that flips on each call.
 */
import { expect, it } from 'vitest'
import { turnTo } from './turn-to'

it('still follows after a retry whose first response was lost', async () => {
  let isFollowed = false
  const turn = async () => (isFollowed = !isFollowed)
  const lost = () => turn().then(() => Promise.reject(new Error('lost')))
  await expect(turnTo(true, lost)).rejects.toThrow('lost')
  // The lost call still set the flag, so turnTo first gets false and turns again.
  expect([await turnTo(true, turn), isFollowed]).toEqual([true, true])
  expect([await turnTo(false, turn), isFollowed]).toEqual([false, false])
})
