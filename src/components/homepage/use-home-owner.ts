import { onMounted } from 'vue'
import { address, redirect, usePage } from '@/platform/pages'
import { useUser } from '@/store/modules/user'

/** Whose home page this is. Its owner sees another page than everybody else, and each leads to the right one. */
export function useHomeOwner(isOwners: boolean) {
  const id = Number(usePage<{ id: string }>().query.id)
  const isOwn = id === useUser().id
  const isRight = isOwn === isOwners
  onMounted(() => isRight || redirect(address(`/pages/user/homepage/user/${isOwn ? 'index_own' : 'index'}`, { id })))
  return { id, isRight }
}
