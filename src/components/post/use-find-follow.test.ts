/*
 * Runs useFindFollow for three rows, two of which share an account number, and records which of
 * them are told about a change.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { toggleFindFollow } from '@/api/post'
import { events } from '@/common/events'
import { storage } from '@/platform/storage'
import { useFindFollow } from './use-find-follow'

vi.mock('@/api/post')

it('updates all rows of the followed account and no others, although lists have no user ids', async () => {
  setActivePinia(createPinia())
  // Without a token, toggle would open the login instead of sending the request.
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
  // Home pages know only the user id.
  events.emit('followed', { id: 7, isFollow: 1 })
  // The rows have no user id to compare with 7. They still report isFollow 0, so a wrong match
  // would add an entry.
  expect(followed).toHaveLength(2)
})
