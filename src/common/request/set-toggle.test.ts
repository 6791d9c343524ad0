/*
 * Checks that `setToggle` reaches the wanted state even if an earlier toggle took effect
 * unnoticed.
 */
import { expect, it } from 'vitest'
import { setToggle } from './set-toggle'

it('still follows after a retry whose first response was lost', async () => {
  let isFollowed = false
  const turn = async () => (isFollowed = !isFollowed)
  // Toggles before it rejects, so `isFollowed` is already true when the retry starts.
  const lost = () => turn().then(() => Promise.reject(new Error('lost')))
  await expect(setToggle(true, lost)).rejects.toThrow('lost')
  // The retry first toggles to false, which isn't the wanted state, and so toggles again.
  expect([await setToggle(true, turn), isFollowed]).toEqual([true, true])
  expect([await setToggle(false, turn), isFollowed]).toEqual([false, false])
})
