import type { ReceivedInvitation } from '@/api/login'
import { unseen } from '@/common/request/failure'
import { address, back, queryParams, relaunch, relaunchAnew, stack, type OpenPage } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { systemInfo } from '@/platform/system'
import { useChat } from '@/store/modules/chat'
import { useUser } from '@/store/modules/user'
import type { LoginDevice, LoginResult, LoginType } from '@/types/account'

/** Steps that all ways to log in share. */

export const userCentre = '/pages/service/user'

/** Where the app goes on after a login: the page below the one that asks, with its query. */
export function loginReturnRoute(): string {
  const below = stack.value.at(-2)
  return below ? `/${below.path}?${queryParams(below.query)}` : '/pages/index?'
}

/** The address of a login page. All of them hand on where the app goes after the login. */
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

/** The invitation of the link that the app was first opened with. Only a new account makes use of it. */
export function storedInvitation(): ReceivedInvitation {
  const link = storage.get<{ couponid?: string; type?: string }>('vururada:assistance')
  return {
    invite: storage.get<string>('vururada:invite') ?? '',
    couponid: link?.couponid ?? '',
    module: link?.type ?? '',
  }
}

interface LoginCompletion {
  /** Where the app goes on; without it at the home page. */
  route?: string
  type?: LoginType
  /** Loads the chats at once, and not only with the socket. */
  loadChats?: boolean
  /** How many ms the page stays before the app goes on. */
  delay?: number
}

const isLoginPage = ({ path }: OpenPage) => path.startsWith('pages/user/auth/')

/** Whether the page holds something typed, be it from before a reload. */
const isEdited = (page: OpenPage) => page.isEdited?.() ?? page.kept.typed !== undefined

/**
 * Turns a login's answer into the running session, and starts the app anew at the page that asked
 * for it. That page was built for a guest, so going back to it would not do, unless something was typed
 * there. What was chosen comes back with the new one. A user whose session had run out finds the pages as they were as well.
 */
export function completeLogin(
  result: LoginResult,
  { route = '/pages/index?', type = 1, loadChats = false, delay = 0 }: LoginCompletion,
): Promise<void> {
  const user = useUser()
  const isBack = user.isLogin && user.id === result.userinfo.id
  // If somebody else was still logged in, the new user gets nothing of theirs, nor the page that asked.
  const isOther = user.isLogin && !isBack
  if (isOther) void user.logout()
  storage.set('logintype', type)
  user.login(result)
  if (isBack) useChat().start()
  else if (loadChats) void unseen(useChat().get())
  return new Promise((resolve) => {
    const goOn = () => {
      const below = stack.value.findLast((page) => !isLoginPage(page))
      if (below && (isBack || isEdited(below))) back(stack.value.length - 1 - stack.value.indexOf(below))
      else if (isOther || !(below ? relaunchAnew(route, below) : relaunch(route))) relaunch('/')
      resolve()
    }
    if (delay) setTimeout(goOn, delay)
    else goOn()
  })
}
