/*
 * Checks that a loaded answer whose content throws while rendering leads to a retry button, and
 * that the retry shows the next answer.
 */
import { expect, it, vi } from 'vitest'
import { createApp, h, type Component } from 'vue'
import LoadState from './load-state.vue'
import { useLoad } from './use-load'

interface Answer {
  id: number
  user?: { nickname: string }
}

/**
 * A timer fires after the pending promise callbacks, so loading and rendering have finished.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))

it('offers another try for an answer that can’t be shown', async () => {
  const failed = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  // The first answer has no `user`, so reading `nickname` throws.
  const answers: Answer[] = [{ id: 1 }, { id: 1, user: { nickname: '苏晴' } }]
  const load = useLoad(async () => answers.shift()!)
  const content = { default: ({ data }: { data: Answer }) => data.user!.nickname }
  const page = document.createElement('div')
  createApp(() => h(LoadState as unknown as Component, { load }, content)).mount(page)
  await settle()
  page.querySelector('button')!.click()
  await settle()
  expect(page.textContent).toContain('苏晴')
  expect(failed).toHaveBeenCalledOnce()
})
