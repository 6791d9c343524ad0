/*
 * Checks that a second call during a running action is dropped, and that a rejection unlocks the
 * wrapper for the next call.
 */
import { expect, it, vi } from 'vitest'
import { useAction } from './use-action'

it('runs once for a double tap, and again after a failure', async () => {
  const send = vi.fn(async (answer: Promise<string>) => answer)
  const [run, isRunning] = useAction(send)

  const refused = Promise.reject(new Error('refused'))
  const first = run(refused)
  expect(isRunning.value).toBe(true)
  // This call returns before it reaches `send`, so three calls of `run` count as two below.
  expect(await run(Promise.resolve('second tap'))).toBeUndefined()
  await expect(first).rejects.toThrow('refused')

  expect(isRunning.value).toBe(false)
  expect(await run(Promise.resolve('paid'))).toBe('paid')
  expect(send).toHaveBeenCalledTimes(2)
})
