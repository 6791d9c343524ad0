import { onMounted } from 'vue'
import { address, redirect, usePage } from '@/platform/pages'
import { useUser } from '@/store/modules/user'

/**
 * Returns whose home page is shown. Owners have another page than visitors: a user on the wrong one is redirected. The
 * owner's page needs no id in its address: it shows the current user, whose id is 0 for a guest.
 */
export function useHomeOwner(isOwnerPage: boolean) {
  const viewer = useUser()
  const id = Number(usePage<{ id: string }>().query.id ?? (isOwnerPage ? viewer.id : NaN))
  const isOwn = id === viewer.id
  const isRightPage = isOwn === isOwnerPage
  onMounted(
    () => isRightPage || redirect(address(`/pages/user/homepage/user/${isOwn ? 'index_own' : 'index'}`, { id })),
  )
  return { id, isRightPage }
}
