import { onMounted } from 'vue'
import { address, redirect, usePage } from '@/platform/pages'
import { useUser } from '@/store/modules/user'

/**
 * Whose home page this is. Its owner sees another page than everybody else, and each leads to the right one. The
 * owner's is found without a number, which is 0 for a guest then.
 */
export function useHomeOwner(isOwners: boolean) {
  const viewer = useUser()
  const id = Number(usePage<{ id: string }>().query.id ?? (isOwners ? viewer.id : NaN))
  const isOwn = id === viewer.id
  const isRight = isOwn === isOwners
  onMounted(() => isRight || redirect(address(`/pages/user/homepage/user/${isOwn ? 'index_own' : 'index'}`, { id })))
  return { id, isRight }
}
