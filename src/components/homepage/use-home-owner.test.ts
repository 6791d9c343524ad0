import { createPinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { createApp } from 'vue'
import { redirect, usePage } from '@/platform/pages'
import { useUser } from '@/store/modules/user'
import { useHomeOwner } from './use-home-owner'

vi.mock('@/platform/pages', async (original) => ({
  ...(await original<typeof import('@/platform/pages')>()),
  redirect: vi.fn(),
  usePage: vi.fn(),
}))

const OWN = '/pages/user/homepage/user/index_own?id=1'
const OTHERS = '/pages/user/homepage/user/index?id=2'

it.each<[page: 'own' | 'others', viewer: number, id: string | undefined, shown: number | string]>([
  ['own', 1, '1', 1],
  ['own', 1, undefined, 1],
  ['own', 1, '2', OTHERS],
  ['own', 0, undefined, 0],
  ['own', 0, '2', OTHERS],
  ['others', 1, '2', 2],
  ['others', 1, '1', OWN],
  ['others', 0, undefined, NaN],
])('the %s page, opened by user %s with id %s, shows or redirects to %s', (page, viewer, id, shown) => {
  vi.mocked(redirect).mockClear()
  vi.mocked(usePage<{ id: string }>).mockReturnValue({ query: { id } } as ReturnType<typeof usePage<{ id: string }>>)
  let home: ReturnType<typeof useHomeOwner> | undefined
  const app = createApp({
    setup() {
      useUser().id = viewer
      home = useHomeOwner(page === 'own')
      return () => null
    },
  })
  app.use(createPinia())
  app.mount(document.createElement('div'))
  if (typeof shown === 'string') expect(redirect).toHaveBeenCalledWith(shown)
  else expect(home).toEqual({ id: shown, isRightPage: true })
})
