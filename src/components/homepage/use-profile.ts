import { getCourierHomepage, getHomepage, type ViewerPosition } from '@/api/homepage'
import { useEvent } from '@/common/events'
import { hasSession, openLogin } from '@/common/session'
import { changeFollow } from '@/components/follow/change-follow'
import { useAction } from '@/composables/use-action'
import { useDelay } from '@/composables/use-delay'
import { useLoad } from '@/composables/use-load'
import { usePage } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { useGetlocation } from '@/store/modules/getlocation'
import type { Profile } from '@/types/homepage'

/**
 * Loads the profile of a home page, with the function that follows its owner. A guest is led to the login after two
 * seconds.
 */
function useProfile<Shown extends Profile>(
  id: number,
  fetchProfile: (id: number, position: ViewerPosition) => Promise<Shown>,
  reloadsOnShow = false,
) {
  const { isOnTop } = usePage()
  const later = useDelay()
  const location = useGetlocation()

  const load = useLoad(
    async () => {
      const profile = await fetchProfile(id, location.device ?? { long: '', lat: '' })
      if (!hasSession()) later(() => isOnTop() && !hasSession() && openLogin(), 2000)
      return profile
    },
    { onShow: reloadsOnShow },
  )

  const change = (changes: Partial<Pick<Shown, 'isFollow' | 'remark'>>) =>
    load.data && load.set({ ...load.data, ...changes })
  useEvent('followed', (person) => person.id === id && change({ isFollow: person.isFollow }))
  useEvent('renamed', ({ userid, name }) => userid === id && change({ remark: { name } }))

  const [follow, isChanging] = useAction(async () => {
    if (load.data) toast((await changeFollow(load.data)) === 1 ? '关注成功' : '取消关注成功')
  })

  return { load, follow, isChanging }
}

/** Reloads the owner's profile when the page is shown again, since the settings may have changed it. */
export const useUserProfile = (id: number, isOwn: boolean) => useProfile(id, getHomepage, isOwn)
export const useCourierProfile = (id: number) => useProfile(id, getCourierHomepage)
