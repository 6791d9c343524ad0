import { open, topPage } from '@/platform/pages'
import { storage } from '@/platform/storage'
import type { LoginResult } from '@/types/account'

/** A store or a cache with data of the user. */
interface UserData {
  /**
   * Updates the data from the response to a login or to a reload of the profile. `requestedAt` is the time of that
   * request.
   */
  update?: (result: LoginResult, requestedAt: number) => void
  /** Loads the data of the user who has just logged in. */
  begin?: () => unknown
  /** Removes the data, so that the next user of the phone doesn't see it. */
  end: () => unknown
}

const userData: UserData[] = []
let session = 0

/** Registers a module that keeps data of the user, so that the data is removed at the end of the session. */
export const registerUserData = (data: UserData) => void userData.push(data)

export const updateSession = (result: LoginResult, requestedAt: number) =>
  userData.forEach(({ update }) => update?.(result, requestedAt))

export function beginSession() {
  session++
  userData.forEach(({ begin }) => begin?.())
}

export function endSession() {
  session++
  storage.removeOfUser()
  userData.forEach(({ end }) => end())
}

/** Returns a function that checks whether the current session is still running. */
export function trackSession(): () => boolean {
  const ownSession = session
  return () => session === ownSession
}

/**
 * Waits for a response. If the session ends before it arrives, the promise never settles: the next user must not see
 * it.
 */
export async function withinSession<T>(request: Promise<T>): Promise<T> {
  const isSame = trackSession()
  const value = await request
  return isSame() ? value : new Promise<never>(() => {})
}

/**
 * Whether a login token is stored. After a 401 it is gone, while `user.isLogin` stays true so that the screen doesn't
 * change.
 */
export const hasToken = () => Boolean(storage.get('accessToken'))

/** Opens the login page, unless it is open already. */
export const openLogin = () => topPage.value?.path.startsWith('pages/user/auth/') || open('/pages/user/auth/auth')
