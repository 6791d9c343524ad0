import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { filterWords, getHistory, sendToUser } from '@/api/chat'
import { RequestFailure } from '@/common/request/failure'
import { endSession } from '@/common/session'
import type { ChatMessage, ChatRow, WrittenMessage } from '@/types/chat'
import { useOutbox } from './outbox'

vi.mock('@/api/assistant', () => ({}))
vi.mock('@/api/chat')
vi.mock('@/platform/ui')
vi.mock('@/platform/database', () => {
  const records = new Map<number, object>()
  const recordsOfUser = {
    all: async () => [...records.values()],
    keep: async (key: number, record: object) => void records.set(key, record),
    remove: async (key: number) => records.delete(key),
    clear: async () => records.clear(),
  }
  return { recordsOfUser }
})

const silence = () => Promise.reject(new RequestFailure({ errMsg: 'request:fail' }))
const hang = () => new Promise<never>((_, reject) => setTimeout(() => silence().catch(reject), 10_000))

let written = 0
function write(text: string, to_id = 2) {
  const message = { type: 'text' as const, content: { text } }
  const row: ChatRow = {
    id: -++written,
    type: 'chat',
    form_uid: 1,
    to_id,
    form: { id: 1, name: '', avatar: '' },
    message,
    oldmessage: message,
    createtime: 1,
    after: 4,
  }
  void useOutbox().add({ chat: `user-${to_id}`, kind: 'user', row, shop: { user_id: to_id, name: '', avatar: '' } })
}

/** What the server has. */
let stored: ChatMessage[]
const texts = () => stored.map(({ message }) => (message.type === 'text' ? message.content.text : ''))
const take = async (message: WrittenMessage) => {
  const id = stored.length + 5
  stored.push({ form_uid: 1, ...message, id })
  return id
}

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  stored = []
  vi.mocked(filterWords).mockImplementation(async (text) => text)
  vi.mocked(sendToUser).mockReset().mockImplementation(take)
  vi.mocked(getHistory).mockImplementation(async () => ({ data: stored, lastpage: 1 }))
})

it('sends every message once and in order after the network was gone, whether or not its answer was lost', async () => {
  vi.mocked(sendToUser).mockImplementationOnce(async (message) => {
    await take(message)
    return silence()
  })
  write('钥匙在地垫下')
  await vi.advanceTimersByTimeAsync(0)
  vi.mocked(getHistory).mockImplementation(silence)
  vi.mocked(sendToUser).mockImplementation(silence)
  write('不对，在花盆里')
  write('不对，在花盆里')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(useOutbox().letters).toHaveLength(3)

  vi.mocked(getHistory).mockImplementation(async () => ({ data: stored, lastpage: 1 }))
  vi.mocked(sendToUser).mockImplementation(take)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(texts()).toEqual(['钥匙在地垫下', '不对，在花盆里', '不对，在花盆里'])
  expect(useOutbox().letters).toEqual([])
})

it('lets no message that hangs hold up other chats, nor its own for long', async () => {
  const isStuck = ({ message }: WrittenMessage) => message.type === 'text' && message.content.text === '卡住'
  vi.mocked(sendToUser).mockImplementation((message) => (isStuck(message) ? hang() : take(message)))
  write('卡住')
  write('后面的')
  write('别的聊天', 3)
  await vi.advanceTimersByTimeAsync(0)
  expect(texts()).toEqual(['别的聊天'])
  await vi.advanceTimersByTimeAsync(45_000)
  expect(texts()).toEqual(['别的聊天', '后面的'])
  expect(useOutbox().letters.map(({ row }) => row.state)).toEqual(['failed'])
})

it('leaves it to the user to send what the network has kept for too long, all of it', async () => {
  vi.mocked(sendToUser).mockImplementation(silence)
  vi.mocked(getHistory).mockImplementation(silence)
  write('一')
  await vi.advanceTimersByTimeAsync(100_000)
  write('二')
  await vi.advanceTimersByTimeAsync(30_000)
  expect(useOutbox().letters.map(({ row }) => row.state)).toEqual(['failed', 'failed'])
  vi.mocked(sendToUser).mockImplementation(take)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(texts()).toEqual([])
})

it('sends nothing of a user who is gone, and doesn’t hold up the next one', async () => {
  let answer = (_: string) => {}
  vi.mocked(filterWords).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  write('钥匙在门垫下')
  await vi.advanceTimersByTimeAsync(0)
  endSession()
  write('你好')
  await vi.advanceTimersByTimeAsync(0)
  answer('钥匙在门垫下')
  await vi.advanceTimersByTimeAsync(0)
  expect(texts()).toEqual(['你好'])
})
