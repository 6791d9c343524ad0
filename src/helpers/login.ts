import type { ReceivedInvitation } from '@/api/login'
import { unseen } from '@/common/request/failure'
import { address, back, queryParams, relaunch, relaunchRestored, stack, type OpenPage } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { systemInfo } from '@/platform/system'
import { useChat } from '@/store/modules/chat'
import { useUser } from '@/store/modules/user'
import type { LoginDevice, LoginResult, LoginType } from '@/types/account'

/** Shared steps of all login methods. */

export const userCentre = '/pages/service/user'

/** Returns the address that the app opens after a login: the page below the login page, with its query. */
export function loginReturnRoute(): string {
  const below = stack.value.at(-2)
  return below ? `/${below.path}?${queryParams(below.query)}` : '/pages/index?'
}

/** Returns the address of a login page. `url` is the page to open after the login. */
export const loginPage = (name: string, url?: string) => address(`/pages/user/auth/${name}`, { url })

export function loginDevice(): LoginDevice {
  const { deviceId, deviceType, brand, model, osName } = systemInfo()
  return {
    device: { deviceId, deviceType, deviceBrand: brand, deviceModel: model, osName },
    client_id: storage.get('vururada:chat_client_id') ?? null,
    isapp: 1,
    stype: 0,
    registrationId: storage.get<string>('registerID') ?? '',
    splatform: 'android',
    alias: '',
    tags: '',
  }
}

/** Returns the invitation from the link with which the app was first opened. It only counts for a new account. */
export function storedInvitation(): ReceivedInvitation {
  const link = storage.get<{ couponid?: string; type?: string }>('vururada:assistance')
  return {
    invite: storage.get<string>('vururada:invite') ?? '',
    couponid: link?.couponid ?? '',
    module: link?.type ?? '',
  }
}

interface LoginCompletion {
  /** The page to open next. Default: the home page. */
  route?: string
  type?: LoginType
  /** Loads the chats immediately instead of with the socket. */
  loadChats?: boolean
  /** How long the login page stays open, in ms. */
  delay?: number
}

const isLoginPage = ({ path }: OpenPage) => path.startsWith('pages/user/auth/')

/** Returns whether the page has unsaved input, including input from before a reload. */
const isEdited = (page: OpenPage) => page.isEdited?.() ?? page.savedValues.typed !== undefined

/**
 * Starts the session from the response to a login, and opens the page that required the login. That page is rebuilt,
 * because it was built for a guest, and its selections are restored. It stays as it is if it has unsaved input, or if
 * the same user logs in again after the session had expired.
 */
export function completeLogin(
  result: LoginResult,
  { route = '/pages/index?', type = 1, loadChats = false, delay = 0 }: LoginCompletion,
): Promise<void> {
  const user = useUser()
  const isSameUser = user.isLogin && user.id === result.userinfo.id
  // If another user was still logged in, the new user must not see their data, nor the page that required the login.
  const isOtherUser = user.isLogin && !isSameUser
  if (isOtherUser) void user.logout()
  storage.set('logintype', type)
  user.login(result)
  if (isSameUser) useChat().start()
  else if (loadChats) void unseen(useChat().get())
  return new Promise((resolve) => {
    const openNextPage = () => {
      const below = stack.value.findLast((page) => !isLoginPage(page))
      if (below && (isSameUser || isEdited(below))) back(stack.value.length - 1 - stack.value.indexOf(below))
      else if (isOtherUser || !(below ? relaunchRestored(route, below) : relaunch(route))) relaunch('/')
      resolve()
    }
    if (delay) setTimeout(openNextPage, delay)
    else openNextPage()
  })
}
