import { RequestFailure } from '@/common/request/failure'
import { $api } from '@/common/request/request'
import { flag, record, whole } from '@/types/reader'
import { LoginResult, PROVIDER_LOGIN, type LoginDevice, type SmsCodeEvent } from '@/types/account'

/** Every call that logs in or registers, and the codes that some of them need. */

/** The user that shared the link this phone came by, and what the link offers. */
export interface ReceivedInvitation {
  invite: string
  couponid: string
  module: string
}

export interface PhoneCode {
  mobile: string
  /** The six digits. */
  captcha: string
}

const loginBy = (way: string, data: Record<string, unknown>) =>
  $api.post({ url: `/v1/rededa/login/${way}`, reads: LoginResult, data })

/** The carrier has told the server of this number as well; the app's word alone would let anybody in. */
export const loginByCarrier = (mobile: string, device: LoginDevice) =>
  loginBy('mobileQuickLogin', { mobile, ...device })

export const loginByCode = (code: PhoneCode, device: LoginDevice, invitation: ReceivedInvitation) =>
  loginBy('mobilelogin', { ...code, ...device, ...invitation, source: 0 })

export const registerByCode = (code: PhoneCode, device: LoginDevice, invitation: ReceivedInvitation) =>
  loginBy('register', { ...code, ...device, ...invitation, source: 0 })

export const loginByPassword = (account: string, password: string, device: LoginDevice) =>
  loginBy('login', { account, password, ...device })

/** `loginData` is the provider's own answer, whole. */
export const loginByProvider = (
  platform: string,
  loginData: object,
  device: LoginDevice,
  { module: newmodule, ...invitation }: ReceivedInvitation,
) => loginBy('third', { platform, type: PROVIDER_LOGIN, loginData, thirdInfo: '', ...device, ...invitation, newmodule })

/** The server refuses a number without an account. Without its answer nobody knows. */
export async function hasAccount(mobile: string): Promise<boolean> {
  try {
    await $api.get({ url: '/v1/vururada/validate/check_mobile_exist', data: { mobile } })
    return true
  } catch (failure) {
    if (failure instanceof RequestFailure && failure.statusCode === 200 && failure.data) return false
    throw failure
  }
}

export const sendSmsCode = (event: SmsCodeEvent, mobile: string) =>
  $api.get({
    url: '/v1/vururada/sms/send',
    data: { event, mobile },
    loadingTip: '验证码发送中...',
  })

/** `isLogin` 1: the account that was logged in has been closed. */
export const bindMobile = (code: PhoneCode) =>
  $api.post({ url: '/v1/rededa/login/bindMobile', reads: whole(record({ isLogin: flag })), data: { ...code } })
