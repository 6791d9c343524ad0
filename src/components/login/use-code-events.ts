import { bindMobile, loginByCode, registerByCode } from '@/api/login'
import { completeBinding } from '@/helpers/binding'
import { completeLogin, loginDevice, loginPage, storedInvitation } from '@/helpers/login'
import { back, finishFlow, open, prePage } from '@/platform/pages'
import { toast } from '@/platform/ui'
import type { CodeReceiver, SmsCodeEvent, SmsStep } from '@/types/account'

/** Returns what to do with a complete code, for each event that sends one. */
export function useCodeEvents(
  { mobile, merges = false }: SmsStep,
  url?: string,
): Record<SmsCodeEvent, (captcha: string) => unknown> {
  const invitation = storedInvitation()

  /** `completeLogin` settles when the next page opens, so the loading indicator stays until then. */
  async function logIn(captcha: string) {
    const result = await loginByCode({ mobile, captcha }, loginDevice(), invitation)
    await completeLogin(result, { route: url, delay: 2000 })
  }

  async function register(captcha: string) {
    const result = await registerByCode({ mobile, captcha }, loginDevice(), invitation)
    await completeLogin(result, { route: url, loadChats: true, delay: 2000 })
  }

  async function bind(captcha: string) {
    const result = await bindMobile({ mobile, captcha })
    await completeBinding(result, mobile, merges)
  }

  return {
    mobilelogin: logIn,
    register,
    bind,
    // The reset page reads the code from the page below, because an address must not contain it.
    resetpwd: () => open(loginPage('resetpwd', url), { mobile }),
    removedevice: (captcha) => {
      const devicePage = prePage<CodeReceiver>()
      finishFlow('pages/user/auth/')
      back()
      if (devicePage?.logout) void devicePage.logout({ captcha })
      // The device page is gone, and with it the selected devices.
      else toast('请重新选择要退出的设备')
    },
  }
}
