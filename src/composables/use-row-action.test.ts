import { expect, test } from 'vitest'
import { useRowAction } from './use-row-action'

test('a row waits for its answer, while the others can be used', async () => {
  const answers: { id: number; settle: () => void; fail: () => void }[] = []
  const [run, isRunning] = useRowAction(
    ({ id }: { id: number }) =>
      new Promise<void>((resolve, reject) => answers.push({ id, settle: resolve, fail: () => reject(new Error()) })),
  )
  const [one, other] = [{ id: 1 }, { id: 2 }]
  const failed = run(one)
  void run(one)
  void run(other)
  expect(answers.map(({ id }) => id)).toEqual([1, 2])

  answers[0]!.fail()
  await expect(failed).rejects.toThrow()
  expect([isRunning(one), isRunning(other)]).toEqual([false, true])
})
