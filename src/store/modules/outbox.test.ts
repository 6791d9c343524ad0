/*
 * Drives the queue of unsent messages with fake timers against a small server in memory. Messages
 * are written without waiting, the clock is advanced, and then the texts in `stored` and the
 * messages left in the outbox are compared. `take` and `seen` play a working server, while
 * `silence` and `hang` replace them during an outage. The mocked database and the id counter
 * aren't reset between tests, so old records remain and ids don't repeat.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { filterWords, getHistory, sendToUser } from '@/api/chat'
import { uploadFile } from '@/api/common'
import { RequestFailure } from '@/common/request/failure'
import { endSession } from '@/common/session'
import { DAY } from '@/common/time'
import { syncClock } from '@/platform/clock'
import type { ChatBody, ChatMessage, ChatRow, MessageRequest } from '@/types/chat'
import { useOutbox } from './outbox'
import { useUser } from './user'

vi.mock('@/api/assistant', () => ({}))
vi.mock('@/api/chat')
vi.mock('@/api/common')
vi.mock('@/platform/ui')
vi.mock('@/platform/database', () => {
  const records = new Map<number, object>()
  const recordsOfUsers = {
    all: async () => [...records.values()],
    keep: async (key: number, record: object) => void records.set(key, record),
    remove: async (key: number) => records.delete(key),
  }
  return { recordsOfUsers }
})

const silence = () => Promise.reject(new RequestFailure({ errMsg: 'request:fail' }))
const hang = () => new Promise<never>((_, reject) => setTimeout(() => silence().catch(reject), 10_000))

let written = 0
function add(message: ChatBody, to_id = 2, file?: File) {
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
  const shop = { user_id: to_id, name: '', avatar: '' }
  void useOutbox().add({ chat: `user-${to_id}`, kind: 'user', row, file, shop })
}
const write = (text: string, to_id?: number) => add({ type: 'text', content: { text } }, to_id)
const speak = () => add({ type: 'voice', content: { url: 'blob:1', length: 2 } }, 2, new File([], 'voice.mp3'))

/** The messages on the server. */
let stored: ChatMessage[]
const texts = () => stored.map(({ message }) => (message.type === 'text' ? message.content.text : ''))
const take = async (message: MessageRequest) => {
  // The first id is 5, just above the `after: 4` of new rows, so a search for a lost message
  // regards stored messages as newer.
  const id = stored.length + 5
  stored.push({ form_uid: 1, ...message, id })
  return id
}
const seen = async () => ({ data: stored, lastpage: 1 })

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  stored = []
  vi.mocked(filterWords).mockImplementation(async (text) => text)
  vi.mocked(sendToUser).mockReset().mockImplementation(take)
  vi.mocked(getHistory).mockImplementation(seen)
})

it('sends every message once and in order after a network failure, even if a response was lost', async () => {
  vi.mocked(sendToUser).mockImplementationOnce(async (message) => {
    await take(message)
    return silence()
  })
  write('钥匙在地垫下')
  // Lets the first message reach the server before both calls start to fail. It is stored, but the
  // outbox only sees a failure.
  await vi.advanceTimersByTimeAsync(0)
  vi.mocked(getHistory).mockImplementation(silence)
  vi.mocked(sendToUser).mockImplementation(silence)
  write('不对，在花盆里')
  write('不对，在花盆里')
  // Each retry searches the history first, which fails before `attempts` is increased. The count
  // stays at 1, so the outage doesn't use up the three attempts.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(useOutbox().messages).toHaveLength(3)

  vi.mocked(getHistory).mockImplementation(seen)
  vi.mocked(sendToUser).mockImplementation(take)
  // The search now finds the first message, so it isn't posted again. The other two were never
  // posted, so both are sent despite their equal text.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(texts()).toEqual(['钥匙在地垫下', '不对，在花盆里', '不对，在花盆里'])
  expect(useOutbox().messages).toEqual([])
})

it('a hanging message doesn’t block other chats, and its own chat only for a while', async () => {
  const isStuck = ({ message }: MessageRequest) => message.type === 'text' && message.content.text === '卡住'
  vi.mocked(sendToUser).mockImplementation((message) => (isStuck(message) ? hang() : take(message)))
  write('卡住')
  write('后面的')
  write('别的聊天', 3)
  await vi.advanceTimersByTimeAsync(0)
  expect(texts()).toEqual(['别的聊天'])
  // Three attempts of 10 seconds and two pauses of 3 seconds make the stuck message fail after 36
  // seconds. Then its chat continues.
  await vi.advanceTimersByTimeAsync(45_000)
  expect(texts()).toEqual(['别的聊天', '后面的'])
  expect(useOutbox().messages.map(({ row }) => row.state)).toEqual(['failed'])
})

