/*
 * Runs the action for two rows at once, to check that the lock belongs to the row's id.
 */
import { expect, test } from 'vitest'
import { useRowAction } from './use-row-action'

test('locks a row until its action has ended, but no other row', async () => {
  const answers: { id: number; settle: () => void; fail: () => void }[] = []
  const [run, isRunning] = useRowAction(
    ({ id }: { id: number }) =>
      new Promise<void>((resolve, reject) => answers.push({ id, settle: resolve, fail: () => reject(new Error()) })),
  )
  const [one, other] = [{ id: 1 }, { id: 2 }]
  const failed = run(one)
  // Row 1 is still running, so this call is dropped and leaves no entry in `answers`.
  void run(one)
  void run(other)
  expect(answers.map(({ id }) => id)).toEqual([1, 2])

  answers[0]!.fail()
  await expect(failed).rejects.toThrow()
  // The failure has unlocked row 1, while row 2 still waits for its answer.
  expect([isRunning(one), isRunning(other)]).toEqual([false, true])
})
