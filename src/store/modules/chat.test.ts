/*
 * Checks that the chat store's unread counters stay correct while messages, reloads and failed
 * requests overlap, and that frames of the chat server have the right effects. Frames are passed
 * as text to the real frame handler, which hands chat messages to the store, so no socket is
 * opened. Most tests compare the total in the statistics store with the counts of the single
 * chats, because the two are kept separately and must agree.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { deleteSession, getServiceSession, getSessions, markSessionRead } from '@/api/chat-list'
import { checkToken } from '@/api/common'
import { events } from '@/common/events'
import { playSound } from '@/platform/sound'
import type { ChatSession, SocketFrame } from '@/types/chat'
import { receive } from '../chat-frames'
import { useChat } from './chat'
import { useCommon } from './common'
import { useStatistics } from './statistics'
import { useUser } from './user'

vi.mock('@/api/chat-list')
vi.mock('@/api/common')
vi.mock('@/api/account')
vi.mock('@/platform/ui')
vi.mock('@/platform/push')
vi.mock('@/platform/sound', () => ({ playSound: vi.fn() }))

const session = (user_id: number, count: number): ChatSession => ({
  user_id,
  nickname: '',
  avatar: '',
  content: '',
  count,
  createtime: 1,
})
/**
 * Like the server, gives the total of unread messages along with the chats: page(session(7, 2))
 * has a count of 2.
 */
const page = (...chat: ChatSession[]) => ({ count: chat.reduce((sum, { count }) => sum + count, 0), chat })

/**
 * Looks up the store at each call, because every test has its own pinia. The stub connection
 * counts as open and drops any answers.
 */
const hear = (text: string) => receive(text, { answer() {}, isOpen: () => true, handleMessage: useChat().receive })
const arrive = (frame: SocketFrame) => hear(JSON.stringify(frame))
/**
 * A message to user 1, the one logged in. Its createtime of 2 is later than the 1 of the chats
 * built above.
 */
const write = (from: number) =>
  arrive({
    type: 'chat',
    chat_id: 30,
    form_uid: from,
    to_id: 1,
    form: { id: from, name: '苏晴', avatar: '' },
    message: { type: 'text', content: { text: '在吗' } },
    createtime: 2,
  })

const counters = () => ({ total: useStatistics().notice.chat, chats: useChat().list.map(({ count }) => count) })

beforeEach(() => {
  // Unread counts of orders and the cached configuration are kept in storage, so a new pinia alone
  // wouldn't separate the tests.
  localStorage.clear()
  setActivePinia(createPinia())
  // This forgets the recorded calls, which the assertions on call counts need. The default
  // responses are set again below, because a test may have replaced them.
  vi.clearAllMocks()
  useUser().$patch({ isLogin: true, id: 1, voice: true })
  vi.mocked(getServiceSession).mockResolvedValue(undefined)
  vi.mocked(getSessions).mockResolvedValue(page(session(7, 2)))
})

