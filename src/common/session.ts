import { open, topPage } from '@/platform/pages'
import { storage } from '@/platform/storage'
import type { LoginResult } from '@/types/account'

/** A store or a cache that keeps something of the user's. */
interface Belonging {
  /** Takes over its part of a login's answer, or of a refresh of the profile that was `asked` for at that time. */
  update?: (result: LoginResult, asked: number) => void
  /** Loads its records for the user who has just logged in. */
  begin?: () => unknown
  /** Forgets them, since whoever uses the phone next must find nothing. */
  end: () => unknown
}

const belongings: Belonging[] = []
let session = 0

/** Each module that keeps something of the user's calls this once, so that it ends with the session. */
export const belongsToUser = (belonging: Belonging) => void belongings.push(belonging)

export const updateSession = (result: LoginResult, asked: number) =>
  belongings.forEach(({ update }) => update?.(result, asked))

export function beginSession() {
  session++
  belongings.forEach(({ begin }) => begin?.())
}

export function endSession() {
  session++
  storage.removeOfUser()
  belongings.forEach(({ end }) => end())
}

/** Answers whether the session of now is still the one that runs. */
export function whileSession(): () => boolean {
  const asked = session
  return () => session === asked
}

/** Hands an answer over only while the session that asked for it lasts, as the next user must not see it. */
export async function ofSession<T>(answer: Promise<T>): Promise<T> {
  const isSame = whileSession()
  const value = await answer
  return isSame() ? value : new Promise<never>(() => {})
}

/** Whether the server may still know the user. After it has ended the session the screen stays as it is. */
export const hasSession = () => Boolean(storage.get('accessToken'))

/** Opens the login, unless it is open already. */
export const openLogin = () => topPage.value?.path.startsWith('pages/user/auth/') || open('/pages/user/auth/auth')
