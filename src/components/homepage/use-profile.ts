import { getCourierHomepage, getHomepage, type ViewerPosition } from '@/api/homepage'
import { useEvent } from '@/common/events'
import { hasToken, openLogin } from '@/common/session'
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

  const profileLoad = useLoad(
    async () => {
      const profile = await fetchProfile(id, location.device ?? { long: '', lat: '' })
      if (!hasToken()) later(() => isOnTop() && !hasToken() && openLogin(), 2000)
      return profile
    },
    { onShow: reloadsOnShow },
  )

  const change = (changes: Partial<Pick<Shown, 'isFollow' | 'remark'>>) =>
    profileLoad.data && profileLoad.set({ ...profileLoad.data, ...changes })
  useEvent('followed', (person) => person.id === id && change({ isFollow: person.isFollow }))
  useEvent('renamed', ({ userid, name }) => userid === id && change({ remark: { name } }))

  const [follow, isChanging] = useAction(async () => {
    if (profileLoad.data) toast((await changeFollow(profileLoad.data)) === 1 ? '关注成功' : '取消关注成功')
  })

  return { profileLoad, follow, isChanging }
}

/** Reloads the owner's profile when the page is shown again, since the settings may have changed it. */
export const useUserProfile = (id: number, isOwn: boolean) => useProfile(id, getHomepage, isOwn)
export const useCourierProfile = (id: number) => useProfile(id, getCourierHomepage)
