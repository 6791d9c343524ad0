import { checkMobile } from '@/api/security'
import { loginPage } from '@/helpers/login'
import { open } from '@/platform/pages'
import { modal } from '@/platform/ui'

/**
 * Opens the page for the code that binds a phone number. If the number already has an account, the user first reads
 * what happens to both accounts, and can cancel.
 */
export async function bindMobileByCode(mobile: string, url?: string) {
  const { isExist, isReal, msg } = await checkMobile(mobile)
  if ((isExist !== 0 || isReal !== 0) && !(await modal({ title: '确认', content: msg }))) return
  open(loginPage('tvm-validcode', url), { sms: { event: 'bind', mobile, merges: isExist === 1 } })
}
