/*
 * Checks the leave guard of the form for a new post against mocked pages and requests. The test
 * fetches the guard from the mocked onLeave and calls it before, during and after publishing.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { addDynamic } from '@/api/dynamic'
import { onLeave } from '@/platform/pages'
import { useDynamicForm } from './use-dynamic-form'

vi.mock('@/api/dynamic')
vi.mock('@/platform/ui')
vi.mock('@/platform/pages', () => ({
  back: vi.fn(),
  savePageState: vi.fn(),
  onLeave: vi.fn(),
  prePage: vi.fn(),
  useSavedState: vi.fn(),
  usePage: () => ({ backLater: vi.fn() }),
}))

it('offers to save the text as a draft, but not while it is being published', async () => {
  const { form, isAsked, publish } = effectScope().run(() => useDynamicForm(undefined, async () => true))!
  const leave = vi.mocked(onLeave).mock.lastCall![0]!
  form.content = '今天去看了海'
  // Not awaited, since this promise stays pending until the question is answered.
  void leave()
  expect(isAsked.value).toBe(true)
  // Closing the question counts as staying, so the guard remains active.
  isAsked.value = false

  // Holds the request open until answer() is called, which keeps the form in its publishing state.
  let answer = () => {}
  vi.mocked(addDynamic).mockReturnValue(new Promise((resolve) => (answer = () => resolve(''))))
  const published = publish()
  expect(await leave()).toBe(false)
  expect(isAsked.value).toBe(false)
  answer()
  await published
  expect(leave()).toBeUndefined()
})
