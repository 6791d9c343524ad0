import { open } from '@/platform/pages'
import { useUser } from './modules/user'

export const openLogin = () => open('/pages/user/auth/auth')

/** Hands an answer over only while the session lasts that asked for it: the next user must not see it. */
export async function ofSession<T>(answer: Promise<T>): Promise<T> {
  const { token } = useUser()
  const value = await answer
  return useUser().token === token ? value : new Promise<never>(() => {})
}
