/*
 * Answers overlapping requests by hand, to check that a local change survives a response that was
 * already on its way.
 */
import { expect, test } from 'vitest'
import { useLoad } from './use-load'

test('the response to a request from before a change does not undo the change', async () => {
  const answers: ((pets: string[]) => void)[] = []
  const load = useLoad(() => new Promise<string[]>((resolve) => answers.push(resolve)))
  answers[0]!(['豆包', '年糕'])
  await expect.poll(() => load.data).toEqual(['豆包', '年糕'])

  const older = load.reload()
  // A request is running, so `set` starts a third one, whose response replaces the local data.
  load.set(['年糕'])
  answers[1]!(['豆包', '年糕', '汤圆'])
  await older
  expect(load.data).toEqual(['年糕'])
  answers[2]!(['年糕', '汤圆'])
  await expect.poll(() => load.data).toEqual(['年糕', '汤圆'])
})