describe('the list of chats', () => {
  it.each([
    ['doesn’t include', session(7, 0)],
    ['includes', { ...session(7, 1), createtime: 2, content: '在吗' }],
  ])('counts a message once that arrives during the request, if the response %s it', async (_, answered) => {
    // The message arrives after the load has begun but before its response replaces the list. The
    // store then applies the message again, unless the response already has it: 0 + 1 = 1 in the
    // first case, and 1 stays 1 in the second.
    vi.mocked(getSessions).mockImplementationOnce(async () => {
      write(7)
      return page(answered)
    })
    await useChat().get()
    expect(counters()).toEqual({ total: 1, chats: [1] })
  })

  it('shows the other chats if customer service is unavailable', async () => {
    vi.mocked(getServiceSession).mockRejectedValueOnce(new Error('refused'))
    await useChat().get()
    expect(counters()).toEqual({ total: 2, chats: [2] })
  })

  it('shares one request between callers, and never shows the chats to the next user', async () => {
    const chat = useChat()
    const loads = [chat.get(), chat.get()]
    expect(getSessions).toHaveBeenCalledOnce()
    // The first request is still pending here, and its response holds chat 7 of user 1. The store
    // must discard it by comparing user ids, and the next get must start a request of its own
    // instead of sharing the old one.
    useUser().clear()
    useUser().$patch({ isLogin: true, id: 2 })
    vi.mocked(getSessions).mockResolvedValue(page(session(8, 1)))
    await Promise.all([...loads, chat.get()])
    expect(chat.list.map(({ user_id }) => user_id)).toEqual([8])
  })

  it('keeps a chat that the server refuses to delete', async () => {
    const chat = useChat()
    await chat.get()
    vi.mocked(deleteSession).mockRejectedValueOnce(new Error('refused'))
    await expect(chat.del(0)).rejects.toThrow('refused')
    expect(counters()).toEqual({ total: 2, chats: [2] })
    // The rejection applied only once, so this deletion succeeds. It also takes the chat's 2
    // unread messages off the total.
    await chat.del(0)
    expect(counters()).toEqual({ total: 0, chats: [] })
  })

  it.each([
    ['counts as read', 1, 0],
    ['is unread if there are newer messages', 5, 2],
  ])('a chat that was read while offline %s', async (_, createtime, unread) => {
    const chat = useChat()
    await chat.get()
    vi.mocked(markSessionRead).mockRejectedValueOnce(new Error('no network'))
    // Closing the chat marks it as read at once. The report fails, so the store remembers the chat
    // with the time of its last message, which is 1.
    chat.update({ type: 'del', id: 7, isservice: 0 })
    // The store calls catch on the result, so the mock has to return a promise when the read is
    // reported again.
    vi.mocked(markSessionRead).mockResolvedValue(undefined)
    // The server still says 2 unread. With a createtime of 1 nothing is newer than the remembered
    // read, so the count returns to 0. With 5 there is a newer message, and the 2 stay.
    vi.mocked(getSessions).mockResolvedValueOnce(page({ ...session(7, 2), createtime }))
    await chat.get()
    expect(counters()).toEqual({ total: unread, chats: [unread] })
  })

  it('loads further pages until the end', async () => {
    const chat = useChat()
    await chat.get()
    vi.mocked(getSessions)
      .mockResolvedValueOnce(page(session(7, 2), session(9, 0)))
      .mockResolvedValueOnce(page())
    // The second call returns without a request, because the first has already set the status to
    // loading. Page 2 repeats chat 7, which must not be listed twice.
    await Promise.all([chat.getlistmore(), chat.getlistmore()])
    // Page 3 is empty, which sets the status to noMore. The call after this one therefore sends
    // nothing, and the requested pages end at 3.
    await chat.getlistmore()
    await chat.getlistmore()
    expect(vi.mocked(getSessions).mock.calls.flat()).toEqual([1, 2, 3])
    expect(chat.list.map(({ user_id }) => user_id)).toEqual([7, 9])
  })
})

describe('frames of the chat server', () => {
  it.each([
    ['this user, if only one login is allowed', 1, 1, 'valid', false],
    ['another user', 2, 1, 'valid', true],
    ['this user, if several logins are allowed', 1, 0, 'valid', true],
    ['this user, who has logged out this device', 1, 0, 'invalid', false],
  ] as const)('a login elsewhere of %s', async (_, to_id, multi_platform_login, check, staysIn) => {
    useCommon().appConfig = { multi_platform_login }
    vi.mocked(checkToken).mockResolvedValue(check)
    arrive({ type: 'offline', to_id })
    // The token check is asynchronous and hear doesn't wait for it, so its promises get a full
    // turn to settle before the login is checked.
    await new Promise((resolve) => setTimeout(resolve))
    expect(useUser().isLogin).toBe(staysIn)
  })

  it('play sounds, update counters and emit events', () => {
    const paid = vi.fn()
    const marked = vi.fn()
    events.on('onPaysuccess', paid)
    events.on('onService', marked)
    arrive({ type: 'order', title: '', content: '', modules: 'orderaccept', modules_id: 3 })
    expect(paid).not.toHaveBeenCalled()
    arrive({ type: 'order', title: '', content: '', modules: 'paytouser', modules_id: 3 })
    expect(paid).toHaveBeenCalledOnce()
    arrive({ type: 'hudong' })
    // Covers text that isn't JSON, JSON that isn't an object, and frames that lack their fields.
    // The assertions below also show that none of them changes a counter or emits onService.
    for (const broken of ['not a frame', 'null', '{"type":"chat","chat_id":5}', '{"type":"isRead"}'])
      expect(() => hear(broken)).not.toThrow()
    hear('{"type":"isKefuRead"}')
    expect(marked).toHaveBeenCalledExactlyOnceWith({ type: 'isKefuRead' })
    expect(useStatistics().notice).toEqual({ chat: 0, order: 2, notice: 0, hudong: 1 })
    // Only the two order frames play a sound; the hudong frame just raises its counter.
    expect(vi.mocked(playSound).mock.calls.map(([url]) => url.split('/').at(-1))).toEqual(['order.mp3', 'order.mp3'])
  })
})
