/*
 * Checks that a message still in the word filter when its session ends is never sent, while the
 * next message goes out. Both pass through the real outbox and `userChat.post`; only the chat API
 * is mocked.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { filterWords, sendToUser } from '@/api/chat'
import { endSession } from '@/common/session'
import { useOutbox } from '@/store/modules/outbox'
import type { ChatRow } from '@/types/chat'
import { userChat } from './chat-kinds'

vi.mock('@/api/chat')

function write(id: number, text: string) {
  const form = { id: 1, name: '', avatar: '' }
  const message = { type: 'text' as const, content: { text } }
  const row: ChatRow = { id, type: 'chat', form_uid: 1, to_id: 2, form, message, createtime: 1 }
  void useOutbox().add({ chat: 'user-2', row, post: userChat.post, shop: { user_id: 2, name: '', avatar: '' } })
}

it('sends nothing of a user who is gone, and doesn’t hold up the next one', async () => {
  setActivePinia(createPinia())
  // Replaced by the promise's `resolve` below, so the test decides when the first filter request
  // ends.
  let answer = (_: string) => {}
  vi.mocked(filterWords).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  vi.mocked(filterWords).mockImplementation(async (text) => text)
  vi.mocked(sendToUser).mockResolvedValue(30)

  write(-1, '钥匙在门垫下')
  // The first message must be waiting in the filter before the session ends.
  await vi.waitFor(() => expect(filterWords).toHaveBeenCalledOnce())
  endSession()
  write(-2, '你好')
  await vi.waitFor(() => expect(sendToUser).toHaveBeenCalledOnce())
  answer('钥匙在门垫下')
  // A timer runs after the pending promise callbacks, so a wrongly sent -1 would show up in the
  // calls by then.
  await new Promise((resolve) => setTimeout(resolve))
  expect(vi.mocked(sendToUser).mock.calls.map(([{ id }]) => id)).toEqual([-2])
})
