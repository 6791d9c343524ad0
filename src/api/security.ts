import { $api } from '@/common/request/request'
import { PROVIDER_LOGIN } from '@/types/account'
import { paged } from '@/types/common'
import { flag, list, optional, record, whole } from '@/types/reader'
import { AccountCheck, DeviceSession, LoginHistoryEntry } from '@/types/security'
import type { PhoneCode } from './login'

/** What protects an account: its password, the contacts bound to it, its devices, and its end. */

export const resetPassword = (code: PhoneCode, newpassword: string) =>
  $api.post({ url: '/v1/rededa/userinfo/resetpwd', data: { ...code, newpassword } })

const validateOtherAccount = (data: Record<string, unknown>) =>
  $api.post({ url: '/v1/rededa/login/validateOtherAccount', reads: AccountCheck, data })

export const checkMobile = (mobile: string) => validateOtherAccount({ mobile })

const wechat = { platform: 'app_weixin', type: PROVIDER_LOGIN, thirdInfo: '' }

/** `loginData` is WeChat's own answer, whole. */
export const checkWechat = (loginData: object) => validateOtherAccount({ mobile: '', ...wechat, loginData })

/** `isLogin` 1: the account that was logged in has been closed. */
export const bindWechat = (wechatInfo: unknown) =>
  $api.post({
    url: '/v1/rededa/login/bindUserThird',
    reads: whole(record({ isLogin: flag })),
    data: { ...wechat, loginData: '', wechatInfo },
  })

export const unbindWechat = () =>
  $api.post({ url: '/v1/rededa/kejcrmuser/unbundlingThird', data: { platform: 'wechat' } })

/** Only the answer 0 means that no WeChat account is bound. */
export const hasWechat = async () => (await $api.get({ url: '/v1/rededa/login/getThird', reads: optional(flag) })) !== 0

export type EmailCodeEvent = 'bind' | 'changeemail'

export const sendEmailCode = (event: EmailCodeEvent, email: string) =>
  $api.post({ url: '/v1/ems/send', data: { email, event } })

export const bindEmail = (email: string, captcha: string) =>
  $api.post({ url: '/v1/rededa/user/user/bindEmail', data: { email, captcha } })

export const getDevices = () => $api.get({ url: '/v1/rededa/user/userdevices/index', reads: list(DeviceSession) })

/** Logs out these devices, or with `isall` 1 every device, this one included. */
export const removeDevices = (isall: 0 | 1, ids: number[], captcha: string) =>
  $api.get({
    url: '/v1/rededa/login/removeDeviceSession',
    data: { isall, ids: ids.join(','), captcha },
  })

export const getLoginHistory = (page: number) =>
  $api.get({
    url: '/v1/rededa/user/userloginhistory/index',
    reads: paged(LoginHistoryEntry),
    data: { sort: '', order: '', page },
  })