// An empty string in `arrived` stands for a voice message. While the history fails too, retries
// aren't counted, so the voice message outlasts 60 seconds. If only uploads fail, it gives up at
// the third attempt, after 6 seconds, and the second voice message fails with it.
it.each([
  ['waits for an earlier voice message', 60_000, ['', '然后喂豆包'], []],
  ['is sent without a voice message that can’t be uploaded', Infinity, ['然后喂豆包'], ['failed', 'failed']],
])('a text %s', async (_, outage, arrived, left) => {
  const start = Date.now()
  URL.revokeObjectURL = () => {}
  vi.mocked(uploadFile).mockImplementation(() =>
    Date.now() - start < outage ? silence() : Promise.resolve({ url: '', fullurl: 'voice.mp3' }),
  )
  // If the outage doesn't end, only uploads fail. Otherwise the history fails, too.
  if (outage < Infinity)
    vi.mocked(getHistory).mockImplementation(() => (Date.now() - start < outage ? silence() : seen()))
  speak()
  if (outage === Infinity) speak()
  write('然后喂豆包')
  await vi.advanceTimersByTimeAsync(outage < Infinity ? outage + 10_000 : 20_000)
  expect(texts()).toEqual(arrived)
  expect(useOutbox().messages.map(({ row }) => row.state)).toEqual(left)
})

it('marks all messages of a chat as failed after a long network failure', async () => {
  vi.mocked(sendToUser).mockImplementation(silence)
  vi.mocked(getHistory).mockImplementation(silence)
  write('一')
  await vi.advanceTimersByTimeAsync(100_000)
  write('二')
  // The first message gives up at 123 seconds, the first retry past the limit of 120. The second
  // is only 23 seconds old but fails as well, so that it can't overtake the first.
  await vi.advanceTimersByTimeAsync(30_000)
  expect(useOutbox().messages.map(({ row }) => row.state)).toEqual(['failed', 'failed'])
  vi.mocked(sendToUser).mockImplementation(take)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(texts()).toEqual([])

  // The phone's clock is a day ahead of the server's.
  const now = Date.now() - DAY * 1000
  syncClock(new Date(now).toUTCString())
  vi.mocked(getHistory).mockImplementation(seen)
  // `retry` reloads the list, and `load` takes failed messages from the database only if their
  // `form_uid` is the user's id.
  useUser().$patch({ id: 1 })
  await useOutbox().retry(useOutbox().messages[0]!.row)
  expect(stored).toMatchObject([{ createtime: Math.floor(now / 1000) }])
})

it('doesn’t send messages after a logout, and doesn’t block the next user', async () => {
  let answer = (_: string) => {}
  vi.mocked(filterWords).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  write('钥匙在门垫下')
  await vi.advanceTimersByTimeAsync(0)
  // The logout empties `lastSends`, so the next message in the same chat doesn't wait for the one
  // whose filter hasn't answered.
  endSession()
  write('你好')
  await vi.advanceTimersByTimeAsync(0)
  answer('钥匙在门垫下')
  await vi.advanceTimersByTimeAsync(0)
  expect(texts()).toEqual(['你好'])
  expect(useOutbox().messages).toEqual([])

  // The message is restored after its author has logged in again.
  useUser().$patch({ id: 1 })
  await useOutbox().load()
  // Failed messages of earlier tests are loaded as well, so the list is only searched for this
  // one.
  expect(useOutbox().messages.map(({ row }) => row.oldmessage?.content)).toContainEqual({ text: '钥匙在门垫下' })
})

it('doesn’t send messages in the name of the next user after a slow response', async () => {
  let answer = () => {}
  vi.mocked(getHistory).mockReturnValueOnce(new Promise((resolve) => (answer = () => void seen().then(resolve))))
  write('钥匙在门垫下', 3)
  // Without `after`, the first attempt asks the history for the newest id. The logout then happens
  // during that request, and the session check after it must stop the message.
  useOutbox().messages[0]!.row.after = undefined
  await vi.advanceTimersByTimeAsync(0)
  endSession()
  answer()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(texts()).toEqual([])
})
