import { checkMobile } from '@/api/security'
import { loginPage } from '@/helpers/login'
import { open } from '@/platform/pages'
import { modal } from '@/platform/ui'

/**
 * Leads to the code that binds a number. If the number has an account of its own, the user hears first what becomes of
 * the two, and can still leave it.
 */
export async function bindMobileByCode(mobile: string, url?: string) {
  const { isExist, isReal, msg } = await checkMobile(mobile)
  if ((isExist !== 0 || isReal !== 0) && !(await modal({ title: '确认', content: msg }))) return
  open(loginPage('tvm-validcode', url), { sms: { event: 'bind', mobile, merges: isExist === 1 } })
}
