/*
 * Runs `useUnanswered` without a component: each case emits its events in order, lets the delay
 * pass on fake timers, then compares the reported texts.
 */
import { createPinia, setActivePinia } from 'pinia'
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import { reportUnanswered } from '@/api/chat'
import { events } from '@/common/events'
import { useUser } from '@/store/modules/user'
import type { ChatRow } from '@/types/chat'
import { useUnanswered } from './use-unanswered'

vi.mock('@/api/chat', () => ({ reportUnanswered: vi.fn(() => Promise.resolve()) }))

const [USER, AGENT] = [1, 5001]
/**
 * Returns a function, so that the table only lists the steps and nothing is emitted before the
 * composable listens.
 */
const emitMessage = (type: ChatRow['type'], from: number, text: string) => () =>
  events.emit('onService', { type, form: { id: from }, message: { type: 'text', content: { text } } } as ChatRow)
const ask = emitMessage('service', USER, '在吗')

test.each([
  ['an unanswered message', [ask], ['在吗']],
  ['a message that was only read', [ask, () => events.emit('onService', { type: 'isKefuRead' } as never)], ['在吗']],
  ['nothing after a reply', [ask, emitMessage('service', AGENT, '在的')], []],
  ['no message to a sitter', [emitMessage('chat', USER, '门锁密码 2580')], []],
  [
    'an unanswered message, even if the user then writes to a sitter',
    [ask, emitMessage('chat', USER, '到了吗')],
    ['在吗'],
  ],
])('reports %s', (_, steps, reported) => {
  vi.useFakeTimers()
  // The mock is shared by all cases, so calls from an earlier one would count here.
  vi.mocked(reportUnanswered).mockClear()
  setActivePinia(createPinia())
  useUser().id = USER
  const page = effectScope()
  page.run(() => useUnanswered(() => true))
  steps.forEach((step) => step())
  vi.runAllTimers()
  page.stop()
  vi.useRealTimers()
  // Flattens the argument lists: one call, `[['在吗']]`, becomes `['在吗']`, and no call gives `[]`.
  expect(vi.mocked(reportUnanswered).mock.calls.flat()).toEqual(reported)
})
