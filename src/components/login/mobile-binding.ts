import { checkMobile } from '@/api/security'
import { loginPage } from '@/helpers/login'
import { open } from '@/platform/pages'
import { modal } from '@/platform/ui'

let agreed = ''

/** Whether the user knows what becomes of the account that this number may have. */
export const hasAgreed = (mobile: string) => agreed === mobile

/** Tells what becomes of the two accounts, if the number has one of its own. The user can still leave it. */
export async function agree(mobile: string): Promise<{ isAgreed: boolean; merges: boolean }> {
  const { isExist, isReal, msg } = await checkMobile(mobile)
  const isAgreed = !(isExist || isReal) || (await modal({ title: '确认', content: msg })) === true
  if (isAgreed) agreed = mobile
  return { isAgreed, merges: isExist === 1 }
}

/** Leads to the code that binds a number. */
export async function bindMobileByCode(mobile: string, url?: string) {
  const { isAgreed, merges } = await agree(mobile)
  if (isAgreed) open(loginPage('tvm-validcode', { event: 'bind', mobile, url, merges: merges ? '1' : undefined }))
}
