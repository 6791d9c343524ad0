import { bindMobile, loginByCode, registerByCode } from '@/api/login'
import { completeLogin, loginDevice, loginPage, storedInvitation, userCentre } from '@/helpers/login'
import { back, open, prePage, relaunch } from '@/platform/pages'
import { loading } from '@/platform/ui'
import { useUser } from '@/store/modules/user'
import type { SmsCodeEvent } from '@/types/account'

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** What the device page gives to the code page above it. */
export interface CodeReceiver {
  logout(record: { captcha: string }): void
}

/** What a complete code does, by the event that it was sent for. */
export function useCodeEvents(mobile: string, url?: string): Record<SmsCodeEvent, (captcha: string) => unknown> {
  const invitation = storedInvitation()

  /** The indicator stays up until the app goes on. */
  async function logIn(captcha: string) {
    const result = await loginByCode({ mobile, captcha }, loginDevice(), invitation)
    await completeLogin(result, { route: url, delay: 2000 })
  }

  async function register(captcha: string) {
    const result = await registerByCode({ mobile, captcha }, loginDevice(), invitation)
    await completeLogin(result, { route: url, loadChats: true, delay: 2000 })
  }

  /** The number may have had an account of its own; the server makes one of the two. */
  async function bind(captcha: string) {
    const { isLogin } = await bindMobile({ mobile, captcha })
    const user = useUser()
    const isClosed = isLogin === 1
    const done = loading(isClosed ? '该账号已注销，请重新登录' : '账号已合并')
    if (!isClosed) user.bindmobile(mobile)
    await pause(2000)
    if (isClosed) void user.logout()
    done()
    relaunch(userCentre)
  }

  return {
    mobilelogin: logIn,
    register,
    bind,
    // The reset page takes the code from the page below: an address is no place for it.
    resetpwd: () => open(loginPage('resetpwd', { mobile, url })),
    removedevice: (captcha) => {
      prePage<CodeReceiver>()?.logout({ captcha })
      back()
    },
  }
}
