/*
 * Tests a viewer's room with mocked HTTP answers and socket frames emitted by hand. `enter` loads
 * the room with a fresh store, and each test then changes the room record or the connection and
 * checks what remains visible.
 */
import { createPinia, setActivePinia } from 'pinia'
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { events } from '@/common/events'
import { http } from '@/platform/http'
import { useChat } from '@/store/modules/chat'
import { useLiveRoom } from './use-live-room'

vi.mock('@/platform/http')

const shop = { id: 2, shopname: '汪汪乐园', avatar: '' }
const known = {
  id: 1,
  liveid: 'live1',
  playurl: '/play',
  user_no: 'u9',
  user: { id: 9 },
  shop,
  goods: [],
  comments: [],
}
/**
 * State 0 means that the notice isn't empty at first; only the `publish` frame clears it.
 */
const data = { ...known, state: 0, like: 3, online: 1 }

async function enter() {
  setActivePinia(createPinia())
  vi.mocked(http).mockResolvedValue({ statusCode: 200, data: { code: 1, msg: '', data }, errMsg: '' })
  // The scope lets the composable register its watchers and dispose handler without a component.
  const live = effectScope().run(() => useLiveRoom('1'))!
  await vi.waitFor(() => expect(live.room.state).toBe('ready'))
  return live
}

it('keeps the statistics and comments when only the room record changes', async () => {
  const { room, notice, statistics, comments } = await enter()
  const comment = { id: 5, nickname: '陈默', content: '有红色的吗' }
  // The counts differ from the loaded 3 and 1, so a reset by `room.set` would show.
  const frame = { type: 'live', group: 'live1', like: 4, online: 2 } as const
  events.emit('onLiveMessage', { ...frame, message: { type: 'publish' } })
  events.emit('onLiveMessage', { ...frame, message: { type: 'comment', comment } })
  room.set({ ...room.data!, isFollow: 1 })
  await vi.waitFor(() => {})
  expect([notice.value, statistics.value, comments.value]).toEqual(['', { like: 4, online: 2 }, [comment]])
})

it('shows that the broadcast ended while the connection was lost', async () => {
  const { room, notice } = await enter()
  vi.mocked(http).mockResolvedValue({ statusCode: 200, data: { code: 0, msg: '直播已结束', data: null }, errMsg: '' })
  // Coming online makes the room load again, now with the refusal.
  useChat().isOnline = true
  await vi.waitFor(() => expect(notice.value).toBe('直播已结束'))
  expect(room.state).toBe('ready')
})
