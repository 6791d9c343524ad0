import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { toggleFindFollow } from '@/api/post'
import { events } from '@/common/events'
import { storage } from '@/platform/storage'
import { useFindFollow } from './use-find-follow'

vi.mock('@/api/post')

it('marks the rows of the account that was followed, and no others, though lists name no ids of people', async () => {
  setActivePinia(createPinia())
  storage.set('accessToken', 'token')
  const followed: string[] = []
  const rows = ['TVM1', 'TVM1', 'TVM2'].map((user_no, at) =>
    effectScope().run(() =>
      useFindFollow(
        () => ({ user_no, user: {}, isFollow: 0 }),
        () => followed.push(`${at}`),
      ),
    ),
  )
  vi.mocked(toggleFindFollow).mockResolvedValue(1)
  await rows[0]!.toggle()
  expect(followed).toEqual(['0', '1'])
  // From a home page, which knows the id alone.
  events.emit('followed', { id: 7, isFollow: 1 })
  expect(followed).toHaveLength(2)
})
