import { $api } from '@/common/request/request'
import { PROVIDER_LOGIN } from '@/types/account'
import { paged } from '@/types/common'
import { flag, list, optional, orDefault, record } from '@/types/reader'
import { AccountCheck, DeviceSession, LoginHistoryEntry } from '@/types/security'
import type { PhoneCode } from './login'

/** Security settings of an account: password, bound phone number, WeChat and e-mail address, and devices. */

export const resetPassword = (code: PhoneCode, newpassword: string) =>
  $api.post({ url: '/v1/rededa/userinfo/resetpwd', data: { ...code, newpassword } })

const validateOtherAccount = (data: Record<string, unknown>) =>
  $api.post({ url: '/v1/rededa/login/validateOtherAccount', reads: AccountCheck, data })

export const checkMobile = (mobile: string) => validateOtherAccount({ mobile })

const wechat = { platform: 'app_weixin', type: PROVIDER_LOGIN, thirdInfo: '' }

/** Checks a WeChat account before it is bound. `loginData` is WeChat's complete response. */
export const checkWechat = (loginData: object) => validateOtherAccount({ mobile: '', ...wechat, loginData })

/** Binds a WeChat account. `isLogin` is 1 if the current account was closed by a merge. */
export const bindWechat = (wechatInfo: unknown) =>
  $api.post({
    url: '/v1/rededa/login/bindUserThird',
    reads: orDefault(record({ isLogin: flag })),
    data: { ...wechat, loginData: '', wechatInfo },
  })

export const unbindWechat = () =>
  $api.post({ url: '/v1/rededa/kejcrmuser/unbundlingThird', data: { platform: 'wechat' } })

/** Returns whether a WeChat account is bound. Any response except 0 means yes. */
export const hasWechat = async () => (await $api.get({ url: '/v1/rededa/login/getThird', reads: optional(flag) })) !== 0

export type EmailCodeEvent = 'bind' | 'changeemail'

export const sendEmailCode = (event: EmailCodeEvent, email: string) =>
  $api.post({ url: '/v1/ems/send', data: { email, event } })

export const bindEmail = (email: string, captcha: string) =>
  $api.post({ url: '/v1/rededa/user/user/bindEmail', data: { email, captcha } })

export const getDevices = () => $api.get({ url: '/v1/rededa/user/userdevices/index', reads: list(DeviceSession) })

/** Logs out the given devices, or all devices including this one if `isall` is 1. */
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
