/*
 * Mounts the load state with a real `useLoad` and checks what the user sees after an answer that
 * can't be rendered, a refusal and a lost response.
 */
import { expect, it, vi } from 'vitest'
import { createApp, h, type Component } from 'vue'
import { RequestFailure } from '@/common/request/failure'
import LoadState from './load-state.vue'
import { useLoad } from '@/composables/use-load'

interface Answer {
  id: number
  user?: { nickname: string }
}

/**
 * A timer runs after the promise callbacks that are already waiting, so the answer has arrived and
 * the page is updated.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))

it('offers a retry for a response that can’t be rendered', async () => {
  const failed = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  // The first answer lacks `user`, so the slot throws. The retry takes the second one from the
  // queue.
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

// The expected text is the message followed directly by the label of the button. It is compared in
// full, so a second button would fail the test.
it.each([
  [{ code: 0, msg: '订单不存在' }, '订单不存在返回'],
  [undefined, '网络异常！请稍后重试！或返回重新打开！重新加载'],
])('offers the way back after a refusal, and a retry after a lost response', async (data, shown) => {
  const load = useLoad(() => Promise.reject(new RequestFailure({ statusCode: 200, data, errMsg: '' })))
  const page = document.createElement('div')
  createApp(() => h(LoadState as unknown as Component, { load })).mount(page)
  await settle()
  expect(page.textContent).toBe(shown)
})
