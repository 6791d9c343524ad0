import { $api } from '@/common/request/request'
import type { AccountCheck, Cancellation, DeviceSession, LoginHistoryEntry } from '@/types/account'
import type { PagedResult } from '@/types/common'
import type { PhoneCode } from './login'

/** What protects an account: its password, the contacts bound to it, its devices, and its end. */

export const resetPassword = (code: PhoneCode, newpassword: string) =>
  $api.post<unknown>({ url: '/v1/rededa/userinfo/resetpwd', data: { ...code, newpassword } })

const validateOtherAccount = (data: Record<string, unknown>) =>
  $api.post<AccountCheck>({ url: '/v1/rededa/login/validateOtherAccount', data })

export const checkMobile = (mobile: string) => validateOtherAccount({ mobile })

const wechat = { platform: 'app_weixin', type: 6, thirdInfo: '' }

/** `loginData` is WeChat's own answer, whole. */
export const checkWechat = (loginData: object) => validateOtherAccount({ mobile: '', ...wechat, loginData })

/** `isLogin` 1: the account that was logged in has been closed. */
export const bindWechat = (wechatInfo?: object) =>
  $api.post<{ isLogin: number }>({
    url: '/v1/rededa/login/bindUserThird',
    data: { ...wechat, loginData: '', wechatInfo },
  })

export const unbindWechat = () =>
  $api.post<unknown>({ url: '/v1/rededa/kejcrmuser/unbundlingThird', data: { platform: 'wechat' } })

export const hasWechat = async () => Number(await $api.get<number>({ url: '/v1/rededa/login/getThird' })) !== 0

export type EmailCodeEvent = 'bind' | 'changeemail'

export const sendEmailCode = (event: EmailCodeEvent, email: string) =>
  $api.post<unknown>({ url: '/v1/ems/send', data: { email, event } })

export const bindEmail = (email: string, captcha: string) =>
  $api.post<unknown>({ url: '/v1/rededa/user/user/bindEmail', data: { email, captcha } })

export const getDevices = () => $api.get<DeviceSession[]>({ url: '/v1/rededa/user/userdevices/index', shape: 'list' })

/** Logs out these devices, or with `isall` 1 every device, this one included. */
export const removeDevices = (isall: 0 | 1, ids: number[], captcha: string) =>
  $api.get<unknown>({
    url: '/v1/rededa/login/removeDeviceSession',
    data: { isall, ids: ids.join(','), captcha },
  })

export const getLoginHistory = (page: number) =>
  $api.get<PagedResult<LoginHistoryEntry>>({
    url: '/v1/rededa/user/userloginhistory/index',
    data: { sort: '', order: '', page },
  })

/** None when the user has no such application. */
export async function getCancellation(): Promise<Cancellation | undefined> {
  const { code, data } = await $api.get<{ code: number; data?: Cancellation }>({
    url: '/v1/rededa.user.cancellation/detail',
  })
  return code === 1 ? data : undefined
}

export const cancelAccount = () => $api.post<unknown>({ url: '/v1/rededa/kejcrmuser/cancellationAccount' })
